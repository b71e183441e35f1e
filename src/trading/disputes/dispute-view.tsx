/*
 * Shows one dispute, read by its id, together with its evidence and its log. `DisputeView` owns
 * the query and the state of the evidence dialog; the parts below it get plain records and only
 * format them. The answer card, the upload button and the dialog itself all act on that one dialog
 * state. `Panel` gives evidence and log the same frame, with either a scrolling list or a text for
 * an empty one.
 */
import { useQuery } from '@tanstack/react-query'
import { BadgeCheck, ExternalLink, Upload } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { safeExternalUrl } from '@/core/links/external-links'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { useI18n } from '@/core/translation/i18n-provider'
import type { TranslationKey } from '@/core/translation/english'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { Detail, DetailList } from '@/kit/detail-list'
import { Money } from '@/kit/money'
import { Skeleton } from '@/kit/skeleton'
import { type Tint, tints } from '@/kit/tints'
import { Sentence } from '@/kit/sentence'
import { WrittenText } from '@/kit/written-text'
import { DisputeAnswer } from '@/trading/disputes/dispute-answer'
import { DisputeOutcome, DisputeStage } from '@/trading/disputes/dispute-outcome'
import { EvidenceDialog } from '@/trading/disputes/evidence-dialog'
import { FileIcon } from '@/trading/disputes/evidence-step'
import { disputeQuery } from '@/trading/trading-reads'
import { disputeCounterparty, isDisputeRunning, type P2PActivityLog, type P2PDispute, type P2PDisputeEvidence } from '@/trading/trading-records'
import { disputeStatuses } from '@/trading/trading-status'
import { useTradingTexts } from '@/trading/trading-texts'

/** One dispute: what it is about, the respondent's answer, the evidence and what happened. */
export function DisputeView({ disputeId, onBack }: { disputeId: string; onBack: () => void }) {
  const { t } = useI18n()
  const { user } = useAuth()
  // The query's answer carries three things: `dispute`, `evidence` and `logs`. They come and
  // refresh together, so the facts and the lists below belong to the same read.
  const { data, error, isPending, refetch } = useQuery(disputeQuery(disputeId))
  // Kept here and not in the answer card, because that card disappears once the dispute's status
  // is no longer 'open', while the dialog opened by contesting has to stay.
  const [isAddingEvidence, addEvidence] = useState(false)
  // `data` is tested before the other states on purpose: when a later refresh fails, the query
  // still holds the earlier data, and the dispute stays on screen instead of giving way to the
  // error. The skeleton is for the first load, and the error with its retry is for a query that
  // has nothing to show.
  return (
    <div className="flex flex-col gap-4">
      <Button variant="outline" onClick={onBack} className="self-start" data-testid="button-back-disputes">
        {t('common.back')}
      </Button>
      {data ? (
        <>
          <DisputeOutcome dispute={data.dispute} />
          <DisputeFacts dispute={data.dispute} />
          {data.dispute.respondentId === user?.id && data.dispute.status === 'open' && (
            <DisputeAnswer dispute={data.dispute} onContested={() => addEvidence(true)} />
          )}
          <div className="grid items-start gap-4 md:grid-cols-2">
            <Panel
              title={t('p2p.dispute.evidence')}
              empty={data.evidence.length === 0 && t('p2p.dispute.noEvidence')}
              action={
                isDisputeRunning(data.dispute.status) && (
                  <Button variant="outline" size="sm" onClick={() => addEvidence(true)} data-testid="button-add-evidence">
                    <Upload aria-hidden />
                    {t('common.upload')}
                  </Button>
                )
              }
            >
              {data.evidence.map((entry) => (
                <Evidence key={entry.id} entry={entry} />
              ))}
            </Panel>
            <Panel title={t('p2p.dispute.transactionLog')} empty={data.logs.length === 0 && t('p2p.dispute.noLogs')}>
              {data.logs.map((log) => (
                <LogEntry key={log.id} log={log} />
              ))}
            </Panel>
          </div>
          <EvidenceDialog disputeId={disputeId} open={isAddingEvidence} onOpenChange={addEvidence} />
        </>
      ) : isPending ? (
        <Skeleton className="h-64 w-full rounded-lg" role="status" aria-label={t('common.loading')} />
      ) : (
        <Card>
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        </Card>
      )}
    </div>
  )
}

