import type { QueryKey } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'

/** What the server may say has changed. */
export type Change =
  | 'challenges'
  | 'complaints'
  | 'figures'
  | 'freeMatches'
  | 'friends'
  | 'games'
  | 'identity'
  | 'money'
  | 'terms'
  | 'tournaments'
  | 'trading'

/** A query key, the beginning of the addresses that are meant, or what makes the key of the changed record from its id. */
type Reads = QueryKey | string | ((id: string) => QueryKey)

const readsBehind = new Map<Change, readonly Reads[]>()

/** Each area names its reads as it defines them: before it is loaded, there is nothing to make stale. */
export function namesReadsOf(change: Change, reads: readonly Reads[]): void {
  readsBehind.set(change, [...(readsBehind.get(change) ?? []), ...reads])
}

function filterOf(reads: Reads, id: string | undefined) {
  if (typeof reads === 'string') return { predicate: ({ queryKey }: { queryKey: QueryKey }) => String(queryKey[0]).startsWith(reads) }
  if (typeof reads === 'function') return id === undefined ? undefined : { queryKey: reads(id) }
  return { queryKey: reads }
}

export function markChanged(change: Change, id?: string): void {
  for (const reads of readsBehind.get(change) ?? []) {
    const filter = filterOf(reads, id)
    if (filter) void queryClient.invalidateQueries(filter)
  }
}
