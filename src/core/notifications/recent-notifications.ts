import type { UserNotification } from '@/core/notifications/user-notification'

const REMEMBERED_FOR = 15_000

function keyOf({ id, type, title, message, link }: UserNotification): string {
  return id === '' ? `fallback:${type}:${title}:${message}:${link}` : `id:${id}`
}

/** The server may send one notification several times; it is presented once in 15 seconds. */
export function createRecentNotifications() {
  const presentedAt = new Map<string, number>()
  return {
    /** True when the notification is to be presented now. */
    admit(notification: UserNotification, now: number): boolean {
      for (const [key, time] of presentedAt) {
        if (now - time >= REMEMBERED_FOR) presentedAt.delete(key)
      }
      const key = keyOf(notification)
      if (presentedAt.has(key)) return false
      presentedAt.set(key, now)
      return true
    },
  }
}

export type RecentNotifications = ReturnType<typeof createRecentNotifications>
