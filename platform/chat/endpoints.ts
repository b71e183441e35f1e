/*
 * Serves the HTTP side of the chat: settings, conversations, threads, uploads, the PIN and the
 * paid features. Registering the routes also hooks up the socket frames, and both work on the same
 * chatOf state, so a setting changed here counts for live messages. A file is uploaded first and
 * gets an address, which a later chat_message frame can carry as its attachment. Handlers ask
 * requireUser first and act for the user it returns.
 */
import { randomUUID } from 'node:crypto'
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { toCents } from '../ledger'
import { isPassword } from '../passwords'
import { bodyField, bodyText, queryText } from '../request-fields'
import { uploadsOf } from '../uploads/uploads'
import { chatOf, conversationsOf, markThreadRead, pageOf, sentMessage, threadOf } from './chat'
import { chatFrames } from './frames'
import { onlineUsers } from './presence'

/**
 * The fifth wrong PIN in a row starts the lock.
 */
const MOST_ATTEMPTS = 5
const LOCKED_FOR = 5 * 60_000
/**
 * 25 MiB, measured on the decoded bytes and not on the longer base64 text.
 */
const LARGEST_FILE = 26_214_400
const PICTURES = ['image/jpeg', 'image/png', 'image/gif', 'image/webp', 'video/mp4', 'video/webm']
/** Milliseconds: the client reads its chats while its socket is still opening, and would miss a frame sent at once. */
const CONNECTION_OPENS = 150

export function chat(router: Router, context: PlatformContext): void {
  const { world, hub, clock, requireUser, refuse } = context
  chatFrames(context)

  router.get('/api/chat/settings', (request, response) => {
    requireUser(request)
    response.json({ chat_enabled: chatOf(world).isEnabled })
  })

  router.get('/api/chat/conversations', (request, response) => {
    const { id } = requireUser(request)
    // Reading the conversations is what subscribes a user to the frames of announcePresence.
    chatOf(world).audience.add(id)
    // The list is drawn up when the timer fires, so it names those online at that moment.
    clock.after(CONNECTION_OPENS, () => hub.send(id, { type: 'online_users_list', data: { userIds: onlineUsers(context) } }))
    response.json(conversationsOf(world, id))
  })

  pinEndpoints(router, context)
  featureEndpoints(router, context)

  router.post('/api/chat/media/upload', (request, response) => {
    const { id } = requireUser(request)
    const [data, type, name] = ['data', 'mimeType', 'fileName'].map((field) => bodyText(request, field))
    const isVoice = type?.startsWith('audio/') === true
    // Voice may be of any audio type and needs no purchase. Pictures and videos must be of a
    // listed type, which is tested before the purchase, so a wrong type answers 400 even to
    // somebody who hasn't bought them.
    if (!data || !type || (!isVoice && !PICTURES.includes(type))) return refuse(400, 'This file cannot be sent.')
    if (!isVoice && !chatOf(world).mediaOwners.has(id)) return refuse(403, 'Buy pictures and videos first.')
    const content = Buffer.from(data, 'base64')
    if (content.length > LARGEST_FILE) return refuse(413, 'The file is too large.')
    const fileId = randomUUID()
    // The key has to be the last part of the address, because mediaFields finds the file by it
    // when the message is sent.
    uploadsOf(world).set(fileId, { name: name || 'file', type, content })
    response.json({ mediaUrl: `/uploads/${fileId}` })
  })

  router.get('/api/chat/:otherUserId/messages', (request, response) => {
    const thread = threadOf(world, requireUser(request).id, request.params.otherUserId)
    // A missing, unreadable or zero limit becomes 50. The offset counts back from the newest
    // message.
    const page = pageOf(thread, Number(queryText(request, 'limit')) || 50, Number(queryText(request, 'offset')) || 0)
    response.json(page.map(sentMessage))
  })

  router.put('/api/chat/:otherUserId/read', (request, response) => {
    markThreadRead(context, requireUser(request).id, request.params.otherUserId)
    response.json({ success: true })
  })
}

