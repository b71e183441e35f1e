import { useQuery } from '@tanstack/react-query'
import { IdCard } from 'lucide-react'
import { useState } from 'react'
import { IdReview } from '@/admin/access-finance/id-verification/id-review'
import { VerificationBadge } from '@/admin/access-finance/id-verification/verification-badge'
import {
  type IdVerificationRequest,
  matchesFilter,
  verificationsQuery,
} from '@/admin/access-finance/id-verification/verification-records'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { PlayerName } from '@/admin/players/player-name'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { ListRow, Page, PageHeader, StatTile } from '@/kit/page'
import { SearchField } from '@/kit/search-field'
import { EmptyPanel } from '@/kit/states'
import { Tabs, TabsList, TabsTrigger } from '@/kit/tabs'

const nameOf = ({ nickname, username }: IdVerificationRequest) => nickname || username

/** The identity documents that players have sent. */
export default function IdVerificationPage() {
  const { localized } = useI18n()
  const { data, error, isPending, refetch } = useQuery(verificationsQuery)
  const marks = useAlertMarks('/admin/id-verification', 'user')
  const [search, setSearch] = useState('')
  const [status, setStatus] = useState('all')
  const [openId, setOpenId] = useState<string | null>(null)
  const count = (counted: string) => data?.filter(({ idVerificationStatus }) => idVerificationStatus === counted).length ?? '–'
  const listed = (data ?? []).filter((request) => matchesFilter(request, search, status))

  const view = (id: string) => {
    marks.markRead(id)
    setOpenId(id)
  }
  return (
    <Page width="wide">
      <PageHeader
        title={<span data-testid="text-page-title">{localized('ID Verification Requests', 'طلبات التوثيق')}</span>}
        description={localized('Review and manage ID verification requests', 'مراجعة وإدارة طلبات التحقق من الهوية')}
      />
      <div className="grid grid-cols-3 gap-2 sm:gap-4">
        <StatTile label={localized('Pending', 'قيد المراجعة')} value={count('pending')} tone="warning" />
        <StatTile label={localized('Approved', 'تم التوثيق')} value={count('approved')} tone="success" />
        <StatTile label={localized('Rejected', 'مرفوض')} value={count('rejected')} tone="destructive" />
      </div>
      <Tabs value={status} onValueChange={setStatus}>
        <div className="flex flex-wrap items-center justify-between gap-3">
          <TabsList>
            <TabsTrigger value="all">{localized('All', 'الكل')}</TabsTrigger>
            <TabsTrigger value="pending">{localized('Pending', 'قيد المراجعة')}</TabsTrigger>
            <TabsTrigger value="approved">{localized('Approved', 'موثق')}</TabsTrigger>
            <TabsTrigger value="rejected">{localized('Rejected', 'مرفوض')}</TabsTrigger>
          </TabsList>
          <SearchField
            value={search}
            onValueChange={setSearch}
            placeholder={localized('Search...', 'بحث...')}
            data-testid="input-search"
          />
        </div>
        {isPending ? (
          <ListSkeleton />
        ) : (
          <ListCard role="list">
            {data === undefined && <QueryErrorState error={error} onRetry={() => void refetch()} />}
            {data && listed.length === 0 && (
              <EmptyPanel icon={IdCard} title={localized('No verification requests', 'لا توجد طلبات')} />
            )}
            <LongList items={listed}>
              {(request) => (
                <ListRow
                  key={request.id}
                  role="listitem"
                  media={
                    <IconTile className="text-muted-foreground">
                      <IdCard className="size-5" aria-hidden />
                    </IconTile>
                  }
                  title={<PlayerName player={request.id}>{nameOf(request)}</PlayerName>}
                  description={<bdi className="block truncate">{request.email || request.phone || request.username}</bdi>}
                  end={
                    <span className="flex flex-col items-end gap-2 sm:flex-row sm:items-center">
                      <VerificationBadge status={request.idVerificationStatus} />
                      <Button
                        variant="outline"
                        size="sm"
                        onClick={() => view(request.id)}
                        data-testid={`button-view-${request.id}`}
                      >
                        {localized('View', 'عرض')}
                      </Button>
                    </span>
                  }
                  className={cn(
                    marks.isMarked(request.id)
                      ? 'border-s-3 border-s-primary bg-primary/8'
                      : request.idVerificationStatus === 'pending' && 'border-s-3 border-s-warning bg-warning/5',
                  )}
                  data-testid={`verification-request-${request.id}`}
                />
              )}
            </LongList>
          </ListCard>
        )}
      </Tabs>
      <RecordDialog
        record={data?.find(({ id }) => id === openId) ?? null}
        keyOf={({ id }) => id}
        onClose={() => setOpenId(null)}
        title={localized('Review Verification Request', 'مراجعة طلب التوثيق')}
        className="max-w-2xl"
      >
        {(request) => (
          <>
            <p className="-mt-3 text-sm text-muted-foreground">
              <bdi>{nameOf(request)}</bdi>
            </p>
            <IdReview request={request} onReviewed={() => setOpenId(null)} />
          </>
        )}
      </RecordDialog>
    </Page>
  )
}
