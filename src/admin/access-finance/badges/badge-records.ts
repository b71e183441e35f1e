import { queryOptions } from '@tanstack/react-query'
import { readTextsById } from '@/admin/shared/read-texts'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

function readBadge(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    description: textOf(value.description),
    descriptionAr: textOf(value.descriptionAr),
    iconUrl: textOf(value.iconUrl),
    iconName: textOf(value.iconName),
    color: textOf(value.color),
    category: textOf(value.category) || 'achievement',
    level: numberOf(value.level),
    points: numberOf(value.points),
    /** Dollars; null leaves the player's own limit. */
    p2pMonthlyLimit: readNumber(value.p2pMonthlyLimit) ?? null,
    challengeMaxAmount: readNumber(value.challengeMaxAmount) ?? null,
    grantsP2pPrivileges: value.grantsP2pPrivileges === true,
    showOnProfile: value.showOnProfile !== false,
    sortOrder: numberOf(value.sortOrder),
    isActive: value.isActive !== false,
  }
}

/** A mark of trust with what it allows. Absent texts are empty. */
export type TrustBadge = Read<typeof readBadge>

export const badgesQuery = queryOptions({
  queryKey: ['/api/admin/badges'],
  select: (answer: unknown) => readList(answer, readBadge),
})

const USERS = '/api/admin/badges/users'

const readUser = readTextsById('username', 'nickname', 'accountId')

export type BadgeUserOption = Read<typeof readUser>

export const badgeUsersQuery = (search: string) =>
  queryOptions({ queryKey: [USERS, { q: search, limit: 30 }], select: (answer: unknown) => readList(answer, readUser) })

function readAssigned(value: unknown) {
  if (!isRecord(value) || !readText(value.badgeId)) return undefined
  return { badgeId: textOf(value.badgeId), level: numberOf(value.level), name: textOf(value.name), nameAr: textOf(value.nameAr) }
}

export type AssignedBadge = Read<typeof readAssigned>

export const assignedBadgesQuery = (userId: string) =>
  queryOptions({
    queryKey: [USERS, userId, 'assigned'],
    enabled: userId !== '',
    select: (answer: unknown) => readList(recordOf(answer).assignedBadges, readAssigned),
  })

/** An assignment also changes what its holder may trade. */
export const assignmentKeys = [[USERS], ['/api/admin/p2p/ad-permissions']]

/** A changed badge changes what its holders may trade as well. */
export const badgeKeys = [badgesQuery.queryKey, ...assignmentKeys]

const defaultTrustBadgeNames = [
  'Trusted Seed',
  'Trusted Bronze',
  'Trusted Silver',
  'Trusted Gold',
  'Elite Trader',
  'Platinum Vault',
  'Diamond Trust',
  'Master Merchant',
  'Grand Commander',
  'Royal Legend',
]

export function lacksDefaults(badges: readonly TrustBadge[]): boolean {
  const names = badges.map(({ name }) => name.trim().toLowerCase())
  return defaultTrustBadgeNames.some((name) => !names.includes(name.toLowerCase()))
}

export function formatBadgeLimit(limit: number | null): string {
  return limit === null ? '-' : limit.toLocaleString(undefined, { maximumFractionDigits: 2 })
}

export const isUsableIconUrl = (address: string): boolean => /^(\/|https?:\/\/)/i.test(address.trim())