/**
 * The reason's translation key is built from the record, for instance
 * "p2p.dispute.reason.underpaid", and the raw reason goes along as the alternative text. An empty
 * description becomes a dash, so the row is never blank. Names and descriptions are set in `bdi`
 * or `dir="auto"`, since their writing direction can differ from that of the page.
 */
function DisputeFacts({ dispute }: { dispute: P2PDispute }) {
  const { t, textOr } = useI18n()
  // `disputeCounterparty` needs the viewer's id to tell which of the two sides is the other one.
  const { user } = useAuth()
  const texts = useTradingTexts()
  return (
    <Card>
      <CardHeader className="flex-row flex-wrap items-center gap-2">
        <CardTitle>{t('p2p.dispute.details')}</CardTitle>
        <StatusBadge of={disputeStatuses} status={dispute.status} data-testid="badge-dispute-status" />
        <DisputeStage dispute={dispute} />
      </CardHeader>
      <CardContent>
        <DetailList>
          <Detail label={`${t('p2p.dispute.tradeAmount')}:`}>
            <Money>{texts.traded(dispute.tradeAmount, dispute.currency)}</Money>
          </Detail>
          <Detail label={`${t('p2p.dispute.fiatAmount')}:`}>
            <Money>{texts.money(dispute.tradeFiatAmount, dispute.fiatCurrency)}</Money>
          </Detail>
          <Detail label={`${t('p2p.dispute.reason')}:`}>{textOr(`p2p.dispute.reason.${dispute.reason}`, dispute.reason)}</Detail>
          <Detail label={`${t('p2p.dispute.counterparty')}:`}>
            <bdi data-testid="text-dispute-counterparty">{disputeCounterparty(dispute, user?.id)}</bdi>
          </Detail>
          <div className="flex flex-col gap-1 pt-3">
            <dt className="text-muted-foreground">{t('p2p.dispute.descriptionLabel')}:</dt>
            <dd dir="auto" className="whitespace-pre-wrap wrap-anywhere">
              <WrittenText>{dispute.description || '–'}</WrittenText>
            </dd>
          </div>
        </DetailList>
      </CardContent>
    </Card>
  )
}

interface PanelProps {
  title: string
  /**
   * Callers write `length === 0 && text`: with no entries this is the text, with two entries it is
   * false and the list is drawn. An empty string counts as false too and would give an empty list.
   */
  empty: string | false
  /**
   * May also be false, which React draws as nothing; that is how the upload button goes away once
   * the dispute is no longer running.
   */
  action?: ReactNode
  /**
   * Placed straight inside a `ul`, so each child has to render an `li`, as `Evidence` and
   * `LogEntry` do.
   */
  children: ReactNode
}

/**
 * The list scrolls within a limited height. `tabIndex={0}` lets it take the focus so that it can
 * be scrolled by keyboard, and the title then serves as its spoken name.
 */
function Panel({ title, empty, action, children }: PanelProps) {
  return (
    <Card>
      <CardHeader className="min-h-9 flex-row items-center justify-between gap-3">
        <CardTitle>{title}</CardTitle>
        {action}
      </CardHeader>
      <CardContent>
        {empty ? (
          <p className="text-sm text-muted-foreground">{empty}</p>
        ) : (
          <ul tabIndex={0} aria-label={title} className="flex max-h-96 flex-col divide-y overflow-y-auto">
            {children}
          </ul>
        )}
      </CardContent>
    </Card>
  )
}

/**
 * One file of the evidence: its icon by type, its name, who uploaded it and when, and a badge if
 * it is marked as verified.
 */
