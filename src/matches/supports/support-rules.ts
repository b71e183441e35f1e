import type { ChallengeOdds, ChallengeSupport } from '@/challenges/challenge-records'
import { hasWonMatch } from '@/challenges/challenge-result'
import type { TranslationKey } from '@/core/translation/english'
import { isDrawReason } from '@/matches/room/match-result'
import type { ChallengeGameSession } from '@/matches/room/room-records'

export type SupportMode = 'instant' | 'wait_for_match'
/** Only the first two players can be backed. */
export type BackedSeat = 1 | 2

const PLAIN_RATE = 1.5

/** What a bet on this player pays, as a factor of its amount. */
export function supportRate(odds: ChallengeOdds | null | undefined, seat: BackedSeat, mode: SupportMode): number {
  const rate = mode === 'instant' ? odds?.instantMatchOdds : odds?.[`player${seat}Odds`]
  return rate || PLAIN_RATE
}

type AmountFault = 'invalid' | 'out-of-range'

/** Null for an amount that can be sent. Without odds only the server knows the range. */
export function amountFault(amount: number | undefined, odds: ChallengeOdds | null | undefined): AmountFault | null {
  if (amount === undefined || amount <= 0) return 'invalid'
  return odds && (amount < odds.minSupportAmount || amount > odds.maxSupportAmount) ? 'out-of-range' : null
}

/** Tells before the press why a bet would be refused. */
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

/** A user's bets, added up for each player. They are found by name: the server sends no id of who placed them. */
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

/** How a bet on a player ends with the match. */
export function betOutcome(
  playerId: string,
  { winnerId, winReason }: Pick<ChallengeGameSession, 'winnerId' | 'winReason'>,
  seatIds: readonly string[],
): BetOutcome {
  if (winnerId === null || isDrawReason(winReason)) return 'returned'
  return hasWonMatch(winnerId, playerId, seatIds) ? 'won' : 'lost'
}
