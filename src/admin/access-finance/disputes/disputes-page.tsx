import { useQuery } from '@tanstack/react-query'
import { Scale } from 'lucide-react'
import { useState } from 'react'
import { DisputeBadges } from '@/admin/access-finance/disputes/dispute-badges'
import { DisputeReview } from '@/admin/access-finance/disputes/dispute-review'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { disputesQuery } from '@/admin/disputes/dispute-reads'
import { PlayerName } from '@/admin/players/player-name'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { dateIn } from '@/core/translation/format-date'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { Page, PageHeader, StatTile, StatTiles } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'
import { WrittenText } from '@/kit/written-text'
import type { P2PDispute } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

const counters: { label: string; statuses: string[] | null }[] = [
  { label: 'Total Disputes', statuses: null },
  { label: 'Pending', statuses: ['pending', 'open'] },
  { label: 'In Review', statuses: ['investigating'] },
  { label: 'Resolved', statuses: ['resolved', 'closed'] },
]

/** Trades about which two players disagree. */
export default function DisputesPage() {
  const { data, error, isPending, refetch } = useQuery({ ...disputesQuery(), refetchInterval: 15_000 })
  const marks = useAlertMarks('/admin/disputes', 'p2p_dispute')
  const [openId, setOpenId] = useState<string | null>(null)
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader title="P2P Disputes" description="Manage and resolve P2P trading disputes" />
        {isPending && <ListSkeleton rows={3} />}
        {error && !data && (
          <ListCard>
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          </ListCard>
        )}
        {data && (
          <StatTiles>
            {counters.map(({ label, statuses }) => (
              <StatTile
                key={label}
                label={label}
                value={data.filter(({ status }) => statuses === null || statuses.includes(status)).length}
              />
            ))}
          </StatTiles>
        )}
        {data?.length === 0 && (
          <ListCard>
            <EmptyPanel icon={Scale} title="No disputes to review" />
          </ListCard>
        )}
        <ul className="flex flex-col gap-3">
          <LongList items={data ?? []}>
            {(dispute) => (
              <DisputeCard
                key={dispute.id}
                dispute={dispute}
                isMarked={marks.isMarked(dispute.id)}
                onReview={() => {
                  marks.markRead(dispute.id)
                  setOpenId(dispute.id)
                }}
              />
            )}
          </LongList>
        </ul>
        <RecordDialog
          record={data?.find(({ id }) => id === openId) ?? null}
          onClose={() => setOpenId(null)}
          title="Dispute Details"
          className="max-w-2xl"
        >
          {(dispute) => <DisputeReview listed={dispute} onClose={() => setOpenId(null)} />}
        </RecordDialog>
      </Page>
    </EnglishPage>
  )
}

interface DisputeCardProps {
  dispute: P2PDispute
  /** It has unread alerts. */
  isMarked: boolean
  onReview: () => void
}

function DisputeCard({ dispute, isMarked, onReview }: DisputeCardProps) {
  const texts = useTradingTexts()
  const { id, status, reason, description, tradeAmount, currency, createdAt } = dispute
  return (
    <li
      className={cn(
        'flex flex-wrap items-start gap-4 rounded-lg border bg-card p-4',
        isMarked
          ? 'border-s-3 border-s-primary bg-primary/8'
          : ['pending', 'open'].includes(status) && 'border-s-3 border-s-warning',
      )}
    >
      <div className="flex min-w-60 flex-1 flex-col gap-2">
        <div className="flex flex-wrap items-center gap-2">
          <h2 className="text-base font-semibold">{reason || 'P2P Dispute'}</h2>
          <DisputeBadges status={status} />
        </div>
        <p dir="auto" className="line-clamp-2 text-sm text-muted-foreground">
          <WrittenText>{description}</WrittenText>
        </p>
        <p className="flex flex-wrap gap-x-4 gap-y-1 text-sm">
          <span>
            <PlayerName player={dispute.initiatorId}>{dispute.initiatorName || dispute.initiatorId}</PlayerName> vs{' '}
            <PlayerName player={dispute.respondentId}>{dispute.respondentName || dispute.respondentId}</PlayerName>
          </span>
          {tradeAmount && <Money>{texts.amount(tradeAmount, currency || 'USD')}</Money>}
          <span className="text-muted-foreground">{dateIn(undefined, createdAt)}</span>
        </p>
      </div>
      <Button variant="outline" onClick={onReview} data-testid={`button-view-dispute-${id}`}>
        Review
      </Button>
    </li>
  )
}
