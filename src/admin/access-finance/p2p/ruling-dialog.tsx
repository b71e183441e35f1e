import { useState } from 'react'
import { adminTradesQuery, p2pStatsQuery } from '@/admin/access-finance/p2p/p2p-reads'
import { disputeKeys, type Ruling, sendRuling } from '@/admin/disputes/dispute-reads'
import { ReasonDialog } from '@/admin/shared/reason-dialog'
import { useApiAction } from '@/core/api/use-api-action'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import type { P2PDispute } from '@/trading/trading-records'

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

/** A ruling ends the trade or lets it go on. */
const refreshes = [...disputeKeys, adminTradesQuery.queryKey, p2pStatsQuery.queryKey]

interface RulingDialogProps {
  dispute: P2PDispute
  kind: RulingKind
  onClose: () => void
}

/** One ruling on one dispute. */
export function RulingDialog({ dispute, kind, onClose }: RulingDialogProps) {
  const look = looks[kind]
  const [winner, setWinner] = useState('')
  const action = useApiAction((ruling: Ruling) => sendRuling(dispute.id, ruling), {
    refreshes,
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
      {...look.asked}
      confirmLabel={action.isPending ? look.busy : look.confirm}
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
