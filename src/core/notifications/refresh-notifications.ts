import { queryClient } from '@/core/api/query-client'

/** The lists and counts that change with what is unread. */
export const notificationReads = [
  ['/api/notifications'],
  ['/api/notifications/unread-count'],
  ['/api/notifications/section-counts'],
]

export function refreshNotifications(): void {
  for (const queryKey of notificationReads) void queryClient.invalidateQueries({ queryKey })
}
