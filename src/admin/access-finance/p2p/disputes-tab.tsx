import { useQuery } from '@tanstack/react-query'
import { CircleAlert, CircleCheck, Eye, FileText, Scale, Search } from 'lucide-react'
import { useState } from 'react'
import { RecordTextDialog } from '@/admin/access-finance/p2p/p2p-look'
import { RulingDialog, type RulingKind } from '@/admin/access-finance/p2p/ruling-dialog'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { type AdminDispute, disputeLogsQuery, disputesQuery } from '@/admin/disputes/dispute-reads'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { RowMenu } from '@/admin/shared/row-menu'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge, type StatusLooks } from '@/core/parts/status-badge'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { DialogFooter } from '@/kit/dialog'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { ListRow, StatTile } from '@/kit/page'
import { Select } from '@/kit/select'
import { EmptyPanel } from '@/kit/states'
import { WrittenText } from '@/kit/written-text'
import { isDisputeRunning } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

const LONGEST_REASON = 50
const cut = (reason: string) => (reason.length > LONGEST_REASON ? `${reason.slice(0, LONGEST_REASON)}...` : reason)

const statuses: StatusLooks = {
  open: { text: 'open', variant: 'destructive' },
  investigating: { text: 'investigating', variant: 'warning' },
  resolved: { text: 'resolved', variant: 'success' },
}

const icons = {
  open: { icon: CircleAlert, colour: 'bg-destructive/12 text-destructive-text' },
  investigating: { icon: Search, colour: 'bg-warning/12 text-warning' },
} as const
const settled = { icon: CircleCheck, colour: 'bg-success/12 text-success' }

const statusOptions = [
  { value: 'all', label: 'All' },
  { value: 'open', label: 'Open' },
  { value: 'investigating', label: 'Investigating' },
  { value: 'resolved', label: 'Resolved' },
  { value: 'closed', label: 'Closed' },
]
const sortOptions = [
  { value: 'criticality', label: 'Criticality' },
  { value: 'date', label: 'Date' },
]

export interface DisputeFilters {
  status: string
  sortBy: string
}

interface DisputesTabProps {
  filters: DisputeFilters
  onFiltersChange: (filters: DisputeFilters) => void
  /** An alert about it has just come in. */
  flashedId: string | null
}

/** The disputes, filtered and sorted by the server, with a dialog for each ruling. */
export function DisputesTab({ filters, onFiltersChange, flashedId }: DisputesTabProps) {
  const { data, error, isPending, refetch } = useQuery(disputesQuery(filters))
  const marks = useAlertMarks('/admin/p2p', 'p2p_dispute')
  const [viewed, setViewed] = useState<AdminDispute | null>(null)
  const [logged, setLogged] = useState<AdminDispute | null>(null)
  const [ruled, setRuled] = useState<{ dispute: AdminDispute; kind: RulingKind } | null>(null)
  const count = (counted: string) => data?.filter(({ status }) => status === counted).length ?? '–'
  return (
    <div className="flex flex-col gap-4">
      <h2 className="flex items-center gap-2 text-base font-semibold">
        Disputes Control <Badge variant="secondary">{data?.length ?? '–'}</Badge>
      </h2>
      <div className="grid grid-cols-[repeat(3,auto)] gap-2 sm:grid-cols-3 sm:gap-4">
        <StatTile label="Open" value={count('open')} />
        <StatTile label="Investigating" value={count('investigating')} />
        <StatTile label="Resolved" value={count('resolved')} />
      </div>
      <div className="flex flex-wrap items-center gap-x-4 gap-y-3 text-sm">
        <div className="flex items-center gap-3">
          <label htmlFor="dispute-status" className="font-medium">
            Status
          </label>
          <Select
            id="dispute-status"
            value={filters.status}
            onValueChange={(status) => onFiltersChange({ ...filters, status })}
            options={statusOptions}
            className="w-40"
            triggerTestId="select-dispute-status"
          />
        </div>
        <div className="flex items-center gap-3">
          <label htmlFor="dispute-sort" className="font-medium">
            Sort
          </label>
          <Select
            id="dispute-sort"
            value={filters.sortBy}
            onValueChange={(sortBy) => onFiltersChange({ ...filters, sortBy })}
            options={sortOptions}
            className="w-36"
            triggerTestId="select-dispute-sort"
          />
        </div>
        <span className="text-muted-foreground">{data?.length ?? '–'} disputes</span>
      </div>
      {isPending ? (
        <ListSkeleton rows={3} />
      ) : (
        <ListCard role="list" className="@container">
          {error && !data && <QueryErrorState error={error} onRetry={() => void refetch()} />}
          {data?.length === 0 && <EmptyPanel icon={Scale} title="No disputes found" />}
          <LongList items={data ?? []}>
            {(dispute) => (
              <DisputeRow
                key={dispute.id}
                dispute={dispute}
                className={cn(
                  marks.isMarked(dispute.id) && 'border-s-3 border-s-primary bg-primary/8',
                  flashedId === dispute.id && 'z-1 ring-2 ring-primary',
                )}
                onRule={(kind) => setRuled({ dispute, kind })}
                onView={() => {
                  marks.markRead(dispute.id)
                  setViewed(dispute)
                }}
                onViewLog={() => setLogged(dispute)}
              />
            )}
          </LongList>
        </ListCard>
      )}
      <RecordTextDialog title="Dispute Details" record={viewed} onClose={() => setViewed(null)} />
      {ruled && <RulingDialog key={`${ruled.kind} ${ruled.dispute.id}`} {...ruled} onClose={() => setRuled(null)} />}
      <RecordDialog record={logged} onClose={() => setLogged(null)} title="Dispute Audit Log">
        {({ id }) => <P2PDisputeAuditLog disputeId={id} onClose={() => setLogged(null)} />}
      </RecordDialog>
    </div>
  )
}

