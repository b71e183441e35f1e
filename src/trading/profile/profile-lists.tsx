import { ArrowDownLeft, ArrowUpRight, CircleCheck, History, Wallet } from 'lucide-react'
import { useState } from 'react'
import { EmptyState } from '@/core/parts/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { ListCard } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { ListRow, Section } from '@/kit/page'
import { WrittenText } from '@/kit/written-text'
import { MethodIcon, methodNames } from '@/trading/method-look'
import { formatP2PRelativeTime } from '@/trading/profile/profile-figures'
import type { RecentTrade } from '@/trading/profile/trader-profile'
import type { P2PPaymentMethod } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

export function RecentTrades({ trades }: { trades: readonly RecentTrade[] }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const [now] = useState(Date.now)
  return (
    <Section title={t('p2p.profile.recentTrades')}>
      <ListCard>
        {trades.length === 0 && <EmptyState icon={History} title={t('p2p.noTrades')} />}
        <LongList items={trades}>
          {(trade) => (
            <ListRow
              key={trade.id}
              data-testid={`trade-${trade.id}`}
              media={
                <Badge variant={trade.isPurchase ? 'default' : 'secondary'}>
                  {trade.isPurchase ? <ArrowDownLeft aria-hidden /> : <ArrowUpRight aria-hidden />}
                  {trade.isPurchase ? t('p2p.buy') : t('p2p.sell')}
                </Badge>
              }
              title={<Money className="whitespace-normal">{texts.amount(trade.amount, trade.currency)}</Money>}
              description={
                <>
                  {t('p2p.profile.with')} <bdi className="wrap-anywhere">{trade.counterparty}</bdi>
                </>
              }
              end={
                <span className="flex flex-col items-end gap-1">
                  <Money className="font-semibold">{texts.money(trade.fiatAmount, trade.fiatCurrency)}</Money>
                  <span className="text-xs text-muted-foreground">{formatP2PRelativeTime(trade.completedAt, now, texts.locale)}</span>
                </span>
              }
            />
          )}
        </LongList>
      </ListCard>
    </Section>
  )
}

export function ProfileMethods({ methods }: { methods: readonly P2PPaymentMethod[] }) {
  const { t } = useI18n()
  return (
    <Section title={t('p2p.profile.paymentMethods')}>
      <ListCard>
        {methods.length === 0 && <EmptyState icon={Wallet} title={t('p2p.settings.noPaymentMethods')} />}
        {methods.map((method) => {
          const { title, detail } = methodNames(method)
          return (
            <ListRow
              key={method.id}
              data-testid={`payment-${method.id}`}
              media={<MethodIcon type={method.type} />}
              title={
                <bdi>
                  <WrittenText>{title}</WrittenText>
                </bdi>
              }
              description={
                <>
                  {detail && <bdi className="block wrap-anywhere">{detail}</bdi>}
                  <bdi className="block wrap-anywhere">{method.holderName}</bdi>
                </>
              }
              end={
                <Badge variant={method.isVerified ? 'success' : 'secondary'}>
                  {method.isVerified && <CircleCheck aria-hidden />}
                  {method.isVerified ? t('p2p.profile.verified') : t('p2p.profile.unverified')}
                </Badge>
              }
            />
          )
        })}
      </ListCard>
    </Section>
  )
}
