/*
 * Lists tournaments by status and holds the dialogs for creating, viewing and deleting one. The
 * chosen filter selects the query, whose rows feed both the count tiles and the list. Clicking a
 * row opens the detail view, which loads its own data by id and can hand a tournament back for
 * deletion. That tournament waits in its own state until the confirmation is accepted or
 * cancelled. After a successful deletion the confirmation and the detail view are closed together.
 */
import { useQuery } from '@tanstack/react-query'
import { ChevronRight, Plus, Trophy } from 'lucide-react'
import { useState } from 'react'
import { TournamentDetail } from '@/admin/games-promotions/tournaments/tournament-detail'
import { newTournament, TournamentForm } from '@/admin/games-promotions/tournaments/tournament-form'
import {
  type AdminTournament,
  adminTournamentsQuery,
  gameSymbol,
  TOURNAMENTS,
} from '@/admin/games-promotions/tournaments/tournament-reads'
import { statusName, tournamentStatuses } from '@/admin/games-promotions/tournaments/tournament-status'
import { EnglishPage } from '@/admin/shared/page-language'
import { RecordDialog } from '@/admin/shared/record-dialog'
import { apiPath } from '@/core/api/api-path'
import { askApi } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { useStaffDraft } from '@/core/actions/drafts'
import { ConfirmDialog } from '@/core/parts/confirm-dialog'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { StatusBadge } from '@/core/parts/status-badge'
import { dateIn } from '@/core/translation/format-date'
import { Button } from '@/kit/button'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { ListCard, ListSkeleton } from '@/kit/list'
import { ListRow, Page, PageHeader, StatTile, StatTiles } from '@/kit/page'
import { EmptyPanel } from '@/kit/states'

/**
 * The statuses come from tournamentStatuses, so a status added there gets a chip without a change
 * here. 'all' is the one extra value, and adminTournamentsQuery turns it into a key with no
 * status.
 */
const filters = ['all', ...Object.keys(tournamentStatuses)]

