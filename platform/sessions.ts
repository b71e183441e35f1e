/*
 * Issues signed tokens for sessions and checks them again. A token carries its own end and the id
 * of its session, and reading it takes a matching signature, an end still ahead and a session
 * still in the map. Removing a session from that map therefore stops its tokens at once, whatever
 * end they carry.
 */
import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto'
import type { Clock } from './clock'

export interface Session {
  id: string
  userId: string
  createdAt: number
}

/**
 * The end, exp, is in seconds, while a session's createdAt is in the clock's milliseconds.
 */
interface Claims {
  sub: string
  sid: string
  exp: number
}

const DAY = 86_400

/** Signed tokens with an end of their own, each belonging to a session that can be ended at once. */
export class Sessions {
  /**
   * Made anew for each instance, so a token signed by one Sessions object fails in another, as
   * after a restart.
   */
  private readonly key = randomBytes(32)
  private readonly open = new Map<string, Session>()

  /** In seconds. */
  tokenLifetime = 7 * DAY

  constructor(private readonly clock: Clock) {}

  start(userId: string): string {
    const session = { id: randomUUID(), userId, createdAt: this.clock.now() }
    this.open.set(session.id, session)
    return this.issue(session)
  }

  read(token: string): Session | null {
    const claims = this.verify(token)
    return claims !== null && claims.exp > this.seconds() ? (this.open.get(claims.sid) ?? null) : null
  }

  /** A new token for the same session. The old one serves until its own end, and for a day after it can still be renewed. */
  renew(token: string): string | null {
    const claims = this.verify(token)
    const session = claims === null ? undefined : this.open.get(claims.sid)
    return claims !== null && session !== undefined && claims.exp + DAY > this.seconds() ? this.issue(session) : null
  }

  end(sessionId: string): void {
    this.open.delete(sessionId)
  }

  endAll(userId: string): void {
    // The loop runs over an array copied from the map, so deleting on the way skips nothing.
    for (const session of this.of(userId)) this.end(session.id)
  }

  of(userId: string): Session[] {
    return [...this.open.values()].filter((session) => session.userId === userId)
  }

  private seconds(): number {
    return Math.floor(this.clock.now() / 1000)
  }

  private issue(session: Session): string {
    const claims: Claims = { sub: session.userId, sid: session.id, exp: this.seconds() + this.tokenLifetime }
    const encode = (part: object) => Buffer.from(JSON.stringify(part)).toString('base64url')
    // The random jti makes two tokens differ even when they are issued for one session within the
    // same second.
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode({ ...claims, jti: randomUUID() })}`
    return `${content}.${this.sign(content).toString('base64url')}`
  }

  private verify(token: string): Claims | null {
    const [header, claims, signature, ...more] = token.split('.')
    if (claims === undefined || signature === undefined || more.length > 0) return null
    const expected = this.sign(`${header}.${claims}`)
    const given = Buffer.from(signature, 'base64url')
    // The lengths are compared first because timingSafeEqual throws when they differ.
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null
    // Parsed only once the signature matches, so the text is what issue wrote.
    return JSON.parse(Buffer.from(claims, 'base64url').toString())
  }

  private sign(content: string): Buffer {
    return createHmac('sha256', this.key).update(content).digest()
  }
}
