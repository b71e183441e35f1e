import { useQuery } from '@tanstack/react-query'
import { challengeSettingsQuery, zep9SoloConfigQuery } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { isFeeOnly, lossOf, payoutOf } from '@/challenges/payout'

export type Stake = Pick<Challenge, 'gameType' | 'betAmount' | 'currencyType' | 'opponentType' | 'isFriendly' | 'shares'>

/** The percentages by which a match is paid out: those of its making, else what staff have set now. */
export function useChallengeShares({ gameType, shares }: Pick<Stake, 'gameType' | 'shares'>) {
  const settings = useQuery({ ...challengeSettingsQuery(gameType), enabled: shares === undefined && gameType !== '' })
  return { shares: shares ?? settings.data, isAwaited: shares === undefined && settings.isPending }
}

/** What a match costs and pays; null until all of it is known, since players take the first sum that they see for a promise. */
export function useStakeOutcome(challenge: Stake, winReason: string | null = null) {
  const isSolo = challenge.opponentType === 'zep9' && challenge.isFriendly === undefined
  const { shares: settings, isAwaited } = useChallengeShares(challenge)
  const solo = useQuery({ ...zep9SoloConfigQuery, enabled: isSolo })
  if (isAwaited || (isSolo && solo.isPending)) return null
  const facts = { challenge, settings, solo: solo.data, winReason }
  return {
    isFee: isFeeOnly(facts),
    payout: payoutOf(facts) ?? 0,
    /** What a win pays when the other side resigns. */
    payoutAfterResignation: payoutOf({ ...facts, winReason: 'resignation' }) ?? 0,
    ...lossOf(facts),
  }
}
