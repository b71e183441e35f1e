import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { findByIdentifier, identifierFields } from '../identifiers'
import type { Channel } from '../outbox'
import { hashPassword, readableCode } from '../passwords'
import { bodyText } from '../request-fields'
import { worldPart } from '../world-part'
import { contactOf, maskContact } from './challenges'

const CODE_LIFE = 30 * 60_000
const SHORTEST_PASSWORD = 8

/** By the code that was sent. */
const resetsOf = worldPart(() => new Map<string, { userId: string; expiresAt: number }>())

export function passwordReset(router: Router, { world, clock, refuse }: PlatformContext): void {
  const resets = resetsOf(world)

  router.post('/api/auth/forgot-password', (request, response) => {
    const user = identifierFields
      .map(({ field }) => findByIdentifier(world, field, bodyText(request, field)))
      .find((found) => found !== undefined && world.credentials.has(found.id))
    if (user === undefined) return refuse(404, 'No account matches this.')
    const channel: Channel | undefined = user.email ? 'email' : user.phone ? 'phone' : undefined
    if (channel === undefined) return refuse(400, 'This account has neither an e-mail address nor a phone number.')

    const code = readableCode(8)
    resets.set(code, { userId: user.id, expiresAt: clock.now() + CODE_LIFE })
    const to = contactOf(user, channel)
    const text = 'Enter this code on the sign-in page to set a new password.'
    world.outbox.send({ channel, to, subject: 'Your new password', text, code, link: '/' })
    response.json({ success: true, delivery: { masked: maskContact(to) } })
  })

  router.post('/api/auth/reset-password', (request, response) => {
    const code = bodyText(request, 'token').toUpperCase()
    const password = bodyText(request, 'newPassword')
    const reset = resets.get(code)
    const credentials = world.credentials.get(reset?.userId ?? '')
    if (reset === undefined || credentials === undefined || reset.expiresAt <= clock.now()) {
      return refuse(400, 'This code is wrong or has expired.')
    }
    if (password.length < SHORTEST_PASSWORD) {
      return refuse(400, `The password needs at least ${SHORTEST_PASSWORD} characters.`)
    }
    resets.delete(code)
    credentials.passwordHash = hashPassword(password)
    world.sessions.endAll(reset.userId)
    response.json({ success: true })
  })
}
