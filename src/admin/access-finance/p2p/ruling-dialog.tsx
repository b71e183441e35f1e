import type { QueryKey } from '@tanstack/react-query'
import { useState } from 'react'
import { disputeKeys, type Ruling, sendRuling } from '@/admin/disputes/dispute-reads'
import { ReasonDialog } from '@/admin/shared/reason-dialog'
import { useApiAction } from '@/core/api/use-api-action'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import type { P2PDispute } from '@/trading/trading-records'

export type RulingKind = Ruling['kind']

const looks = {
  resolve: {
    title: 'Resolve Dispute',
    description: undefined,
    reason: {
      reasonLabel: 'Resolution Notes',
      reasonPlaceholder: 'Enter resolution details...',
      reasonTestId: 'input-resolution-notes',
    },
    confirm: { confirmLabel: 'Resolve', confirmTestId: 'button-confirm-resolve' },
    busy: 'Resolve',
    done: { title: 'Dispute Resolved', description: 'The dispute has been resolved' },
    failed: 'Failed to resolve dispute',
  },
  escalate: {
    title: 'Escalate Dispute',
    description: 'Escalate this dispute to investigation status. This will mark it for priority review.',
    reason: {
      reasonLabel: 'Reason for Escalation',
      reasonPlaceholder: 'Enter reason for escalation...',
      reasonTestId: 'input-escalate-reason',
    },
    confirm: { confirmLabel: 'Escalate', confirmTestId: 'button-confirm-escalate' },
    busy: 'Escalating...',
    done: { title: 'Dispute Escalated', description: 'The dispute has been escalated for investigation' },
    failed: 'Failed to escalate dispute',
  },
  close: {
    title: 'Close Dispute',
    description:
      'Close this dispute without a formal resolution. Use this for disputes that were withdrawn or resolved outside the platform.',
    reason: {
      reasonLabel: 'Reason for Closing',
      reasonPlaceholder: 'Enter reason for closing...',
      reasonTestId: 'input-close-reason',
    },
    confirm: { confirmLabel: 'Close Dispute', confirmTestId: 'button-confirm-close' },
    busy: 'Closing...',
    done: { title: 'Dispute Closed', description: 'The dispute has been closed' },
    failed: 'Failed to close dispute',
  },
}

interface RulingDialogProps {
  dispute: P2PDispute
  kind: RulingKind
  /** What else a settled trade changes. */
  refreshes: readonly QueryKey[]
  onClose: () => void
}

/** One ruling on one dispute. */
export function RulingDialog({ dispute, kind, refreshes, onClose }: RulingDialogProps) {
  const look = looks[kind]
  const [winner, setWinner] = useState('')
  const action = useApiAction((ruling: Ruling) => sendRuling(dispute.id, ruling), {
    refreshes: kind === 'resolve' ? [...disputeKeys, ...refreshes] : disputeKeys,
    done: look.done,
    failed: { variant: 'destructive', title: 'Error', description: look.failed },
    then: onClose,
  })
  const confirm = (text: string) => {
    const winnerId = winner === 'initiator' ? dispute.initiatorId : dispute.respondentId
    action.run(kind === 'resolve' ? { kind, winnerId, text } : { kind, text })
  }
  return (
    <ReasonDialog
      open
      title={look.title}
      description={look.description}
      {...look.reason}
      {...look.confirm}
      confirmLabel={action.isPending ? look.busy : look.confirm.confirmLabel}
      cancelLabel="Cancel"
      isRequired={kind !== 'escalate'}
      canConfirm={kind !== 'resolve' || winner !== ''}
      loading={action.isPending}
      onConfirm={confirm}
      onCancel={onClose}
    >
      {kind === 'resolve' && (
        <FormRow label="Winner" htmlFor="ruling-winner">
          <Select
            id="ruling-winner"
            value={winner}
            onValueChange={setWinner}
            options={[
              { value: 'initiator', label: `Initiator (${dispute.initiatorName})` },
              { value: 'respondent', label: `Respondent (${dispute.respondentName})` },
            ]}
            placeholder="Select winner"
            triggerTestId="select-winner"
          />
        </FormRow>
      )}
    </ReasonDialog>
  )
}
