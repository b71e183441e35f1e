import { useQuery } from '@tanstack/react-query'
import { ArrowLeftRight } from 'lucide-react'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card } from '@/kit/card'
import { DataTable } from '@/kit/data-table'
import { ListCard } from '@/kit/list'
import { Money } from '@/kit/money'
import { StatTile } from '@/kit/page'
import { OfferFigure, SideBadge } from '@/trading/offers/offer-parts'
import { TabSkeleton } from '@/trading/tab-skeleton'
import { countTrades } from '@/trading/trades/trade-rules'
import { myTradesQuery } from '@/trading/trading-reads'
import { newestFirst, type P2PTrade, shortId } from '@/trading/trading-records'
import { tradeStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

/** Every trade of the player. */
export function MyTradesTab({ onOpenTrade }: { onOpenTrade: (tradeId: string) => void }) {
  const { t } = useI18n()
  const { count } = useTradingTexts()
  const { data, error, isPending, refetch } = useQuery({ ...myTradesQuery, refetchInterval: 8000, refetchOnWindowFocus: true })
  const trades = newestFirst(data)
  const counts = countTrades(trades)
  const shown = (number: number) => (data === undefined ? '–' : count(number))

  if (isPending) return <TabSkeleton blocks={['h-11', 'h-20', 'h-48']} />
  return (
    <div className="flex flex-col gap-4">
      <h2 className="flex items-center gap-2 text-base font-semibold">
        {t('p2p.tradeHistory')}
        {data && <Badge variant="secondary">{count(counts.total)}</Badge>}
      </h2>
      <div className="grid grid-fill-22 gap-2 sm:grid-cols-3 sm:gap-3">
        <StatTile label={t('p2p.tradeHistory')} value={shown(counts.total)} className="max-sm:p-3" />
        <StatTile label={t('p2p.tradePending')} value={shown(counts.pending)} className="max-sm:p-3" />
        <StatTile label={t('p2p.tradeCompleted')} value={shown(counts.completed)} className="max-sm:p-3" />
      </div>
      {data === undefined ? (
        <ListCard>
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        </ListCard>
      ) : trades.length === 0 ? (
        <Card>
          <EmptyState icon={ArrowLeftRight} title={t('p2p.noTrades')} description={t('p2p.noTradesDesc')} />
        </Card>
      ) : (
        <TradeList trades={trades} onOpen={onOpenTrade} />
      )}
    </div>
  )
}

interface TradeListProps {
  trades: readonly P2PTrade[]
  onOpen: (id: string) => void
}

function TradeList({ trades, onOpen }: TradeListProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  return (
    <DataTable
      label={t('p2p.tradeHistory')}
      items={trades}
      keyOf={({ id }) => id}
      rowTestId={({ id }) => `row-trade-${id}`}
      columns={[
        {
          label: t('p2p.tradeId'),
          cell: ({ id }) => (
            <bdi className="font-mono" data-testid={`text-trade-id-${id}`}>
              {shortId(id)}...
            </bdi>
          ),
        },
        { label: t('p2p.counterparty'), cell: (trade) => <Counterparty trade={trade} /> },
        {
          label: t('common.amount'),
          cell: (trade) => (
            <Money data-testid={`text-trade-amount-${trade.id}`}>{texts.traded(trade.amount, trade.currency)}</Money>
          ),
        },
        {
          label: t('p2p.totalPrice'),
          cell: (trade) => (
            <Money className="font-semibold" data-testid={`text-trade-total-${trade.id}`}>
              {texts.money(trade.totalPrice, trade.fiatCurrency)}
            </Money>
          ),
        },
        { label: t('common.status'), cell: ({ status }) => <StatusBadge of={tradeStatuses} status={status} /> },
        { label: t('common.date'), cell: ({ createdAt }) => texts.date(createdAt) },
        { label: t('common.actions'), cell: ({ id }) => <OpenButton id={id} onOpen={onOpen} /> },
      ]}
      card={(trade) => (
        <>
          <div className="flex items-start justify-between gap-3">
            <span className="flex min-w-0 flex-col gap-0.5 text-sm">
              <Counterparty trade={trade} />
              <bdi className="self-start font-mono text-xs text-muted-foreground">#{shortId(trade.id)}</bdi>
            </span>
            <StatusBadge of={tradeStatuses} status={trade.status} />
          </div>
          <dl className="flex gap-4">
            <OfferFigure label={t('common.amount')} testId={`text-trade-amount-${trade.id}`}>
              {texts.traded(trade.amount, trade.currency)}
            </OfferFigure>
            <OfferFigure label={t('p2p.totalPrice')} testId={`text-trade-total-${trade.id}`}>
              {texts.money(trade.totalPrice, trade.fiatCurrency)}
            </OfferFigure>
          </dl>
          <div className="flex items-center justify-between gap-3 text-sm text-muted-foreground">
            {texts.date(trade.createdAt)}
            <OpenButton id={trade.id} onOpen={onOpen} />
          </div>
        </>
      )}
    />
  )
}

/** With whom, and on which side of the trade the player is. */
function Counterparty({ trade }: { trade: P2PTrade }) {
  return (
    <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
      <span dir="auto" className="truncate font-medium" data-testid={`text-counterparty-${trade.id}`}>
        {trade.counterpartyUsername}
      </span>
      <SideBadge type={trade.isSeller ? 'sell' : 'buy'} />
    </span>
  )
}

function OpenButton({ id, onOpen }: { id: string; onOpen: (id: string) => void }) {
  const { t } = useI18n()
  return (
    <Button variant="outline" size="sm" onClick={() => onOpen(id)} data-testid={`button-open-trade-room-${id}`}>
      {t('p2p.trade')}
    </Button>
  )
}
