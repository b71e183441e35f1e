import type { PlatformContext } from '../context'
import { refuse } from '../refusal'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { worldPart } from '../world-part'

export const accountStatuses = ['active', 'inactive', 'suspended', 'banned'] as const

export type AccountStatus = (typeof accountStatuses)[number]

/** What staff have decided about an account. */
export interface Standing {
  status: AccountStatus
  reason: string
  /** No new offers and trades; running ones go on. */
  tradingBan: { reason: string; since: string } | null
}

const standingsOf = worldPart(() => new Map<string, Standing>())

/** The live record: change its fields in place. */
export function standingOf(world: World, userId: string): Standing {
  const standings = standingsOf(world)
  const known = standings.get(userId)
  if (known !== undefined) return known
  const standing: Standing = { status: 'active', reason: '', tradingBan: null }
  standings.set(userId, standing)
  return standing
}

const shutOut: Partial<Record<AccountStatus, string>> = {
  banned: 'This account is banned',
  suspended: 'This account is suspended',
}

export const isShutOut = ({ status }: Standing): boolean => shutOut[status] !== undefined

/** Nobody who is shut out signs in; they read why. */
export function requireGoodStanding(world: World, { id }: UserRecord): void {
  const { status, reason } = standingOf(world, id)
  const refusal = shutOut[status]
  if (refusal !== undefined) refuse(403, `${refusal}${reason && `: ${reason}`}`, 'ACCOUNT_BLOCKED')
}

/** Whoever is shut out is signed out at once, on every device. */
export function setStatus({ world, hub }: PlatformContext, userId: string, status: AccountStatus, reason = ''): void {
  Object.assign(standingOf(world, userId), { status, reason })
  if (shutOut[status] === undefined) return
  world.sessions.endAll(userId)
  // Open pages read the account again at this frame, and learn that their session is over.
  hub.send(userId, { type: 'balance_update' })
}
