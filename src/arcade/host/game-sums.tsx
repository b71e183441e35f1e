/*
 * Shows the bets and wins of one visit side by side, each as a translated label and a dollar
 * amount.
 */
import type { VisitSums } from '@/arcade/host/use-game-money'
import { formatUsd } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'

/** What the visit has cost and brought; nothing where no money moved. */
export function GameSums({ bets, wins }: VisitSums) {
  const { t } = useI18n()
  // Both sums must be zero: with bets 0 and wins 5 the two amounts appear, the bets as zero.
  if (bets === 0 && wins === 0) return null
  return (
    <span className="inline-flex flex-wrap gap-x-4 text-sm text-muted-foreground">
      <span>
        {t('arcade.betSoFar')}: <Money className="font-semibold text-foreground">{formatUsd(bets)}</Money>
      </span>
      <span>
        {t('dashboard.won')}: <Money className="font-semibold text-foreground">{formatUsd(wins)}</Money>
      </span>
    </span>
  )
}
