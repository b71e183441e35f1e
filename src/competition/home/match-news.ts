import { readNotifications, type UserNotification } from '@/core/notifications/user-notification'

/** The newest notification of each match, if it is unread: the match began or ended while the player was away. */
export function unreadMatchNews(answer: unknown): UserNotification[] {
  const aboutMatches = readNotifications(answer).filter(({ link }) => link.startsWith('/challenge/'))
  const latest = aboutMatches.filter(({ link }, index) => aboutMatches.findIndex((other) => other.link === link) === index)
  return latest.filter(({ isRead }) => !isRead)
}
