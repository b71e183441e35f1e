import { randomUUID } from 'node:crypto'
import type { Response } from 'express'
import { type PlatformContext, setSessionCookie } from '../context'
import type { Channel } from '../outbox'
import { digits } from '../passwords'
import { refuse } from '../refusal'
import { codeRulesOf } from '../settings/code-rules'
import type { UserRecord } from '../user-record'
import { requireGoodStanding } from '../users/standing'
import { worldPart } from '../world-part'

const CODE_LIFE = 10 * 60_000
const ATTEMPTS = 5

/** A further proof that a sign-in waits for. */
interface Challenge {
  token: string
  step: 'code' | 'two-factor'
  user: UserRecord
  channels: Channel[]
  code: string
  sentTo?: Channel
  attemptsLeft: number
  expiresAt: number
}

const challengesOf = worldPart(() => new Map<string, Challenge>())

export function contactOf(user: UserRecord, channel: Channel): string {
  return user[channel] ?? ''
}

export function maskContact(contact: string): string {
  const [name = '', host] = contact.split('@')
  return host === undefined ? `${contact.slice(0, 4)}•••${contact.slice(-2)}` : `${name.slice(0, 2)}•••@${host}`
}

function challenge(context: PlatformContext, user: UserRecord, step: Challenge['step'], channels: Channel[]): Challenge {
  const made: Challenge = {
    token: randomUUID(),
    step,
    user,
    channels,
    code: '',
    attemptsLeft: ATTEMPTS,
    expiresAt: context.clock.now() + CODE_LIFE,
  }
  challengesOf(context.world).set(made.token, made)
  return made
}

/** Sends a new code, which replaces the old one. */
export function sendCode({ world, clock }: PlatformContext, held: Challenge, channel: Channel) {
  const to = contactOf(held.user, channel)
  const { otpLength, otpExpiryMinutes } = codeRulesOf(world)[channel]
  const life = otpExpiryMinutes * 60_000
  held.code = digits(otpLength)
  held.sentTo = channel
  held.attemptsLeft = ATTEMPTS
  held.expiresAt = clock.now() + life
  world.outbox.send({ channel, to, subject: 'Your sign-in code', text: `Your JEBO code is ${held.code}.`, code: held.code })
  return { maskedTarget: maskContact(to), expiresIn: life / 1000 }
}

export function requireChallenge({ world, clock }: PlatformContext, token: string, step: Challenge['step']): Challenge {
  const held = challengesOf(world).get(token)
  if (held === undefined || held.step !== step || held.expiresAt <= clock.now()) {
    refuse(401, 'This sign-in has expired. Please start again.', 'CHALLENGE_EXPIRED')
  }
  return held
}

/** Ends the challenge when the proof is right; a wrong one costs an attempt. */
export function settleChallenge({ world }: PlatformContext, held: Challenge, isRight: boolean): void {
  if (!isRight) held.attemptsLeft -= 1
  if (isRight || held.attemptsLeft === 0) challengesOf(world).delete(held.token)
  if (isRight) return
  const { attemptsLeft } = held
  if (attemptsLeft === 0) refuse(401, 'Too many wrong codes. Please sign in again.', 'CHALLENGE_EXPIRED')
  refuse(401, `Wrong code. Attempts left: ${attemptsLeft}.`, 'INVALID_CODE')
}

export function answerSignedIn({ world }: PlatformContext, response: Response, user: UserRecord): void {
  requireGoodStanding(world, user)
  const token = world.sessions.start(user.id)
  setSessionCookie(response, token)
  response.json({ user, token })
}

/** After the password or the one-time code: the authenticator's turn when the account has one. */
export function answerProven(context: PlatformContext, response: Response, user: UserRecord): void {
  requireGoodStanding(context.world, user)
  if (context.world.credentials.get(user.id)?.twoFactor === undefined) return answerSignedIn(context, response, user)
  response.json({ requires2FA: true, challengeToken: challenge(context, user, 'two-factor', []).token })
}

export function answerCodeNeeded(
  context: PlatformContext,
  response: Response,
  user: UserRecord,
  channels: [Channel, ...Channel[]],
  more: object = {},
): void {
  requireGoodStanding(context.world, user)
  const held = challenge(context, user, 'code', channels)
  response.json({
    ...more,
    requiresIdentifierOtp: true,
    challengeToken: held.token,
    availableMethods: channels,
    ...sendCode(context, held, channels[0]),
  })
}
