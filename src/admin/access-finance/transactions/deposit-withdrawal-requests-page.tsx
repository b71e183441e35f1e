import { useQuery } from '@tanstack/react-query'
import { Inbox, Receipt } from 'lucide-react'
import { useState } from 'react'
import { type DecisionDraft, type RequestFilters, requestsQuery } from '@/admin/access-finance/transactions/request-records'
import { RequestRow } from '@/admin/access-finance/transactions/request-row'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { useStaffDraft } from '@/core/actions/drafts'
import { useAskedSearch } from '@/admin/shared/use-asked-search'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useRestingText } from '@/core/helpers/use-resting-text'
import { useI18n } from '@/core/translation/i18n-provider'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { ListCard } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Page, PageHeader, Section, StatTile } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { Skeleton } from '@/kit/skeleton'
import { Spinner } from '@/kit/spinner'
import { EmptyPanel } from '@/kit/states'
import { useHeldRows } from '@/kit/use-held-rows'

const statuses = [
  { value: 'all', text: 'All', textAr: 'الكل' },
  { value: 'pending', text: 'Pending', textAr: 'معلقة' },
  { value: 'completed', text: 'Approved', textAr: 'مقبولة' },
  { value: 'rejected', text: 'Rejected', textAr: 'مرفوضة' },
]

const types = [
  { value: 'all', text: 'All', textAr: 'الكل' },
  { value: 'deposit', text: 'Deposits', textAr: 'إيداع' },
  { value: 'withdrawal', text: 'Withdrawals', textAr: 'سحب' },
]

/** On phones the first request can be decided without scrolling. */
const compactTile = 'max-sm:flex-row max-sm:flex-wrap max-sm:items-baseline max-sm:justify-between max-sm:gap-x-1 max-sm:py-1.5'

/** By request. */
const noDrafts: Readonly<Record<string, DecisionDraft>> = {}

interface FilterProps {
  label: string
  options: typeof statuses
  value: string
  onChange: (value: string) => void
}

function Filter({ label, options, value, onChange }: FilterProps) {
  const { localized } = useI18n()
  return (
    <FilterBar aria-label={label}>
      {options.map((option) => (
        <Chip key={option.value} selected={option.value === value} onClick={() => onChange(option.value)}>
          {localized(option.text, option.textAr)}
        </Chip>
      ))}
    </FilterBar>
  )
}

/** The players' deposits and withdrawals that wait for a decision, and those that were decided. */
export default function DepositWithdrawalRequestsPage() {
  const { localized } = useI18n()
  const [filters, setFilters] = useState<Omit<RequestFilters, 'search'>>({ type: 'all', status: 'all' })
  const [typed, setTyped] = useAskedSearch()
  const search = useRestingText(typed)
  const { data, error, isFetching, isPending, isPlaceholderData, refetch } = useQuery(requestsQuery({ ...filters, search }))
  const marks = useAlertMarks('/admin/transactions', 'transaction')
  const [drafts, setDrafts] = useStaffDraft('money requests', noDrafts)
  const requests = data?.requests ?? []
  const { rows, list, left } = useHeldRows(requests, ({ id }) => id, isPlaceholderData, 'lookup')
  const [decisions, setDecisions] = useState<Record<string, string>>({})
  const listed = (type: string) => requests.filter((request) => request.type === type).length
  const changeDraft = (id: string, part: DecisionDraft) => setDrafts((held) => ({ ...held, [id]: { ...held[id], ...part } }))
  const endRequest = (id: string, decision: string) => {
    setDecisions((before) => ({ ...before, [id]: decision }))
    marks.markRead(id)
    setDrafts((held) => ({ ...held, [id]: {} }))
  }

  return (
    <Page width="wide" className="max-sm:gap-3 max-sm:py-3">
      <PageHeader
        icon={Receipt}
        title={
          <span className="block max-sm:text-lg" data-testid="admin-transactions-title">
            {localized('Deposit & Withdrawal Requests', 'طلبات الإيداع والسحب')}
          </span>
        }
        description={
          <span className="max-sm:sr-only">
            {localized(
              'Dedicated admin queue to approve, reject, and adjust transaction amounts before approval',
              'قسم إداري مخصص لمعالجة طلبات الإيداع والسحب مع تعديل المبلغ قبل الموافقة',
            )}
          </span>
        }
      />
      <div className="grid grid-cols-3 gap-2 sm:gap-4">
        <StatTile label={localized('Pending', 'المعلقة')} value={data?.summary.pending ?? '–'} tone="warning" className={compactTile} />
        <StatTile label={localized('Approved', 'المقبولة')} value={data?.summary.completed ?? '–'} tone="success" className={compactTile} />
        <StatTile label={localized('Rejected', 'المرفوضة')} value={data?.summary.rejected ?? '–'} tone="destructive" className={compactTile} />
      </div>
      <Section
        title={<span className="max-sm:sr-only">{localized('Operations Archive', 'أرشيف العمليات')}</span>}
        className="max-sm:gap-2"
        actions={
          <SearchField
            value={typed}
            onValueChange={setTyped}
            placeholder={localized('Smart search: reference, user, amount, status...', 'بحث ذكي: مرجع، مستخدم، مبلغ، حالة...')}
            className="sm:w-96"
            data-testid="admin-transactions-smart-search"
          />
        }
      >
        <div className="flex flex-wrap gap-x-8">
          <Filter
            label={localized('Status', 'الحالة')}
            options={statuses}
            value={filters.status}
            onChange={(status) => setFilters({ ...filters, status })}
          />
          <Filter
            label={localized('Type', 'النوع')}
            options={types}
            value={filters.type}
            onChange={(type) => setFilters({ ...filters, type })}
          />
        </div>
        {data && (
          <p className="flex min-h-6 flex-wrap items-center justify-between gap-x-4 text-sm text-muted-foreground max-sm:text-xs">
            <span>
              {localized('Showing', 'المعروض')}: {requests.length}
              {data.total !== undefined && ` / ${data.total}`}
            </span>
            <span className="flex items-center gap-2">
              {isFetching && <Spinner className="size-4" />}
              {localized('Deposits', 'إيداع')}: {listed('deposit')} | {localized('Withdrawals', 'سحب')}: {listed('withdrawal')}
            </span>
          </p>
        )}
        {isPending && (
          <div role="status" aria-label={localized('Loading...', 'جاري التحميل...')} className="flex flex-col gap-3">
            <Skeleton className="h-52 rounded-lg" />
            <Skeleton className="h-52 rounded-lg" />
          </div>
        )}
        {error && data === undefined && (
          <ListCard>
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          </ListCard>
        )}
        {data && requests.length === 0 && (
          <ListCard>
            <EmptyPanel
              icon={Inbox}
              title={localized('No matching operations', 'لا توجد عمليات مطابقة')}
              data-testid="admin-transactions-empty"
            />
          </ListCard>
        )}
        {requests.length > 0 && (
          <ul ref={list} className="flex flex-col gap-3">
            <LongList items={rows}>
              {(request, place) => (
                <RequestRow
                  key={request.id}
                  place={place}
                  request={request}
                  isMarked={marks.isMarked(request.id)}
                  draft={drafts[request.id]}
                  onDraft={changeDraft}
                  onDecided={endRequest}
                  {...left(request, decisions[request.id] ?? localized('Decided already', 'تم البت فيه'))}
                />
              )}
            </LongList>
          </ul>
        )}
      </Section>
    </Page>
  )
}