function pinEndpoints(router: Router, { world, clock, requireUser, refuse }: PlatformContext): void {
  // The map is taken once, at registration, and shared by the handlers, so it must be changed in
  // place and not replaced. isEnabled is a plain value and is therefore read anew for each
  // request.
  const { pins } = chatOf(world)

  router.get('/api/chat/pin/status', (request, response) => {
    const pin = pins.get(requireUser(request).id)
    // A lock that has run out gives undefined, which JSON leaves out of the reply.
    const lockedUntil = pin?.lockedUntil !== undefined && pin.lockedUntil > clock.now() ? new Date(pin.lockedUntil).toISOString() : undefined
    response.json({ pinEnabled: pin !== undefined, lockedUntil, failedAttempts: pin?.failedAttempts ?? 0 })
  })

  router.post('/api/chat/pin/set', (request, response) => {
    const { id } = requireUser(request)
    const pin = bodyText(request, 'pin')
    if (!/^\d{4,6}$/.test(pin)) return refuse(400, 'A PIN has 4 to 6 digits.')
    if (!isPassword(bodyText(request, 'password'), world.credentials.get(id)?.passwordHash ?? '')) return refuse(403, 'The password is wrong.')
    // Replaces the whole record, so a new PIN starts without a lock or counted tries.
    pins.set(id, { pin, failedAttempts: 0 })
    response.json({ success: true })
  })

  router.post('/api/chat/pin/unlock', (request, response) => {
    const known = pins.get(requireUser(request).id) ?? refuse(404, 'There is no PIN.')
    // Tested before the PIN, so even the right one is refused while the lock runs.
    if (known.lockedUntil !== undefined && known.lockedUntil > clock.now()) return refuse(423, 'Too many wrong PINs. Please wait a few minutes.')
    if (bodyText(request, 'pin') === known.pin) {
      Object.assign(known, { failedAttempts: 0, lockedUntil: undefined })
      return response.json({ token: randomUUID() })
    }
    known.failedAttempts += 1
    // The count starts over with the lock: four wrong tries only count, the fifth locks for
    // 300,000 ms, and after that five tries are open again.
    if (known.failedAttempts >= MOST_ATTEMPTS) Object.assign(known, { failedAttempts: 0, lockedUntil: clock.now() + LOCKED_FOR })
    return refuse(403, 'This PIN is wrong.')
  })
}

function featureEndpoints(router: Router, { world, ledger, requireUser, refuse }: PlatformContext): void {
  const { mediaOwners, autoDelete, prices } = chatOf(world)
  // Has to run before the feature is granted: when it throws, the caller's next line, which adds
  // the feature, isn't reached.
  const buy = (userId: string, feature: keyof typeof prices, isOwned: boolean) => {
    if (isOwned) refuse(409, 'You have this already.')
    const cents = toCents(prices[feature])
    // The minus takes the amount from the user. A price of zero makes no ledger entry.
    if (cents > 0) ledger.move(userId, -cents, { type: 'commission', reference: `chat-${feature}` })
  }

  router.get('/api/chat/media/status', (request, response) => {
    response.json({ mediaEnabled: mediaOwners.has(requireUser(request).id), price: prices.media })
  })
  router.post('/api/chat/media/purchase', (request, response) => {
    const { id } = requireUser(request)
    buy(id, 'media', mediaOwners.has(id))
    mediaOwners.add(id)
    response.json({ success: true })
  })

  router.get('/api/chat/auto-delete/status', (request, response) => {
    const minutes = autoDelete.get(requireUser(request).id)
    // Those without the feature see 60, the time a purchase starts with.
    response.json({ autoDeleteEnabled: minutes !== undefined, deleteAfterMinutes: minutes ?? 60, price: prices['auto-delete'] })
  })
  router.post('/api/chat/auto-delete/purchase', (request, response) => {
    const { id } = requireUser(request)
    buy(id, 'auto-delete', autoDelete.has(id))
    autoDelete.set(id, 60)
    response.json({ success: true })
  })
  router.put('/api/chat/auto-delete/settings', (request, response) => {
    const { id } = requireUser(request)
    const minutes = bodyField(request, 'deleteAfterMinutes')
    // An entry in the map is what ownership means here, so no time may be stored for somebody who
    // has none.
    if (!autoDelete.has(id)) return refuse(403, 'Buy automatic deletion first.')
    // Whole minutes from 1 up. Zero would count as no automatic deletion in sendChatMessage, and a
    // number sent as text is refused.
    if (typeof minutes !== 'number' || !Number.isInteger(minutes) || minutes < 1) return refuse(400, 'This time is not valid.')
    autoDelete.set(id, minutes)
    response.json({ success: true })
  })
}
