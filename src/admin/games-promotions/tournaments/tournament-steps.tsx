import { Play, Trash2, UserPlus, X } from 'lucide-react'
import { useState } from 'react'
import { type AdminTournament, TOURNAMENTS } from '@/admin/games-promotions/tournaments/tournament-reads'
import { statusName } from '@/admin/games-promotions/tournaments/tournament-status'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { Button } from '@/kit/button'

interface TournamentStepsProps {
  tournament: AdminTournament
  playerCount: number
  onDelete: () => void
  /** A step was taken. */
  onDone: () => void
}

/** Where a tournament can go from its status. */
export function TournamentSteps({ tournament, playerCount, onDelete, onDone }: TournamentStepsProps) {
  const { id, status, entryFee } = tournament
  const [isCancelling, askToCancel] = useState(false)
  const change = useApiAction((next: string) => askApi('PUT', apiPath`/api/admin/tournaments/${id}/status`, { status: next }), {
    refreshes: [[TOURNAMENTS]],
    done: (_, next) => ({ title: 'Status Updated', description: `Tournament status changed to ${statusName(next)}.` }),
    failed: 'Request failed',
    then: () => {
      askToCancel(false)
      onDone()
    },
  })
  const start = useApiAction(() => askApi('POST', apiPath`/api/admin/tournaments/${id}/start`), {
    refreshes: [[TOURNAMENTS]],
    done: { title: 'Tournament Started', description: 'Bracket has been generated.' },
    failed: 'Request failed',
    then: onDone,
  })
  const isBeforeStart = status === 'upcoming' || status === 'registration'
  const canBeCancelled = isBeforeStart || status === 'in_progress'
  const isBusy = change.isBusy || start.isBusy
  const fees = Number(entryFee) * playerCount
  return (
    <div className="flex flex-wrap gap-2">
      {status === 'upcoming' && (
        <Button
          variant="outline"
          loading={change.pendingInput === 'registration'}
          disabled={isBusy}
          onClick={() => change.run('registration')}
          data-testid="button-open-registration"
        >
          <UserPlus aria-hidden /> Open Registration
        </Button>
      )}
      {isBeforeStart && (
        <Button loading={start.isBusy} disabled={isBusy} onClick={() => start.run()} data-testid="button-start-tournament">
          <Play aria-hidden /> {start.isBusy ? 'Starting...' : 'Start Tournament'}
        </Button>
      )}
      {canBeCancelled && (
        <Button
          variant="destructive"
          disabled={isBusy}
          onClick={() => askToCancel(true)}
          data-testid="button-cancel-tournament"
        >
          <X aria-hidden /> Cancel Tournament
        </Button>
      )}
      <Button
        variant="outline"
        className="border-destructive text-destructive-text"
        disabled={isBusy}
        onClick={onDelete}
        data-testid="button-delete-tournament"
      >
        <Trash2 aria-hidden /> Delete
      </Button>
      <ConfirmDialog
        // Once the tournament is cancelled, by a colleague or by a press whose answer was lost, the question goes away.
        open={isCancelling && canBeCancelled}
        variant="destructive"
        title="Cancel Tournament?"
        description={
          <>
            Registered players: {playerCount}.{' '}
            {fees > 0
              ? `Each gets the entry fee of $${entryFee} back, $${fees.toFixed(2)} in all.`
              : 'No entry fees were paid, so nothing goes back.'}{' '}
            This cannot be undone.
          </>
        }
        confirmLabel="Cancel Tournament"
        cancelLabel="Keep It"
        confirmTestId="button-confirm-cancel"
        loading={change.isSending}
        onConfirm={() => change.run('cancelled')}
        onCancel={() => askToCancel(false)}
      />
    </div>
  )
}
