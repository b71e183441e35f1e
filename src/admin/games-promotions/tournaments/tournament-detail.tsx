/*
 * Shows one tournament in full: its status, figures, dates, next steps, participants and matches,
 * with a dialog for reporting a result. The detail query supplies all of it, and rows receive
 * plain records plus a shared name lookup. Pressing the report button in a match row stores that
 * match's id, which selects the record for the dialog and its result form. Closing the form clears
 * the id again, while deleting and closing the whole view are left to the parent through
 * callbacks.
 */
import { useQuery } from '@tanstack/react-query'
import { CircleCheck, Clock, Crown } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { MatchResultForm } from '@/admin/games-promotions/tournaments/match-result-form'
import {
  type AdminMatch,
  type AdminParticipant,
  type AdminTournament,
  adminTournamentQuery,
  canDecide,
  gameSymbol,
  isMatchOver,
} from '@/admin/games-promotions/tournaments/tournament-reads'
import { tournamentStatuses } from '@/admin/games-promotions/tournaments/tournament-status'
import { TournamentSteps } from '@/admin/games-promotions/tournaments/tournament-steps'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { CardSkeleton } from '@/core/parts/settings-card'
import { StatusBadge } from '@/core/parts/status-badge'
import { dateIn } from '@/core/translation/format-date'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Detail, DetailList } from '@/kit/detail-list'
import { Section, StatTile } from '@/kit/page'

/**
 * Marked as const because date format options accept literals such as 'short' and '2-digit', not
 * any string.
 */
const when = { month: 'short', day: 'numeric', year: 'numeric', hour: '2-digit', minute: '2-digit', hour12: true } as const

/** Either end may be open. */
function period(from: string, to: string): string {
  // An empty text becomes null before it is formatted, so an open end is never parsed as a date.
  // With only an end the result reads "until" and that date, with only a start it is the start
  // alone, and with both they are joined by a dash. The check on the end comes first, so two empty
  // ends give whatever dateIn returns for null.
  const [start, end] = [from, to].map((value) => dateIn('en-US', value || null, when))
  if (to === '') return `${start}`
  return from === '' ? `until ${end}` : `${start} — ${end}`
}

interface TournamentDetailProps {
  id: string
  /**
   * Receives the tournament as last read by the detail query, not the list row the view was opened
   * from.
   */
  onDelete: (tournament: AdminTournament) => void
  /**
   * Also passed to TournamentSteps as onDone, so a finished step can close this view.
   */
  onClose: () => void
}

/**
 * The result form gets a prize pool only when the amount is above zero and canDecide accepts the
 * match. A pool of '0' or a match with other open matches beside it gives null, and the form then
 * leaves out its payment warning.
 */
export function TournamentDetail({ id, onDelete, onClose }: TournamentDetailProps) {
  const { data, error, refetch } = useQuery(adminTournamentQuery(id))
  // Holds the id rather than the match, so the dialog looks the match up in the newest data on
  // each render. If a refetch no longer contains it, the record falls back to null.
  const [reportedId, setReportedId] = useState<string | null>(null)
  // The error is considered only while there is no data, so a failed refetch leaves the loaded
  // tournament on screen.
  if (!data) return error ? <QueryErrorState compact error={error} onRetry={() => void refetch()} /> : <CardSkeleton rows={4} />
  const { participants, matches } = data
  // Tries the participant's name, then the raw user id, then the caller's fallback. An id missing
  // from the participants is therefore shown as it is, and 'TBD' or 'BYE' appears only for an
  // empty slot.
  const nameOf = (userId: string, otherwise: string) =>
    participants.find((one) => one.userId === userId)?.name ?? (userId || otherwise)
  return (
    <>
      <div className="flex flex-wrap gap-2">
        <StatusBadge of={tournamentStatuses} status={data.status} />
        <Badge variant="outline">
          {gameSymbol(data.gameType)} {data.gameType}
        </Badge>
        <Badge variant="outline">{data.format.replace('_', ' ')}</Badge>
      </div>
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-4">
        <StatTile label={`/ ${data.maxPlayers} Players`} value={participants.length} />
        <StatTile label="Entry Fee" value={`$${data.entryFee}`} />
        <StatTile label="Prize Pool" value={`$${data.prizePool}`} />
        <StatTile label="Rounds" value={`${data.currentRound}/${data.totalRounds}`} />
      </div>
      <DetailList>
        <Detail label="Registration:">{period(data.registrationStartsAt, data.registrationEndsAt)}</Detail>
        <Detail label="Tournament:">{period(data.startsAt, data.endsAt)}</Detail>
      </DetailList>
      <TournamentSteps
        tournament={data}
        playerCount={participants.length}
        onDelete={() => onDelete(data)}
        onDone={onClose}
      />
      {participants.length > 0 && (
        <ScrollingSection title={`Participants (${participants.length})`}>
          {participants.map((participant, index) => (
            <ParticipantRow key={participant.id} participant={participant} place={participant.seed || index + 1} />
          ))}
        </ScrollingSection>
      )}
      {matches.length > 0 && (
        <ScrollingSection title={`Matches (${matches.length})`}>
          {matches.map((match) => (
            <MatchRow key={match.id} match={match} nameOf={nameOf} onReport={() => setReportedId(match.id)} />
          ))}
        </ScrollingSection>
      )}
      <RecordDialog
        record={matches.find((match) => match.id === reportedId) ?? null}
        keyOf={({ id }) => id}
        onClose={() => setReportedId(null)}
        title="Report Match Result"
      >
        {(match) => (
          <MatchResultForm
            match={match}
            nameOf={nameOf}
            prizePool={Number(data.prizePool) > 0 && canDecide(data, match) ? data.prizePool : null}
            onClose={() => setReportedId(null)}
          />
        )}
      </RecordDialog>
    </>
  )
}

