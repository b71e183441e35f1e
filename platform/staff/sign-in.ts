/*
 * Signs staff in to the console, in one step or two. A right password starts a session at once or,
 * where two-factor is set up, stores a step under a random challenge token, which the second route
 * takes together with a code. Both ways end in `answerSignedIn`, which writes the audit entry and
 * hands out the session token.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Response, Router } from 'express'
import type { PlatformContext } from '../context'
import { isPassword } from '../passwords'
import { bodyText } from '../request-fields'
import { isTwoFactorCode } from '../totp'
import type { StaffRecord } from '../world'
import { worldPart } from '../world-part'
import { audit } from './audit'

const STEP_LIFE = 10 * 60_000
const ATTEMPTS = 5

/** Accepted passwords that wait for a code. */
const stepsOf = worldPart(() => new Map<string, { staffId: string; attemptsLeft: number; expiresAt: number }>())

export function staffSignIn(router: Router, context: PlatformContext): void {
  const { world, clock, refuse } = context
  const steps = stepsOf(world)

  function answerSignedIn(request: Request, response: Response, staff: StaffRecord): void {
    // Takes the password hash and the two-factor secrets out of what is sent.
    const { passwordHash: _, twoFactor: __, ...admin } = staff
    // The id is passed because `audit` would otherwise ask `requireStaff`, and this request has no
    // session yet.
    audit(context, request, 'login', {}, admin.id)
    response.json({ token: world.staffSessions.start(admin.id), admin })
  }

  router.post('/api/admin/login', (request, response) => {
    const name = bodyText(request, 'username').trim()
    const staff = [...world.staff.values()].find(({ username, email }) => username === name || email === name)
    if (staff === undefined || !isPassword(bodyText(request, 'password'), staff.passwordHash)) {
      return refuse(401, 'The user name or the password is wrong.', 'INVALID_CREDENTIALS')
    }
    if (staff.twoFactor === undefined) return answerSignedIn(request, response, staff)
    const challengeToken = randomUUID()
    steps.set(challengeToken, { staffId: staff.id, attemptsLeft: ATTEMPTS, expiresAt: clock.now() + STEP_LIFE })
    response.json({ requires2FA: true, challengeToken })
  })

  router.post('/api/admin/verify-2fa', (request, response) => {
    const token = bodyText(request, 'challengeToken')
    const step = steps.get(token)
    const staff = world.staff.get(step?.staffId ?? '')
    // The end itself counts as expired: a step lives for less than ten full minutes.
    if (step === undefined || staff?.twoFactor === undefined || step.expiresAt <= clock.now()) {
      return refuse(401, 'This sign-in has expired. Please start again.', 'CHALLENGE_EXPIRED')
    }
    const code = bodyText(request, 'code')
    const { secret, backupCodes } = staff.twoFactor
    // Stored codes are compared without their first hyphen: "AB12-CD34" is met by "AB12CD34".
    const backupCode = backupCodes.findIndex((each) => each.replace('-', '') === code)
    if (backupCode < 0 && !isTwoFactorCode(secret, code, clock.now())) {
      step.attemptsLeft -= 1
      // The fifth wrong code removes the step, so even a right one then gets CHALLENGE_EXPIRED.
      if (step.attemptsLeft === 0) steps.delete(token)
      return refuse(401, 'Wrong code.', 'INVALID_CODE')
    }
    // Changes the staff record's own list, so the code serves once. Without the check, an index of
    // -1 would remove the last code.
    if (backupCode >= 0) backupCodes.splice(backupCode, 1)
    steps.delete(token)
    answerSignedIn(request, response, staff)
  })
}
