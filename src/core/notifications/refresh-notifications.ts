import { queryClient } from '@/core/api/query-client'

/** What is unread has changed: the lists and counts are read again. */
export function refreshNotifications(): void {
  for (const name of ['', '/unread-count', '/section-counts']) {
    void queryClient.invalidateQueries({ queryKey: [`/api/notifications${name}`] })
  }
}