/**
 * The list has a limited height and scrolls inside itself; tabIndex makes it focusable so that the
 * keyboard can scroll it, and the label names it once focused.
 */
const ScrollingSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <Section title={title}>
    <ul className="flex max-h-80 flex-col divide-y overflow-y-auto rounded-lg border text-sm" tabIndex={0} aria-label={title}>
      {children}
    </ul>
  </Section>
)

/**
 * The place is the seed when there is one. A seed of 0 falls back to the position in the list, so
 * the third unseeded participant is shown as #3.
 */
function ParticipantRow({ participant, place }: { participant: AdminParticipant; place: number }) {
  const { name, wins, losses, isEliminated, placement } = participant
  return (
    <li className="flex min-h-11 items-center gap-3 px-3 py-2">
      <span className="tabular w-8 shrink-0 text-muted-foreground">#{place}</span>
      <bdi className="min-w-0 flex-1 truncate font-medium">{name}</bdi>
      <span className="tabular shrink-0 text-muted-foreground">
        {wins}W - {losses}L
      </span>
      {isEliminated && <Badge variant="destructive">Eliminated</Badge>}
      {placement === 1 && (
        <Badge variant="warning">
          <Crown aria-hidden /> Winner
        </Badge>
      )}
      {placement === 2 && <Badge variant="outline">2nd</Badge>}
    </li>
  )
}

interface MatchRowProps {
  match: AdminMatch
  nameOf: (userId: string, otherwise: string) => string
  onReport: () => void
}

function MatchRow({ match, nameOf, onReport }: MatchRowProps) {
  const { round, player1Id, player2Id, winnerId, status, player1Score, player2Score } = match
  const isOver = isMatchOver(match)
  // A result needs two known players, so a pending match with an empty slot is shown as waiting
  // instead. Since a match that is over is never pending, each row ends in exactly one of the
  // report button, the finished badge or the waiting badge.
  const isReportable = status === 'pending' && player1Id !== '' && player2Id !== ''
  // The check for an empty winnerId matters: in an undecided match with an open slot both ids are
  // '', and without it the 'TBD' or 'BYE' text would be highlighted as the winner.
  const player = (id: string, otherwise: string) => (
    <bdi className={cn('wrap-anywhere', winnerId !== '' && winnerId === id && 'font-bold text-primary-text')}>
      {nameOf(id, otherwise)}
    </bdi>
  )
  return (
    <li className={cn('flex min-h-13 items-center gap-3 px-3 py-2', isOver && 'bg-muted/40', isReportable && 'bg-warning/8')}>
      <span className="tabular w-8 shrink-0 text-muted-foreground">R{round}</span>
      <span className="min-w-0 flex-1">
        {player(player1Id, 'BYE')}{' '}
        {status === 'completed' && (
          <span className="tabular">
            {player1Score}-{player2Score}{' '}
          </span>
        )}
        <span className="text-muted-foreground">vs</span> {player(player2Id, 'TBD')}
      </span>
      {isReportable && (
        <Button size="sm" variant="outline" onClick={onReport} data-testid={`button-report-${match.id}`}>
          Report Result
        </Button>
      )}
      {isOver && (
        <Badge variant="secondary">
          <CircleCheck aria-hidden /> {status === 'bye' ? 'Bye' : 'Done'}
        </Badge>
      )}
      {!isOver && !isReportable && (
        <Badge variant="outline">
          <Clock aria-hidden /> Waiting
        </Badge>
      )}
    </li>
  )
}
