/*
 * Gives staff the routes for two paid chat extras, media and auto-delete, and one that clears a
 * player's chat pin. The same four routes are set up for each extra: statistics, price, grant and
 * revoke. Who holds an extra is kept in the chat state of the world, while a set beside it
 * remembers which holders were given it by staff, so the two have to change together. Every
 * handler checks for staff first, and those that change something write to the audit before they
 * answer.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyField, bodyText } from '../request-fields'
import { audit } from '../staff/audit'
import { worldPart } from '../world-part'
import { chatOf } from './chat'

/** Players whom staff have given an extra; everybody else has bought it. */
const grantsOf = worldPart(() => ({ media: new Set<string>(), 'auto-delete': new Set<string>() }))

export function staffChatFeatures(router: Router, context: PlatformContext): void {
  const { world, requireStaff, refuse } = context
  const { mediaOwners, autoDelete, prices, pins } = chatOf(world)
  const holdersOf = { media: () => [...mediaOwners], 'auto-delete': () => [...autoDelete.keys()] }
  const readUser = (request: Request): string => {
    const userId = bodyText(request, 'userId').trim()
    return world.users.has(userId) ? userId : refuse(404, 'There is no such user.')
  }

  for (const type of ['media', 'auto-delete'] as const) {
    const path = `/api/admin/chat/${type}`
    const grants = grantsOf(world)[type]
    const keep = (request: Request, action: string, entityId: string) =>
      audit(context, request, action, { entityType: 'chat_feature', entityId, metadata: { type } })

    router.get(`${path}/stats`, (request, response) => {
      requireStaff(request)
      const users = holdersOf[type]().map((userId) => ({
        userId,
        username: world.users.get(userId)?.username,
        grantedBy: grants.has(userId) ? 'admin' : 'purchase',
      }))
      response.json({ totalEnabled: users.length, currentPrice: prices[type], users })
    })

    router.put(`${path}/pricing`, (request, response) => {
      requireStaff(request)
      const price = bodyField(request, 'price')
      // JSON such as 1e999 is read as Infinity, so finiteness is checked apart from the sign. Zero
      // is allowed.
      if (typeof price !== 'number' || !(price >= 0) || !Number.isFinite(price)) return refuse(400, 'This price is not valid.')
      // Kept to whole hundredths: 2.499 becomes 249.9, then 250, then 2.5.
      prices[type] = Math.round(price * 100) / 100
      keep(request, 'chat_price', '')
      response.json({ success: true })
    })

    router.post(`${path}/grant`, (request, response) => {
      requireStaff(request)
      const userId = readUser(request)
      // Also keeps a buyer from being marked as given the extra, which would change grantedBy in
      // the statistics.
      if (holdersOf[type]().includes(userId)) refuse(409, 'This user has it already.')
      if (type === 'media') mediaOwners.add(userId)
      else autoDelete.set(userId, 60)
      grants.add(userId)
      keep(request, 'chat_grant', userId)
      response.json({ success: true })
    })

    router.post(`${path}/revoke`, (request, response) => {
      requireStaff(request)
      const userId = readUser(request)
      if (type === 'media') mediaOwners.delete(userId)
      else autoDelete.delete(userId)
      // The mark goes with the extra; left behind, it would show a later purchase as granted by an
      // admin.
      grants.delete(userId)
      keep(request, 'chat_revoke', userId)
      response.json({ success: true })
    })
  }

  router.post('/api/admin/chat/pin/reset', (request, response) => {
    requireStaff(request)
    const userId = readUser(request)
    pins.delete(userId)
    audit(context, request, 'chat_pin_reset', { entityType: 'user', entityId: userId })
    response.json({ success: true })
  })
}
