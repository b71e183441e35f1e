/*
 * Gives staff control over the automatic replies and over who may attach files in the support
 * chat. Each route demands a member of staff, works directly on the world's support state and
 * audits its changes. The player's routes read the same objects, so a change counts from the next
 * message on.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { supportOf } from './support'

const REPLIES = '/api/admin/support-chat/auto-replies'
const MEDIA = '/api/admin/support-chat/media-settings'

export function staffReplies(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  // Both are held from setup on. The replies are edited in place, but blockedUsers is replaced on
  // unblocking, so it must be reached through media and not be kept in a variable of its own.
  const { autoReplies, media } = supportOf(world)
  const found = (id: string | undefined) => autoReplies.find((reply) => reply.id === id) ?? refuse(404, 'This reply is gone.')
  const keep = (request: Request, action: string, entityId: string) =>
    audit(context, request, action, { entityType: 'support', entityId })

  router.get(REPLIES, (request, response) => {
    requireStaff(request)
    response.json(autoReplies)
  })

  router.post(REPLIES, (request, response) => {
    requireStaff(request)
    const [trigger, text] = [bodyText(request, 'trigger').trim(), bodyText(request, 'response').trim()]
    // Nothing returns here, so the lines below rely on refuse ending the request.
    if (trigger === '' || text === '') refuse(400, 'The reply needs its word and its text.')
    // An empty text becomes undefined, because the choice of a reply falls back to response only
    // when this one is absent; an empty string would be sent as the answer.
    const responseAr = bodyText(request, 'responseAr').trim() || undefined
    const reply = { id: randomUUID(), trigger, response: text, responseAr, isEnabled: true }
    autoReplies.push(reply)
    keep(request, 'auto_reply_create', reply.id)
    response.json(reply)
  })

  router.put(`${REPLIES}/:id`, (request, response) => {
    requireStaff(request)
    const reply = found(request.params.id)
    // Only the boolean true switches a reply on. A missing field or the text "true" switches it
    // off, and other fields in the body are ignored.
    reply.isEnabled = bodyField(request, 'isEnabled') === true
    keep(request, 'auto_reply_update', reply.id)
    response.json(reply)
  })

  router.delete(`${REPLIES}/:id`, (request, response) => {
    requireStaff(request)
    // The lookup runs before splice, so an unknown id is refused and removes nothing.
    autoReplies.splice(autoReplies.indexOf(found(request.params.id)), 1)
    keep(request, 'auto_reply_delete', request.params.id)
    response.json({ success: true })
  })

  router.get(MEDIA, (request, response) => {
    requireStaff(request)
    const blockedUsers = media.blockedUsers.map((id) => {
      // A blocked id without a user still appears in the list, just without names, so staff can
      // unblock it.
      const { username, nickname } = world.users.get(id) ?? {}
      return { id, username, nickname }
    })
    response.json({ globalEnabled: media.globalEnabled, blockedUsers })
  })

  router.put(`${MEDIA}/global`, (request, response) => {
    requireStaff(request)
    media.globalEnabled = bodyField(request, 'enabled') === true
    // The audit entry carries the new setting, "true" or "false", in place of an id.
    keep(request, 'support_media', String(media.globalEnabled))
    response.json({ success: true })
  })

  router.post(`${MEDIA}/block-user`, (request, response) => {
    requireStaff(request)
    const userId = bodyText(request, 'userId').trim()
    if (!world.users.has(userId)) refuse(404, 'There is no such user.')
    // Blocking twice succeeds and keeps a single entry.
    if (!media.blockedUsers.includes(userId)) media.blockedUsers.push(userId)
    keep(request, 'support_media_block', userId)
    response.json({ success: true })
  })

  router.post(`${MEDIA}/unblock-user`, (request, response) => {
    requireStaff(request)
    const userId = bodyText(request, 'userId')
    // An id that is not blocked changes nothing and still gets a success.
    media.blockedUsers = media.blockedUsers.filter((id) => id !== userId)
    keep(request, 'support_media_unblock', userId)
    response.json({ success: true })
  })
}
