import { type DefaultError, focusManager, type InvalidateOptions, type InvalidateQueryFilters, QueryClient, type QueryKey } from '@tanstack/react-query'
import { keyToAddress } from '@/core/api/api-path'
import { readJson } from '@/core/api/read-json'
import { isRefusal } from '@/core/api/request-failure'
import { sendApiRequest } from '@/core/api/send-api-request'
import { requestUserRefresh } from '@/core/session/session-events'

export async function defaultQueryFetcher({ queryKey }: { queryKey: QueryKey }): Promise<unknown> {
  return readJson(await sendApiRequest('GET', keyToAddress(queryKey)))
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

// A window that was only behind another one was never hidden: coming back to it counts too.
focusManager.setEventListener((lookAgain) => {
  const listener = () => lookAgain()
  const events = ['visibilitychange', 'focus']
  for (const event of events) globalThis.window?.addEventListener(event, listener)
  return () => events.forEach((event) => globalThis.window?.removeEventListener(event, listener))
})

function mayRetry(failures: number, error: DefaultError): boolean {
  return !isRefusal(error) && failures < 1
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
