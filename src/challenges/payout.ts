import type { Challenge, ChallengeSettings, Zep9SoloConfig } from '@/challenges/challenge-records'
import { withdrawalCost } from '@/challenges/withdrawal'
import { wholeCents } from '@/core/money/money'

const USUAL_COMMISSION = 5
/** At a table for four each partner gets as much. */
const STAKES_WON = 2

interface PayoutFacts {
  challenge: Pick<Challenge, 'betAmount' | 'opponentType' | 'isFriendly'>
  settings: ChallengeSettings | undefined
  solo: Zep9SoloConfig | null | undefined
  /** Null for a match that is played to its end. */
  winReason: string | null
}

/** Whether the stake is a fee, which nobody wins and nobody gets back. A made match knows it; before, staff's setting tells. */
export const isFeeOnly = ({ challenge, solo }: Pick<PayoutFacts, 'challenge' | 'solo'>) =>
  challenge.opponentType === 'zep9' && (challenge.isFriendly ?? solo?.mode === 'friendly_fixed_fee')

/** What the winner gets, in the stake's currency; null where nobody pays a prize. */
export function payoutOf(facts: PayoutFacts): number | null {
  const { challenge, settings, winReason } = facts
  if (isFeeOnly(facts)) return null
  const commission = settings?.commissionPercent ?? USUAL_COMMISSION
  const share = winReason === 'resignation' ? (settings?.surrenderWinnerPercent ?? 100) : 100
  return wholeCents((((challenge.betAmount * STAKES_WON * (100 - commission)) / 100) * share) / 100)
}

/** How a loser's stake is divided: after a resignation a part of it comes back. */
export function lossOf(facts: PayoutFacts): { lost: number; back: number } {
  const { challenge, settings, winReason } = facts
  if (isFeeOnly(facts) || winReason !== 'resignation') return { lost: challenge.betAmount, back: 0 }
  const { penalty, refund } = withdrawalCost('active', challenge.betAmount, settings)
  return { lost: penalty, back: refund }
}
