import { useQuery } from '@tanstack/react-query'
import { Eye, EyeOff, Wallet } from 'lucide-react'
import { useLocation } from 'wouter'
import { depositConfigQuery } from '@/core/money/deposit-config'
import { useHiddenBalance } from '@/core/money/hidden-balance'
import { briefAmount, convertFromUsd, formatMoney } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Money } from '@/kit/money'

interface BalanceDisplayProps {
  /** In US dollars; absent while it isn't known. */
  balance: number | string | undefined
  variant?: 'header' | 'sidebar' | 'compact'
  showDeposit?: boolean
}

function HideToggle({ testId }: { testId?: string }) {
  const { isHidden, toggle } = useHiddenBalance()
  return (
    <Button
      variant="ghost"
      size="icon-sm"
      onClick={toggle}
      aria-label={isHidden ? 'Show balance' : 'Hide balance'}
      data-testid={testId}
    >
      {isHidden ? <EyeOff /> : <Eye />}
    </Button>
  )
}

/** For a place with room for the sum alone. */
export function BriefBalance({ balance, className }: Pick<BalanceDisplayProps, 'balance'> & { className?: string }) {
  const { isHidden } = useHiddenBalance()
  const { data: config } = useQuery(depositConfigQuery)
  const { amount, currency } = convertFromUsd(balance, config)
  return (
    <Money className={className} data-testid="text-brief-balance">
      {isHidden ? '******' : balance === undefined ? '–' : briefAmount(amount, currency, config?.currencySymbolByCode)}
    </Money>
  )
}

export function BalanceDisplay({ balance, variant = 'header', showDeposit = false }: BalanceDisplayProps) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const { isHidden } = useHiddenBalance()
  const { data: config } = useQuery(depositConfigQuery)
  const amount = isHidden ? '******' : balance === undefined ? '–' : formatMoney(balance, config)

  if (variant === 'sidebar') {
    return (
      <div className="flex items-center justify-between gap-2">
        <div className="min-w-0">
          <p className="text-xs text-muted-foreground">{t('common.balance')}</p>
          <p className="tabular truncate font-semibold" dir="ltr" data-testid="text-balance">
            {amount}
          </p>
        </div>
        <HideToggle testId="button-sidebar-toggle-balance" />
      </div>
    )
  }
  if (variant === 'compact') {
    return (
      <span className="inline-flex items-center gap-1">
        <span className="tabular font-semibold" dir="ltr" data-testid="text-compact-balance">
          {amount}
        </span>
        <HideToggle />
      </span>
    )
  }
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
      <span className="flex items-center gap-2 text-sm text-muted-foreground">
        <Wallet className="size-5" aria-hidden /> {t('common.balance')}:
      </span>
      <span className="flex min-w-0 items-center gap-2">
        <Money className="text-xl font-semibold sm:text-2xl" data-testid="text-header-balance">
          {amount}
        </Money>
        <HideToggle testId="button-toggle-balance" />
      </span>
      {showDeposit && (
        <Button size="sm" onClick={() => navigate('/wallet')} data-testid="button-quick-deposit">
          {t('common.deposit')}
        </Button>
      )}
    </div>
  )
}
