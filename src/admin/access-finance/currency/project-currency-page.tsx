import { useQuery, useQueryClient } from '@tanstack/react-query'
import { RotateCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { ConversionHistory, isUndecided, PendingConversions } from '@/admin/access-finance/currency/conversion-tables'
import {
  conversionsQuery,
  currencyKeys,
  currencySettingsQuery,
  currencyStatsQuery,
} from '@/admin/access-finance/currency/currency-reads'
import { CurrencySettingsTab } from '@/admin/access-finance/currency/currency-settings-tab'
import { EnglishPage } from '@/admin/shared/page-language'
import { useTabInAddress } from '@/admin/shared/use-tab-in-address'
import { formatUsd } from '@/core/money/money'
import { ProjectCurrencyAmount } from '@/core/money/project-currency'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Button } from '@/kit/button'
import { ListCard } from '@/kit/list'
import { Money } from '@/kit/money'
import { Page, PageHeader, StatTile } from '@/kit/page'
import { LoadingPanel } from '@/kit/states'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

/** The platform's coin: its settings, what it does, and the conversions into it. */
export default function ProjectCurrencyPage() {
  const cache = useQueryClient()
  const [tab, setTab] = useTabInAddress(['settings', 'pending', 'history'])
  const settings = useQuery(currencySettingsQuery)
  const conversions = useQuery(conversionsQuery)
  const refresh = () => {
    for (const queryKey of currencyKeys) void cache.invalidateQueries({ queryKey })
  }
  const conversionsFailure = conversions.error && !conversions.data && (
    <ListCard>
      <QueryErrorState error={conversions.error} onRetry={() => void conversions.refetch()} />
    </ListCard>
  )
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="Project Currency Management"
          description={`Configure ${settings.data?.currencyName ?? 'JEBO Coin'} exchange rates, limits, and approvals`}
          actions={
            <Button variant="outline" onClick={refresh} data-testid="button-refresh-currency">
              <RotateCw aria-hidden /> Refresh
            </Button>
          }
        />
        {settings.isPending ? (
          <LoadingPanel label="Loading..." />
        ) : (
          <>
            <Statistics />
            <Tabs value={tab} onValueChange={setTab}>
              <TabsList>
                <TabsTrigger value="settings" data-testid="tab-currency-settings">
                  Settings
                </TabsTrigger>
                <TabsTrigger value="pending" data-testid="tab-pending-conversions">
                  Pending ({conversions.data?.filter(isUndecided).length ?? '–'})
                </TabsTrigger>
                <TabsTrigger value="history" data-testid="tab-conversion-history">
                  History
                </TabsTrigger>
              </TabsList>
              <TabsContent value="settings">
                {settings.data ? (
                  <CurrencySettingsTab settings={settings.data} />
                ) : (
                  <ListCard>
                    <QueryErrorState error={settings.error} onRetry={() => void settings.refetch()} />
                  </ListCard>
                )}
              </TabsContent>
              <TabsContent value="pending">
                {conversionsFailure || <PendingConversions conversions={conversions.data ?? []} loading={conversions.isPending} />}
              </TabsContent>
              <TabsContent value="history">
                {conversionsFailure || <ConversionHistory conversions={conversions.data ?? []} loading={conversions.isPending} />}
              </TabsContent>
            </Tabs>
          </>
        )}
      </Page>
    </EnglishPage>
  )
}

function Statistics() {
  const { data: stats, error, refetch } = useQuery(currencyStatsQuery)
  const tile = (label: string, testId: string, value: ReactNode, hint: ReactNode) => (
    <StatTile label={label} value={<span data-testid={testId}>{stats ? value : '–'}</span>} hint={hint} />
  )
  const dollars = (sum?: number) => <Money>{formatUsd(sum)}</Money>
  const count = stats ? stats.totalConversionsCount : '–'
  if (error && !stats) return <QueryErrorState compact error={error} onRetry={() => void refetch()} />
  return (
    <div className="grid grid-cols-2 gap-3 md:grid-cols-3 xl:grid-cols-6">
      {tile('Total Wallets', 'text-total-wallets', stats?.totalWallets, 'Active user wallets')}
      {tile('USD Converted', 'text-base-converted', dollars(stats?.baseCurrencyConverted), `${count} total conversions`)}
      {tile(
        'Total Converted',
        'text-total-converted',
        <ProjectCurrencyAmount amount={stats?.totalConverted} />,
        'All-time issued',
      )}
      {tile('Total Commissions', 'text-total-commissions', dollars(stats?.totalCommissions), 'Revenue from conversions')}
      {tile('Pending Approvals', 'text-pending-approvals', stats?.pendingConversions, 'Awaiting review')}
      {tile(
        'In Circulation',
        'text-circulating',
        <ProjectCurrencyAmount amount={stats?.totalCirculating} />,
        'Total in user wallets',
      )}
    </div>
  )
}
