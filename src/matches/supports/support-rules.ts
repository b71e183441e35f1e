import type { ChallengeOdds, ChallengeSupport } from '@/competition/challenges/challenge-records'

export type SupportMode = 'instant' | 'wait_for_match'
/** Only the first two players can be backed. */
export type BackedSeat = 1 | 2

const PLAIN_RATE = 1.5

/** The rate that a bet on this player is shown with, and that its winnings are estimated by. */
export function supportRate(odds: ChallengeOdds | null | undefined, seat: BackedSeat, mode: SupportMode): number {
  const rate = mode === 'instant' ? odds?.instantMatchOdds : odds?.[`player${seat}Odds`]
  return rate || PLAIN_RATE
}

export type AmountFault = 'invalid' | 'out-of-range'

/** Null for an amount that can be sent. Without odds only the server knows the range. */
export function amountFault(amount: number | undefined, odds: ChallengeOdds | null | undefined): AmountFault | null {
  if (amount === undefined || amount <= 0) return 'invalid'
  return odds && (amount < odds.minSupportAmount || amount > odds.maxSupportAmount) ? 'out-of-range' : null
}

/** Games in which partners play together take no bets. */
export const takesSupports = (gameType: string) => gameType !== 'tarneeb' && gameType !== 'baloot'

export function supportsFor(supports: readonly ChallengeSupport[], playerId: string): ChallengeSupport[] {
  return supports.filter((support) => support.playerId === playerId)
}
