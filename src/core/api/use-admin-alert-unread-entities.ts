/*
 * Asks every 15 seconds for one staff page's unread alerts, while there is a staff token and a
 * path.
 */
import { useQuery } from '@tanstack/react-query'
import { adminFetch, getAdminToken } from '@/core/api/admin-fetch'

const KEY = '/api/admin/alerts/unread-entities'

/** Which rows of one staff page have unread alerts. */
export function useAdminAlertUnreadEntities(path: string) {
  return useQuery({
    queryKey: [KEY, path],
    // Encoded, an `&` in the path stays inside `deepLink`.
    queryFn: () => adminFetch<{ entityIds: string[] }>(`${KEY}?deepLink=${encodeURIComponent(path)}`),
    enabled: getAdminToken() !== null && path !== '',
    refetchInterval: 15_000,
    staleTime: 8_000,
  })
}
