import { useQuery } from '@tanstack/react-query'
import { Eye, ShieldCheck, TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { FlaggedEventDialog } from '@/admin/access-finance/anti-cheat/flagged-event-dialog'
import {
  antiCheatQuery,
  type FlaggedGiftEvent,
  giftIntegrityQuery,
  type Pattern,
  patterns,
} from '@/admin/access-finance/anti-cheat/gift-reports'
import { PlayerName } from '@/admin/players/player-name'
import { momentText } from '@/admin/shared/moment-text'
import { EnglishPage } from '@/admin/shared/page-language'
import { formatUsd } from '@/core/money/money'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Page, PageHeader, Section, StatTile, StatTiles } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { toast } from '@/kit/toast-manager'

const SHOWN_EVENTS = 8

const severityLooks = {
  high: { variant: 'destructive', colour: 'text-destructive-text' },
  medium: { variant: 'secondary', colour: 'text-warning' },
  low: { variant: 'outline', colour: 'text-info' },
} as const

/** Gifts in the platform's coin that look like abuse, within the last day. */
export default function AntiCheatMonitorPage() {
  const report = useQuery(antiCheatQuery)
  const integrity = useQuery(giftIntegrityQuery)
  const [filter, setFilter] = useState('all')
  const [openEvent, setOpenEvent] = useState<FlaggedGiftEvent | null>(null)
  const failed = [report, integrity].find(({ error, data }) => error && data === undefined)
  const counts = report.data
  const events = (counts?.events ?? []).filter(({ type }) => filter === 'all' || type === filter).slice(0, SHOWN_EVENTS)

  const review = (wanted: string) => {
    setFilter(wanted)
    toast({ title: 'Review filter updated', description: `Showing ${wanted} events for investigation.` })
  }
  const rows = [
    { pattern: patterns.velocity, count: counts?.highVelocitySenderCount },
    { pattern: patterns.value, count: counts?.highValueSenderCount },
    { pattern: patterns.replay, count: counts?.duplicateReferenceCount },
    { pattern: patterns.orphan, count: integrity.data?.orphanReceivedCount },
  ]
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="Anti-Cheat System" description="Monitor and prevent fraudulent activity" />
        {failed && (
          <ListCard>
            <QueryErrorState error={failed.error} onRetry={() => void Promise.all([report.refetch(), integrity.refetch()])} />
          </ListCard>
        )}
        <StatTiles>
          <StatTile label="Flagged Users" value={counts?.highVelocitySenderCount ?? '–'} />
          <StatTile label="Under Review" value={counts?.duplicateReferenceCount ?? '–'} />
          <StatTile label="Banned Today" value={integrity.data === undefined ? '–' : Number(integrity.data.hasAnomaly)} />
          <StatTile label="Pending Actions" value={counts?.riskScore ?? '–'} />
        </StatTiles>
        <Section title="Detected Suspicious Patterns" description="Automated detection of potential cheating behavior">
          <ListCard role="list">
            {rows.map((row) => (
              <PatternRow key={row.pattern.name} {...row} onReview={() => review(row.pattern.filter)} />
            ))}
          </ListCard>
        </Section>
        <Section
          title="Recent Flagged Activity"
          actions={
            filter !== 'all' && (
              <Button variant="outline" size="sm" onClick={() => setFilter('all')}>
                Show all
              </Button>
            )
          }
        >
          {report.isPending && <ListSkeleton media={false} />}
          {counts && events.length === 0 && (
            <ListCard>
              <EmptyPanel icon={ShieldCheck} title="No recent flagged gift events in the active monitoring window." />
            </ListCard>
          )}
          {events.length > 0 && (
            <ListCard role="list">
              {events.map((event) => (
                <EventRow
                  key={`${event.userId} ${event.createdAt} ${event.reference}`}
                  event={event}
                  onOpen={() => setOpenEvent(event)}
                />
              ))}
            </ListCard>
          )}
        </Section>
        <FlaggedEventDialog event={openEvent} onClose={() => setOpenEvent(null)} />
      </Page>
    </EnglishPage>
  )
}

interface PatternRowProps {
  pattern: Pattern
  /** Unknown until the report has been read. */
  count: number | undefined
  onReview: () => void
}

function PatternRow({ pattern: { name, description, severity }, count, onReview }: PatternRowProps) {
  const shown = count === 0 ? 'low' : severity
  const { variant, colour } = severityLooks[shown]
  return (
    <ListRow
      role="listitem"
      media={
        <TriangleAlert className={cn('size-5 shrink-0', count === undefined ? 'text-muted-foreground' : colour)} aria-hidden />
      }
      title={
        <span className="flex flex-wrap items-center gap-2">
          {name} {count !== undefined && <Badge variant={variant}>{shown}</Badge>}
        </span>
      }
      description={description}
      end={
        <>
          <span className="tabular font-semibold">{count ?? '–'}</span>
          <Button
            variant="outline"
            size="sm"
            disabled={count === undefined}
            onClick={onReview}
            data-testid={`button-review-${name.toLowerCase().replace(/\s+/g, '-')}`}
          >
            Review
          </Button>
        </>
      }
    />
  )
}

function EventRow({ event, onOpen }: { event: FlaggedGiftEvent; onOpen: () => void }) {
  const { type, userId, amount, reference, createdAt } = event
  return (
    <ListRow
      role="listitem"
      title={
        <span className="flex flex-wrap items-center gap-2">
          <Badge variant={type === 'gift_sent' ? 'destructive' : 'secondary'}>{type}</Badge>
          <PlayerName player={userId} className="font-mono text-xs" />
        </span>
      }
      description={
        <span className="flex flex-col">
          <bdi className="wrap-anywhere">
            Amount: {formatUsd(amount)}
            {reference && ` | Ref: ${reference.slice(0, 36)}`}
          </bdi>
          {momentText(createdAt)}
        </span>
      }
      end={
        <Button variant="ghost" size="icon" onClick={onOpen} aria-label="Inspect event">
          <Eye aria-hidden />
        </Button>
      }
    />
  )
}
