import type { ChallengeGameSession } from '@/matches/room/room-records'

export type ChallengeOutcome = 'finished' | 'draw' | 'won' | 'lost'

/** At a table for four, partners sit across and win together. */
export function hasWonMatch(winnerId: string | null, userId: string, seatIds: readonly string[]): boolean {
  if (winnerId === null) return false
  if (winnerId === userId) return true
  const winner = seatIds.indexOf(winnerId)
  const own = seatIds.indexOf(userId)
  return seatIds.length === 4 && winner >= 0 && own >= 0 && winner % 2 === own % 2
}

const DRAW_REASONS = ['draw', 'draw_agreement']

export const isDrawReason = (reason: string | null) => reason !== null && DRAW_REASONS.includes(reason)

interface ResultFacts {
  session: Pick<ChallengeGameSession, 'winnerId' | 'winReason'>
  isSpectator: boolean
  /** What the end frame said; after a reload the session alone tells. */
  saidDraw: boolean
  userId: string
  /** In seat order. */
  seatIds: readonly string[]
}

/** How a finished match reads to this user. */
export function challengeOutcome({ session, isSpectator, saidDraw, userId, seatIds }: ResultFacts): ChallengeOutcome {
  if (isSpectator) return 'finished'
  if (saidDraw || isDrawReason(session.winReason) || session.winnerId === null) return 'draw'
  return hasWonMatch(session.winnerId, userId, seatIds) ? 'won' : 'lost'
}
