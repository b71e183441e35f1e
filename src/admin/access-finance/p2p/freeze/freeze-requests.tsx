import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { type AdminFreezeRequest, FREEZE_PROGRAM, freezeRequestsQuery } from '@/admin/access-finance/p2p/freeze/freeze-reads'
import { ReasonDialog } from '@/admin/shared/reason-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/api/use-api-action'
import { capitalised } from '@/core/shared/capitalised'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { CardSkeleton } from '@/core/shared/settings-card'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import { useSteadyRows } from '@/kit/use-steady-rows'

const filters = ['pending', 'approved', 'rejected', 'exhausted', 'cancelled', 'all'].map((value) => ({
  value,
  label: capitalised(value),
}))

type Decision = { id: string; decision: 'approve' } | { id: string; decision: 'reject'; rejectionReason: string }

/** Who wants to commit money, and whether it has arrived. */
export function FreezeRequests() {
  const [status, setStatus] = useState('pending')
  const [rejected, setRejected] = useState<AdminFreezeRequest>()
  const { data, error, refetch } = useQuery(freezeRequestsQuery(status))
  const rows = useSteadyRows<HTMLUListElement>((data ?? []).map(({ id }) => id))
  const deciding = useApiAction(
    ({ id, ...decision }: Decision) => askApi('POST', apiPath`/api/admin/p2p/freeze-program/requests/${id}/decision`, decision),
    {
      refreshes: [[`${FREEZE_PROGRAM}/requests`]],
      done: { title: 'Request Updated', description: 'Freeze request status has been updated' },
      failed: { variant: 'destructive', title: 'Error', description: 'Failed to update freeze request' },
      then: () => setRejected(undefined),
    },
  )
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
            ref={rows}
            className="flex max-h-160 flex-col divide-y overflow-y-auto rounded-lg border"
            tabIndex={0}
            aria-label="Freeze Requests Review"
          >
            {data.map((request) => (
              <li key={request.id} className="flex flex-col gap-2 p-3 text-sm" data-testid={`freeze-request-${request.id}`}>
                <RequestFacts request={request} />
                {request.status === 'pending' && (
                  <div className="flex gap-2">
                    <Button
                      size="sm"
                      disabled={deciding.isPending}
                      loading={deciding.pendingInput?.id === request.id && deciding.pendingInput.decision === 'approve'}
                      onClick={() => deciding.run({ id: request.id, decision: 'approve' })}
                      data-testid={`button-approve-freeze-${request.id}`}
                    >
                      Approve
                    </Button>
                    <Button
                      size="sm"
                      variant="destructive"
                      disabled={deciding.isPending}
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
        <ReasonDialog
          open
          title="Reject"
          description={`${rejected.username} • ${rejected.amount} ${rejected.currencyCode}`}
          reasonLabel="Rejection reason"
          confirmLabel="Reject"
          variant="destructive"
          loading={deciding.isPending}
          onConfirm={(rejectionReason) => deciding.run({ id: rejected.id, decision: 'reject', rejectionReason })}
          onCancel={() => setRejected(undefined)}
        />
      )}
    </Card>
  )
}

function RequestFacts({ request }: { request: AdminFreezeRequest }) {
  const { username, currencyCode, status, paymentReference, payerName, requestNote, rejectionReason } = request
  const variant = status === 'approved' ? 'default' : status === 'pending' ? 'secondary' : 'destructive'
  return (
    <>
      <div className="flex items-start justify-between gap-2">
        <p className="min-w-0 font-medium wrap-anywhere">
          <bdi>{username}</bdi> • {currencyCode}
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
          User note: <bdi>{requestNote}</bdi>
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
