/*
 * Lets a signed-in user change the login password or set a withdrawal password, after proving the
 * current login password each time. requirePassword does the proof and returns the credentials,
 * and the routes write the new hash straight into them.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { hashPassword, isPassword, SHORTEST_PASSWORD, TOO_SHORT } from '../passwords'
import { bodyText } from '../request-fields'
import type { Credentials } from '../world'

/** The credentials of whoever is signed in, once the password in that field of the request has proved it. */
export function requirePassword({ world, requireUser, refuse }: PlatformContext, request: Request, field: string): Credentials {
  const credentials = world.credentials.get(requireUser(request).id)
  // A user without credentials gets the same refusal as one with a wrong password.
  const isRight = credentials !== undefined && isPassword(bodyText(request, field), credentials.passwordHash)
  return isRight ? credentials : refuse(400, 'Your current password is wrong.')
}

export function passwords(router: Router, context: PlatformContext): void {
  router.post('/api/user/change-password', (request, response) => {
    const credentials = requirePassword(context, request, 'currentPassword')
    const password = bodyText(request, 'newPassword')
    // Comes before the hash is replaced, so a password that is too short leaves the old one
    // working.
    if (password.length < SHORTEST_PASSWORD) return context.refuse(400, TOO_SHORT)
    credentials.passwordHash = hashPassword(password)
    response.json({ success: true })
  })

  router.post('/api/user/withdrawal-password', (request, response) => {
    const credentials = requirePassword(context, request, 'loginPassword')
    const password = bodyText(request, 'password')
    // Only an empty text is refused here; the shortest length for login passwords doesn't apply.
    if (password === '') return context.refuse(400, 'The withdrawal password is missing.')
    credentials.withdrawalPasswordHash = hashPassword(password)
    response.json({ success: true })
  })
}
