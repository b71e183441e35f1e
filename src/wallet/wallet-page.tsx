import { useQuery } from '@tanstack/react-query'
import { Wallet } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { useLocation, useSearch } from 'wouter'
import { useReloadedState } from '@/core/actions/drafts'
import { laterDialog } from '@/core/loading/later-dialog'
import { BalanceDisplay } from '@/core/money/balance-display'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { onceClosed } from '@/kit/back-closes'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { ListCard } from '@/kit/list'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { CoinCard } from '@/wallet/coin-card'
import { MoneyButtons } from '@/wallet/money-buttons'
import { type MoneyLink, readMoneyLink } from '@/wallet/money-link'
import { QuickStats } from '@/wallet/quick-stats'
import { RecentTransactions } from '@/wallet/recent-transactions'
import { TradingBalancesCard } from '@/wallet/trading-balances-card'
import { coinSettingsQuery } from '@/wallet/wallet-reads'

const DepositDialog = laterDialog(async () => ({ default: (await import('@/wallet/deposit-dialog')).DepositDialog }))
const WithdrawalDialog = laterDialog(async () => ({ default: (await import('@/wallet/withdrawal-dialog')).WithdrawalDialog }))
const ConversionDialog = laterDialog(async () => ({ default: (await import('@/wallet/conversion-dialog')).ConversionDialog }))

type Modal = 'deposit' | 'withdraw' | 'convert'

export default function WalletPage() {
  const { t } = useI18n()
  const settings = useQuery(coinSettingsQuery)
  const coin = settings.data
  const [modal, setModal] = useReloadedState<Modal | null>('wallet dialog', null)
  const link = useMoneyLink(setModal)
  const recent = useRef<HTMLDivElement>(null)
  const dialog = (name: Modal) => ({
    open: modal === name,
    onOpenChange: (open: boolean) => setModal(open ? name : null),
    onUncertain: () => {
      setModal(null)
      onceClosed(() => recent.current?.scrollIntoView())
    },
    linkedDollars: link?.modal === name ? link.amount : undefined,
  })

  return (
    <Page>
      <PageHeader icon={Wallet} title={t('wallet.title')} description={t('wallet.description')} />
      <div className="grid gap-6 lg:grid-cols-3">
        <BalanceCard onOpen={setModal} />
        <QuickStats />
      </div>
      <TradingBalancesCard />
      {settings.isLoading && <Skeleton className="h-80 rounded-lg md:h-56" />}
      {settings.isError && coin === undefined && (
        <ListCard>
          <QueryErrorState error={settings.error} onRetry={() => void settings.refetch()} />
        </ListCard>
      )}
      {coin?.isActive && <CoinCard coin={coin} onConvert={() => setModal('convert')} />}
      {/* After a lost answer the page scrolls here; the margin keeps the newest transaction clear of the toast. */}
      <div ref={recent} className="scroll-mt-48">
        <RecentTransactions />
      </div>

      <DepositDialog {...dialog('deposit')} />
      <WithdrawalDialog {...dialog('withdraw')} />
      {coin?.isActive && <ConversionDialog coin={coin} {...dialog('convert')} />}
    </Page>
  )
}

/** Other pages send the player here with a dialog and a sum; the address forgets both at once. */
function useMoneyLink(open: (modal: Modal) => void): MoneyLink | null {
  const query = useSearch()
  const [path, navigate] = useLocation()
  const [{ seen, link }, follow] = useReloadedState<{ seen: string; link: MoneyLink | null }>('money link', { seen: '', link: null })
  const asked = readMoneyLink(query)
  if (query !== seen) {
    follow({ seen: query, link: asked ?? link })
    if (asked !== null) open(asked.modal)
  }
  useEffect(() => {
    if (asked !== null) navigate(asked.rest === '' ? path : `${path}?${asked.rest}`, { replace: true })
  }, [query])
  return link
}

function BalanceCard({ onOpen }: { onOpen: (modal: Modal) => void }) {
  const { t } = useI18n()
  const { user } = useAuth()
  return (
    <Card className="lg:col-span-2">
      <CardHeader>
        <CardTitle>{t('wallet.currentBalance')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-1 flex-col justify-between gap-5">
        <BalanceDisplay balance={user?.balance} />
        <MoneyButtons deposit={t('wallet.deposit')} withdraw={t('wallet.withdraw')} onOpen={onOpen} />
      </CardContent>
    </Card>
  )
}
