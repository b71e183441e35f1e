import { useQuery } from '@tanstack/react-query'
import {
  ArrowDownLeft,
  ArrowUpRight,
  Clock,
  Flag,
  Gamepad2,
  Headset,
  type LucideIcon,
  Share2,
  Users,
} from 'lucide-react'
import { currencyText } from '@/core/money/currency-text'
import { homeLocale } from '@/competition/home/home-locale'
import { isRecord, readNumber } from '@/core/records/read-values'
import { QueryErrorState } from '@/core/parts/query-error-state'
import type { TranslationKey } from '@/core/translation/english'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { Money } from '@/kit/money'
import { Page, PageHeader, StatTile } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'

interface Figure {
  id: string
  title: TranslationKey
  icon: LucideIcon
  field: string
  isMoney?: boolean
  /** Stands below a count that isn't 0. */
  warning?: TranslationKey
}

const figures: readonly Figure[] = [
  { id: 'total-users', title: 'dashboard.totalUsers', icon: Users, field: 'totalUsers' },
  { id: 'active-games', title: 'dashboard.activeGames', icon: Gamepad2, field: 'totalGames' },
  { id: 'total-agents', title: 'dashboard.totalAgents', icon: Headset, field: 'totalAgents' },
  { id: 'affiliates', title: 'dashboard.affiliates', icon: Share2, field: 'totalAffiliates' },
  { id: 'total-deposits', title: 'dashboard.totalDeposits', icon: ArrowDownLeft, field: 'totalDeposits', isMoney: true },
  { id: 'total-withdrawals', title: 'dashboard.totalWithdrawals', icon: ArrowUpRight, field: 'totalWithdrawals', isMoney: true },
  {
    id: 'pending-transactions',
    title: 'dashboard.pendingTransactions',
    icon: Clock,
    field: 'pendingTransactions',
    warning: 'dashboard.actionRequired',
  },
  { id: 'open-complaints', title: 'dashboard.openComplaints', icon: Flag, field: 'openComplaints', warning: 'dashboard.needsAttention' },
]

/** The platform's figures, for staff accounts of the player app. */
export function StaffDashboard() {
  const { t, language } = useI18n()
  const { data, error, refetch } = useQuery<unknown>({ queryKey: ['/api/dashboard/stats'] })
  const figure = (field: string) => (isRecord(data) && readNumber(data[field])) || 0
  const money = (field: string) => <Money>{currencyText(figure(field), 'USD', homeLocale(language), 0)}</Money>

  if (data === undefined && error !== null) {
    return (
      <Page>
        <PageHeader title={t('dashboard.adminTitle')} />
        <QueryErrorState error={error} onRetry={() => void refetch()} />
      </Page>
    )
  }
  if (data === undefined) return <StaffSkeleton />
  return (
    <Page>
      <PageHeader
        title={t('dashboard.adminTitle')}
        actions={
          <Badge variant="outline">
            {t('dashboard.netRevenue')}: {money('netRevenue')}
          </Badge>
        }
      />
      <div className="grid grid-cols-2 gap-3 sm:gap-4 lg:grid-cols-4">
        {figures.map(({ id, title, icon, field, isMoney = false, warning }) => (
          <StatTile
            key={id}
            label={t(title)}
            icon={icon}
            value={isMoney ? money(field) : figure(field)}
            hint={warning && figure(field) !== 0 && <Badge variant="destructive">{t(warning)}</Badge>}
            data-testid={`card-stat-${id}`}
          />
        ))}
      </div>
    </Page>
  )
}

function StaffSkeleton() {
  return (
    <Page>
      <Skeleton className="h-8 w-56" />
      <div className="grid grid-cols-2 gap-3 sm:gap-4 lg:grid-cols-4">
        {figures.map(({ id }) => (
          <Skeleton key={id} className="h-24 rounded-lg" />
        ))}
      </div>
    </Page>
  )
}
