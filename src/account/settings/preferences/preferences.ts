import { queryOptions } from '@tanstack/react-query'
import { readList, recordOf, textOf } from '@/core/records/read-values'

export const notificationFields = ['notifyAnnouncements', 'notifyTransactions', 'notifyPromotions', 'notifyP2P'] as const
type NotificationField = (typeof notificationFields)[number]

/** What the account remembers of its player's wishes. Absent texts are empty, absent switches are on. */
export interface UserPreferences extends Record<NotificationField, boolean> {
  currency: string
  countryCode: string
  regionCode: string
  city: string
  addressLine: string
  /** Whether withdrawals and sales ask for a password of their own; not every answer says so. */
  withdrawalPasswordEnabled?: boolean
}

/** The members that change, in one request; null clears one. */
export type PreferenceChange = Partial<Record<NotificationField, boolean>> & {
  language?: string
  currency?: string
  countryCode?: string | null
  regionCode?: string | null
  regionName?: string | null
  city?: string | null
  addressLine?: string | null
}

const readCode = (value: unknown) => textOf(value).trim().toUpperCase()

function readPreferences(answer: unknown): UserPreferences {
  const stored = recordOf(answer)
  return {
    currency: textOf(stored.currency) || 'USD',
    countryCode: readCode(stored.countryCode),
    regionCode: readCode(stored.countryCode) && readCode(stored.regionCode),
    city: textOf(stored.city),
    addressLine: textOf(stored.addressLine),
    notifyAnnouncements: stored.notifyAnnouncements !== false,
    notifyTransactions: stored.notifyTransactions !== false,
    notifyPromotions: stored.notifyPromotions !== false,
    notifyP2P: stored.notifyP2P !== false,
    withdrawalPasswordEnabled:
      typeof stored.withdrawalPasswordEnabled === 'boolean' ? stored.withdrawalPasswordEnabled : undefined,
  }
}

export const preferencesQuery = queryOptions({ queryKey: ['/api/user/preferences'], select: readPreferences })

export interface LocationOption {
  code: string
  name: string
}

function readLocation(entry: unknown): LocationOption | undefined {
  const place = recordOf(entry)
  const code = textOf(place.code)
  return code ? { code, name: textOf(place.name) || code } : undefined
}

const readLocations = (answer: unknown) => readList(answer, readLocation)

/** The places that the search for friends knows. */
export const countriesQuery = queryOptions({
  queryKey: ['/api/users/search/meta/countries'],
  staleTime: 3_600_000,
  select: readLocations,
})

export const regionsQuery = (countryCode: string) =>
  queryOptions({
    queryKey: ['/api/users/search/meta/regions', { countryCode }],
    staleTime: 600_000,
    enabled: countryCode !== '',
    select: readLocations,
  })
