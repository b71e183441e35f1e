export type MatchOutcome = 'won' | 'lost' | 'draw' | 'finished'

interface OutcomeFacts {
  isDraw: boolean
  isSpectator: boolean
  /** The user, or the user's team. */
  hasWon: boolean
}

/** How the end of a match reads to this user. */
export function matchOutcome({ isDraw, isSpectator, hasWon }: OutcomeFacts): MatchOutcome {
  if (isDraw) return 'draw'
  if (isSpectator) return 'finished'
  return hasWon ? 'won' : 'lost'
}
