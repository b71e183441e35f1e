/*
 * Shows the ranking of one season, with a card about the season and the signed-in player's own
 * figures in it. The season in view is the one picked in the select box or, before any pick, the
 * active one, so the ranking can't be requested until one of these gives an id. Three reads feed
 * the page: the list of seasons, the active season and the ranking of the season in view. Their
 * errors are merged into one message whose retry repeats just the reads that failed.
 */
import { useQuery } from '@tanstack/react-query'
import { CalendarDays, Flame, Sparkles, Star, Target, Trophy } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { useLocation } from 'wouter'
import { useBalanceText } from '@/core/money/use-balance-text'
import { usePlayOffer } from '@/challenges/use-play-offer'
import { FigureTile } from '@/competition/figure-tile'
import { winRate } from '@/competition/win-rate'
import { RankMark } from '@/competition/ranks/rank-mark'
import {
  activeSeasonQuery,
  ownSeasonStatsQuery,
  type Season,
  seasonLeaderboardQuery,
  type SeasonRankingEntry,
  seasonsQuery,
} from '@/competition/ranks/ranking-records'
import { daysRemaining } from '@/competition/ranks/season-rules'
import { apiPath } from '@/core/api/api-path'
import { isNotFound } from '@/core/api/request-failure'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { localeOf, shortDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { ListCard, ListSkeleton } from '@/kit/list'
import { Money } from '@/kit/money'
import { ListRow, Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { Skeleton } from '@/kit/skeleton'

export default function SeasonalLeaderboardPage() {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const playOffer = usePlayOffer()
  // Empty until the visitor picks a season, which lets the active one take effect as soon as it is
  // read.
  const [chosen, setChosen] = useState('')
  const seasons = useQuery(seasonsQuery)
  const active = useQuery(activeSeasonQuery)
  // A pick wins over the active season. With neither, the id is empty and the select box shows its
  // placeholder.
  const inView = chosen || active.data?.id || ''
  // Waits for an id; otherwise a request would go out with an empty one in its key.
  const ranking = useQuery({ ...seasonLeaderboardQuery(inView), enabled: inView !== '' })
  // While the ranking of a newly picked season loads, the active season stands in on the card.
  // Undefined means that neither read has given a season yet, and null that the active read found
  // none.
  const season = ranking.data?.season ?? active.data

  // Placed after all the hooks, which must run in the same order on each render.
  if (seasons.isLoading) {
    return (
      <Page>
        <PageHeader back={<BackButton />} title={<Skeleton className="h-8 w-56" />} />
        <SeasonSkeleton />
        <ListSkeleton />
      </Page>
    )
  }
  // A not-found answer for the active season means that none is running, so it isn't reported as a
  // failure. The ranking's error comes first, then the season list's. The message shows only
  // without ranking data, so a failed season list doesn't cover a ranking that was read.
  const failure = ranking.error ?? seasons.error ?? (isNotFound(active.error) ? null : active.error)
  const readAgain = () => {
    // The `isError` test matters for the ranking: `refetch` ignores `enabled`, so an unconditional
    // call would request a ranking even with no season in view. A query still waiting for its id
    // isn't in the error state and is skipped.
    for (const read of [seasons, active, ranking]) if (read.isError) void read.refetch()
  }
  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        icon={Trophy}
        title={t('seasons.leaderboard')}
        actions={
          <Select
            value={inView}
            onValueChange={setChosen}
            placeholder={t('seasons.selectSeason')}
            options={(seasons.data ?? []).map(({ id, name, nameAr, status }) => ({
              value: id,
              label: (
                <span className="flex items-center gap-1.5">
                  <bdi className="truncate">{localized(name, nameAr)}</bdi>
                  {status === 'active' && (
                    <Star
                      role="img"
                      aria-label={t('seasons.status.active')}
                      className="size-3.5 shrink-0 fill-current text-success"
                    />
                  )}
                </span>
              ),
            }))}
            aria-label={t('seasons.selectSeason')}
            triggerTestId="select-season"
          />
        }
      />
      {season && <SeasonCard season={season} id={inView} />}
      {season === undefined && active.isLoading && <SeasonSkeleton />}
      <Section title={t('seasons.topPlayers')}>
        {failure !== null && ranking.data === undefined && !ranking.isLoading && (
          <QueryErrorState error={failure} onRetry={readAgain} />
        )}
        {ranking.isLoading && <ListSkeleton rows={5} />}
        {ranking.data?.leaderboard.length === 0 && (
          <EmptyState
            icon={Trophy}
            title={t('seasons.noPlayers')}
            description={t('seasons.beFirst')}
            action={season?.status === 'active' ? playOffer : undefined}
          />
        )}
        {ranking.data && ranking.data.leaderboard.length > 0 && (
          <ListCard tabIndex={0} className="max-h-125 overflow-y-auto *:shrink-0">
            {ranking.data.leaderboard.map((entry) => (
              <SeasonRow key={entry.id} entry={entry} />
            ))}
          </ListCard>
        )}
      </Section>
      <Button
        variant="outline"
        onClick={() => navigate('/leaderboard')}
        className="self-center"
        data-testid="button-view-alltime"
      >
        {t('seasons.viewAllTime')}
      </Button>
    </Page>
  )
}

/** As high as the card with the player's own figures. */
const SeasonSkeleton = () => <Skeleton className="h-84.75 rounded-lg lg:h-69" />

/**
 * A status that isn't listed gets the secondary badge, and its raw text is the fallback for the
 * label.
 */
const statusLooks: Readonly<Record<string, ComponentProps<typeof Badge>['variant']>> = { active: 'success', upcoming: 'info' }

/**
 * `id` is the season in view and `season` the one there is data for; they differ while the active
 * season stands in for a pick still loading. The own figures appear only when both agree, so one
 * season's figures never stand under another's name.
 */
function SeasonCard({ season, id }: { season: Season; id: string }) {
  const { t, textOr, language, localized } = useI18n()
  const { name, nameAr, status, startDate, endDate } = season
  // `Date.now` is passed uncalled, so React runs it once at mounting. The count of remaining days
  // then stays put across renders instead of reading the clock each time.
  const [openedAt] = useState(Date.now)
  return (
    <Card>
      <CardContent className="flex flex-col gap-4">
        <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
          <h2 className="flex flex-wrap items-center gap-2 text-lg font-semibold">
            <bdi>{localized(name, nameAr)}</bdi>
            <Badge variant={statusLooks[status] ?? 'secondary'}>{textOr(`seasons.status.${status}`, status)}</Badge>
          </h2>
          {status === 'active' && (
            <p className="text-sm font-medium">
              <bdi className="tabular">{daysRemaining(endDate, openedAt)}</bdi> {t('seasons.daysRemaining')}
            </p>
          )}
        </div>
        <p className="flex items-center gap-1.5 text-sm text-muted-foreground">
          <CalendarDays className="size-4" aria-hidden />
          {`${shortDate(startDate, language)} - ${shortDate(endDate, language)}`}
        </p>
        {id === season.id && <OwnFigures id={id} />}
      </CardContent>
    </Card>
  )
}

/**
 * Reads the player's own figures for the season and, once there are any, adds them as a section
 * under the card's dates.
 */
function OwnFigures({ id }: { id: string }) {
  const { t, language } = useI18n()
  const { user } = useAuth()
  const money = useBalanceText(localeOf(language))
  // Visitors who aren't signed in have no figures of their own, so no request is made for them.
  const { data: stats, isLoading } = useQuery({ ...ownSeasonStatsQuery(id), enabled: user !== null })
  // A disabled query isn't loading, so a visitor without an account passes this line and ends at
  // the next one instead of seeing a lasting skeleton. The height stands in for the section, to
  // limit the jump when the figures arrive.
  if (isLoading) return <Skeleton className="h-40.75 lg:h-25" />
  // Covers a disabled or failed read and a player with no games this season. It also means that
  // the win rate below is never worked out over 0 games.
  if (stats === undefined || stats.gamesPlayed === 0) return null
  return (
    <section className="flex flex-col gap-2 border-t pt-4">
      <h3 className="text-sm font-semibold">{t('seasons.yourStats')}</h3>
      <dl className="grid grid-cols-2 gap-2 lg:grid-cols-4 *:border-0 *:bg-muted">
        <FigureTile label={t('profile.wins')}>{stats.gamesWon}</FigureTile>
        <FigureTile label={t('profile.winRate')}>{`${winRate(stats.gamesWon, stats.gamesPlayed)}%`}</FigureTile>
        <FigureTile label={t('profile.streak')}>{stats.longestWinStreak}</FigureTile>
        <FigureTile label={t('profile.earnings')}>{money(stats.totalEarnings)}</FigureTile>
      </dl>
    </section>
  )
}

/**
 * The medal here goes by the entry's own rank and not by the row's position, so two players
 * sharing rank 2 both get the second medal. Third place shows a trophy instead of the usual icon.
 */
function SeasonRow({ entry }: { entry: SeasonRankingEntry }) {
  const { t, language } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const money = useBalanceText(localeOf(language))
  // `winRate` is the figure from the answer and hides the imported function of the same name
  // within this component; the own figures above are the ones that call the function.
  const { id, rank, name, profilePicture, gamesWon, gamesPlayed, winRate, longestWinStreak, totalEarnings } = entry
  // `id` is the player's, set from `userId` when the entry was read, so it can be compared with
  // the signed-in user and used in the profile address.
  const isOwn = id === user?.id
  return (
    <ListRow
      onClick={() => navigate(apiPath`/player/${id}`)}
      className={isOwn ? 'bg-primary/8' : undefined}
      media={
        <span className="flex items-center gap-2 sm:gap-3">
          <RankMark place={rank} third={Trophy}>{`#${rank}`}</RankMark>
          <Avatar src={profilePicture} name={name} letters={([...name][0] ?? '').toLocaleUpperCase()} />
        </span>
      }
      title={
        <span className="flex flex-wrap items-center gap-1.5">
          <bdi>{name}</bdi>
          {isOwn && <Badge variant="outline">{t('common.you')}</Badge>}
        </span>
      }
      description={
        <span className="flex flex-wrap gap-x-2 sm:gap-x-3 [&_svg]:me-0.5 [&_svg]:inline [&_svg]:size-3">
          <span>
            <Sparkles aria-hidden />
            {`${gamesWon} ${t('seasons.wins')}`}
          </span>
          <bdi>
            <Target aria-hidden />
            {`${winRate}%`}
          </bdi>
          <bdi>
            <Flame aria-hidden />
            {longestWinStreak}
          </bdi>
        </span>
      }
      end={
        <span className="flex flex-col items-end">
          <Money tone="success" className="font-semibold">
            {money(totalEarnings)}
          </Money>
          <span className="text-xs text-muted-foreground">{`${gamesPlayed} ${t('seasons.games')}`}</span>
        </span>
      }
      data-testid={`leaderboard-entry-${rank}`}
    />
  )
}
