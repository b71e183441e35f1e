/*
 * Counts a user's unread notifications, in total and by section of the client, and marks a section
 * as read. Every route starts from the same unread list of the signed-in user.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { notificationsOf, type UserNotification } from '../notifications'
import { bodyText } from '../request-fields'

/** The section of the client that a notification leads to. */
function sectionOf({ link }: UserNotification): string {
  // '/games/chess' splits into '', 'games' and 'chess', which gives 'games'. No link, or just '/',
  // gives 'dashboard'.
  return link?.split('/')[1] || 'dashboard'
}

export function notifications(router: Router, { world, requireUser }: PlatformContext): void {
  const unreadOf = (userId: string) =>
    notificationsOf(world).filter((notification) => notification.userId === userId && !notification.isRead)

  router.get('/api/notifications/unread-count', (request, response) => {
    response.json({ count: unreadOf(requireUser(request).id).length })
  })

  router.get('/api/notifications/section-counts', (request, response) => {
    const counts: Record<string, number> = {}
    for (const section of unreadOf(requireUser(request).id).map(sectionOf)) counts[section] = (counts[section] ?? 0) + 1
    response.json({ counts })
  })

  router.post('/api/notifications/read-section', (request, response) => {
    const section = bodyText(request, 'section')
    // The filtered list holds the stored notifications themselves, so setting isRead here changes
    // what later counts see.
    for (const notification of unreadOf(requireUser(request).id)) {
      if (sectionOf(notification) === section) notification.isRead = true
    }
    response.json({ success: true })
  })
}
