import {
  type DefaultError,
  focusManager,
  type InvalidateOptions,
  type InvalidateQueryFilters,
  onlineManager,
  QueryClient,
  type QueryKey,
} from '@tanstack/react-query'
import { keyToAddress } from '@/core/api/api-path'
import { earlyContent } from '@/core/api/early-answers'
import { isRefusal } from '@/core/api/request-failure'
import { askApi } from '@/core/api/send-api-request'
import { requestUserRefresh, USER_ADDRESS } from '@/core/access/session-events'

export async function defaultQueryFetcher({ queryKey }: { queryKey: QueryKey }): Promise<unknown> {
  return askApi('GET', keyToAddress(queryKey))
}

const SESSION_USER_KEYS: unknown[] = [USER_ADDRESS, '/api/user']

/** The signed-in user is the session's, not the cache's: asking for a fresh one is passed on to the session. */
class ClientCache extends QueryClient {
  override invalidateQueries<TTaggedQueryKey extends QueryKey = QueryKey>(
    filters?: InvalidateQueryFilters<TTaggedQueryKey>,
    options?: InvalidateOptions,
  ): Promise<void> {
    if (filters?.queryKey !== undefined && SESSION_USER_KEYS.includes(filters.queryKey[0])) requestUserRefresh()
    // A first read that is on its way goes on, and may know nothing of what has just changed.
    const underWay = this.getQueryCache().findAll({ ...filters, fetchStatus: 'fetching' }).filter(({ state }) => state.data === undefined)
    for (const query of underWay) {
      const readAnew = () => void super.invalidateQueries({ queryKey: query.queryKey, exact: true })
      query.promise?.then(readAnew, readAnew)
    }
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

// It believes in a network until it hears of an end: a page that opened without one would never read again by itself.
onlineManager.setOnline(globalThis.navigator?.onLine !== false)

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

function contentAtStart(key: QueryKey): unknown {
  try {
    return earlyContent(keyToAddress(key))
  } catch {
    // The key of a read that still waits for an id names no address.
  }
}

// What the start has read is drawn at once, as old content that the answer renews; but not where a page wants no old content.
queryClient.getQueryCache().subscribe(({ type, query }) => {
  if (type !== 'added' || query.options.queryFn !== defaultQueryFetcher || query.options.gcTime === 0) return
  const content = contentAtStart(query.queryKey)
  if (content !== undefined) query.setData(content, { updatedAt: 0, manual: true })
})

const isStaffRead = ([name]: QueryKey) => String(name).startsWith('/api/admin/') && name !== '/api/admin/announcements'

function drop(filters: { predicate: (query: { queryKey: QueryKey }) => boolean; type?: 'inactive' }): void {
  void queryClient.cancelQueries(filters)
  queryClient.removeQueries(filters)
}

/** When a player leaves, what was read for that player leaves too; an open staff console keeps what it shows. */
export function dropUserReads({ isConsoleOpen = false } = {}): void {
  const predicate = ({ queryKey }: { queryKey: QueryKey }) => queryKey[0] !== '/api/settings/public' && !isStaffRead(queryKey)
  drop({ predicate, ...(isConsoleOpen && { type: 'inactive' }) })
}

/** The next member of staff may not see what this one saw. */
export const dropStaffReads = (): void => drop({ predicate: ({ queryKey }) => isStaffRead(queryKey) })
