import { formatUsd } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Money } from '@/kit/money'

/** In dollars, like all sums of hosted games. */
export function BalanceLine({ balance }: { balance: number | undefined }) {
  const { t, textOr } = useI18n()
  return (
    <p className="truncate text-xs text-muted-foreground">
      {textOr('balance', t('common.balance'))}: <Money>{balance === undefined ? '–' : formatUsd(balance)}</Money>
    </p>
  )
}
