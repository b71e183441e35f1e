import { useQuery } from '@tanstack/react-query'
import { RefreshCw, X } from 'lucide-react'
import { useState } from 'react'
import {
  type AdminChallenge,
  adminChallengesQuery,
  type ChallengeFilters,
  CHALLENGES,
  challengeStatsQuery,
} from '@/admin/games-promotions/challenges/challenge-reads'
import { arabicWordsOr } from '@/admin/shared/arabic-failure'
import { ArabicPage } from '@/admin/shared/page-language'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { dateIn, localeOf } from '@/core/translation/format-date'
import { isolated } from '@/core/translation/isolated'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { type Column, DataTable } from '@/kit/data-table'
import { Page, PageHeader, Section, StatTile, StatTiles } from '@/kit/page'
import { Select } from '@/kit/select'

const games: Record<string, string> = { chess: 'شطرنج', backgammon: 'طاولة', domino: 'دومينو', tarneeb: 'طرنيب', baloot: 'بلوت' }
const statuses: StatusLooks = {
  waiting: { text: 'منتظر', variant: 'warning' },
  active: { text: 'نشط', variant: 'info' },
  completed: { text: 'مكتمل', variant: 'success' },
  cancelled: { text: 'ملغي', variant: 'destructive' },
}
const all = { value: 'all', label: 'الكل' }
const statusOptions = [
  all,
  ...Object.entries(statuses).map(([value, look]) => ({ value, label: 'text' in look ? look.text : value })),
]
const gameOptions = [all, ...Object.entries(games).map(([value, label]) => ({ value, label }))]

