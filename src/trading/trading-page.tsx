import { useQuery } from '@tanstack/react-query'
import { CircleAlert, Settings, UserRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { useEffect, useEffectEvent, useState } from 'react'
import { Link, useLocation, useSearch } from 'wouter'
import { useAfterPage } from '@/core/loading/after-page'
import { laterDialog } from '@/core/loading/later-dialog'
import { lazyPage, UntilLoaded } from '@/core/loading/lazy-page'
import { useDraft, useReloadedState } from '@/core/actions/drafts'
import { useI18n } from '@/core/translation/i18n-provider'
import { onceClosed } from '@/kit/back-closes'
import { CountBadge } from '@/kit/badge'
import { buttonVariants } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ListSkeleton } from '@/kit/list'
import { Page, PageHeader } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import type { DisputeDraft } from '@/trading/disputes/dispute-wizard'
import type { UnsentEvidence } from '@/trading/disputes/use-unsent-evidence'
import { P2PMarketplace } from '@/trading/offers/marketplace'
import { countTrades } from '@/trading/trades/trade-rules'
import { myTradesQuery } from '@/trading/trading-reads'

const MyOffersTab = lazyPage(async () => ({ default: (await import('@/trading/offers/my-offers-tab')).MyOffersTab }))
const MyTradesTab = lazyPage(async () => ({ default: (await import('@/trading/trades/my-trades-tab')).MyTradesTab }))
const TradeRoom = laterDialog(async () => ({ default: (await import('@/trading/trades/trade-room')).TradeRoom }))
const DisputesTab = lazyPage(async () => ({ default: (await import('@/trading/disputes/disputes-tab')).DisputesTab }))

/** Where players trade currencies with each other. A tab is unmounted when another is chosen: what has to outlive it is kept here. */
export default function P2PPage() {
  const { t, dir } = useI18n()
  // A reload takes its files. Under "dispute" older releases have kept it in another form.
  const [draft, setDraft] = useDraft<DisputeDraft | null>('dispute with files', null)
  // Where a dispute is being written, and its files are gone, it is in sight again.
  const [tab, setTab] = useReloadedState('trading tab', draft?.trade && !Array.isArray(draft.files) ? 'disputes' : 'marketplace')
  const [roomOf, openRoom] = useReloadedState<string | null>('trade room', null)
  const [disputeId, openDispute] = useState<string | null>(null)
  const [unsent, setUnsent] = useState<UnsentEvidence>([])
  const showTab = (next: string) => {
    setTab(next)
    openDispute(null)
  }
  // A trade whose answer was lost stands first in the list, if it was made.
  const showTrades = () => {
    setTab('my-trades')
    onceClosed(() => scrollTo({ top: 0 }))
  }
  useTradeLink((tradeId) => {
    setTab('my-trades')
    openRoom(tradeId)
  })
  return (
    <Page dir={dir}>
      <PageHeader
        title={<span data-testid="text-p2p-title">{t('nav.p2p')}</span>}
        description={t('p2p.description')}
        actions={
          <div className="flex gap-2">
            <HeaderLink
              href="/p2p/profile/me"
              icon={<UserRound aria-hidden />}
              label={t('p2p.profile.myProfile')}
              data-testid="button-p2p-profile"
            />
            <HeaderLink
              href="/p2p/settings"
              icon={<Settings aria-hidden />}
              label={t('p2p.settings.title')}
              data-testid="button-p2p-settings"
            />
          </div>
        }
        className="max-sm:flex-nowrap max-sm:items-start"
      />
      <Tabs value={tab} onValueChange={showTab}>
        <TabsList>
          <TabsTrigger value="marketplace" data-testid="tab-marketplace">
            {t('p2p.marketplace')}
          </TabsTrigger>
          <TabsTrigger value="my-offers" data-testid="tab-my-offers">
            {t('p2p.myOffers')}
          </TabsTrigger>
          <TabsTrigger value="my-trades" data-testid="tab-my-trades">
            {t('p2p.myTrades')}
            <TradesUnderWay />
          </TabsTrigger>
          <TabsTrigger value="disputes" data-testid="tab-disputes">
            <CircleAlert aria-hidden />
            {t('p2p.disputes')}
          </TabsTrigger>
        </TabsList>
        <UntilLoaded fallback={<ListSkeleton />}>
          <TabsContent value="marketplace">
            <P2PMarketplace onUncertain={showTrades} />
          </TabsContent>
          <TabsContent value="my-offers">
            <MyOffersTab />
          </TabsContent>
          <TabsContent value="my-trades">
            <MyTradesTab onOpenTrade={openRoom} />
          </TabsContent>
          <TabsContent value="disputes">
            <DisputesTab selectedId={disputeId} onSelect={openDispute} draft={draft} onDraft={setDraft} unsent={unsent} onUnsent={setUnsent} />
          </TabsContent>
        </UntilLoaded>
      </Tabs>
      {roomOf !== null && (
        <TradeRoom
          key={roomOf}
          tradeId={roomOf}
          open
          onOpenChange={() => openRoom(null)}
          onOpenDispute={(id) => {
            openRoom(null)
            setTab('disputes')
            openDispute(id)
          }}
        />
      )}
    </Page>
  )
}

/** A notification of a trade leads to "/p2p?trade=…": opens its room, and clears the address. */
function useTradeLink(open: (tradeId: string) => void) {
  const [path, navigate] = useLocation()
  const tradeId = new URLSearchParams(useSearch()).get('trade')
  const follow = useEffectEvent((id: string) => {
    open(id)
    navigate(path, { replace: true })
  })
  useEffect(() => {
    if (tradeId) follow(tradeId)
  }, [tradeId])
}

/** Trades under way have a time limit, so the tab counts them. */
function TradesUnderWay() {
  const { data = [] } = useQuery({ ...myTradesQuery, enabled: useAfterPage('quiet') })
  return <CountBadge count={countTrades(data).pending} className="absolute -end-0.5 -top-0.5 h-4 min-w-4 px-1" />
}

interface HeaderLinkProps {
  href: string
  icon: ReactNode
  label: string
  'data-testid': string
}

/** On phones the icon alone. */
function HeaderLink({ icon, label, ...link }: HeaderLinkProps) {
  return (
    <Link {...link} aria-label={label} className={cn(buttonVariants({ variant: 'outline' }), 'max-sm:size-11 max-sm:px-0')}>
      {icon}
      <span className="max-sm:hidden">{label}</span>
    </Link>
  )
}
