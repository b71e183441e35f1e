/*
 * Turns an authenticator on and off for a signed-in user and hands out backup codes. Setting it up
 * takes two requests: the first puts a new secret aside, the second moves it into the credentials
 * once a code made from it has arrived. Until then two-factor sign-in stays off, so a set-up left
 * halfway locks nobody out. Sending backup codes and switching off ask for the login password
 * first.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { digits } from '../passwords'
import { bodyText } from '../request-fields'
import { isTwoFactorCode, makeTwoFactorSecret } from '../totp'
import { worldPart } from '../world-part'
import { requirePassword } from './passwords'

/** Set-ups that wait for their first code, and when the others had theirs; by user. */
const setupsOf = worldPart(() => ({ secrets: new Map<string, string>(), verifiedAt: new Map<string, string>() }))

const makeBackupCodes = () => Array.from({ length: 8 }, () => `${digits(4)}-${digits(4)}`)

export function twoFactor(router: Router, context: PlatformContext): void {
  const { world, clock, requireUser, refuse } = context
  const { secrets, verifiedAt } = setupsOf(world)

  router.get('/api/auth/2fa/status', (request, response) => {
    const { id, createdAt } = requireUser(request)
    const authenticator = world.credentials.get(id)?.twoFactor
    if (authenticator === undefined) return void response.json({ enabled: false })
    const backupCodesRemaining = authenticator.backupCodes.length
    // An account seeded with an authenticator never passed through verify-setup, so its creation
    // date stands in.
    response.json({ enabled: true, verifiedAt: verifiedAt.get(id) ?? createdAt, backupCodesRemaining })
  })

  router.post('/api/auth/2fa/setup', (request, response) => {
    const { id, username } = requireUser(request)
    if (world.credentials.get(id)?.twoFactor !== undefined) return refuse(409, 'Two-factor sign-in is on already.')
    const secret = makeTwoFactorSecret()
    // Starting again replaces the waiting secret, and codes made from the earlier one no longer
    // finish the set-up.
    secrets.set(id, secret)
    // The username is encoded, as a character such as ? or # would otherwise cut the address
    // short.
    const otpauthUri = `otpauth://totp/JEBO:${encodeURIComponent(username)}?secret=${secret}&issuer=JEBO`
    response.json({ otpauthUri, secret })
  })

  router.post('/api/auth/2fa/verify-setup', (request, response) => {
    const { id } = requireUser(request)
    const credentials = world.credentials.get(id)
    const secret = secrets.get(id)
    if (credentials === undefined || secret === undefined) return refuse(409, 'Please start the set-up again.')
    // A wrong code leaves the secret waiting, so the user can try again without a new set-up.
    if (!isTwoFactorCode(secret, bodyText(request, 'code'), clock.now())) return refuse(400, 'This code is wrong.')
    const backupCodes = makeBackupCodes()
    // The credentials get an array of their own, apart from the one in the answer. Dropping the
    // waiting secret afterwards means that it can't be confirmed twice.
    credentials.twoFactor = { secret, backupCodes: [...backupCodes] }
    secrets.delete(id)
    verifiedAt.set(id, new Date(clock.now()).toISOString())
    response.json({ backupCodes })
  })

  router.post('/api/auth/2fa/send-backup-to-gmail', (request, response) => {
    const { twoFactor: authenticator } = requirePassword(context, request, 'password')
    const { email } = requireUser(request)
    if (authenticator === undefined || !email) return refuse(409, 'Two-factor sign-in is off.')
    // The new codes replace the old ones, which stop counting even if some were unused.
    authenticator.backupCodes = makeBackupCodes()
    world.outbox.send({ channel: 'email', to: email, subject: 'Your backup codes', text: authenticator.backupCodes.join(', ') })
    response.json({ sentTo: email })
  })

  router.post('/api/auth/2fa/disable', (request, response) => {
    // Secret and backup codes go together, so turning it on again takes a whole new set-up.
    requirePassword(context, request, 'password').twoFactor = undefined
    response.json({ success: true })
  })
}
