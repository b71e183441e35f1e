import type { ChallengeOdds, ChallengeSupport } from '@/challenges/challenge-records'
import type { TranslationKey } from '@/core/translation/english'
import { hasWonMatch, isDrawReason } from '@/matches/room/match-result'
import type { ChallengeGameSession } from '@/matches/room/room-records'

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

/** What a bet would be refused for, to be told before the press. */
export function sumTrouble(
  amount: number | undefined,
  odds: ChallengeOdds | null | undefined,
  balance: number | undefined,
): TranslationKey | undefined {
  const fault = amountFault(amount, odds)
  if (amount === undefined || fault === 'invalid') return undefined
  if (fault) return amount < (odds?.minSupportAmount ?? 0) ? 'wallet.belowMinimum' : 'wallet.aboveMaximum'
  return balance !== undefined && amount > balance ? 'wallet.aboveBalance' : undefined
}

/** A user's bets, those on one player as one. The server names who placed a bet and tells no id. */
export function betsOf(supports: readonly ChallengeSupport[], names: readonly (string | null | undefined)[]): ChallengeSupport[] {
  const bets = new Map<string, ChallengeSupport>()
  for (const bet of supports) {
    if (bet.supporterName === '' || !names.includes(bet.supporterName)) continue
    const { amount = 0, potentialWinnings = 0 } = bets.get(bet.playerId) ?? {}
    bets.set(bet.playerId, {
      ...bet,
      amount: bet.amount + amount,
      potentialWinnings: bet.potentialWinnings + potentialWinnings,
    })
  }
  return [...bets.values()]
}

export type BetOutcome = 'won' | 'lost' | 'returned'

/** What the end of a match makes of a bet on one of its players. */
export function betOutcome(
  playerId: string,
  { winnerId, winReason }: Pick<ChallengeGameSession, 'winnerId' | 'winReason'>,
  seatIds: readonly string[],
): BetOutcome {
  if (winnerId === null || isDrawReason(winReason)) return 'returned'
  return hasWonMatch(winnerId, playerId, seatIds) ? 'won' : 'lost'
}

export function supportsFor(supports: readonly ChallengeSupport[], playerId: string): ChallengeSupport[] {
  return supports.filter((support) => support.playerId === playerId)
}
