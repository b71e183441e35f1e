import { type DefaultError, type InvalidateOptions, type InvalidateQueryFilters, QueryClient, type QueryKey } from '@tanstack/react-query'
import { keyToAddress } from '@/core/api/api-path'
import { RequestFailure, sendApiRequest } from '@/core/api/send-api-request'
import { requestUserRefresh } from '@/core/session/session-events'

export async function defaultQueryFetcher({ queryKey }: { queryKey: QueryKey }): Promise<unknown> {
  const response = await sendApiRequest('GET', keyToAddress(queryKey))
  return response.json()
}

const SESSION_USER_KEYS: unknown[] = ['/api/auth/me', '/api/user']

/** The signed-in user is the session's, not the cache's: asking for a fresh one is passed on to the session. */
class ClientCache extends QueryClient {
  override invalidateQueries<TTaggedQueryKey extends QueryKey = QueryKey>(
    filters?: InvalidateQueryFilters<TTaggedQueryKey>,
    options?: InvalidateOptions,
  ): Promise<void> {
    if (filters?.queryKey !== undefined && SESSION_USER_KEYS.includes(filters.queryKey[0])) requestUserRefresh()
    return super.invalidateQueries(filters, options)
  }
}

function mayRetry(failures: number, error: DefaultError): boolean {
  const refused = error instanceof RequestFailure && error.status >= 400 && error.status < 500
  return !refused && failures < 1
}

export const queryClient = new ClientCache({
  defaultOptions: {
    queries: {
      queryFn: defaultQueryFetcher,
      retry: mayRetry,
      refetchOnWindowFocus: false,
      refetchOnReconnect: true,
      networkMode: 'always',
    },
    // Without a connection a request fails: kept back, it would move money when nobody expects it any more.
    mutations: { networkMode: 'always' },
  },
})

function belongsToNobody(key: QueryKey): boolean {
  const name = String(key[0])
  if (name === '/api/settings/public') return true
  return name.startsWith('/api/admin/') && name !== '/api/admin/announcements'
}

/** When a player leaves, what was read for that player leaves too. */
export function dropUserReads(): void {
  const filters = { predicate: ({ queryKey }: { queryKey: QueryKey }) => !belongsToNobody(queryKey) }
  void queryClient.cancelQueries(filters)
  queryClient.removeQueries(filters)
}
