import type { Router } from 'express'
import { countView } from '../announcements/announcements'
import type { PlatformContext } from '../context'
import { notificationsOf, type UserNotification } from './notifications'
import { bodyText, queryText } from '../request-fields'

const PAGE = 50

/** The section of the client that a notification leads to. */
function sectionOf({ link }: UserNotification): string {
  return link?.split(/[/?#]/)[1] || 'dashboard'
}

export function notifications(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  const ownOf = (userId: string) => notificationsOf(world).filter((notification) => notification.userId === userId)
  const unreadOf = (userId: string) => ownOf(userId).filter(({ isRead }) => !isRead)

  const markRead = (notification: UserNotification) => {
    if (notification.isRead) return
    notification.isRead = true
    countView(world, notification)
  }

  // A further page asks with a higher limit for everything up to its own end.
  router.get('/api/notifications', (request, response) => {
    const limit = Number(queryText(request, 'limit')) || PAGE
    response.json(ownOf(requireUser(request).id).slice(0, limit))
  })

  router.get('/api/notifications/unread-count', (request, response) => {
    response.json({ count: unreadOf(requireUser(request).id).length })
  })

  router.get('/api/notifications/section-counts', (request, response) => {
    const counts: Record<string, number> = {}
    for (const section of unreadOf(requireUser(request).id).map(sectionOf)) counts[section] = (counts[section] ?? 0) + 1
    response.json({ counts })
  })

  router.post('/api/notifications/read-all', (request, response) => {
    unreadOf(requireUser(request).id).forEach(markRead)
    response.json({ success: true })
  })

  router.post('/api/notifications/read-section', (request, response) => {
    const section = bodyText(request, 'section')
    unreadOf(requireUser(request).id)
      .filter((notification) => sectionOf(notification) === section)
      .forEach(markRead)
    response.json({ success: true })
  })

  router.post('/api/notifications/:id/read', (request, response) => {
    const notification = ownOf(requireUser(request).id).find(({ id }) => id === request.params.id)
    if (notification === undefined) return refuse(404, 'This notification is gone.')
    markRead(notification)
    response.json({ success: true })
  })
}
