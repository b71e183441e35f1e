import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { type AdminFreezeRequest, FREEZE_PROGRAM, freezeRequestsQuery } from '@/admin/access-finance/p2p/freeze/freeze-reads'
import { useAlertMarks } from '@/admin/alerts/alert-marks'
import { alertKeys } from '@/admin/alerts/alert-reads'
import { PlayerName } from '@/admin/players/player-name'
import { READ_BY_PLAYER, ReasonDialog } from '@/admin/shared/reason-dialog'
import { LOST_DECISION, useDecision } from '@/admin/shared/use-decision'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { forgetStaffDraft } from '@/core/actions/drafts'
import { capitalised } from '@/core/helpers/capitalised'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { useHeldRows } from '@/kit/use-held-rows'
import { WrittenText } from '@/kit/written-text'

const filters = ['pending', 'approved', 'rejected', 'exhausted', 'cancelled', 'all'].map((value) => ({
  value,
  label: capitalised(value),
}))

const decisionKeys = [[`${FREEZE_PROGRAM}/requests`], ...alertKeys]
const namesOf = ({ username, amount, currencyCode }: AdminFreezeRequest) => `${username} • ${amount} ${currencyCode}`
const updated = (outcome: string, request: AdminFreezeRequest) => ({
  title: 'Request Updated',
  description: `Freeze request status has been updated: ${outcome} • ${namesOf(request)}`,
})
const failed = 'Failed to update freeze request'

const sendDecision = (id: string, decision: { decision: 'approve' } | { decision: 'reject'; rejectionReason: string }) =>
  askApi('POST', apiPath`/api/admin/p2p/freeze-program/requests/${id}/decision`, decision)

/** Who wants to commit money, and whether it has arrived. */
export function FreezeRequests() {
  const [status, setStatus] = useState('pending')
  const [rejected, setRejected] = useState<AdminFreezeRequest>()
  const { data, error, refetch } = useQuery(freezeRequestsQuery(status))
  const marks = useAlertMarks('/admin/p2p', 'freeze_request')
  const { rows, list, left } = useHeldRows(data ?? [], ({ id }) => id, false, 'lookup')
  const current = data?.find(({ id }) => id === rejected?.id)
  return (
    <Card>
      <CardHeader>
        <CardTitle>Freeze Requests Review</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">
        <FormRow label="Status Filter" htmlFor="freeze-request-status">
          <Select
            id="freeze-request-status"
            value={status}
            onValueChange={setStatus}
            options={filters}
            triggerTestId="select-freeze-request-status"
          />
        </FormRow>
        {data === undefined && !error && <CardSkeleton rows={2} />}
        {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && <p className="py-6 text-center text-sm text-muted-foreground">No freeze requests found.</p>}
        {data && data.length > 0 && (
          <ul
            ref={list}
            className="flex max-h-160 flex-col divide-y overflow-y-auto rounded-lg border"
            tabIndex={0}
            aria-label="Freeze Requests Review"
          >
            {rows.map((request) => (
              <li
                key={request.id}
                {...left(request)}
                className={cn(
                  'flex flex-col gap-2 p-3 text-sm',
                  marks.isMarked(request.id) && 'border-s-3 border-s-primary bg-primary/8',
                )}
                data-testid={`freeze-request-${request.id}`}
              >
                <RequestFacts request={request} />
                {request.status === 'pending' && (
                  <div className="flex gap-2">
                    <ApproveButton request={request} />
                    <Button
                      size="sm"
                      variant="destructive"
                      onClick={() => setRejected(request)}
                      data-testid={`button-reject-freeze-${request.id}`}
                    >
                      Reject
                    </Button>
                  </div>
                )}
              </li>
            ))}
          </ul>
        )}
      </CardContent>
      {rejected && (
        <RejectDialog
          key={rejected.id}
          request={rejected}
          isOver={data !== undefined && current?.status !== 'pending'}
          onClose={() => setRejected(undefined)}
        />
      )}
    </Card>
  )
}

function ApproveButton({ request }: { request: AdminFreezeRequest }) {
  const { id } = request
  const approval = useApiAction(() => sendDecision(id, { decision: 'approve' }), {
    refreshes: decisionKeys,
    done: updated('Approved', request),
    failed: { title: failed },
    lost: LOST_DECISION,
  })
  return (
    <Button size="sm" loading={approval.isBusy} onClick={() => approval.run()} data-testid={`button-approve-freeze-${id}`}>
      Approve
    </Button>
  )
}

function RejectDialog({ request, isOver, onClose }: { request: AdminFreezeRequest; isOver: boolean; onClose: () => void }) {
  const draft = `refused freeze ${request.id}`
  const rejection = useDecision(
    async (rejectionReason: string) => {
      await sendDecision(request.id, { decision: 'reject', rejectionReason })
      forgetStaffDraft(draft)
    },
    { refreshes: decisionKeys, done: updated('Rejected', request), failed, isOver, onClose },
  )
  return (
    <ReasonDialog
      open
      draft={draft}
      title="Reject"
      description={namesOf(request)}
      reasonLabel="Rejection reason"
      reasonHint={READ_BY_PLAYER}
      confirmLabel="Reject"
      cancelLabel="Cancel"
      variant="destructive"
      loading={rejection.isSending}
      onConfirm={rejection.run}
      onCancel={onClose}
    />
  )
}

function RequestFacts({ request }: { request: AdminFreezeRequest }) {
  const { username, currencyCode, status, paymentReference, payerName, requestNote, rejectionReason } = request
  const variant = status === 'approved' ? 'default' : status === 'pending' ? 'secondary' : 'destructive'
  return (
    <>
      <div className="flex items-start justify-between gap-2">
        <p className="min-w-0 font-medium wrap-anywhere">
          <PlayerName player={username} /> • {currencyCode}
        </p>
        <Badge variant={variant}>{status}</Badge>
      </div>
      <p className="tabular">
        Requested: {request.amount} | Approved: {request.approvedAmount} | Remaining: {request.remainingAmount}
      </p>
      <p className="wrap-anywhere text-muted-foreground">
        Method: <bdi>{request.paymentMethodName}</bdi>
        {paymentReference && (
          <>
            {' '}
            • Ref: <bdi>{paymentReference}</bdi>
          </>
        )}
        {payerName && (
          <>
            {' '}
            • Payer: <bdi>{payerName}</bdi>
          </>
        )}
      </p>
      {requestNote && (
        <p className="wrap-anywhere text-muted-foreground">
          User note:{' '}
          <bdi>
            <WrittenText>{requestNote}</WrittenText>
          </bdi>
        </p>
      )}
      {rejectionReason && (
        <p className="wrap-anywhere text-destructive-text">
          Reason: <bdi>{rejectionReason}</bdi>
        </p>
      )}
    </>
  )
}
