import { formatChallengeAmount } from '@/challenges/challenge-records'
import { useOwnSum } from '@/challenges/use-own-sum'
import { type Stake, useStakeOutcome } from '@/challenges/use-stake-outcome'
import type { TranslationKey } from '@/core/translation/english'
import { FilledText } from '@/core/translation/filled-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'
import { Money } from '@/kit/money'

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

/** Sums that the player pays: they are also shown in the currency of the player's balance. */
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
    // Its line is kept free: nothing moves when the sums arrive.
    <span className={cn('block min-h-lh max-w-full shrink-0', className)} data-testid="stake-line">
      {text && (
        <FilledText text={t(text)} parts={Object.fromEntries(Object.entries(sums).map(([name, sum]) => [name, money(name, sum)]))} />
      )}
    </span>
  )
}
