import { useQuery } from '@tanstack/react-query'
import { KeyRound, Settings } from 'lucide-react'
import { useState } from 'react'
import { type DisputeFilters, DisputesTab } from '@/admin/access-finance/p2p/disputes-tab'
import { freezeRequestsQuery } from '@/admin/access-finance/p2p/freeze/freeze-reads'
import { FreezeProgramTab } from '@/admin/access-finance/p2p/freeze/freeze-program-tab'
import { OffersTab } from '@/admin/access-finance/p2p/offers-tab'
import { adminOffersQuery, adminTradesQuery, p2pStatsQuery } from '@/admin/disputes/p2p-reads'
import { PermissionsTab, usePermissions } from '@/admin/access-finance/p2p/permissions/permissions-tab'
import { PlatformSettingsTab } from '@/admin/access-finance/p2p/settings/platform-settings-tab'
import { TradesTab } from '@/admin/access-finance/p2p/trades-tab'
import { useDisputeAlerts } from '@/admin/access-finance/p2p/use-dispute-alerts'
import { disputesQuery } from '@/admin/disputes/dispute-reads'
import { EnglishPage } from '@/admin/shared/page-language'
import { useTabInAddress } from '@/admin/shared/use-tab-in-address'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useRestingText } from '@/core/helpers/use-resting-text'
import { Badge } from '@/kit/badge'
import { Page, PageHeader, StatTile, StatTiles } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { isDisputeRunning } from '@/trading/trading-records'

/** Trading between players: offers, trades, disputes, and the rules for all of them. */
export default function P2PManagementPage() {
  const [search, setSearch] = useState('')
  const [tab, setTab] = useTabInAddress(['offers', 'trades', 'disputes', 'permissions', 'settings'])
  const [filters, setFilters] = useState<DisputeFilters>({ status: 'all', sortBy: 'criticality' })
  const flashedId = useDisputeAlerts()
  const { data: stats, error, refetch } = useQuery(p2pStatsQuery)
  const { data: disputes = [] } = useQuery({ ...disputesQuery(filters), refetchInterval: 15_000 })
  // Read from the start, whichever tab is shown.
  useQuery(adminOffersQuery)
  useQuery(adminTradesQuery)
  const permissions = usePermissions(useRestingText(search))
  const waiting = useQuery(freezeRequestsQuery('pending')).data?.length ?? 0
  const running = disputes.filter(({ status }) => isDisputeRunning(status)).length
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="P2P Management"
          description="Manage P2P offers, trades and disputes"
          actions={
            <SearchField value={search} onValueChange={setSearch} placeholder="Search..." data-testid="input-search-p2p" />
          }
        />
        {error && !stats && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        <StatTiles>
          <StatTile label="Active Offers" value={stats?.activeOffers ?? '–'} />
          <StatTile label="Completed Trades" value={stats?.completedTrades ?? '–'} />
          <StatTile label="Pending Trades" value={stats?.pendingTrades ?? '–'} />
          <StatTile label="Open Disputes" value={stats?.openDisputes ?? '–'} />
        </StatTiles>
        <Tabs value={tab} onValueChange={setTab}>
          <TabsList>
            <TabsTrigger value="offers" data-testid="tab-offers">
              Offers
            </TabsTrigger>
            <TabsTrigger value="trades" data-testid="tab-trades">
              Trades
            </TabsTrigger>
            <TabsTrigger value="disputes" data-testid="tab-disputes">
              Disputes {running > 0 && <Badge variant="destructive">{running}</Badge>}
            </TabsTrigger>
            <TabsTrigger value="permissions" data-testid="tab-ad-permissions">
              <KeyRound className="size-4" aria-hidden /> Ad Permissions
            </TabsTrigger>
            <TabsTrigger value="settings" data-testid="tab-settings">
              <Settings className="size-4" aria-hidden /> Settings
              {/* Freeze requests that wait on this tab. */}
              {waiting > 0 && <Badge variant="destructive">{waiting}</Badge>}
            </TabsTrigger>
          </TabsList>
          <TabsContent value="offers">
            <OffersTab search={search} />
          </TabsContent>
          <TabsContent value="trades">
            <TradesTab search={search} />
          </TabsContent>
          <TabsContent value="disputes">
            <DisputesTab filters={filters} onFiltersChange={setFilters} flashedId={flashedId} />
          </TabsContent>
          <TabsContent value="permissions">
            <PermissionsTab {...permissions} />
          </TabsContent>
          <TabsContent value="settings">
            <div className="flex flex-col gap-6">
              <PlatformSettingsTab />
              <FreezeProgramTab />
            </div>
          </TabsContent>
        </Tabs>
      </Page>
    </EnglishPage>
  )
}
