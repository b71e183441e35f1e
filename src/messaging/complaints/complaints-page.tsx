import { useQuery } from '@tanstack/react-query'
import { FileText, Plus, Ticket } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TableSkeleton } from '@/core/parts/skeletons'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Card, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { LongList } from '@/kit/long-list'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { complaintStatuses, PriorityBadge } from '@/messaging/complaints/complaint-badges'
import { ComplaintView } from '@/messaging/complaints/complaint-detail'
import { type Complaint, complaintsQuery, deviceDate } from '@/messaging/complaints/complaint-records'
import { NewComplaintDialog } from '@/messaging/complaints/new-complaint-dialog'

export default function ComplaintsPage() {
  const [isFiling, setFiling] = useState(false)
  return (
    <Page>
      <Complaints onFile={() => setFiling(true)} />
      <NewComplaintDialog open={isFiling} onOpenChange={setFiling} />
    </Page>
  )
}

const STACKED = '(max-width: 1023px)'

function Complaints({ onFile }: { onFile: () => void }) {
  const { t } = useI18n()
  const { data: complaints, error, refetch } = useQuery(complaintsQuery)
  const [selected, setSelected] = useState<Complaint | null>(null)
  const detail = useRef<HTMLDivElement>(null)
  const selectedId = selected?.id

  useEffect(() => {
    // On narrow screens the complaint opens below the list.
    if (selectedId !== undefined && matchMedia(STACKED).matches) detail.current?.scrollIntoView()
  }, [selectedId])

  if (complaints === undefined && error !== null) {
    return <QueryErrorState error={error} onRetry={() => void refetch()} otherwise="Failed to fetch complaints" />
  }
  if (complaints === undefined) {
    return (
      <>
        <Skeleton className="h-11 w-full" />
        <TableSkeleton rows={5} columns={4} />
      </>
    )
  }
  return (
    <>
      <PageHeader
        title={t('complaints.title')}
        actions={
          <Button onClick={onFile} data-testid="button-new-complaint">
            <Plus aria-hidden /> {t('complaints.newComplaint')}
          </Button>
        }
      />
      <div className="grid items-start gap-4 lg:grid-cols-2">
        <Card className="gap-3 pb-0 sm:pb-0">
          <CardHeader>
            <CardTitle>{t('complaints.allComplaints')}</CardTitle>
          </CardHeader>
          {complaints.length === 0 ? (
            <EmptyState icon={FileText} title={t('complaints.noComplaints')} />
          ) : (
            <ul className="divide-y border-t lg:max-h-[calc(100dvh-16rem)] lg:overflow-y-auto lg:overscroll-contain">
              <LongList items={complaints}>
                {(complaint) => (
                  <ComplaintRow
                    key={complaint.id}
                    complaint={complaint}
                    isSelected={complaint.id === selected?.id}
                    onSelect={() => setSelected(complaint)}
                  />
                )}
              </LongList>
            </ul>
          )}
        </Card>
        <Card ref={detail} className={cn('scroll-mt-6', selected !== null && 'lg:min-h-[calc(100dvh-14rem)]')}>
          <CardHeader>
            <CardTitle className="flex items-center gap-2">
              {selected === null ? (
                t('complaints.selectComplaint')
              ) : (
                <>
                  <Ticket className="size-5 shrink-0 text-muted-foreground" aria-hidden /> <bdi>{selected.ticketNumber}</bdi>
                </>
              )}
            </CardTitle>
          </CardHeader>
          {selected === null ? (
            <EmptyState icon={FileText} title={t('complaints.selectToView')} className="max-lg:min-h-0 max-lg:py-2" />
          ) : (
            <ComplaintView key={selected.id} id={selected.id} />
          )}
        </Card>
      </div>
    </>
  )
}

interface ComplaintRowProps {
  complaint: Complaint
  isSelected: boolean
  onSelect: () => void
}

function ComplaintRow({ complaint, isSelected, onSelect }: ComplaintRowProps) {
  const { id, subject, ticketNumber, status, priority, createdAt } = complaint
  return (
    <li>
      <button
        type="button"
        onClick={onSelect}
        aria-current={isSelected || undefined}
        className={cn(
          'flex w-full flex-col gap-2 px-4 py-3 text-start transition-colors duration-150 hover:bg-muted focus-visible:-outline-offset-2 active:bg-accent sm:px-5',
          isSelected && 'bg-accent hover:bg-accent',
        )}
        data-testid={`row-complaint-${id}`}
      >
        <span className="flex w-full flex-wrap items-center gap-x-3 gap-y-1">
          <span className="flex min-w-0 flex-1 basis-40">
            <span className="line-clamp-2 text-sm font-medium wrap-anywhere" dir="auto">
              {subject}
            </span>
          </span>
          <StatusBadge of={complaintStatuses} status={status} variant="outline" />
        </span>
        <span className="flex flex-wrap items-center gap-2 text-xs text-muted-foreground">
          <bdi>{ticketNumber}</bdi>
          <span aria-hidden>|</span>
          <PriorityBadge priority={priority} />
          <span aria-hidden>|</span>
          <bdi className="tabular">{deviceDate(createdAt)}</bdi>
        </span>
      </button>
    </li>
  )
}
