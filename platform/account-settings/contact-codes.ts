/*
 * Sends one-time codes to a user's email or phone and checks them when they are typed in. Both
 * functions work on the same map, which holds one entry for each user and channel, so a new code
 * replaces the one before it. An entry remembers the contact it was sent to, so it stops counting
 * once the profile names another one.
 */
import type { PlatformContext } from '../context'
import type { Channel } from '../outbox'
import { digits } from '../passwords'
import { codeRulesOf } from '../settings/code-rules'
import type { UserRecord } from '../user-record'
import { worldPart } from '../world-part'

const CODE_LIFE = 10 * 60_000
const NEXT_AFTER = 60_000
const ATTEMPTS = 5

interface ContactCode {
  contact: string
  code: string
  sentAt: number
  attemptsLeft: number
}

const codesOf = worldPart(() => new Map<string, ContactCode>())

/** Sends a code to the contact on record; answers the seconds still to wait when that was done a moment ago. */
export function sendContactCode({ world, clock }: PlatformContext, user: UserRecord, channel: Channel): { sent: boolean; wait: number } {
  const contact = user[channel] ?? ''
  const last = codesOf(world).get(`${user.id} ${channel}`)
  // The wait holds only for the same contact. A code sent 20 seconds ago leaves 60 000 - 20 000 =
  // 40 000 ms, answered as 40, while a changed address can have its code at once.
  const wait = last?.contact === contact ? last.sentAt + NEXT_AFTER - clock.now() : 0
  if (wait > 0) return { sent: false, wait: Math.ceil(wait / 1000) }
  const code = digits(codeRulesOf(world)[channel].otpLength)
  codesOf(world).set(`${user.id} ${channel}`, { contact, code, sentAt: clock.now(), attemptsLeft: ATTEMPTS })
  world.outbox.send({ channel, to: contact, subject: 'Your confirmation code', text: `Your JEBO code is ${code}.`, code })
  return { sent: true, wait: NEXT_AFTER / 1000 }
}

/** A right code serves once; so many wrong ones end it. */
export function takeContactCode({ world, clock, refuse }: PlatformContext, user: UserRecord, channel: Channel, typed: string): void {
  const key = `${user.id} ${channel}`
  const held = codesOf(world).get(key)
  if (held === undefined || held.contact !== user[channel] || held.sentAt + CODE_LIFE < clock.now()) {
    return refuse(400, 'This code has expired. Please ask for a new one.')
  }
  // The held entry is changed in place, so the count carries over between requests. The fifth
  // wrong code deletes the entry, and a further try is told that the code has expired.
  if (held.code !== typed) held.attemptsLeft -= 1
  if (held.code === typed || held.attemptsLeft === 0) codesOf(world).delete(key)
  if (held.code !== typed) refuse(400, 'This code is wrong.')
}
