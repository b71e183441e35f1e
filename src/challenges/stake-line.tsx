import { useQuery } from '@tanstack/react-query'
import { challengeSettingsQuery, zep9SoloConfigQuery } from '@/challenges/challenge-reads'
import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { isFeeOnly, lossOf, payoutOf } from '@/challenges/payout'
import { useOwnSum } from '@/challenges/use-own-sum'
import type { TranslationKey } from '@/core/translation/english'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

export type Stake = Pick<Challenge, 'gameType' | 'betAmount' | 'currencyType' | 'opponentType' | 'isFriendly' | 'shares'>

/** By what a match is settled: as it was agreed when it was made, else as staff have set it now. */
export function useChallengeShares({ gameType, shares }: Pick<Stake, 'gameType' | 'shares'>) {
  const settings = useQuery({ ...challengeSettingsQuery(gameType), enabled: shares === undefined && gameType !== '' })
  return { shares: shares ?? settings.data, isAwaited: shares === undefined && settings.isPending }
}

/** What a match costs and pays; null until it is known: a sum that is corrected a moment later would be read as a promise. */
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

type Moment = 'before' | 'resigning' | 'lost' | 'drawn'

type Sentence = [text: TranslationKey, sums: Record<string, number>]

function sentenceOf(when: Moment, outcome: NonNullable<ReturnType<typeof useStakeOutcome>>): Sentence {
  const { isFee, payout, payoutAfterResignation: less, lost, back } = outcome
  if (isFee) return [when === 'before' ? 'challenges.feeWithoutPrize' : 'challenges.feeNotReturned', { fee: lost }]
  if (when === 'before') {
    const sums = { prize: payout, less, stake: lost }
    return [less < payout ? 'challenges.winOrLoseResignation' : 'challenges.winOrLose', sums]
  }
  if (when === 'drawn') return ['challenges.stakeCameBack', { stake: lost }]
  if (when === 'resigning') {
    return back > 0 ? ['challenges.partComesBack', { stake: lost + back, back }] : ['challenges.youLose', { stake: lost }]
  }
  return [back > 0 ? 'challenges.lostPart' : 'challenges.lostSum', { lost, back }]
}

/** Of the sums, those that leave the player's balance. */
const PAID = ['stake', 'fee', 'lost']

interface StakeLineProps {
  challenge: Stake
  when: Moment
  /** How the match ended. */
  winReason?: string | null
  className?: string
}

/** What a match means for the player's own money, in one line. */
export function StakeLine({ challenge, when, winReason = null, className }: StakeLineProps) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge, when === 'resigning' ? 'resignation' : winReason)
  const ownSum = useOwnSum(challenge.currencyType)
  if (!(challenge.betAmount > 0)) return null
  const [text, sums = {}] = outcome ? sentenceOf(when, outcome) : []
  const money = (name: string, sum: number) => {
    const own = PAID.includes(name) && ownSum(sum)
    const written = formatChallengeAmount(sum, challenge.currencyType)
    return <Money className="font-medium">{own ? `${written} (${own})` : written}</Money>
  }
  return (
    // Its place is kept, so that nothing moves when the sums are there.
    <span className={cn('block min-h-lh max-w-full shrink-0', className)} data-testid="stake-line">
      {text && (
        <FilledText text={t(text)} parts={Object.fromEntries(Object.entries(sums).map(([name, sum]) => [name, money(name, sum)]))} />
      )}
    </span>
  )
}
