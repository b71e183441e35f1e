import { type QueryClient, type QueryKey, queryOptions } from '@tanstack/react-query'
import { type AdminAlert, readAlerts } from '@/admin/alerts/alert-records'
import { numberOf, recordOf } from '@/core/records/read-values'

export const MOST_LISTED = 20

export const alertsQuery = queryOptions<unknown, Error, AdminAlert[]>({
  queryKey: ['/api/admin/alerts', { limit: MOST_LISTED }],
  select: readAlerts,
  refetchInterval: 30_000,
})

const readCount = (answer: unknown): number => numberOf(recordOf(answer).count)

export const alertCountQuery = queryOptions<unknown, Error, number>({
  queryKey: ['/api/admin/alerts/count'],
  select: readCount,
  refetchInterval: 15_000,
})

/** Corrects the shown count before the next read does. */
export const changeAlertCount = (cache: QueryClient, next: (count: number) => number) =>
  cache.setQueryData(alertCountQuery.queryKey, (held: unknown) => ({ count: next(readCount(held)) }))

/** How many unread alerts lead to each page of the console. */
export const sectionCountsQuery = queryOptions<unknown, Error, Record<string, number>>({
  queryKey: ['/api/admin/alerts/unread-by-section'],
  select: (answer) =>
    Object.fromEntries(Object.entries(recordOf(answer)).map(([path, count]) => [path, numberOf(count)])),
  refetchInterval: 15_000,
  staleTime: 8000,
})

export const UNREAD_ENTITIES = '/api/admin/alerts/unread-entities'

/** What a new alert makes stale. The bell's list and count aren't among it: those are corrected without a read. */
export const alertMarkKeys = [sectionCountsQuery.queryKey, [UNREAD_ENTITIES]]

/** The lists in which a record of that kind waits for somebody: an alert about one makes them stale. */
export const waitingLists: ReadonlyMap<string, readonly QueryKey[]> = new Map([
  ['transaction', [['/api/admin/transactions']]],
  ['conversion', [['/api/admin/project-currency/conversions'], ['/api/admin/project-currency/stats']]],
  ['freeze_request', [['/api/admin/p2p/freeze-program/requests']]],
  ['p2p_trade', [['/api/admin/p2p/trades'], ['/api/admin/p2p/stats']]],
  ['p2p_dispute', [['/api/admin/p2p/disputes'], ['/api/admin/p2p/stats']]],
  ['user', [['/api/admin/id-verifications']]],
])

/** Everything that changes once alerts are read. */
export const alertKeys = [['/api/admin/alerts'], alertCountQuery.queryKey, ...alertMarkKeys]