/** Tournaments from their announcement to their champion. */
export default function TournamentManagementPage() {
  // Part of the query key, so each filter has its own cached list. Going back to one that is still
  // cached shows its rows at once.
  const [filter, setFilter] = useState('all')
  const { data, error, refetch } = useQuery(adminTournamentsQuery(filter))
  // Stays open when a step takes it out of the filtered list.
  const [open, setOpen] = useState<AdminTournament | null>(null)
  // The create dialog has no record to show, so this flag is turned into the placeholder record
  // 'new', or null when closed.
  const [isCreating, setCreating] = useState(false)
  // Held by the page rather than the form, because the form is rendered inside the dialog and the
  // typed values have to outlast it. The name is the one the form uses to forget the draft after
  // creating.
  const [draft, setDraft] = useStaffDraft('new tournament', newTournament)
  // Kept apart from the open tournament so that the confirmation can appear while the detail view
  // is still there. Cancelling clears only this value and leaves the admin in the detail view.
  const [doomed, setDoomed] = useState<AdminTournament | null>(null)
  // Takes the id as an argument instead of reading state, so the request concerns exactly the
  // tournament that was confirmed.
  const deletion = useApiAction((id: string) => askApi('DELETE', apiPath`/api/admin/tournaments/${id}`), {
    refreshes: [[TOURNAMENTS]],
    done: { title: 'Tournament Deleted', description: 'Tournament and all data removed.' },
    failed: 'Request failed',
    // Both are cleared because the deletion starts from the detail view. Leaving it open would
    // keep a view mounted whose query asks for a tournament that has been deleted.
    then: () => {
      setDoomed(null)
      setOpen(null)
    },
  })
  // Counts within the list loaded for the current filter. Before any data arrives the tile shows a
  // dash, whereas a loaded list without a match shows 0, because ?? replaces only null and
  // undefined.
  const count = (wanted: string) => data?.filter(({ status }) => status === wanted).length ?? '–'
  // Decides only whether the confirmation mentions refunds; the request itself carries just the
  // id. A fee of '5.00' during registration gives true, while a fee of '0' or a completed or
  // cancelled tournament gives false.
  const willRefund =
    doomed !== null && Number(doomed.entryFee) > 0 && doomed.status !== 'completed' && doomed.status !== 'cancelled'
  // The skeleton and the error panel both require that no data exists, so a refetch that fails
  // keeps the rows already loaded. An empty list is a separate case with its own panel. In the
  // confirmation, the tournament is checked again before deletion runs because its state can be
  // null.
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          icon={Trophy}
          title="Tournament Management"
          description="Create, manage, and run tournaments"
          actions={
            <Button onClick={() => setCreating(true)} data-testid="button-create-tournament">
              <Plus aria-hidden /> Create Tournament
            </Button>
          }
        />
        <StatTiles className="lg:grid-cols-5">
          <StatTile label="Total" value={data?.length ?? '–'} />
          <StatTile label="Registration" value={count('registration')} />
          <StatTile label="In Progress" value={count('in_progress')} />
          <StatTile label="Completed" value={count('completed')} />
          <StatTile label="Cancelled" value={count('cancelled')} />
        </StatTiles>
        <FilterBar>
          {filters.map((value) => (
            <Chip key={value} selected={filter === value} onClick={() => setFilter(value)} data-testid={`filter-${value}`}>
              {value === 'all' ? 'All' : statusName(value)}
            </Chip>
          ))}
        </FilterBar>
        {data === undefined && !error && <ListSkeleton />}
        {data === undefined && error && <QueryErrorState error={error} onRetry={() => void refetch()} />}
        {data?.length === 0 && <EmptyPanel icon={Trophy} title="No tournaments found" />}
        {data && data.length > 0 && (
          <ListCard>
            {data.map((tournament) => (
              <ListRow
                key={tournament.id}
                media={<span className="w-12 text-center text-2xl">{gameSymbol(tournament.gameType)}</span>}
                title={<bdi>{tournament.name}</bdi>}
                description={
                  <span className="flex flex-wrap items-center gap-x-3 gap-y-1">
                    <StatusBadge of={tournamentStatuses} status={tournament.status} />
                    <span>
                      {tournament.participantCount}/{tournament.maxPlayers} players
                    </span>
                    <span>${tournament.entryFee} entry</span>
                    <span>${tournament.prizePool} prize</span>
                    {tournament.startsAt && <span>{dateIn(undefined, tournament.startsAt)}</span>}
                  </span>
                }
                end={<ChevronRight className="size-4 text-muted-foreground" aria-hidden />}
                onClick={() => setOpen(tournament)}
                data-testid={`row-tournament-${tournament.id}`}
              />
            ))}
          </ListCard>
        )}
        <RecordDialog
          record={isCreating ? 'new' : null}
          onClose={() => setCreating(false)}
          title="Create Tournament"
          className="sm:max-w-3xl"
        >
          {() => <TournamentForm draft={draft} onChange={setDraft} onClose={() => setCreating(false)} />}
        </RecordDialog>
        <RecordDialog
          record={open}
          onClose={() => setOpen(null)}
          title={({ name, nameAr }) => (
            <>
              <Trophy className="me-2 inline size-5 text-warning" aria-hidden />
              <bdi>{name}</bdi>
              {nameAr && <span className="text-sm font-normal text-muted-foreground"> ({nameAr})</span>}
            </>
          )}
          className="sm:max-w-3xl"
        >
          {({ id }) => <TournamentDetail id={id} onDelete={setDoomed} onClose={() => setOpen(null)} />}
        </RecordDialog>
        <ConfirmDialog
          open={doomed !== null}
          variant="destructive"
          title="Delete Tournament?"
          description={
            <>
              This will permanently delete "{doomed?.name}" and all associated data (participants, matches).
              {willRefund && <span className="mt-4 block text-warning">Entry fees will be refunded to all participants.</span>}
            </>
          }
          confirmLabel={deletion.isSending ? 'Deleting...' : 'Delete Tournament'}
          cancelLabel="Cancel"
          confirmTestId="button-confirm-delete"
          loading={deletion.isSending}
          onConfirm={() => doomed && deletion.run(doomed.id)}
          onCancel={() => setDoomed(null)}
        />
      </Page>
    </EnglishPage>
  )
}
