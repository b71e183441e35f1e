/*
 * Guards requests that move money and keeps a log of them. requireOperation checks the headers,
 * then the token against the log, then the address against the blocks, and only then adds the
 * request as pending; the status code of the response settles it later. It has to run before the
 * money moves, since its refusals are what stops a payment.
 */
import { randomUUID } from 'node:crypto'
import type { Request } from 'express'
import { isoTime } from './clock'
import { bearerToken } from './context'
import { refuse } from './refusal'
import type { World } from './world'
import { worldPart } from './world-part'

export type OperationStatus = 'pending' | 'completed' | 'failed' | 'cancelled' | 'expired'

/** A request that moves money, with the address it came from. */
export interface PaymentOperation {
  token: string
  kind: string
  userId: string
  ipAddress: string
  path: string
  status: OperationStatus
  at: string
}

interface IpBlock {
  id: string
  ipAddress: string
  reason: string
  isAutomatic: boolean
  at: string
  isLifted: boolean
}

const HOUR = 3_600_000

/** All players of this machine share its address; these came from elsewhere. */
function seedOperations(world: World): PaymentOperation[] {
  const at = (hoursAgo: number) => isoTime(world.clock.now() - hoursAgo * HOUR)
  // The first operations fail, as many as asked for, counted user by user. With four users, three
  // kinds and 6 failures, both u-205 and u-206 fail at everything and the other two succeed. Ages
  // start at 3 hours and grow by one per kind and four per user. The UUIDs used as tokens contain
  // hyphens, so they can never equal a token that requireOperation accepts.
  const seeded = (ipAddress: string, users: string[], kinds: string[], failures: number): PaymentOperation[] =>
    users.flatMap((userId, user) =>
      kinds.map((kind, index) => ({
        token: randomUUID(),
        kind,
        userId,
        ipAddress,
        path: kind === 'convert' ? '/api/project-currency/convert' : `/api/transactions/${kind}`,
        status: user * kinds.length + index < failures ? ('failed' as const) : ('completed' as const),
        at: at(3 + user * 4 + index),
      })),
    )
  return [
    ...seeded('203.0.113.18', ['u-205', 'u-206', 'u-208', 'u-209'], ['deposit', 'withdraw', 'convert'], 6),
    ...seeded('198.51.100.7', ['u-204', 'u-207'], ['deposit', 'withdraw'], 2),
    ...seeded('2001:db8::5c', ['u-201'], ['deposit'], 0),
  ]
}

export const paymentSecurityOf = worldPart((world) => ({
  mode: 'notify_only' as 'notify_only' | 'auto_block',
  operations: seedOperations(world),
  /** Newest first. */
  blocks: [] as IpBlock[],
}))

export const isLocal = (ipAddress: string): boolean => /^(::ffff:)?127\.|^::1$/.test(ipAddress)

/**
 * A lifted block stays in the list but no longer counts.
 */
export const activeBlockOf = (world: World, ipAddress: string): IpBlock | undefined =>
  paymentSecurityOf(world).blocks.find((block) => block.ipAddress === ipAddress && !block.isLifted)

/** A request that moves money names its kind and brings a token of its own, which pays once. */
export function requireOperation(world: World, request: Request, kind: string): void {
  const token = request.get('x-operation-token') ?? ''
  // The token is exactly 64 lower-case hexadecimal digits, and the kind in the header must be the
  // one the route expects.
  if (!/^[\da-f]{64}$/.test(token) || request.get('x-payment-operation') !== kind) {
    refuse(400, 'This request is not marked as a payment.')
  }
  const ipAddress = request.ip ?? ''
  const { operations } = paymentSecurityOf(world)
  // A failed attempt frees its token for another try. A pending one does not, so a second click
  // during the first request is turned away.
  if (operations.some((operation) => operation.token === token && operation.status !== 'failed'))
    // Nobody has paid the seller yet.
    refuse(409, kind === 'p2p_trade_create' ? 'This trade was opened already.' : 'This payment was made already.')
  if (activeBlockOf(world, ipAddress))
    refuse(403, 'Payments from your network are blocked. Please write to support.', 'IP_BLOCKED')
  // Without a session the operation is logged with an empty user id; turning such a request away
  // is not done here.
  const userId = world.sessions.read(bearerToken(request))?.userId ?? ''
  const operation: PaymentOperation = {
    token,
    kind,
    userId,
    ipAddress,
    path: request.path,
    status: 'pending',
    at: isoTime(world.clock.now()),
  }
  operations.push(operation)
  request.res?.on('finish', () => {
    // Answers below 400 count as paid. This changes the object already in the log, so the token
    // check sees the outcome.
    operation.status = (request.res?.statusCode ?? 500) < 400 ? 'completed' : 'failed'
  })
}
