import { type Challenge, challengeSeats } from '@/challenges/challenge-records'

export type ChallengeResult = 'win' | 'loss' | 'draw' | 'cancelled'

/** At a table for four, the seats across from each other win together. */
export function challengeResult(challenge: Challenge, userId: string): ChallengeResult {
  if (challenge.status === 'cancelled') return 'cancelled'
  if (challenge.winnerId === null) return 'draw'
  if (challenge.winnerId === userId) return 'win'
  const seats = challengeSeats(challenge)
  const seatOf = (wanted: string) => seats.find(({ id }) => id === wanted)?.seat
  const [winner, own] = [seatOf(challenge.winnerId), seatOf(userId)]
  const isPair = seats.length === 4 && winner !== undefined && own !== undefined && winner % 2 === own % 2
  return isPair ? 'win' : 'loss'
}
