import { type Challenge, challengeSeats } from '@/challenges/challenge-records'

export type ChallengeResult = 'win' | 'loss' | 'draw' | 'cancelled'

/** At a table for four, partners sit across from each other and win together. */
export function hasWonMatch(winnerId: string | null, userId: string, seatIds: readonly string[]): boolean {
  if (winnerId === null) return false
  if (winnerId === userId) return true
  const [winner, own] = [seatIds.indexOf(winnerId), seatIds.indexOf(userId)]
  return seatIds.length === 4 && winner >= 0 && own >= 0 && winner % 2 === own % 2
}

export function challengeResult(challenge: Challenge, userId: string): ChallengeResult {
  if (challenge.status === 'cancelled') return 'cancelled'
  if (challenge.winnerId === null) return 'draw'
  const seatIds = challengeSeats(challenge).map(({ id }) => id)
  return hasWonMatch(challenge.winnerId, userId, seatIds) ? 'win' : 'loss'
}
