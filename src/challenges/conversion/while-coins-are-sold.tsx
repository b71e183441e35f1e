import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import type { QuickConversion } from '@/challenges/conversion/use-quick-conversion'
import { wholeCents } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { Skeleton } from '@/kit/skeleton'
import { coinsForDollars } from '@/wallet/conversion'
import { conversionsQuery } from '@/wallet/wallet-reads'

/** Shows the fields that buy coins once balance and rate are known, and only while staff sell any. */
export function WhileCoinsAreSold({ conversion, children }: { conversion: QuickConversion; children: ReactNode }) {
  const { t, localized } = useI18n()
  const { amount, settings } = conversion
  if (!settings || !conversion.isKnown || conversion.isReading) return <Unread conversion={conversion} />
  if (!settings.isActive) return <p className="text-sm">{t('wallet.coinsUnavailable')}</p>
  return (
    <>
      {children}
      <p className="flex flex-wrap items-center justify-between gap-x-4 text-sm" data-testid="text-bought-coins">
        {localized('You receive', 'تستلم')}:
        <ProjectCurrencyAmount amount={wholeCents(coinsForDollars(numberIn(amount) ?? 0, settings).net)} className="font-semibold" />
      </p>
      <p className="text-xs text-muted-foreground">
        {t('wallet.coinsStay')} {settings.isApprovedFirst && t('wallet.coinsAfterApproval')}
      </p>
      {settings.isApprovedFirst && <AwaitedCoins />}
    </>
  )
}

/** In place of sums, while the balance or the rate isn't known. */
export function Unread({ conversion: { isReading, error, readAgain } }: { conversion: QuickConversion }) {
  const { t } = useI18n()
  if (isReading) return <Skeleton className="h-24" />
  return <QueryErrorState compact error={error} otherwise={t('common.notReadAgain')} onRetry={() => void readAgain()} />
}

/** Coins that are paid for and wait for approval: a player who sees them doesn't convert twice. */
function AwaitedCoins() {
  const { t } = useI18n()
  const read = useQuery(conversionsQuery)
  if (read.isLoadingError) return <QueryErrorState compact error={read.error} onRetry={() => void read.refetch()} />
  if (read.data === undefined) return null
  const coins = read.data.reduce((sum, { status, coins: bought }) => (status === 'pending' ? sum + bought : sum), 0)
  if (coins === 0) return null
  return (
    <p className="text-sm font-medium">
      {t('common.pending')}: <ProjectCurrencyAmount amount={coins} />
    </p>
  )
}
