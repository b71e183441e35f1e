import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { useHiddenBalance } from '@/core/money/hidden-balance'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { Money } from '@/kit/money'
import type { TradingBalance } from '@/wallet/trading-balance'
import { walletMoment } from '@/wallet/wallet-dates'
import { tradingBalancesQuery } from '@/wallet/wallet-reads'

function Precise({ children }: { children: number }) {
  const { isHidden } = useHiddenBalance()
  return <Money>{isHidden ? '***' : children.toFixed(8)}</Money>
}

/** What the player holds for trading; nothing for those who don't trade. */
export function TradingBalancesCard() {
  const { t } = useI18n()
  const balances = useQuery(tradingBalancesQuery).data ?? []
  if (balances.length === 0) return null
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('wallet.p2pBalancesTitle')}</CardTitle>
        <CardDescription>{t('wallet.p2pBalancesDesc')}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col divide-y">
        {balances.map((balance) => (
          <CurrencyBlock key={balance.currency} {...balance} />
        ))}
      </CardContent>
    </Card>
  )
}

function CurrencyBlock({ currency, available, frozen, reservedOutgoing, total, nextReleaseAt, freezeHours }: TradingBalance) {
  const { t, language } = useI18n()
  return (
    <div className="flex flex-col gap-3 py-4 first:pt-0 last:pb-0" data-testid={`row-p2p-wallet-${currency}`}>
      <div className="flex items-center justify-between gap-3">
        <h3 className="font-semibold">{currency}</h3>
        <Badge variant="outline">
          <Precise>{total}</Precise>
        </Badge>
      </div>
      <dl className="grid gap-3 sm:grid-cols-3">
        <Sum label={t('wallet.availableBalance')} amount={available} />
        <Sum label={t('wallet.frozenBalance')} amount={frozen}>
          {nextReleaseAt && `${t('wallet.nextReleaseAt')}: ${walletMoment(nextReleaseAt, language)}`}
        </Sum>
        <Sum label={t('wallet.reservedOutgoing')} amount={reservedOutgoing} />
      </dl>
      {frozen > 0 && (
        <p className="text-xs text-muted-foreground">
          {t('wallet.freezeWindow')}: <bdi>{freezeHours}h</bdi>
        </p>
      )}
    </div>
  )
}

function Sum({ label, amount, children }: { label: string; amount: number; children?: ReactNode }) {
  return (
    <div className="flex min-w-0 flex-wrap items-baseline justify-between gap-x-3 gap-y-0.5 text-sm sm:flex-col sm:items-start sm:justify-start">
      <dt className="text-muted-foreground">{label}</dt>
      <dd className="font-medium">
        <Precise>{amount}</Precise>
      </dd>
      {children && <dd className="w-full text-xs text-muted-foreground">{children}</dd>}
    </div>
  )
}
