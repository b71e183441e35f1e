import { useQuery } from '@tanstack/react-query'
import { Store } from 'lucide-react'
import { useState } from 'react'
import { useLocation } from 'wouter'
import { queryText } from '@/core/api/api-path'
import { paymentOperationRequest } from '@/core/api/payment-operation-request'
import { readJson } from '@/core/api/read-json'
import { RequestFailure } from '@/core/api/request-failure'
import { laterDialog } from '@/core/loading/later-dialog'
import { lazyPage, UntilLoaded } from '@/core/loading/lazy-page'
import { usePaymentAction } from '@/core/actions/use-payment-action'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card } from '@/kit/card'
import { ListCard } from '@/kit/list'
import { Skeleton } from '@/kit/skeleton'
import { ToastAction } from '@/kit/toast'
import type { ToastRecord } from '@/kit/toast-manager'
import { MarketOffers } from '@/trading/offers/market-offers'
import { narrowOffers, noFilters } from '@/trading/offers/offer-filters'
import type { TradeRequest } from '@/trading/offers/start-trade-dialog'
import { TabSkeleton } from '@/trading/tab-skeleton'
import { offerEligibilityQuery, offersQuery } from '@/trading/trading-reads'
import { type P2POffer, readTrade } from '@/trading/trading-records'
import { useRateTerms } from '@/wallet/use-money-terms'

const MarketFilters = lazyPage(async () => ({ default: (await import('@/trading/offers/market-filters')).MarketFilters }))
const StartTradeDialog = laterDialog(async () => ({
  default: (await import('@/trading/offers/start-trade-dialog')).StartTradeDialog,
}))

/** The open offers of other traders. A trade that got no answer may stand among the player's own. */
export function P2PMarketplace({ onUncertain }: { onUncertain: () => void }) {
  const { t } = useI18n()
  const { user } = useAuth()
  const offers = useQuery(offersQuery)
  const { data: eligibility } = useQuery(offerEligibilityQuery)
  const [filters, setFilters] = useState(noFilters)
  const [selected, select] = useState<P2POffer | null>(null)
  const tellStarted = useStartedToast()
  const wayToSettings = useWayToSettings()

  const trade = usePaymentAction(
    async (request: TradeRequest, signal) =>
      readJson(await paymentOperationRequest('POST', '/api/p2p/trades', request, 'p2p_trade_create', signal)),
    {
      // The escrow is held in dollars, whatever is traded.
      terms: [useRateTerms(selected !== null, selected?.currency)],
      done: (answer) => tellStarted(readTrade(answer)?.id),
      refreshes: [['/api/p2p/my-trades'], ['/api/p2p/offers']],
      lost: t('p2p.tradeUncertain', { myTrades: t('p2p.myTrades') }),
      onUncertain,
      // A player who may not trade yet can mostly change that in the settings, by the identity check for instance.
      failed: (error) => ({ action: eligibility?.canCreateOffer === false ? wayToSettings(error) : undefined }),
      then: () => select(null),
    },
  )

  if (offers.isPending) return <TabSkeleton blocks={['h-40', ...Array<string>(4).fill('h-32 lg:h-12')]} />

  const view = narrowOffers(offers.data ?? [], filters, { userId: user?.id, allowedCurrencies: eligibility?.allowedCurrencies })
  // Other trades take from an offer while its dialog is open. One that is gone stays there, and the server refuses the trade.
  const taken = offers.data?.find(({ id }) => id === selected?.id) ?? selected
  const isStale = (['country', 'currency', 'method'] as const).some((name) => view.filters[name] !== filters[name])
  if (offers.data !== undefined && isStale) setFilters(view.filters)

  return (
    <div className="flex flex-col gap-4">
      <UntilLoaded fallback={<Skeleton className="h-41 rounded-lg sm:h-43" />}>
        <MarketFilters
          filters={view.filters}
          onChange={(part) => setFilters({ ...view.filters, ...part })}
          choices={view}
          isRefreshing={offers.isRefetching}
          onRefresh={() => void offers.refetch()}
        />
      </UntilLoaded>
      {offers.isRefetchError && (
        <QueryErrorState compact error={offers.error} otherwise={t('p2p.offersOutdated')} onRetry={() => void offers.refetch()} />
      )}
      {offers.isError && offers.data === undefined ? (
        <ListCard>
          <QueryErrorState error={offers.error} onRetry={() => void offers.refetch()} />
        </ListCard>
      ) : view.visible.length === 0 ? (
        <Card>
          <EmptyState icon={Store} title={t('p2p.noOffers')} description={t('p2p.noOffersDesc')} />
        </Card>
      ) : (
        <MarketOffers offers={view.visible} isBusy={trade.isSending} onTrade={select} />
      )}
      <StartTradeDialog
        offer={taken}
        open={taken !== null}
        onOpenChange={() => select(null)}
        submitting={trade.isSending}
        onConfirm={trade.run}
        onRefused={trade.refuse}
      />
    </div>
  )
}

function useWayToSettings() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const label = t('p2p.settings.title')
  return (error: unknown) =>
    error instanceof RequestFailure && error.status === 403 ? (
      <ToastAction altText={label} onClick={() => navigate('/p2p/settings')}>
        {label}
      </ToastAction>
    ) : undefined
}

/** Tells of a new trade, with the way into its room. */
function useStartedToast() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const label = t('p2p.openTheTrade')
  return (tradeId: string | undefined): ToastRecord => {
    const open = () => navigate(`/p2p${queryText({ trade: tradeId })}`, { replace: location.pathname === '/p2p' })
    return {
      title: t('p2p.tradeInitiated'),
      description: t('p2p.tradeInitiatedDesc'),
      action: tradeId ? (
        <ToastAction altText={label} onClick={open} data-testid="button-open-started-trade">
          {label}
        </ToastAction>
      ) : undefined,
    }
  }
}
