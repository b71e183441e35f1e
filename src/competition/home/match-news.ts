import { readNotifications, type UserNotification } from '@/core/notifications/user-notification'

/** The latest that was told of each match, while it is unread: what began or ended without the player. */
export function unreadMatchNews(answer: unknown): UserNotification[] {
  const aboutMatches = readNotifications(answer).filter(({ link }) => link.startsWith('/challenge/'))
  const latest = aboutMatches.filter(({ link }, index) => aboutMatches.findIndex((other) => other.link === link) === index)
  return latest.filter(({ isRead }) => !isRead)
}
