import { useQuery, type UseQueryResult } from '@tanstack/react-query'
import { Clock } from 'lucide-react'
import type { ReactNode } from 'react'
import { NotReadAgain } from '@/core/parts/not-read-again'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { openSupportChat } from '@/core/support/open-support-chat'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Skeleton } from '@/kit/skeleton'
import { Sentence } from '@/kit/sentence'
import { WrittenText } from '@/kit/written-text'
import { TradeDispute } from '@/trading/trades/trade-dispute'
import { TradedSums, useOwnCurrency } from '@/trading/traded-sums'
import { TradeActionPanel } from '@/trading/trades/trade-action-panel'
import { TradeComposer, TradeMessages } from '@/trading/trades/trade-chat'
import { TradeSteps } from '@/trading/trades/trade-steps'
import { tradeLogsQuery, tradeQuery } from '@/trading/trading-reads'
import { type P2PTrade, shortId, tradeCounterparty } from '@/trading/trading-records'
import { tradeStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

const SHOWN_LOGS = 8

interface TradeRoomProps {
  /** A room belongs to one trade: another one is mounted anew. */
  tradeId: string
  onOpenDispute: (disputeId: string | null) => void
  onOpenChange: (open: boolean) => void
}

/** Where both sides of a trade meet. A payment reference that was typed is gone when it closes, so no stray press does that. */
export function TradeRoom({ tradeId, onOpenChange, onOpenDispute }: TradeRoomProps) {
  const close = () => onOpenChange(false)
  const { t } = useI18n()
  const read = useQuery({ ...tradeQuery(tradeId), refetchInterval: 5000, refetchOnWindowFocus: true })
  const { data: trade, error, isPending, refetch } = read
  return (
    <Dialog open onOpenChange={onOpenChange} dismissible="deliberately">
      <DialogContent className="max-w-5xl">
        <DialogHeader>
          <DialogTitle className="flex flex-wrap items-center gap-2">
            <span>
              {t('p2p.trade')} <bdi>#{shortId(tradeId)}</bdi>
            </span>
            {trade && <StatusBadge of={tradeStatuses} status={trade.status} data-testid="badge-trade-room-status" />}
          </DialogTitle>
          <DialogDescription>{t('p2p.tradeInitiatedDesc')}</DialogDescription>
        </DialogHeader>
        {trade ? (
          <OpenTrade trade={trade} read={read} onClose={close} onOpenDispute={onOpenDispute} />
        ) : isPending ? (
          <Skeleton className="h-96 w-full rounded-lg" role="status" aria-label={t('common.loading')} />
        ) : error ? (
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        ) : (
          <p className="py-8 text-center text-sm text-muted-foreground">{t('p2p.noTrades')}</p>
        )}
        <DialogFooter>
          <Button variant="outline" onClick={close}>
            {t('common.close')}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  )
}

interface OpenTradeProps extends Pick<TradeRoomProps, 'onOpenDispute'> {
  trade: P2PTrade
  read: UseQueryResult
  onClose: () => void
}

function OpenTrade({ trade, read, onClose, onOpenDispute }: OpenTradeProps) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  const inOwnCurrency = useOwnCurrency()
  const isOpen = trade.status !== 'cancelled'
  const amount = texts.traded(trade.amount, trade.currency)
  const price = texts.money(trade.totalPrice, trade.fiatCurrency)
  const [given, received] = trade.isSeller ? [amount, price] : [price, amount]
  const expiry = trade.expiresAt && (
    <span className="flex items-center gap-1.5">
      <Clock className="size-4 shrink-0" aria-hidden />
      <bdi className="tabular">{texts.dateTime(trade.expiresAt)}</bdi>
    </span>
  )
  return (
    <div className="grid min-w-0 gap-4 lg:grid-cols-3">
      <TradedSums
        given={given}
        received={received}
        own={inOwnCurrency(trade.amount, trade.currency)}
        isSale={trade.isSeller}
        className="lg:col-span-3"
      />
      <TradeDispute trade={trade} onOpen={onOpenDispute} className="lg:col-span-3" />
      <div className="flex min-w-0 flex-col gap-4 lg:col-span-2">
        <section className="flex h-60 flex-col rounded-lg border lg:h-80">
          <header className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1 border-b px-4 py-3">
            <h3 className="text-base font-semibold">{t('p2p.dispute.chat')}</h3>
            {expiry && <span className="text-xs text-muted-foreground">{expiry}</span>}
          </header>
          <TradeMessages tradeId={trade.id} />
        </section>
        <NotReadAgain read={read} />
        {isOpen && <TradeActionPanel trade={trade} />}
        {!isOpen && trade.isBuyer && <PaidAlready onClose={onClose} />}
        {isOpen && <TradeComposer tradeId={trade.id} />}
      </div>
      <div className="flex min-w-0 flex-col gap-4">
        <SidePanel title={t('p2p.trade')}>
          <DetailList className="-my-2">
            <Detail label={t('common.amount')}>
              <Money>{texts.traded(trade.amount, trade.currency)}</Money>
            </Detail>
            <Detail label={t('p2p.totalPrice')}>
              <Money>{price}</Money>
            </Detail>
            <Detail label={t('p2p.paymentMethod')}>
              <bdi>
                <WrittenText>{trade.paymentMethod || '-'}</WrittenText>
              </bdi>
            </Detail>
            <Detail label={t('p2p.counterparty')}>
              <bdi>{tradeCounterparty(trade)}</bdi>
            </Detail>
            {expiry && <Detail label={t('admin.announcements.fieldExpiresAt')}>{expiry}</Detail>}
          </DetailList>
        </SidePanel>
        <SidePanel title={t('common.status')}>
          <TradeSteps status={trade.status} vertical />
          {(trade.status === 'cancelled' || trade.status === 'disputed') && (
            <StatusBadge of={tradeStatuses} status={trade.status} className="self-start" />
          )}
        </SidePanel>
        <SidePanel title={t('p2p.tradeHistory')}>
          <TradeHistory tradeId={trade.id} />
        </SidePanel>
      </div>
    </div>
  )
}

