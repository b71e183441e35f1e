import type { Request } from 'express'
import { refuse } from './refusal'
import type { World } from './world'
import { worldPart } from './world-part'

const usedTokens = worldPart(() => new Set<string>())

/** A request that moves money names its kind and brings a token of its own, which serves once. */
export function requireOperation(world: World, request: Request, kind: string): void {
  const token = request.get('x-operation-token') ?? ''
  if (!/^[\da-f]{64}$/.test(token) || request.get('x-payment-operation') !== kind) {
    refuse(400, 'This request is not marked as a payment.')
  }
  if (usedTokens(world).has(token)) refuse(409, 'This payment was made already.')
  usedTokens(world).add(token)
}
