import { queryClient } from '@/core/api/query-client'

/** The lists and counts that change with what is unread. */
export const notificationReads = [
  ['/api/notifications'],
  ['/api/notifications/unread-count'],
  ['/api/notifications/section-counts'],
]

const BURST = 300
let pending: ReturnType<typeof setTimeout> | undefined

/** One refresh for notifications that arrive together. */
export function refreshNotifications(): void {
  pending ??= setTimeout(() => {
    pending = undefined
    for (const queryKey of notificationReads) void queryClient.invalidateQueries({ queryKey })
  }, BURST)
}
