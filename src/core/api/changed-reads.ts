import type { QueryKey } from '@tanstack/react-query'
import { queryClient } from '@/core/api/query-client'

/** What the server may say has changed. */
export type Change = 'money' | 'challenges'

const keysBehind = new Map<Change, readonly QueryKey[]>()

/** An area names its reads as it defines them: before it is loaded, there is nothing to make stale. */
export function namesReadsOf(change: Change, keys: readonly QueryKey[]): void {
  keysBehind.set(change, keys)
}

export function markChanged(change: Change): void {
  for (const queryKey of keysBehind.get(change) ?? []) void queryClient.invalidateQueries({ queryKey })
}