/** For a buyer who paid outside of the platform just before the time ran out and the trade was cancelled. */
function PaidAlready({ onClose }: { onClose: () => void }) {
  const { t } = useI18n()
  const writeToSupport = () => {
    onClose()
    openSupportChat()
  }
  return (
    <Notice
      tone="warning"
      title={t('p2p.paidAlready')}
      actions={
        <Button variant="outline" onClick={writeToSupport} data-testid="button-paid-already">
          {t('support.contactUs')}
        </Button>
      }
    >
      {t('p2p.paidAlreadyHelp')}
    </Notice>
  )
}

function SidePanel({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="flex min-w-0 flex-col gap-3 rounded-lg border p-4">
      <h3 className="text-base font-semibold">{title}</h3>
      {children}
    </section>
  )
}

function TradeHistory({ tradeId }: { tradeId: string }) {
  const { t, localized } = useI18n()
  const texts = useTradingTexts()
  const { data: logs, error, refetch } = useQuery({ ...tradeLogsQuery(tradeId), refetchInterval: 5000 })
  if (logs === undefined) {
    return error ? (
      <QueryErrorState error={error} onRetry={() => void refetch()} compact />
    ) : (
      <div role="status" aria-label={t('common.loading')} className="flex flex-col gap-2">
        <Skeleton className="h-4 w-4/5" />
        <Skeleton className="h-4 w-3/5" />
      </div>
    )
  }
  if (logs.length === 0) return <p className="text-sm text-muted-foreground">{t('p2p.noTradesDesc')}</p>
  return (
    <ul className="flex max-h-64 flex-col gap-3 overflow-y-auto" tabIndex={0} aria-label={t('p2p.tradeHistory')}>
      {logs.slice(-SHOWN_LOGS).map((log) => (
        <li key={log.id} className="flex flex-col gap-0.5">
          <p className="text-sm wrap-anywhere">
            <Sentence>{localized(log.description, log.descriptionAr)}</Sentence>
          </p>
          <bdi className="tabular text-xs text-muted-foreground">{texts.dateTime(log.createdAt)}</bdi>
        </li>
      ))}
    </ul>
  )
}