interface DisputeRowProps {
  dispute: AdminDispute
  className?: string
  onRule: (kind: RulingKind) => void
  onView: () => void
  onViewLog: () => void
}

function DisputeRow({ dispute, className, onRule, onView, onViewLog }: DisputeRowProps) {
  const texts = useTradingTexts()
  const { id, status, tradeAmount, currency, initiatorName, respondentName, reason } = dispute
  const { icon: Icon, colour } = Object.hasOwn(icons, status) ? icons[status as keyof typeof icons] : settled
  return (
    <ListRow
      role="listitem"
      className={cn('@max-xl:flex-wrap @max-xl:*:last:w-full', className)}
      media={
        <IconTile className={colour}>
          <Icon className="size-5" aria-hidden />
        </IconTile>
      }
      title={
        <span className="flex flex-wrap items-center gap-2">
          Dispute #{id.slice(0, 8)}
          <StatusBadge of={statuses} status={status} />
          {tradeAmount && (
            <Badge variant="outline">
              <Money>{texts.amount(tradeAmount, currency || 'USD')}</Money>
            </Badge>
          )}
        </span>
      }
      description={
        <span className="flex flex-col">
          <span>
            <PlayerName player={dispute.initiatorId}>{initiatorName}</PlayerName> vs{' '}
            <PlayerName player={dispute.respondentId}>{respondentName}</PlayerName>
          </span>
          <span>Reason: {cut(reason)}</span>
        </span>
      }
      end={
        <>
          {status === 'open' && (
            <Button size="sm" variant="outline" onClick={() => onRule('escalate')} data-testid={`button-escalate-${id}`}>
              Escalate
            </Button>
          )}
          {isDisputeRunning(status) && (
            <>
              <Button size="sm" onClick={() => onRule('resolve')} data-testid={`button-resolve-${id}`}>
                Resolve
              </Button>
              <Button size="sm" variant="secondary" onClick={() => onRule('close')} data-testid={`button-close-${id}`}>
                Close
              </Button>
            </>
          )}
          <RowMenu
            label={`Actions for dispute ${id.slice(0, 8)}`}
            testId={`button-dispute-actions-${id}`}
            entries={[
              { label: 'View Details', icon: Eye, onSelect: onView },
              { label: 'View Audit Log', icon: FileText, onSelect: onViewLog },
            ]}
          />
        </>
      }
    />
  )
}

function P2PDisputeAuditLog({ disputeId, onClose }: { disputeId: string; onClose: () => void }) {
  const { data, error, isPending, refetch } = useQuery(disputeLogsQuery(disputeId))
  return (
    <>
      {isPending && <ListSkeleton rows={3} media={false} />}
      {error && !data && <QueryErrorState error={error} otherwise="Failed to load audit logs" onRetry={() => void refetch()} />}
      {data?.length === 0 && <p className="p-6 text-center text-sm text-muted-foreground">No audit logs found</p>}
      <ul className="max-h-[55dvh] divide-y overflow-y-auto text-sm" tabIndex={0} aria-label="Audit log">
        {data?.map(({ id, action, description, username, createdAt }) => (
          <li key={id} className="flex flex-col gap-1 py-3">
            <span className="flex flex-wrap items-center justify-between gap-2">
              <Badge variant="secondary">{action}</Badge>
              <span className="text-xs text-muted-foreground">{momentText(createdAt)}</span>
            </span>
            <span dir="auto" className="wrap-anywhere">
              <WrittenText>{description}</WrittenText>
            </span>
            <span className="text-xs text-muted-foreground">
              By: <bdi>{username}</bdi>
            </span>
          </li>
        ))}
      </ul>
      <DialogFooter>
        <Button variant="outline" onClick={onClose}>
          Close
        </Button>
      </DialogFooter>
    </>
  )
}
