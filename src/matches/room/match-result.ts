import { hasWonMatch } from '@/challenges/challenge-result'
import type { ChallengeGameSession } from '@/matches/room/room-records'

export type ChallengeOutcome = 'finished' | 'draw' | 'won' | 'lost'

const DRAW_REASONS = ['draw', 'draw_agreement']

export const isDrawReason = (reason: string | null) => reason !== null && DRAW_REASONS.includes(reason)

interface ResultFacts {
  session: Pick<ChallengeGameSession, 'winnerId' | 'winReason'>
  isSpectator: boolean
  /** The frame of the match's end called it a draw. After a reload only the session tells. */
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
