import type { World } from '../world'
import { worldPart } from '../world-part'

/** Without a call, in milliseconds. */
const LONGEST_SILENCE = 30 * 60_000

export interface GameSession {
  id: string
  userId: string
  gameId: string
  /** Outlives the game itself in the player's transactions. */
  gameName: string
  isOpen: boolean
  startedAt: number
  calledAt: number
  /** In cents. */
  bets: number
  wins: number
  /** Its bets for which no win has come, in cents. */
  unpaid: number[]
  score: number | null
}

/** By their tokens. */
export const sessionsOf = worldPart(() => new Map<string, GameSession>())

/** Whoever closes a game says nothing: bets for which no win has come by then are lost. */
export const isUnderWay = ({ clock }: World, { isOpen, calledAt }: GameSession): boolean =>
  isOpen && clock.now() - calledAt < LONGEST_SILENCE
