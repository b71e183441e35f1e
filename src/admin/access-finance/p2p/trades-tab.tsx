import { useQuery } from '@tanstack/react-query'
import { ArrowLeftRight, Eye } from 'lucide-react'
import { useState } from 'react'
import { P2PStatus, RecordTextDialog } from '@/admin/access-finance/p2p/p2p-look'
import { type AdminTrade, adminTradesQuery, isFoundIn } from '@/admin/disputes/p2p-reads'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { PlayerName } from '@/admin/players/player-name'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { ListRow } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { useTradingTexts } from '@/trading/trading-texts'

/** Every trade of the platform. */
export function TradesTab({ search }: { search: string }) {
  const texts = useTradingTexts()
  const { data, error, isPending, refetch } = useQuery(adminTradesQuery)
  const marks = useAlertMarks('/admin/p2p', 'p2p_trade')
  const [viewed, setViewed] = useState<AdminTrade | null>(null)
  const trades = (data ?? []).filter(({ buyerUsername, sellerUsername }) => isFoundIn(search, buyerUsername, sellerUsername))
  if (isPending) return <ListSkeleton rows={3} />
  return (
    <>
      <ListCard role="list">
        {error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data && trades.length === 0 && <EmptyPanel icon={ArrowLeftRight} title="No trades found" />}
        <LongList items={trades}>
          {(trade) => (
            <ListRow
              key={trade.id}
              role="listitem"
              title={
                <span className="flex flex-wrap items-center gap-2">
                  <PlayerName player={trade.buyerId}>{trade.buyerUsername}</PlayerName> →{' '}
                  <PlayerName player={trade.sellerId}>{trade.sellerUsername}</PlayerName>
                  <P2PStatus status={trade.status} />
                </span>
              }
              description={
                <bdi>{`${texts.amount(trade.amount, trade.currency)} @ ${texts.money(trade.totalPrice, trade.fiatCurrency)} total`}</bdi>
              }
              end={
                <Button
                  variant="ghost"
                  size="icon"
                  aria-label={`View the trade of ${trade.buyerUsername} and ${trade.sellerUsername}`}
                  onClick={() => {
                    marks.markRead(trade.id)
                    setViewed(trade)
                  }}
                >
                  <Eye aria-hidden />
                </Button>
              }
              className={cn(
                marks.isMarked(trade.id)
                  ? 'border-s-3 border-s-primary bg-primary/8'
                  : ['pending', 'awaiting_payment'].includes(trade.status) && 'border-s-3 border-s-warning',
              )}
            />
          )}
        </LongList>
      </ListCard>
      <RecordTextDialog title="Trade Details" record={viewed} onClose={() => setViewed(null)} />
    </>
  )
}
