import { apiPath } from '@/core/api/api-path'
import { queryClient } from '@/core/api/query-client'
import { sendApiRequest } from '@/core/api/send-api-request'
import type { UserNotification } from '@/core/notifications/user-notification'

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

/** One that the player opens has been read. */
export function markRead({ id, isRead }: UserNotification): void {
  if (!isRead) sendApiRequest('POST', apiPath`/api/notifications/${id}/read`).then(refreshNotifications, () => undefined)
}
