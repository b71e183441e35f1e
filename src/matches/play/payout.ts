import type { Challenge, ChallengeSettings, Zep9SoloConfig } from '@/competition/challenges/challenge-records'

const USUAL_COMMISSION = 5
/** Also at a table for four, where both partners get it. */
const STAKES_WON = 2

interface PayoutFacts {
  challenge: Pick<Challenge, 'betAmount' | 'opponentType'>
  settings: ChallengeSettings | undefined
  solo: Zep9SoloConfig | null | undefined
  winReason: string | null
}

/** What the winner gets, in the stake's currency; null where nobody pays a prize. */
export function payoutOf({ challenge, settings, solo, winReason }: PayoutFacts): number | null {
  if (challenge.opponentType === 'zep9' && solo?.mode === 'friendly_fixed_fee') return null
  const commission = settings?.commissionPercent ?? USUAL_COMMISSION
  const share = winReason === 'resignation' ? (settings?.surrenderWinnerPercent ?? 100) : 100
  return (((challenge.betAmount * STAKES_WON * (100 - commission)) / 100) * share) / 100
}
