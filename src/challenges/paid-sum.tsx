import { type Challenge, formatChallengeAmount } from '@/challenges/challenge-records'
import { useStakeOutcome } from '@/challenges/use-stake-outcome'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'

/** What a lost match has cost: who resigns gets a part of the stake back. */
export function LostSum({ challenge }: { challenge: Challenge }) {
  const { lost = challenge.betAmount } = useStakeOutcome(challenge, challenge.winReason) ?? {}
  return <Money className="text-sm font-semibold">{formatChallengeAmount(lost, challenge.currencyType)}</Money>
}

/** What a won match has paid, the player's own stake included. Its place is kept until the sum is known. */
export function PaidSum({ challenge }: { challenge: Challenge }) {
  const { t } = useI18n()
  const outcome = useStakeOutcome(challenge, challenge.winReason)
  const paid = outcome && outcome.payout > 0 ? outcome.payout : 0
  return (
    <span className="flex min-h-lh flex-col items-end" data-testid="paid-sum">
      {paid > 0 && (
        <>
          <Money tone="success" className="text-sm font-semibold">{`+${formatChallengeAmount(paid, challenge.currencyType)}`}</Money>
          <span className="text-xs text-muted-foreground">{t('challenges.inclStake')}</span>
        </>
      )}
    </span>
  )
}