const columns: Column<AdminChallenge>[] = [
  { label: 'اللعبة', phone: 'text', cell: ({ gameType }) => games[gameType] ?? gameType },
  { label: 'اللاعب 1', phone: 'title', cell: ({ player1Name }) => <bdi>{player1Name}</bdi> },
  { label: 'اللاعب 2', phone: 'text', cell: ({ player2Name }) => <bdi>{player2Name || '—'}</bdi> },
  {
    label: 'المبلغ',
    phone: 'text',
    cell: ({ betAmount, isInCoins }) =>
      isInCoins ? (
        <bdi dir="ltr">
          {betAmount}
          {/* A table has a column for it. */}
          <span className="in-[table]:hidden"> JEBO</span>
        </bdi>
      ) : (
        <bdi dir="ltr">${betAmount}</bdi>
      ),
  },
  { label: 'العملة', cell: ({ isInCoins }) => <Badge variant="outline">{isInCoins ? 'JEBO' : 'USD'}</Badge> },
  { label: 'الحالة', phone: 'end', cell: ({ status }) => <StatusBadge of={statuses} status={status} variant="outline" /> },
  { label: 'الرؤية', cell: ({ isPrivate }) => <Badge variant="outline">{isPrivate ? '🔒 خاص' : '🌍 عام'}</Badge> },
  {
    label: 'التاريخ',
    cell: ({ createdAt }) => dateIn(localeOf('ar'), createdAt, { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' }),
  },
]

/** All players' challenges; a waiting or running one can be called off. */
export default function ChallengeManagementPage() {
  const stats = useQuery(challengeStatsQuery)
  const [filters, setFilters] = useState<ChallengeFilters>({ status: 'all', gameType: 'all', page: 1 })
  const list = useQuery(adminChallengesQuery(filters))
  const { data } = list
  // Cancelled or finished challenges leave a filtered list, which may end before this page then.
  const lastPage = Math.max(1, data?.totalPages ?? 1)
  if (data && !list.isPlaceholderData && filters.page > lastPage) setFilters({ ...filters, page: lastPage })
  const dollars = (amount: number | undefined) => <bdi dir="ltr">{amount === undefined ? '–' : `$${amount.toFixed(2)}`}</bdi>
  return (
    <ArabicPage>
      <Page width="wide">
        <PageHeader
          title="إدارة التحديات"
          description="مراقبة وإدارة جميع التحديات المالية"
          actions={
            <Button
              variant="outline"
              loading={list.isRefetching || stats.isRefetching}
              onClick={() => void Promise.all([stats.refetch(), list.refetch()])}
            >
              <RefreshCw aria-hidden /> تحديث
            </Button>
          }
        />
        <StatTiles className="lg:grid-cols-7">
          <StatTile label="إجمالي التحديات" value={stats.data?.total ?? '–'} />
          <StatTile label="منتظرة" value={stats.data?.waiting ?? '–'} />
          <StatTile label="نشطة" value={stats.data?.active ?? '–'} />
          <StatTile label="إجمالي العمولة" value={dollars(stats.data?.totalCommission)} />
          <StatTile label="حجم الرهانات" value={dollars(stats.data?.totalVolume)} />
          <StatTile label="تحديات اليوم" value={stats.data ? `${stats.data.todayChallenges} تحدي` : '–'} />
          <StatTile label="عمولة اليوم" value={dollars(stats.data?.todayCommission)} />
        </StatTiles>
        <Section
          title="قائمة التحديات"
          actions={
            <div className="grid grid-cols-2 gap-2 sm:w-80">
              <Select
                aria-label="الحالة"
                value={filters.status}
                onValueChange={(status) => setFilters({ ...filters, status, page: 1 })}
                options={statusOptions}
                triggerTestId="select-status"
              />
              <Select
                aria-label="اللعبة"
                value={filters.gameType}
                onValueChange={(gameType) => setFilters({ ...filters, gameType, page: 1 })}
                options={gameOptions}
                triggerTestId="select-game"
              />
            </div>
          }
        >
          <DataTable
            label="قائمة التحديات"
            // A cancelled challenge keeps its place on its own page only.
            key={filters.page}
            columns={columns}
            items={data?.challenges ?? []}
            keyOf={({ id }) => id}
            loading={list.isPending}
            isOutdated={list.isPlaceholderData}
            error={data === undefined && list.error && <QueryErrorState error={list.error} onRetry={() => void list.refetch()} />}
            empty={<p className="p-6 text-center text-muted-foreground">لا توجد تحديات مطابقة للفلتر</p>}
            rowTestId={({ id }) => `row-challenge-${id}`}
            actions={(challenge) =>
              (challenge.status === 'waiting' || challenge.status === 'active') && (
                <CancelChallenge {...challenge} />
              )
            }
          />
          {data && data.totalPages > 1 && (
            <nav className="flex items-center justify-between gap-3 text-sm" aria-label="قائمة التحديات">
              <Button
                variant="outline"
                disabled={filters.page <= 1}
                onClick={() => setFilters({ ...filters, page: filters.page - 1 })}
              >
                السابق
              </Button>
              <span aria-live="polite">
                صفحة {filters.page} من {data.totalPages} ({data.total} تحدي)
              </span>
              <Button
                variant="outline"
                disabled={filters.page >= data.totalPages}
                onClick={() => setFilters({ ...filters, page: filters.page + 1 })}
              >
                التالي
              </Button>
            </nav>
          )}
        </Section>
      </Page>
    </ArabicPage>
  )
}

/** At the end of the row of a challenge that waits or is played. */
function CancelChallenge({ id, player1Name, player2Name, betAmount, isInCoins }: AdminChallenge) {
  const players = [player1Name, player2Name].filter(Boolean).map(isolated).join(' – ')
  const stake = isolated(isInCoins ? `${betAmount} JEBO` : `$${betAmount}`)
  const [isAsked, ask] = useState(false)
  const cancelling = useApiAction(
    () => askApi('POST', apiPath`/api/admin/challenges/${id}/cancel`, { reason: 'Admin force-cancel' }),
    {
      refreshes: [[CHALLENGES], challengeStatsQuery.queryKey],
      done: { title: 'تم الإلغاء', description: 'تم إلغاء التحدي واسترداد المبالغ' },
      ...arabicWordsOr('Failed to cancel'),
    },
  )
  return (
    <>
      <Button
        variant="ghost"
        size="icon"
        className="text-destructive-text"
        aria-label="إلغاء التحدي"
        loading={cancelling.isBusy}
        onClick={() => ask(true)}
        data-testid={`button-cancel-${id}`}
      >
        <X />
      </Button>
      <ConfirmDialog
        open={isAsked}
        variant="destructive"
        title="إلغاء التحدي"
        description={`${players}، ${stake}. هل أنت متأكد من إلغاء هذا التحدي؟ سيتم استرداد المبالغ بالكامل لجميع اللاعبين.`}
        cancelLabel="تراجع"
        confirmLabel="إلغاء التحدي"
        confirmTestId="button-confirm-cancel"
        onConfirm={() => {
          cancelling.run()
          ask(false)
        }}
        onCancel={() => ask(false)}
      />
    </>
  )
}
