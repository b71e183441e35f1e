import type { Request, Response } from 'express'
import type { Clock } from './clock'
import { type Ledger, ledgerOf } from './ledger'
import { refuse } from './refusal'
import { readCookie } from './request-fields'
import type { Session } from './sessions'
import type { Hub } from './sockets/hub'
import type { UserRecord } from './user-record'
import type { StaffRecord, World } from './world'

const COOKIE = 'jebo_session'
const READS = ['GET', 'HEAD']

/** What every family of endpoints works with. */
export interface PlatformContext {
  world: World
  hub: Hub
  clock: Clock
  ledger: Ledger
  /** The signed-in user. Writes need the bearer header, unless the client sends them with cookies alone. */
  requireUser(request: Request, options?: { cookieWrites?: boolean }): UserRecord
  /** The signed-in member of staff, named by the console's own header or by a bearer token. */
  requireStaff(request: Request): StaffRecord
  /** Whether a console is open: what the platform would decide by itself waits for people then. */
  isStaffHere(): boolean
  refuse: typeof refuse
}

export function bearerToken(request: Request): string {
  return /^Bearer (\S+)$/.exec(request.get('Authorization') ?? '')?.[1] ?? ''
}

export function readSession(world: World, request: Request, withCookie: boolean): Session | null {
  const token = bearerToken(request) || (withCookie ? readCookie(request, COOKIE) : '')
  return token ? world.sessions.read(token) : null
}

export function setSessionCookie(response: Response, token: string): void {
  response.cookie(COOKIE, token, { httpOnly: true, sameSite: 'lax' })
}

export function clearSessionCookie(response: Response): void {
  response.clearCookie(COOKIE, { httpOnly: true, sameSite: 'lax' })
}

export function createContext(world: World, hub: Hub): PlatformContext {
  const ledger = ledgerOf(world)
  ledger.listen((userId) => hub.send(userId, { type: 'balance_update' }))
  return {
    world,
    hub,
    clock: world.clock,
    ledger,
    refuse,
    requireUser(request, { cookieWrites = false } = {}) {
      const session = readSession(world, request, cookieWrites || READS.includes(request.method))
      return world.users.get(session?.userId ?? '') ?? refuse(401, 'Please sign in.')
    },
    requireStaff(request) {
      const session = world.staffSessions.read(request.get('x-admin-token') || bearerToken(request))
      return world.staff.get(session?.userId ?? '') ?? refuse(401, 'Please sign in to the console.')
    },
    isStaffHere: () => hub.isStaffHere(),
  }
}
