/*
 * Serves a signed-in player's notifications and marks them as read. The routes share two filters,
 * one for the player's own entries and one for the unread among them, and the three POST routes
 * all go through markRead with a different condition. That helper changes the stored objects in
 * place, so the next GET already sees the new flags.
 */
import type { Router } from 'express'
import { countView } from '../announcements/announcements'
import type { PlatformContext } from '../context'
import { notificationsOf, type UserNotification } from './notifications'
import { bodyText, queryText } from '../request-fields'

const PAGE = 50

/** The section of the client that a notification leads to. */
function sectionOf({ link }: UserNotification): string {
  // "/wallet?tab=in" splits into "", "wallet" and "tab=in", and the second piece is the section.
  // The operator is || because the link "/" yields an empty piece, which has to become "dashboard"
  // just like a missing link.
  return link?.split(/[/?#]/)[1] || 'dashboard'
}

export function notifications(router: Router, { world, hub, requireUser, refuse }: PlatformContext): void {
  const ownOf = (userId: string) => notificationsOf(world).filter((notification) => notification.userId === userId)
  const unreadOf = (userId: string) => ownOf(userId).filter(({ isRead }) => !isRead)

  /** The player's other devices show what has been read on one. */
  const markRead = (userId: string, wanted: (notification: UserNotification) => boolean) => {
    // Starting from the unread ones means that a repeated request finds nothing, so it neither
    // counts a view twice nor sends a frame.
    const unread = unreadOf(userId).filter(wanted)
    if (unread.length === 0) return
    for (const notification of unread) {
      notification.isRead = true
      countView(world, notification)
    }
    // Sent after the loop so that the data carries the new flags. It holds read entries too, up to
    // 50.
    hub.send(userId, { type: 'unread_notifications', data: ownOf(userId).slice(0, PAGE) })
  }

  // A further page asks with a higher limit for everything up to its own end.
  router.get('/api/notifications', (request, response) => {
    // Zero or text that is not a number falls back to 50.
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
    markRead(requireUser(request).id, () => true)
    response.json({ success: true })
  })

  router.post('/api/notifications/read-section', (request, response) => {
    const section = bodyText(request, 'section')
    markRead(requireUser(request).id, (notification) => sectionOf(notification) === section)
    response.json({ success: true })
  })

  router.post('/api/notifications/:id/read', (request, response) => {
    const user = requireUser(request)
    const isMeant = ({ id }: UserNotification) => id === request.params.id
    // The search covers only the player's own entries, so another player's id gets the same 404 as
    // an unknown one. An entry that was read before passes and still answers with success.
    if (!ownOf(user.id).some(isMeant)) return refuse(404, 'This notification is gone.')
    markRead(user.id, isMeant)
    response.json({ success: true })
  })
}
