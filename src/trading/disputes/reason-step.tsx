import { useQuery } from '@tanstack/react-query'
import { Check } from 'lucide-react'
import type { ComponentProps } from 'react'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { type DisputeReason, disputeReasonTable } from '@/trading/disputes/dispute-reasons'
import { isDisputable } from '@/trading/trades/trade-rules'
import { myTradesQuery } from '@/trading/trading-reads'
import type { P2PTrade } from '@/trading/trading-records'
import { tradeStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

interface ReasonStepProps {
  trade: P2PTrade | null
  onTrade: (trade: P2PTrade | null) => void
  reason: DisputeReason | null
  onReason: (reason: DisputeReason) => void
}

/** Which trade, then why. */
export function ReasonStep({ trade, onTrade, reason, onReason }: ReasonStepProps) {
  const { t } = useI18n()
  if (trade === null) return <TradeChoice onChoose={onTrade} />
  return (
    <>
      <div className="flex items-center justify-between gap-3 rounded-md bg-muted px-4 py-3">
        <div className="flex min-w-0 flex-col gap-0.5 text-sm">
          <span className="text-xs text-muted-foreground">{t('p2p.myTrades')}</span>
          <span className="font-medium wrap-anywhere">
            <TradeSums trade={trade} />
          </span>
          <span className="wrap-anywhere">
            {t('p2p.dispute.with')} <bdi>{trade.counterpartyUsername}</bdi>
          </span>
        </div>
        <Button variant="ghost" onClick={() => onTrade(null)} data-testid="button-change-trade">
          {t('common.change')}
        </Button>
      </div>
      {trade.status === 'disputed' && (
        <Notice tone="warning">
          {t('p2p.dispute.existsAlready')}
        </Notice>
      )}
      {disputeReasonTable.map(({ category, reasons }) => (
        <section key={category} className="flex flex-col gap-2">
          <h4 className="text-sm font-semibold">{t(`p2p.dispute.category.${category}`)}</h4>
          {reasons.map(({ id, icon: Icon }) => (
            <Choice key={id} aria-pressed={reason === id} onClick={() => onReason(id)} data-testid={`reason-${id}`}>
              <Icon className="size-5 shrink-0 text-muted-foreground" aria-hidden />
              <span className="flex min-w-0 flex-1 flex-col gap-0.5">
                <span className="font-medium">{t(`p2p.dispute.reason.${id}`)}</span>
                <span className="text-xs text-muted-foreground">{t(`p2p.dispute.reason.${id}_desc`)}</span>
              </span>
              {reason === id && <Check className="size-5 shrink-0 text-primary-text" aria-hidden />}
            </Choice>
          ))}
        </section>
      ))}
    </>
  )
}

function TradeChoice({ onChoose }: { onChoose: (trade: P2PTrade) => void }) {
  const { t } = useI18n()
  const { data, error, isPending, refetch } = useQuery(myTradesQuery)
  const trades = data?.filter(isDisputable) ?? []
  return (
    <div className="flex flex-col gap-2">
      <h4 className="text-sm font-semibold">{t('p2p.myTrades')}</h4>
      {isPending ? (
        <ListSkeleton rows={2} media={false} />
      ) : data === undefined ? (
        <QueryErrorState error={error} onRetry={() => void refetch()} compact />
      ) : trades.length === 0 ? (
        <p className="py-4 text-sm text-muted-foreground">{t('p2p.noTrades')}</p>
      ) : (
        <LongList items={trades}>
          {(trade) => (
            <Choice key={trade.id} onClick={() => onChoose(trade)} data-testid={`select-trade-${trade.id}`}>
              <span className="flex min-w-0 flex-1 flex-col gap-0.5">
                <span className="font-medium">
                  <TradeSums trade={trade} />
                </span>
                <span className="text-xs wrap-anywhere text-muted-foreground">
                  {t('p2p.dispute.with')} <bdi>{trade.counterpartyUsername}</bdi>
                </span>
              </span>
              <StatusBadge of={tradeStatuses} status={trade.status} />
            </Choice>
          )}
        </LongList>
      )}
    </div>
  )
}

function TradeSums({ trade }: { trade: P2PTrade }) {
  const texts = useTradingTexts()
  return (
    <>
      <Money>{texts.traded(trade.amount, trade.currency)}</Money> -{' '}
      <Money>{texts.money(trade.totalPrice, trade.fiatCurrency)}</Money>
    </>
  )
}

const Choice = ({ className, ...props }: ComponentProps<'button'>) => (
  <button
    type="button"
    className={cn(
      'flex min-h-14 w-full items-center gap-3 rounded-md border px-4 py-2 text-start text-sm transition-colors duration-150 hover:bg-muted active:bg-accent aria-pressed:border-primary aria-pressed:bg-primary/10',
      className,
    )}
    {...props}
  />
)
