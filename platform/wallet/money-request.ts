import { randomUUID } from 'node:crypto'
import { readableCode } from '../passwords'
import type { World } from '../world'

/** A deposit or withdrawal that somebody on the other side has to decide. */
export interface MoneyRequest {
  id: string
  userId: string
  type: 'deposit' | 'withdrawal'
  status: 'pending' | 'completed' | 'rejected'
  cents: number
  /** Where staff approved another sum than the player asked for. */
  approvedCents?: number
  createdAt: string
  publicReference: string
  /** The payer's own. */
  referenceId?: string
  description: string
  /** What staff wrote to the player with their decision. */
  adminNote?: string
  processedAt?: string
}

export type NewMoneyRequest = Pick<MoneyRequest, 'userId' | 'type' | 'cents' | 'description'> & Partial<MoneyRequest>

export function moneyRequest(world: World, given: NewMoneyRequest): MoneyRequest {
  return {
    id: randomUUID(),
    status: 'pending',
    createdAt: new Date(world.clock.now()).toISOString(),
    publicReference: `${given.type === 'deposit' ? 'D' : 'W'}-${readableCode(6)}`,
    ...given,
  }
}
