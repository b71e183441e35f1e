import { randomUUID } from 'node:crypto'
import { centsText, ledgerOf } from '../ledger'
import { refuse } from '../refusal'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { advertisementsOf, shownAdvertisements } from './advertisements'
import { checkInToday, type CheckIns, dayOf } from './check-in'

/** Where a reward came from. */
export type RewardKind = 'calendar' | 'bonus' | 'advert' | 'referral'

interface Collected {
  /** The seven-day calendar and the daily bonus are claimed apart from each other. */
  calendar: CheckIns
  bonus: CheckIns
  adverts: { day: number; watched: number }
  /** In hundredths of a coin. */
  earned: Record<RewardKind, number>
}

/** One paid reward. */
export interface Claim {
  userId: string
  kind: RewardKind
  /** In hundredths of a coin. */
  cents: number
  at: number
  advertId?: string
}

/** What some players have collected lately. */
const seededClaims = (now: number): Claim[] => {
  const claims: Omit<Claim, 'at'>[] = [
    { userId: 'u-101', kind: 'bonus', cents: 25 },
    { userId: 'u-201', kind: 'advert', cents: 10, advertId: 'ad-1' },
    { userId: 'u-204', kind: 'bonus', cents: 25 },
    { userId: 'u-101', kind: 'advert', cents: 10, advertId: 'ad-1' },
    { userId: 'u-206', kind: 'referral', cents: 500 },
    { userId: 'u-101', kind: 'referral', cents: 500 },
  ]
  return claims.map((claim, index) => ({ ...claim, at: now - (index + 1) * 26 * 3_600_000 }))
}

export const rewardsOf = worldPart((world) => ({
  /** As staff keep them, in hundredths of a coin. */
  settings: {
    schedule: [50, 75, 100, 150, 200, 300, 500],
    isBonusEnabled: true,
    bonus: 25,
    advert: 10,
    advertsPerDay: 10,
    referral: 500,
    /** In percent: what of it a successful referral earns. */
    referralRate: 100,
    isReferralEnabled: true,
    freeGamesPerDay: 3,
  },
  claims: seededClaims(world.clock.now()),
  players: new Map<string, Collected>(),
}))

const nothing = (): Collected => ({
  calendar: { last: 0, streak: 0 },
  bonus: { last: 0, streak: 0 },
  adverts: { day: 0, watched: 0 },
  earned: { calendar: 0, bonus: 0, advert: 0, referral: 0 },
})

/** The demo player has come by for some days, yesterday too. */
function seededFor(userId: string, today: number): Collected {
  if (userId !== 'u-101') return nothing()
  return {
    calendar: { last: today - 1, streak: 3 },
    bonus: { last: today - 1, streak: 4 },
    adverts: { day: today, watched: 2 },
    earned: { calendar: 825, bonus: 475, advert: 340, referral: 2000 },
  }
}

export function collectedBy(world: World, userId: string): Collected {
  const { players } = rewardsOf(world)
  const known = players.get(userId) ?? seededFor(userId, dayOf(world.clock.now()))
  players.set(userId, known)
  return known
}

/** What one successful referral brings: nothing while staff have switched it off. */
export const referralReward = (world: World): number => {
  const { referral, referralRate, isReferralEnabled } = rewardsOf(world).settings
  return isReferralEnabled ? Math.round((referral * referralRate) / 100) : 0
}

/** Coins on the player's balance, with the reference that the player is told. */
export function payReward(world: World, userId: string, kind: RewardKind, cents: number, advertId?: string) {
  const referenceId = `RW-${randomUUID().slice(0, 13).toUpperCase()}`
  // Staff may set a reward to nothing.
  if (cents > 0) ledgerOf(world).move(userId, cents, { type: 'reward', reference: referenceId, account: 'coins' })
  collectedBy(world, userId).earned[kind] += cents
  rewardsOf(world).claims.push({ userId, kind, cents, at: world.clock.now(), advertId })
  return { success: true, amount: centsText(cents), referenceId }
}

export function claimDaily(world: World, userId: string, kind: 'calendar' | 'bonus') {
  const collected = collectedBy(world, userId)
  const { settings } = rewardsOf(world)
  if (kind === 'bonus' && !settings.isBonusEnabled) refuse(409, 'The daily bonus is switched off at the moment.')
  const today = dayOf(world.clock.now())
  const { claimedToday, currentStreak, nextDay } = checkInToday(collected[kind], today)
  if (claimedToday) refuse(409, 'You have claimed this reward today. Come back tomorrow.')
  collected[kind] = { last: today, streak: currentStreak + 1 }
  return payReward(world, userId, kind, kind === 'bonus' ? settings.bonus : (settings.schedule[nextDay - 1] ?? 0))
}

export function advertsToday(world: World, userId: string): number {
  const { day, watched } = collectedBy(world, userId).adverts
  return day === dayOf(world.clock.now()) ? watched : 0
}

export function rewardAdvert(world: World, userId: string, advertId: unknown) {
  const { settings } = rewardsOf(world)
  const adverts = shownAdvertisements(advertisementsOf(world))
  const watched = advertsToday(world, userId)
  if (adverts.length === 0) refuse(404, 'There are no advertisements at the moment.')
  if (watched >= settings.advertsPerDay) refuse(429, 'That was the last advertisement for today.')
  if (advertId !== null && !adverts.some(({ id }) => id === advertId)) refuse(404, 'This advertisement is gone.')
  collectedBy(world, userId).adverts = { day: dayOf(world.clock.now()), watched: watched + 1 }
  return payReward(world, userId, 'advert', settings.advert, typeof advertId === 'string' ? advertId : undefined)
}