function Evidence({ entry }: { entry: P2PDisputeEvidence }) {
  const { t } = useI18n()
  const texts = useTradingTexts()
  // Null means that the file's URL was not accepted as an external link. The entry is still
  // listed, but with a disabled button in place of the anchor, so no `href` is made from the raw
  // value.
  const address = safeExternalUrl(entry.fileUrl)
  // The button and the link show nothing but an icon, so this is their only name for a screen
  // reader. It includes the file name to tell the entries apart.
  const label = `${t('common.view')} ${entry.fileName}`
  return (
    <li className="flex min-w-0 items-center gap-3 py-2">
      <FileIcon type={entry.fileType} className="size-5 shrink-0 text-muted-foreground" />
      <span className="flex min-w-0 flex-1 flex-col gap-0.5">
        <span dir="auto" className="line-clamp-2 text-sm font-medium wrap-anywhere">
          {entry.fileName}
        </span>
        <span className="text-xs wrap-anywhere text-muted-foreground">
          <bdi>{entry.uploaderName}</bdi> - <bdi className="tabular">{texts.dateTime(entry.createdAt)}</bdi>
        </span>
        {entry.isVerified && (
          <Badge variant="success" className="self-start">
            <BadgeCheck className="size-3.5" aria-hidden />
            {t('p2p.dispute.verified')}
          </Badge>
        )}
      </span>
      {address === null ? (
        <Button variant="ghost" size="icon" disabled aria-label={label}>
          <ExternalLink aria-hidden />
        </Button>
      ) : (
        <a
          href={address}
          target="_blank"
          rel="noopener noreferrer"
          aria-label={label}
          className={buttonVariants({ variant: 'ghost', size: 'icon' })}
        >
          <ExternalLink aria-hidden />
        </a>
      )}
    </li>
  )
}

/**
 * Label and colour for each action of the log, keyed by the server's word. Several actions share a
 * label: 'payment_marked' and 'escrow_held' both read as a trade in progress and differ only in
 * tint. The type accepts any string as a key, so it doesn't warn about an action that is missing
 * here; `LogEntry` has to check for that.
 */
const logLooks: Readonly<Record<string, { label: TranslationKey; tint: Tint }>> = {
  trade_created: { label: 'p2p.trade', tint: 'blue' },
  payment_marked: { label: 'p2p.tradeProcessing', tint: 'yellow' },
  payment_confirmed: { label: 'common.confirm', tint: 'green' },
  trade_completed: { label: 'p2p.tradeCompleted', tint: 'green' },
  trade_cancelled: { label: 'p2p.tradeCancelled', tint: 'red' },
  dispute_opened: { label: 'p2p.dispute.fileDispute', tint: 'orange' },
  dispute_message: { label: 'p2p.dispute.chat', tint: 'purple' },
  evidence_uploaded: { label: 'p2p.dispute.uploadEvidence', tint: 'cyan' },
  dispute_resolved: { label: 'p2p.dispute.status.resolved', tint: 'green' },
  escrow_held: { label: 'p2p.tradeProcessing', tint: 'blue' },
  escrow_released: { label: 'p2p.tradeCompleted', tint: 'green' },
  escrow_returned: { label: 'p2p.tradeCancelled', tint: 'yellow' },
}

function LogEntry({ log }: { log: P2PActivityLog }) {
  // The language decides which description is shown: in Arabic the Arabic one, unless it is empty
  // or absent, and in every other case the plain `description`.
  const { t, language } = useI18n()
  const texts = useTradingTexts()
  // `hasOwn` keeps out names that every object inherits. With a plain lookup an action called
  // "constructor" would yield a function, and reading `.soft` from its missing tint would throw.
  // An unknown action gets no look, thus the badge's own colour and the general label.
  const look = Object.hasOwn(logLooks, log.action) ? logLooks[log.action] : undefined
  return (
    <li className="flex flex-col gap-1 py-3">
      <span className="flex flex-wrap items-center justify-between gap-2">
        <Badge variant="secondary" className={look && tints[look.tint].soft}>
          {t(look?.label ?? 'common.actions')}
        </Badge>
        <bdi className="tabular text-xs text-muted-foreground">{texts.dateTime(log.createdAt)}</bdi>
      </span>
      <p className="text-sm wrap-anywhere">
        <Sentence>{(language === 'ar' && log.descriptionAr) || log.description}</Sentence>
      </p>
    </li>
  )
}
