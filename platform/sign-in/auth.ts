import { createHash } from 'node:crypto'
import type { Request, Router } from 'express'
import {
  bearerToken,
  clearSessionCookie,
  type PlatformContext,
  readSession,
  setSessionCookie,
} from '../context'
import { findByIdentifier, type IdentifierField, identifierFields } from '../identifiers'
import type { Channel } from '../outbox'
import { isPassword } from '../passwords'
import { bodyText } from '../request-fields'
import { isOpenWay, withCodes } from '../settings/code-rules'
import { answerCodeNeeded, answerProven } from './challenges'
import type { UserRecord } from '../user-record'

/** A sign-in by an address that was never confirmed confirms it. */
function codeChannels(user: UserRecord, field: IdentifierField, always: Channel[]): Channel[] {
  if (always.length > 0 || field === 'accountId') return always
  return (field === 'email' ? user.emailVerified : user.phoneVerified) ? [] : [field]
}

function isSameTag(request: Request, tag: string): boolean {
  return (request.get('If-None-Match') ?? '').split(', ').includes(tag)
}

export function auth(router: Router, context: PlatformContext): void {
  const { world, refuse } = context

  for (const { type, field } of identifierFields) {
    router.post(`/api/auth/login-by-${type}`, (request, response) => {
      if (!isOpenWay(world, type)) refuse(403, 'This way to sign in is switched off.')
      const user = findByIdentifier(world, field, bodyText(request, field))
      const credentials = world.credentials.get(user?.id ?? '')
      if (user === undefined || credentials === undefined) {
        return refuse(401, 'No account matches these details.', 'INVALID_CREDENTIALS')
      }
      if (!isPassword(bodyText(request, 'password'), credentials.passwordHash)) {
        return refuse(401, 'The password is wrong.', 'WRONG_PASSWORD')
      }
      const [first, ...more] = withCodes(world, codeChannels(user, field, credentials.codeBy))
      if (first === undefined) answerProven(context, response, user)
      else answerCodeNeeded(context, response, user, [first, ...more])
    })
  }

  // Browsers add "no-cache" to a request that brings its own tag, so the tags are compared here.
  router.get('/api/auth/me', (request, response) => {
    const user = context.requireUser(request)
    const tag = `"${createHash('sha1').update(JSON.stringify(user)).digest('base64url')}"`
    const token = bearerToken(request)
    if (token) setSessionCookie(response, token)
    response.set('ETag', tag)
    if (isSameTag(request, tag)) response.status(304).end()
    else response.json(user)
  })

  router.post('/api/auth/refresh-token', (request, response) => {
    const token = world.sessions.renew(bearerToken(request)) ?? refuse(401, 'Please sign in again.')
    setSessionCookie(response, token)
    response.json({ token })
  })

  router.post('/api/auth/logout', (request, response) => {
    const session = readSession(world, request, true)
    if (session !== null) world.sessions.end(session.id)
    clearSessionCookie(response)
    response.json({ success: true })
  })
}
