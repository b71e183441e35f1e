import { useQuery } from '@tanstack/react-query'
import { ExternalLink } from 'lucide-react'
import { useState } from 'react'
import { DisputeBadges } from '@/admin/access-finance/disputes/dispute-badges'
import {
  type AdminEvidence,
  disputeDetailsQuery,
  disputeKeys,
  isSettled,
  type Ruling,
  sendRuling,
} from '@/admin/disputes/dispute-reads'
import { momentText } from '@/admin/shared/moment-text'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { safeExternalUrl } from '@/core/links/external-links'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Detail, DetailList } from '@/kit/detail-list'
import { DialogFooter } from '@/kit/dialog'
import { FormRow } from '@/kit/form-row'
import { Money } from '@/kit/money'
import { Notice } from '@/kit/notice'
import { Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { type P2PDispute } from '@/trading/trading-records'
import { useTradingTexts } from '@/trading/trading-texts'

const rulings = [
  { value: 'resolve', label: 'Resolve dispute and settle trade' },
  { value: 'escalate', label: 'Escalate to investigation' },
  { value: 'close', label: 'Close dispute (post-settlement only)' },
]

/** One dispute with its evidence and the ruling on it. Everything typed belongs to this dispute. */
export function DisputeReview({ listed, onClose }: { listed: P2PDispute; onClose: () => void }) {
  const texts = useTradingTexts()
  const details = useQuery(disputeDetailsQuery(listed.id))
  const dispute = details.data?.dispute ?? listed
  const initiator = dispute.initiatorName || dispute.initiatorId
  const respondent = dispute.respondentName || dispute.respondentId
  const [kind, setKind] = useState('')
  const [winnerId, setWinnerId] = useState('')
  const [notes, setNotes] = useState('')
  const submission = useApiAction((ruling: Ruling) => sendRuling(listed.id, ruling), {
    refreshes: disputeKeys,
    done: { title: 'Dispute Resolved', description: 'The dispute has been resolved' },
    failed: 'Failed to resolve dispute',
    then: onClose,
  })
  const submit = () => {
    if (kind === 'resolve') submission.run({ kind, winnerId, text: notes })
    else if (kind === 'escalate' || kind === 'close') submission.run({ kind, text: notes })
  }
  const isOpen = !isSettled(dispute.status)
  return (
    <>
      <div className="flex flex-col gap-2">
        <DisputeBadges status={dispute.status} />
        <h3 className="font-semibold">{dispute.reason || 'P2P Dispute'}</h3>
        <p dir="auto" className="text-sm whitespace-pre-wrap wrap-anywhere text-muted-foreground">
          {dispute.description}
        </p>
      </div>
      <DetailList>
        <Detail label="Initiator:">
          <bdi>{initiator}</bdi>
        </Detail>
        <Detail label="Respondent:">
          <bdi>{respondent}</bdi>
        </Detail>
        {dispute.tradeAmount !== '' && (
          <Detail label="In escrow:">
            <Money>{texts.amount(dispute.tradeAmount, dispute.currency || 'USD')}</Money>
          </Detail>
        )}
        <Detail label="Created:">{momentText(dispute.createdAt)}</Detail>
      </DetailList>
      <Section title={`Evidence (${details.data?.evidence.length ?? '–'})`}>
        {details.isPending && <p className="text-sm text-muted-foreground">Loading evidence...</p>}
        {details.error && !details.data && (
          <QueryErrorState compact error={details.error} onRetry={() => void details.refetch()} />
        )}
        {details.data?.evidence.length === 0 && (
          <p className="text-sm text-muted-foreground">No evidence uploaded for this dispute.</p>
        )}
        {details.data && details.data.evidence.length > 0 && (
          <EvidenceList disputeId={listed.id} evidence={details.data.evidence} canVerify={isOpen} />
        )}
      </Section>
      {dispute.resolution && (
        <Notice tone="success" title="Resolution">
          <span dir="auto">{dispute.resolution}</span>
        </Notice>
      )}
      {isOpen && (
        <>
          <FormRow label="Resolution Type" htmlFor="resolution-type">
            <Select
              id="resolution-type"
              value={kind}
              onValueChange={setKind}
              options={rulings}
              placeholder="Select resolution"
              triggerTestId="select-resolution-type"
            />
          </FormRow>
          {kind === 'resolve' && (
            <FormRow label="Winner" htmlFor="dispute-winner">
              <Select
                id="dispute-winner"
                value={winnerId}
                onValueChange={setWinnerId}
                options={[
                  { value: dispute.initiatorId, label: `${initiator} (initiator)` },
                  { value: dispute.respondentId, label: `${respondent} (respondent)` },
                ]}
                placeholder="Select winner"
                triggerTestId="select-dispute-winner"
              />
            </FormRow>
          )}
          <FormRow label="Admin Notes" htmlFor="resolution-notes">
            <Textarea
              id="resolution-notes"
              rows={4}
              dir="auto"
              value={notes}
              onChange={({ target }) => setNotes(target.value)}
              placeholder="Enter resolution notes..."
              data-testid="input-resolution-notes"
            />
          </FormRow>
        </>
      )}
      <DialogFooter>
        <Button variant="outline" disabled={submission.isPending} onClick={onClose}>
          Close
        </Button>
        {isOpen && (
          <Button
            loading={submission.isPending}
            disabled={notes === '' || kind === '' || (kind === 'resolve' && winnerId === '')}
            onClick={submit}
            data-testid="button-submit-resolution"
          >
            Submit Resolution
          </Button>
        )}
      </DialogFooter>
    </>
  )
}

interface EvidenceListProps {
  disputeId: string
  evidence: readonly AdminEvidence[]
  canVerify: boolean
}

/** One verification at a time. */
function EvidenceList({ disputeId, evidence, canVerify }: EvidenceListProps) {
  const verification = useApiAction(
    ({ id, isVerified }: Pick<AdminEvidence, 'id' | 'isVerified'>) =>
      askApi('POST', apiPath`/api/admin/p2p/disputes/${disputeId}/evidence/${id}/verify`, { isVerified }),
    {
      refreshes: disputeKeys,
      done: (_, { isVerified }) =>
        isVerified
          ? { title: 'Evidence Verified', description: 'The selected evidence is now verified.' }
          : { title: 'Evidence Marked Unverified', description: 'The selected evidence is now marked as unverified.' },
      failed: 'Failed to update evidence verification',
    },
  )
  return (
    <ul className="flex max-h-80 flex-col divide-y overflow-y-auto rounded-lg border" tabIndex={0} aria-label="Evidence">
      {evidence.map(({ id, fileName, fileUrl, evidenceType, createdAt, isVerified, verifiedAt, verifiedBy }) => {
        const address = safeExternalUrl(fileUrl)
        return (
          <li key={id} className="flex flex-col gap-2 p-3 text-sm">
            <div className="flex items-start justify-between gap-2">
              <div className="min-w-0">
                <p dir="auto" className="font-medium wrap-anywhere">
                  {fileName}
                </p>
                <p className="text-xs text-muted-foreground">
                  {evidenceType} • {momentText(createdAt)}
                </p>
                {verifiedAt && (
                  <p className="text-xs text-muted-foreground">
                    Verified by <bdi>{verifiedBy}</bdi> at {momentText(verifiedAt)}
                  </p>
                )}
              </div>
              <Badge variant={isVerified ? 'default' : 'outline'}>{isVerified ? 'verified' : 'unverified'}</Badge>
            </div>
            <div className="flex flex-wrap gap-2">
              {address && (
                <a
                  href={address}
                  target="_blank"
                  rel="noopener noreferrer"
                  className="inline-flex min-h-9 items-center gap-1.5 text-primary-text underline underline-offset-4"
                >
                  <ExternalLink className="size-4" aria-hidden /> Open
                </a>
              )}
              {canVerify && (
                <Button
                  size="sm"
                  variant="outline"
                  loading={verification.pendingInput?.id === id}
                  disabled={verification.isPending}
                  onClick={() => verification.run({ id, isVerified: !isVerified })}
                >
                  {isVerified ? 'Mark Unverified' : 'Verify Evidence'}
                </Button>
              )}
            </div>
          </li>
        )
      })}
    </ul>
  )
}
