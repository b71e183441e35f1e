/*
 * Lets browsers subscribe to push messages: they fetch the world's public key, then post the
 * subscription made with it. Key and subscribers sit in one world part, so the key stays the same
 * between the requests.
 */
import { generateKeyPairSync } from 'node:crypto'
import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { worldPart } from '../world-part'

/** The public key as browsers take it: the uncompressed point on the curve P-256. */
function makePublicKey(): string {
  // The JWK form gives the two coordinates separately as base64url text.
  const { x = '', y = '' } = generateKeyPairSync('ec', { namedCurve: 'P-256' }).publicKey.export({ format: 'jwk' })
  // The leading byte 4 marks an uncompressed point. With 32 bytes for each coordinate that makes
  // 65 bytes.
  const point = [Buffer.from([4]), Buffer.from(x, 'base64url'), Buffer.from(y, 'base64url')]
  return Buffer.concat(point).toString('base64url')
}

const pushOf = worldPart(() => ({
  publicKey: makePublicKey(),
  /** The user whose messages each subscribed browser shows, by the subscription's address. */
  subscribers: new Map<string, string>(),
}))

function isSubscription(body: unknown): body is { endpoint: string } {
  if (!isRecord(body) || !isRecord(body.keys)) return false
  const { endpoint, keys } = body
  // The address is tested for being a string first, as the body may hold anything.
  const isAddress = typeof endpoint === 'string' && URL.canParse(endpoint)
  return isAddress && typeof keys.p256dh === 'string' && typeof keys.auth === 'string'
}

export function push(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  router.get('/api/notifications/push/public-key', (_request, response) => {
    response.json({ enabled: true, vapidPublicKey: pushOf(world).publicKey })
  })

  router.post('/api/notifications/push/subscribe', (request, response) => {
    const { id } = requireUser(request, { cookieWrites: true })
    if (!isSubscription(request.body)) return refuse(400, 'This is no push subscription.')
    // An address that is already known moves to the user who subscribes now, so one browser
    // belongs to one user at a time.
    pushOf(world).subscribers.set(request.body.endpoint, id)
    response.json({ success: true })
  })
}
