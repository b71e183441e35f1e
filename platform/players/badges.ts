/*
 * Keeps the trust badges of a world and works out what they give a player. The catalogue holds the
 * badges by id, and a second map holds only the ids each player has, so a change to a badge
 * reaches its holders at once. Privileges, the badge on show and raised limits are all read
 * through badgesOf, which drops what is switched off.
 */
import type { World } from '../world'
import { worldPart } from '../world-part'

/** Given by staff to players whom others can trust. Limits are dollars as decimal text; null changes nothing. */
export interface TrustBadge {
  id: string
  name: string
  nameAr: string | null
  description: string | null
  descriptionAr: string | null
  iconUrl: string | null
  iconName: string
  color: string
  category: string
  level: number
  points: number
  p2pMonthlyLimit: string | null
  challengeMaxAmount: string | null
  grantsP2pPrivileges: boolean
  showOnProfile: boolean
  sortOrder: number
  isActive: boolean
}

/**
 * A short form for the tables below; badgeOf derives the remaining fields.
 */
type Row = [
  id: string,
  name: string,
  nameAr: string,
  color: string,
  iconName: string,
  level: number,
  p2pLimit: number,
  challengeMost: number,
]

/**
 * Level 3 gives 300 points and sort position 3, and a limit of 10000 becomes "10000.00". Trading
 * privileges begin at level 5. Each call makes a new object, so worlds do not share badges.
 */
const badgeOf = ([id, name, nameAr, color, iconName, level, p2pLimit, challengeMost]: Row): TrustBadge => ({
  id,
  name,
  nameAr,
  description: null,
  descriptionAr: null,
  iconUrl: null,
  iconName,
  color,
  category: 'trust',
  level,
  points: level * 100,
  p2pMonthlyLimit: p2pLimit.toFixed(2),
  challengeMaxAmount: challengeMost.toFixed(2),
  grantsP2pPrivileges: level >= 5,
  showOnProfile: true,
  sortOrder: level,
  isActive: true,
})

/**
 * Present from the start. With levels 1 to 3, none of them grants trading privileges.
 */
const seeds: Row[] = [
  ['tb-verified', 'Verified', 'موثّق', '#0ea5e9', 'ShieldCheck', 1, 6000, 1200],
  ['tb-verified-plus', 'Verified Plus', 'موثّق بلس', '#0ea5e9', 'ShieldCheck', 2, 8000, 1500],
  ['tb-fair', 'Fair player', 'لاعب نزيه', '#f59e0b', 'Medal', 3, 10_000, 2000],
]

/**
 * Added only through addDefaultBadges. Those from "Elite Trader" upwards grant trading privileges.
 */
const defaults: Row[] = [
  ['tb-seed', 'Trusted Seed', 'بذرة الثقة', '#84cc16', 'Sparkles', 1, 6000, 1100],
  ['tb-bronze', 'Trusted Bronze', 'الثقة البرونزية', '#b45309', 'Medal', 2, 7500, 1250],
  ['tb-silver', 'Trusted Silver', 'الثقة الفضية', '#64748b', 'Medal', 3, 10_000, 1500],
  ['tb-gold', 'Trusted Gold', 'الثقة الذهبية', '#ca8a04', 'Medal', 4, 15_000, 2000],
  ['tb-elite', 'Elite Trader', 'متداول النخبة', '#0d9488', 'TrendingUp', 5, 25_000, 2500],
  ['tb-platinum', 'Platinum Vault', 'الخزنة البلاتينية', '#475569', 'Shield', 6, 40_000, 3000],
  ['tb-diamond', 'Diamond Trust', 'الثقة الماسية', '#0284c7', 'Gem', 7, 60_000, 4000],
  ['tb-merchant', 'Master Merchant', 'التاجر الخبير', '#7c3aed', 'Wallet', 8, 80_000, 5000],
  ['tb-commander', 'Grand Commander', 'القائد الكبير', '#be123c', 'Award', 9, 100_000, 7500],
  ['tb-legend', 'Royal Legend', 'الأسطورة الملكية', '#a21caf', 'Crown', 10, 150_000, 10_000],
]

export const trustBadgesOf = worldPart(() => ({
  catalogue: new Map(seeds.map(badgeOf).map((badge) => [badge.id, badge])),
  /** Ids of badges by the player's id. */
  held: new Map<string, string[]>([
    ['u-101', ['tb-verified']],
    ['u-201', ['tb-fair']],
    ['u-204', ['tb-verified-plus']],
  ]),
}))

/**
 * Goes by name rather than id, ignoring case and outer spaces, so a badge that already carries a
 * default name is left as it is. On the starting catalogue this inserts 10 and skips 0; run again,
 * it inserts 0 and skips 10.
 */
export function addDefaultBadges(world: World): { insertedCount: number; skippedCount: number } {
  const { catalogue } = trustBadgesOf(world)
  const names = new Set([...catalogue.values()].map(({ name }) => name.trim().toLowerCase()))
  const missing = defaults.map(badgeOf).filter(({ name }) => !names.has(name.toLowerCase()))
  for (const badge of missing) catalogue.set(badge.id, badge)
  return { insertedCount: missing.length, skippedCount: defaults.length - missing.length }
}

/** Highest first; a badge that is switched off helps nobody. */
function badgesOf(world: World, userId: string): TrustBadge[] {
  const { catalogue, held } = trustBadgesOf(world)
  // An id without a badge in the catalogue yields an empty array, which flatMap drops. The sort
  // works on a new array, so the stored order of ids is untouched.
  return (held.get(userId) ?? [])
    .flatMap((id) => catalogue.get(id) ?? [])
    .filter(({ isActive }) => isActive)
    .sort((one, other) => other.level - one.level)
}

/** Whether a badge stands for the right to trade and to publish offers. */
export const hasTradingPrivileges = (world: World, userId: string): boolean =>
  badgesOf(world, userId).some(({ grantsP2pPrivileges }) => grantsP2pPrivileges)

/** The badge beside the player's name. */
export const shownBadgeOf = (world: World, userId: string): TrustBadge | null =>
  badgesOf(world, userId).find(({ showOnProfile }) => showOnProfile) ?? null

/** The player's limit in dollars: badges only raise it, and 0 stays "none". */
export function raisedLimit(world: World, userId: string, own: number, field: 'p2pMonthlyLimit' | 'challengeMaxAmount'): number {
  // A holder of "Fair player" with an own monthly limit of 5000 gets 10000, while an own limit of
  // 12000 stays. The zero is handled first because the maximum would otherwise turn "none" into
  // the badge's limit. A null limit counts as 0 and so raises nothing.
  return own === 0 ? 0 : Math.max(own, ...badgesOf(world, userId).map((badge) => Number(badge[field] ?? 0)))
}
