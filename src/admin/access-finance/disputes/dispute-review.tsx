import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { DisputeBadges } from '@/admin/access-finance/disputes/dispute-badges'
import { DisputeEvidence } from '@/admin/disputes/dispute-evidence'
import { type AdminDispute, disputeDetailsQuery, isSettled } from '@/admin/disputes/dispute-reads'
import { DisputeFacts, WinnerRow } from '@/admin/disputes/dispute-sides'
import { rulingDraft, useRuling } from '@/admin/disputes/use-ruling'
import { READ_BY_BOTH } from '@/admin/shared/reason-dialog'
import { useStaffDraft } from '@/core/actions/drafts'
import { Button } from '@/kit/button'
import { DialogFooter } from '@/kit/dialog'
import { staysAsSent } from '@/kit/form'
import { FormRow } from '@/kit/form-row'
import { Notice } from '@/kit/notice'
import { Select } from '@/kit/select'
import { Textarea } from '@/kit/textarea'
import { WrittenText } from '@/kit/written-text'

const rulings = [
  { value: 'resolve', label: 'Resolve dispute and settle trade' },
  { value: 'escalate', label: 'Escalate to investigation' },
  { value: 'close', label: 'Close dispute (post-settlement only)' },
]

/** One dispute with its evidence and the ruling on it. Everything typed belongs to this dispute. */
export function DisputeReview({ listed, onClose }: { listed: AdminDispute; onClose: () => void }) {
  const dispute = useQuery(disputeDetailsQuery(listed.id)).data?.dispute ?? listed
  const isOpen = !isSettled(dispute.status)
  const [kind, setKind] = useState('')
  const [winnerId, setWinnerId] = useState('')
  const [notes, setNotes] = useStaffDraft(rulingDraft(listed.id), '')
  const submission = useRuling(listed.id, {
    isOver: !isOpen,
    done: { title: 'Dispute Resolved', description: 'The dispute has been resolved' },
    failed: 'Failed to resolve dispute',
    onClose,
  })
  const submit = () => {
    if (kind === 'resolve') submission.run({ kind, winnerId, text: notes })
    else if (kind === 'escalate' || kind === 'close') submission.run({ kind, text: notes })
  }
  return (
    <>
      <div className="flex flex-col gap-2">
        <DisputeBadges status={dispute.status} />
        <h3 className="font-semibold">{dispute.reason || 'P2P Dispute'}</h3>
        <p dir="auto" className="text-sm whitespace-pre-wrap wrap-anywhere text-muted-foreground">
          <WrittenText>{dispute.description}</WrittenText>
        </p>
      </div>
      <DisputeFacts dispute={dispute} />
      <DisputeEvidence disputeId={listed.id} canVerify={isOpen} />
      {dispute.resolution && (
        <Notice tone="success" title="Resolution">
          <span dir="auto">
            <WrittenText>{dispute.resolution}</WrittenText>
          </span>
        </Notice>
      )}
      {isOpen && (
        <div className="contents" {...staysAsSent(submission.isSending)}>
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
            <WinnerRow dispute={dispute} value={winnerId} onValueChange={setWinnerId} testId="select-dispute-winner" />
          )}
          <FormRow label="Admin Notes" htmlFor="resolution-notes" hint={READ_BY_BOTH}>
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
        </div>
      )}
      <DialogFooter>
        <Button variant="outline" disabled={submission.isSending} onClick={onClose}>
          Close
        </Button>
        {isOpen && (
          <Button
            loading={submission.isSending}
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
