import { useQuery } from '@tanstack/react-query'
import { CircleDollarSign, Trophy, Users } from 'lucide-react'
import { useState } from 'react'
import { Link } from 'wouter'
import {
  isBeforeStart,
  tournamentGame,
  TournamentStartCountdown,
  TournamentStatusBadge,
} from '@/competition/tournaments/tournament-look'
import { type Tournament, tournamentsQuery } from '@/competition/tournaments/tournament-records'
import { apiPath } from '@/core/api/api-path'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { localDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameArt, hasArt } from '@/games/art/game-art'
import { GameMark, GameTile } from '@/games/art/game-tile'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { Money } from '@/kit/money'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { tints } from '@/kit/tints'

type Filter = 'all' | 'mine'

const GRID = 'grid grid-fill-76 gap-4'

export function TournamentList() {
  const { t, localized } = useI18n()
  const [filter, setFilter] = useState<Filter>('all')
  const { data, error, refetch } = useQuery(tournamentsQuery)
  const shown = data?.filter(({ isRegistered }) => filter === 'all' || isRegistered)
  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        title={t('nav.tournaments')}
        description={localized('Compete against the best players', 'تنافس ضد أفضل اللاعبين')}
      />
      <FilterBar aria-label={t('nav.tournaments')}>
        <Chip selected={filter === 'all'} onClick={() => setFilter('all')}>
          {localized('All Tournaments', 'كل البطولات')}
        </Chip>
        <Chip selected={filter === 'mine'} onClick={() => setFilter('mine')}>
          {localized('My Tournaments', 'بطولاتي')}
        </Chip>
      </FilterBar>
      {shown === undefined && error === null && (
        <div className={GRID} aria-hidden>
          {[0, 1, 2].map((card) => (
            <Skeleton key={card} className="h-44 rounded-lg" />
          ))}
        </div>
      )}
      {shown === undefined && error !== null && <QueryErrorState error={error} onRetry={() => void refetch()} />}
      {shown?.length === 0 && <NothingHere filter={filter} onShowAll={() => setFilter('all')} />}
      {shown && shown.length > 0 && (
        <ul className={GRID}>
          {shown.map((tournament) => (
            <li key={tournament.id} className="flex">
              <TournamentCard tournament={tournament} />
            </li>
          ))}
        </ul>
      )}
    </Page>
  )
}

function NothingHere({ filter, onShowAll }: { filter: Filter; onShowAll: () => void }) {
  const { localized } = useI18n()
  if (filter === 'all') {
    return (
      <EmptyState
        icon={Trophy}
        title={localized('No Tournaments Yet', 'لا توجد بطولات بعد')}
        description={localized('Check back soon for upcoming tournaments!', 'تحقق قريباً من البطولات القادمة!')}
      />
    )
  }
  return (
    <EmptyState
      icon={Trophy}
      title={localized('No Registered Tournaments', 'لا توجد بطولات مسجلة')}
      description={localized('Register for a tournament to see it here', 'سجّل في بطولة لتظهر هنا')}
      action={{ label: localized('All Tournaments', 'كل البطولات'), onClick: onShowAll }}
    />
  )
}

function TournamentCard({ tournament }: { tournament: Tournament }) {
  const { language, localized } = useI18n()
  const { id, name, nameAr, gameType, status, participantCount, maxPlayers, entryFee, prizePool, startsAt } = tournament
  const game = tournamentGame(gameType)
  const when = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const
  return (
    <Link
      href={apiPath`/tournaments/${id}`}
      className="flex min-w-0 flex-1 flex-col gap-3 overflow-hidden rounded-lg border bg-card p-4 transition-colors duration-150 hover:border-input active:bg-muted"
    >
      {hasArt(gameType) && <GameArt game={gameType} className="-mx-4 -mt-4 h-26" />}
      <span className="flex items-start gap-3">
        {hasArt(gameType) ? (
          <GameMark icon={game.icon} color={tints[game.tint].soft} className="size-10" />
        ) : (
          <GameTile game={gameType} icon={game.icon} color={tints[game.tint].soft} />
        )}
        <span className="flex min-w-0 flex-1 flex-col">
          <span dir="auto" className="line-clamp-2 max-w-full self-start text-base leading-6 font-semibold wrap-anywhere">
            {localized(name, nameAr)}
          </span>
          <span className="text-sm text-muted-foreground">{localized(game.name, game.nameAr)}</span>
        </span>
      </span>
      <span className="flex flex-wrap items-center gap-x-4 gap-y-1 text-sm">
        <span className="tabular inline-flex items-center gap-1.5 text-muted-foreground">
          <Users className="size-4" aria-hidden />
          <bdi>{`${participantCount}/${maxPlayers}`}</bdi>
        </span>
        {Number.parseFloat(entryFee) > 0 && (
          <span className="inline-flex items-center gap-1.5 text-muted-foreground">
            <CircleDollarSign className="size-4" aria-label={localized('Entry Fee', 'رسوم الدخول')} />
            <Money>{entryFee}</Money>
          </span>
        )}
        <span className="inline-flex items-center gap-1.5 font-semibold text-success">
          <Trophy className="size-4" aria-hidden />
          <Money>{`$${prizePool}`}</Money>
        </span>
      </span>
      <span className="mt-auto flex flex-wrap items-center justify-between gap-2">
        <TournamentStatusBadge status={status} />
        {startsAt && (
          <span className="flex flex-wrap items-center gap-2 text-xs text-muted-foreground">
            <time dateTime={startsAt}>{localDate(startsAt, language, when)}</time>
            {isBeforeStart(status) && <TournamentStartCountdown startsAt={startsAt} />}
          </span>
        )}
      </span>
    </Link>
  )
}
