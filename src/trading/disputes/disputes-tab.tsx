import { useQuery } from '@tanstack/react-query'
import { ChevronRight, Scale } from 'lucide-react'
import { type Dispatch, type SetStateAction, useState } from 'react'
import { useAuth } from '@/core/session/auth-provider'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import { useBackCloses } from '@/kit/back-closes'
import { Button } from '@/kit/button'
import { IconTile } from '@/kit/icon-tile'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { Money } from '@/kit/money'
import { ListRow, StatTile } from '@/kit/page'
import { DisputeStage } from '@/trading/disputes/dispute-outcome'
import { DisputeView } from '@/trading/disputes/dispute-view'
import { type DisputeDraft, DisputeWizard, emptyDispute } from '@/trading/disputes/dispute-wizard'
import { type UnsentEvidence, useUnsentEvidence } from '@/trading/disputes/use-unsent-evidence'
import { disputesQuery, myTradesQuery } from '@/trading/trading-reads'
import { disputeCounterparty, newestFirst, type P2PDispute } from '@/trading/trading-records'
import { disputeStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

interface DisputesTabProps {
  selectedId: string | null
  onSelect: (disputeId: string | null) => void
  /** The dispute that is being written: the page keeps it while the player looks something up in another tab. */
  draft: DisputeDraft | null
  onDraft: Dispatch<SetStateAction<DisputeDraft | null>>
  unsent: UnsentEvidence
  onUnsent: Dispatch<SetStateAction<UnsentEvidence>>
}

/** After a reload it goes on where the files are chosen. */
const withoutLostFiles = (draft: DisputeDraft): DisputeDraft =>
  Array.isArray(draft.files) ? draft : { ...draft, files: [], step: Math.min(draft.step, 1) }

/** The player's disputes, one of them, or the way to file another. */
export function DisputesTab({ selectedId, onSelect, draft, onDraft, unsent, onUnsent }: DisputesTabProps) {
  const { t } = useI18n()
  const { data, error, isPending, refetch } = useQuery(disputesQuery)
  // Read ahead for the wizard, which begins with the choice of a trade.
  useQuery(myTradesQuery)
  const evidence = useUnsentEvidence(unsent, onUnsent)
  const disputes = newestFirst(data)

  // A player reads one dispute and files another: "Back" leads to the first one again.
  const [isWriting, setWriting] = useState(false)
  const file = () => {
    setWriting(true)
    onDraft((held) => held ?? emptyDispute)
  }
  const stopWriting = () => {
    setWriting(false)
    onDraft(null)
  }
  useBackCloses(selectedId !== null, () => onSelect(null))

  // A player who is writing a dispute and opens an older one from its trade sees the older one.
  if (draft !== null && (isWriting || selectedId === null)) {
    return (
      <DisputeWizard
        draft={withoutLostFiles(draft)}
        onChange={(part) => onDraft((held) => held && { ...withoutLostFiles(held), ...part })}
        disputes={data}
        onClose={stopWriting}
        onUnsent={evidence.tell}
      />
    )
  }
  return (
    <div className="flex flex-col gap-4">
      <DisputesHeader disputes={data && disputes} onFile={file} />
      {evidence.notices}
      {selectedId !== null ? (
        <DisputeView key={selectedId} disputeId={selectedId} onBack={() => onSelect(null)} />
      ) : isPending ? (
        <ListSkeleton rows={3} />
      ) : (
        <ListCard>
          {data === undefined ? (
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          ) : disputes.length === 0 ? (
            <EmptyState
              icon={Scale}
              title={t('p2p.dispute.noDisputes')}
              action={{ label: t('p2p.dispute.fileDispute'), onClick: file }}
            />
          ) : (
            <LongList items={disputes}>
              {(dispute) => <DisputeRow key={dispute.id} dispute={dispute} onOpen={() => onSelect(dispute.id)} />}
            </LongList>
          )}
        </ListCard>
      )}
    </div>
  )
}

function DisputesHeader({ disputes, onFile }: { disputes: readonly P2PDispute[] | undefined; onFile: () => void }) {
  const { t } = useI18n()
  const { count } = useTradingTexts()
  const having = (status: string) =>
    disputes === undefined ? '–' : count(disputes.filter((dispute) => dispute.status === status).length)
  return (
    <>
      <div className="flex flex-wrap items-center justify-between gap-3">
        <h2 className="flex items-center gap-2 text-base font-semibold">
          <Scale className="size-4 text-muted-foreground" aria-hidden />
          {t('p2p.dispute.title')}
        </h2>
        <Button onClick={onFile} data-testid="button-file-dispute">
          {t('p2p.dispute.fileDispute')}
        </Button>
      </div>
      <div className="grid grid-fill-22 gap-2 sm:grid-cols-3 sm:gap-3">
        <StatTile label={t('p2p.dispute.status.open')} value={having('open')} className="max-sm:p-3" />
        <StatTile label={t('p2p.dispute.status.investigating')} value={having('investigating')} className="max-sm:p-3" />
        <StatTile label={t('p2p.dispute.status.resolved')} value={having('resolved')} className="max-sm:p-3" />
      </div>
    </>
  )
}

function DisputeRow({ dispute, onOpen }: { dispute: P2PDispute; onOpen: () => void }) {
  const { t, textOr } = useI18n()
  const texts = useTradingTexts()
  const { user } = useAuth()
  return (
    <ListRow
      onClick={onOpen}
      data-testid={`card-dispute-${dispute.id}`}
      media={
        <IconTile>
          <Scale className="size-4" aria-hidden />
        </IconTile>
      }
      title={
        <>
          {t('p2p.dispute.with')} <bdi>{disputeCounterparty(dispute, user?.id)}</bdi>
        </>
      }
      description={
        <span className="flex flex-col items-start gap-1.5">
          <span>
            {textOr(`p2p.dispute.reason.${dispute.reason}`, dispute.reason)} -{' '}
            <Money>{texts.traded(dispute.tradeAmount, dispute.currency)}</Money>
          </span>
          <DisputeStage dispute={dispute} />
        </span>
      }
      end={
        <>
          <StatusBadge of={disputeStatuses} status={dispute.status} />
          <ChevronRight className="size-4 text-muted-foreground rtl:-scale-x-100" aria-hidden />
        </>
      }
    />
  )
}
