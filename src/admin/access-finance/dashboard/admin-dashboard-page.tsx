import { useQuery } from '@tanstack/react-query'
import { ChartColumn, ChevronRight, Gamepad2, type LucideIcon, Receipt, Scale, ShieldAlert, ToggleLeft, Users } from 'lucide-react'
import { Link } from 'wouter'
import { adminStatsQuery, platformStatsQuery, waitingRequestsQuery } from '@/admin/access-finance/dashboard/dashboard-reads'
import { SearchResults } from '@/admin/access-finance/dashboard/search-results'
import { EnglishPage } from '@/admin/shared/page-language'
import { useAskedSearch } from '@/admin/shared/use-asked-search'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useRestingText } from '@/core/helpers/use-resting-text'
import { TitledCard } from '@/kit/card'
import { IconTile } from '@/kit/icon-tile'
import { Page, PageHeader, Section, StatTile } from '@/kit/page'
import { Progress } from '@/kit/progress'
import { SearchField } from '@/kit/search-field'

const totals = [
  { title: 'Total Users', field: 'totalUsers' },
  { title: 'Active Today', field: 'activeToday' },
  { title: 'Total Balance', field: 'totalBalance', isMoney: true },
  { title: 'Total Games', field: 'totalGames' },
  { title: 'Open Complaints', field: 'openComplaints' },
  { title: 'Pending Disputes', field: 'pendingDisputes' },
]

const adminQuickActions: { title: string; description: string; path: string; icon: LucideIcon }[] = [
  { title: 'User Management', description: 'Manage users, ban, suspend, rewards', path: '/admin/users', icon: Users },
  { title: 'Section Controls', description: 'Enable/disable app sections', path: '/admin/sections', icon: ToggleLeft },
  { title: 'Anti-Cheat', description: 'Monitor suspicious activity', path: '/admin/anti-cheat', icon: ShieldAlert },
  { title: 'Analytics', description: 'User behavior analytics', path: '/admin/analytics', icon: ChartColumn },
  { title: 'Disputes', description: 'Manage P2P disputes', path: '/admin/disputes', icon: Scale },
]

const cardLink =
  'flex items-center gap-3 rounded-lg border bg-card p-4 transition-colors duration-150 hover:bg-muted active:bg-accent'

const SHORTEST_SEARCH = 2

const grouped = (figure: number) => figure.toLocaleString()
const dollars = (figure: number) => `$${grouped(figure)}`
/** Stands where a figure will be, so that nothing below it moves. */
const COMING = '...'

/** The console's first page: how the platform stands, and the ways on from there. */
export default function AdminDashboardPage() {
  const [search, setSearch] = useAskedSearch()
  const wanted = useRestingText(search)
  const stats = useQuery(adminStatsQuery)
  const players = useQuery(platformStatsQuery)

  const figure = ({ field, isMoney }: (typeof totals)[number]) => {
    if (stats.isPending) return COMING
    if (stats.data === undefined) return '–'
    const value = stats.data[field] ?? 0
    return isMoney ? dollars(value) : value
  }
  const playersNow = (field: string) => (players.data ? grouped(players.data[field] ?? 0) : COMING)
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          title="Admin Dashboard"
          description="Complete control over JEBO platform"
          actions={
            <SearchField
              value={search}
              onValueChange={setSearch}
              placeholder="Search users, transactions, games..."
              className="sm:w-96"
              data-testid="input-admin-search"
            />
          }
        />
        {wanted.length >= SHORTEST_SEARCH && <SearchResults text={wanted} />}
        {stats.error && !stats.data && <QueryErrorState compact error={stats.error} onRetry={() => void stats.refetch()} />}
        <WaitingRequests />
        <div className="grid grid-cols-2 gap-3 md:grid-cols-3 2xl:grid-cols-6">
          {totals.map((total) => (
            <StatTile
              key={total.field}
              label={total.title}
              // A label of two lines leaves the figures on one.
              className="justify-between"
              value={<span data-testid={`stat-${total.title.toLowerCase().replace(' ', '-')}`}>{figure(total)}</span>}
            />
          ))}
        </div>
        {(players.data || players.isPending) && (
          <Section title="Players Now">
            <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
              <StatTile
                label={
                  <span className="flex items-center gap-2">
                    <span className="size-2 animate-pulse rounded-full bg-success" aria-hidden /> Online Now
                  </span>
                }
                value={playersNow('onlinePlayers')}
              />
              <StatTile label="Active Games" icon={Gamepad2} value={playersNow('activeGames')} />
              <StatTile label="Total Games Played" value={playersNow('totalGamesPlayed')} />
              <StatTile label="Registered Users" value={playersNow('totalUsers')} />
            </div>
          </Section>
        )}
        {(stats.data || stats.isPending) && <RevenueOverview stats={stats.data} />}
        <Section title="Quick Actions">
          <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3 2xl:grid-cols-5">
            {adminQuickActions.map(({ title, description, path, icon: Icon }) => (
              <Link
                key={path}
                href={path}
                className={cardLink}
              >
                <IconTile className="text-muted-foreground">
                  <Icon className="size-5" aria-hidden />
                </IconTile>
                <span className="min-w-0">
                  <span className="block text-sm font-medium">{title}</span>
                  <span className="block text-xs text-muted-foreground">{description}</span>
                </span>
              </Link>
            ))}
          </div>
        </Section>
      </Page>
    </EnglishPage>
  )
}

/** What players wait for, and the way there. */
function WaitingRequests() {
  const { data: count } = useQuery(waitingRequestsQuery)
  return (
    <Link href="/admin/transactions" className={cardLink}>
      <IconTile className={count ? 'bg-warning/12 text-warning' : 'text-muted-foreground'}>
        <Receipt className="size-5" aria-hidden />
      </IconTile>
      <span className="min-w-0 flex-1">
        <span className="block text-sm font-medium">Deposits & Withdrawals</span>
        <span className="block text-xs text-muted-foreground">Waiting for a decision</span>
      </span>
      <span className="tabular text-lg font-semibold" data-testid="stat-waiting-requests">
        {count ?? '–'}
      </span>
      <ChevronRight className="size-4 text-muted-foreground" aria-hidden />
    </Link>
  )
}

/** How much of the deposits has left again, in percent. */
const withdrawnShare = (deposits: number, withdrawals: number): number =>
  deposits > 0 ? Math.min(100, (withdrawals / deposits) * 100) : 0

function RevenueOverview({ stats }: { stats?: Record<string, number | undefined> }) {
  const { totalDeposits: deposits = 0, totalWithdrawals: withdrawals = 0 } = stats ?? {}
  const columns = [
    { label: 'Total Deposits', sum: deposits, share: 100 },
    { label: 'Total Withdrawals', sum: withdrawals, share: withdrawnShare(deposits, withdrawals) },
    { label: 'Net Revenue', sum: deposits - withdrawals, share: 75 },
  ]
  return (
    <TitledCard title="Revenue Overview" layout="grid gap-4 sm:grid-cols-3">
      {columns.map(({ label, sum, share }) => (
        <div key={label} className="flex flex-col gap-2">
          <span className="flex items-baseline justify-between gap-2 text-sm">
            <span className="text-muted-foreground">{label}</span>
            <bdi className="tabular font-semibold">{stats ? dollars(sum) : COMING}</bdi>
          </span>
          <Progress value={stats ? share : 0} label={label} className="h-1.5" />
        </div>
      ))}
    </TitledCard>
  )
}
