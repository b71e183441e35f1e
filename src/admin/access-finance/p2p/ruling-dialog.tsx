import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { DisputeEvidence } from '@/admin/disputes/dispute-evidence'
import { type AdminDispute, disputeDetailsQuery, isSettled, type Ruling } from '@/admin/disputes/dispute-reads'
import { DisputeFacts, WinnerRow } from '@/admin/disputes/dispute-sides'
import { rulingDraft, useRuling } from '@/admin/disputes/use-ruling'
import { READ_BY_BOTH, ReasonDialog } from '@/admin/shared/reason-dialog'
import { WrittenText } from '@/kit/written-text'

export type RulingKind = Ruling['kind']

const looks = {
  resolve: {
    asked: {
      title: 'Resolve Dispute',
      reasonLabel: 'Resolution Notes',
      reasonPlaceholder: 'Enter resolution details...',
      reasonTestId: 'input-resolution-notes',
      confirmTestId: 'button-confirm-resolve',
    },
    confirm: 'Resolve',
    busy: 'Resolve',
    done: { title: 'Dispute Resolved', description: 'The dispute has been resolved' },
    failed: 'Failed to resolve dispute',
  },
  escalate: {
    asked: {
      title: 'Escalate Dispute',
      description: 'Escalate this dispute to investigation status. This will mark it for priority review.',
      reasonLabel: 'Reason for Escalation',
      reasonPlaceholder: 'Enter reason for escalation...',
      reasonTestId: 'input-escalate-reason',
      confirmTestId: 'button-confirm-escalate',
    },
    confirm: 'Escalate',
    busy: 'Escalating...',
    done: { title: 'Dispute Escalated', description: 'The dispute has been escalated for investigation' },
    failed: 'Failed to escalate dispute',
  },
  close: {
    asked: {
      title: 'Close Dispute',
      description:
        'Close this dispute without a formal resolution. Use this for disputes that were withdrawn or resolved outside the platform.',
      reasonLabel: 'Reason for Closing',
      reasonPlaceholder: 'Enter reason for closing...',
      reasonTestId: 'input-close-reason',
      confirmTestId: 'button-confirm-close',
    },
    confirm: 'Close Dispute',
    busy: 'Closing...',
    done: { title: 'Dispute Closed', description: 'The dispute has been closed' },
    failed: 'Failed to close dispute',
  },
}

interface RulingDialogProps {
  dispute: AdminDispute
  kind: RulingKind
  onClose: () => void
}

/** One ruling on one dispute. */
export function RulingDialog({ dispute, kind, onClose }: RulingDialogProps) {
  const look = looks[kind]
  const [winnerId, setWinnerId] = useState('')
  // Read by itself: the filtered list behind the dialog loses the dispute as soon as its status changes.
  const { status } = useQuery(disputeDetailsQuery(dispute.id)).data?.dispute ?? dispute
  const action = useRuling(dispute.id, { isOver: isSettled(status), done: look.done, failed: look.failed, onClose })
  return (
    <ReasonDialog
      open
      draft={rulingDraft(dispute.id, kind)}
      {...look.asked}
      reasonHint={READ_BY_BOTH}
      confirmLabel={action.isSending ? look.busy : look.confirm}
      cancelLabel="Cancel"
      isRequired={kind !== 'escalate'}
      canConfirm={kind !== 'resolve' || winnerId !== ''}
      loading={action.isSending}
      onConfirm={(text) => action.run(kind === 'resolve' ? { kind, winnerId, text } : { kind, text })}
      onCancel={onClose}
    >
      {dispute.description && (
        <p dir="auto" className="text-sm whitespace-pre-wrap wrap-anywhere text-muted-foreground">
          <WrittenText>{dispute.description}</WrittenText>
        </p>
      )}
      <DisputeFacts dispute={dispute} />
      <DisputeEvidence disputeId={dispute.id} canVerify />
      {kind === 'resolve' && (
        <WinnerRow dispute={dispute} value={winnerId} onValueChange={setWinnerId} testId="select-winner" />
      )}
    </ReasonDialog>
  )
}
