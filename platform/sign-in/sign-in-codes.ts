import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { answerProven, answerSignedIn, requireChallenge, sendCode, settleChallenge } from './challenges'
import { isTwoFactorCode } from '../totp'
import type { Credentials } from '../world'

/** A saved backup code stands in for the authenticator, once. */
function takeBackupCode({ twoFactor }: Credentials, code: string): boolean {
  const plain = (text: string) => text.replaceAll('-', '')
  const index = twoFactor?.backupCodes.findIndex((saved) => plain(saved) === plain(code)) ?? -1
  if (index === -1) return false
  twoFactor?.backupCodes.splice(index, 1)
  return true
}

export function signInCodes(router: Router, context: PlatformContext): void {
  const { world, clock, refuse } = context

  router.post('/api/auth/login-otp/resend', (request, response) => {
    const held = requireChallenge(context, bodyText(request, 'challengeToken'), 'code')
    const channel = held.channels.find((offered) => offered === bodyText(request, 'method'))
    if (channel === undefined) return refuse(400, 'This account gets no codes that way.')
    response.json(sendCode(context, held, channel))
  })

  router.post('/api/auth/login-otp/verify', (request, response) => {
    const held = requireChallenge(context, bodyText(request, 'challengeToken'), 'code')
    settleChallenge(context, held, bodyText(request, 'code') === held.code)
    if (held.sentTo === 'email') held.user.emailVerified = true
    else held.user.phoneVerified = true
    answerProven(context, response, held.user)
  })

  router.post('/api/auth/2fa/verify', (request, response) => {
    const held = requireChallenge(context, bodyText(request, 'challengeToken'), 'two-factor')
    const credentials = world.credentials.get(held.user.id)
    const secret = credentials?.twoFactor?.secret
    if (credentials === undefined || secret === undefined) return refuse(400, 'This account has no authenticator.')
    const code = bodyText(request, 'code')
    const isRight = isTwoFactorCode(secret, code, clock.now()) || takeBackupCode(credentials, code)
    settleChallenge(context, held, isRight)
    answerSignedIn(context, response, held.user)
  })
}
