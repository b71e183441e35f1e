/*
 * Adds the two routes by which a signed-in user confirms an email address or a phone number. One
 * has a code sent to the contact in the profile, the other passes the typed code to
 * takeContactCode and then marks that contact as verified. Both read the channel from contactType
 * in the body.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import type { Channel } from '../outbox'
import { bodyText } from '../request-fields'
import { codeRulesOf } from '../settings/code-rules'
import { sendContactCode, takeContactCode } from './contact-codes'

export function contacts(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context
  const channelOf = (request: Request): Channel => {
    const channel = bodyText(request, 'contactType')
    return channel === 'email' || channel === 'phone' ? channel : refuse(400, 'This is no way to reach you.')
  }

  router.post('/api/auth/otp/send', (request, response) => {
    const user = requireUser(request)
    const channel = channelOf(request)
    // The value must equal the one on record, so a contact that was typed but not saved yet gets
    // no code.
    if (!user[channel] || bodyText(request, 'contactValue') !== user[channel]) {
      return refuse(400, 'Codes go only to what your profile names.')
    }
    const { sent, wait } = sendContactCode(context, user, channel)
    if (!sent) response.status(429).json({ error: 'A code was sent a moment ago.', retryAfter: wait })
    else {
      const { otpLength } = codeRulesOf(world)[channel]
      response.json({ message: `We sent a code to ${user[channel]}.`, resendAfter: wait, otpLength })
    }
  })

  router.post('/api/auth/otp/verify', (request, response) => {
    const user = requireUser(request)
    const channel = channelOf(request)
    // Must stand before the flags are set: a wrong or expired code leaves through refuse and
    // doesn't reach them.
    takeContactCode(context, user, channel, bodyText(request, 'code'))
    if (channel === 'email') user.emailVerified = true
    else user.phoneVerified = true
    response.json({ message: channel === 'email' ? 'Your email is verified.' : 'Your phone number is verified.' })
  })
}
