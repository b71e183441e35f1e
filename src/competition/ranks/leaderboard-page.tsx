/*
 * Shows the all-players leaderboard with filters for game and period and a tab for each measure.
 * The page holds the three choices as state, and together they form the query for the ranking, so
 * changing one leads to another cached list. The measure also goes to the own-rank card, which
 * reads its figure separately, and to the rows, which pick their closing number by it. A row leads
 * to that player's profile.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { CalendarDays, Gem, Trophy } from 'lucide-react'
import { useState } from 'react'
import { Link, useLocation } from 'wouter'
import { multiplayerGamesQuery } from '@/games/match/multiplayer-games'
import { usePlayOffer } from '@/challenges/use-play-offer'
import { ownRankQuery } from '@/competition/player-reads'
import { RankMark } from '@/competition/ranks/rank-mark'
import { type LeaderboardEntry, leaderboardQuery, type RankingSort } from '@/competition/ranks/ranking-records'
import { apiPath } from '@/core/api/api-path'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { TableSkeleton } from '@/core/parts/skeletons'
import { localeOf } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { buildGameTypeCatalogWithAll } from '@/games/match/game-type-catalog'
import { Avatar } from '@/kit/avatar'
import { Badge } from '@/kit/badge'
import { Button, buttonVariants } from '@/kit/button'
import { Card, CardContent } from '@/kit/card'
import { cn } from '@/kit/cn'
import { ListCard } from '@/kit/list'
import { ListRow, Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'
import { tints } from '@/kit/tints'

/**
 * The keys are the tab values and the sort values sent with the query, and their order is the
 * order of the tabs. A new measure needs an entry here, in `RankingSort` and in the figures of a
 * row.
 */
const SORTS = { wins: 'leaderboard.byWins', earnings: 'leaderboard.byEarnings', streak: 'leaderboard.byStreak' } as const
/**
 * Tabs report their value as plain text; this check narrows it before it enters the state.
 * `hasOwn` keeps inherited names such as "toString" from passing.
 */
const isSort = (value: string): value is RankingSort => Object.hasOwn(SORTS, value)

/**
 * There is one tab panel, whose value follows the chosen sort, so it always belongs to the open
 * tab and its content is written once. Inside it, an error shows only while there is no list, so a
 * failed refetch doesn't remove rows already read.
 */
export default function LeaderboardPage() {
  const { t, localized } = useI18n()
  const playOffer = usePlayOffer()
  const [sortBy, setSortBy] = useState<RankingSort>('wins')
  const [game, setGame] = useState('all')
  const [period, setPeriod] = useState('all')
  const { data: games } = useQuery(multiplayerGamesQuery)
  // "all" exists for the select boxes, which need a value for that option. In the query it becomes
  // undefined, which drops out when the key is hashed: wins with both filters on "all" shares its
  // cache entry with a choice of `sortBy` alone.
  const unlessAll = (choice: string) => (choice === 'all' ? undefined : choice)
  // Each combination of the three choices has its own cache entry. One that hasn't been read
  // starts without data, so the skeleton replaces the old rows instead of leaving them under the
  // new heading.
  const ranking = useQuery(leaderboardQuery({ sortBy, gameType: unlessAll(game), period: unlessAll(period) }))

  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        title={t('leaderboard.title')}
        actions={
          <Link href="/seasons" className={buttonVariants({ variant: 'secondary' })} data-testid="link-seasons">
            <CalendarDays aria-hidden /> {t('seasons.leaderboard')}
          </Link>
        }
      />
      <OwnRank sortBy={sortBy} />
      <div className="grid gap-2 sm:grid-cols-2">
        <Select
          value={game}
          onValueChange={setGame}
          placeholder={t('leaderboard.selectGame')}
          options={Object.entries(buildGameTypeCatalogWithAll(games)).map(([value, { name, nameAr, icon: Icon, color }]) => ({
            value,
            label: (
              <span className="flex items-center gap-2">
                <span className={cn('flex size-6 shrink-0 items-center justify-center rounded-md', color)} aria-hidden>
                  <Icon className="size-4" />
                </span>
                <bdi>{localized(name, nameAr)}</bdi>
              </span>
            ),
          }))}
          aria-label={t('leaderboard.selectGame')}
          triggerTestId="select-game-type"
        />
        <Select
          value={period}
          onValueChange={setPeriod}
          options={[
            { value: 'all', label: t('leaderboard.allTime') },
            { value: 'weekly', label: t('leaderboard.thisWeek') },
            { value: 'monthly', label: t('leaderboard.thisMonth') },
          ]}
          aria-label={t('leaderboard.period')}
          triggerTestId="select-time-period"
        />
      </div>
      <Tabs value={sortBy} onValueChange={(value) => isSort(value) && setSortBy(value)}>
        <TabsList>
          {Object.entries(SORTS).map(([sort, label]) => (
            <TabsTrigger key={sort} value={sort} data-testid={`tab-${sort}`}>
              {t(label)}
            </TabsTrigger>
          ))}
        </TabsList>
        <TabsContent value={sortBy}>
          <Section
            title={t('leaderboard.topPlayers')}
            actions={ranking.data && <Badge variant="secondary">{`${ranking.data.length} ${t('leaderboard.players')}`}</Badge>}
          >
            {ranking.data === undefined && ranking.error === null && <TableSkeleton />}
            {ranking.data === undefined && ranking.error !== null && (
              <QueryErrorState compact error={ranking.error} onRetry={() => void ranking.refetch()} />
            )}
            {ranking.data?.length === 0 && (
              <EmptyState
                icon={Trophy}
                title={t('leaderboard.noPlayers')}
                description={t('leaderboard.beFirst')}
                action={playOffer}
              />
            )}
            {ranking.data && ranking.data.length > 0 && (
              <ListCard tabIndex={0} className="max-h-125 overflow-y-auto *:shrink-0">
                {ranking.data.map((entry, index) => (
                  <PlayerRow key={entry.id} entry={entry} place={index + 1} sortBy={sortBy} isOneGame={game !== 'all'} />
                ))}
              </ListCard>
            )}
          </Section>
        </TabsContent>
      </Tabs>
    </Page>
  )
}

/**
 * Follows the chosen measure but not the game or the period, which it isn't given. A failed read
 * shows no message here: without data the rank is 0 and the card disappears.
 */
function OwnRank({ sortBy }: { sortBy: RankingSort }) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  // The card keeps its place while the rank by another measure is read.
  const { data: rank = 0, isLoading } = useQuery({ ...ownRankQuery(sortBy), placeholderData: keepPreviousData })
  // Must come before the test for 0, since the rank defaults to 0 during the first read as well.
  // After a switch of measure the previous rank counts as data, so this skeleton doesn't return.
  if (isLoading) return <Skeleton className="h-22 rounded-lg" />
  // 0 stands for a player without a rank, as well as for a rank that couldn't be read.
  if (rank === 0) return null
  return (
    <Card>
      <CardContent className="flex items-center justify-between gap-4">
        <div>
          <p className="text-sm text-muted-foreground">{t('leaderboard.yourRank')}</p>
          <p className="text-xl font-semibold">
            <bdi className="tabular">{`#${rank}`}</bdi>
          </p>
        </div>
        <Button variant="outline" onClick={() => navigate('/profile')} data-testid="button-view-profile">
          {t('leaderboard.viewProfile')}
        </Button>
      </CardContent>
    </Card>
  )
}

interface PlayerRowProps {
  entry: LeaderboardEntry
  /** From 1, by the row. */
  place: number
  /**
   * Chooses which of the three figures closes the row.
   */
  sortBy: RankingSort
  /**
   * True while the list is filtered to a single game; it changes which count of wins the row
   * shows.
   */
  isOneGame: boolean
}

/**
 * The medal goes by the row's position, while the text beside or behind it is the rank from the
 * answer. A player in the second row with rank 1 therefore gets the second medal, labelled "1" for
 * screen readers. From the fourth row on, that rank is what is drawn.
 */
function PlayerRow({ entry, place, sortBy, isOneGame }: PlayerRowProps) {
  const { t, language } = useI18n()
  const { user } = useAuth()
  const [, navigate] = useLocation()
  const { id, rank, name, profilePicture, vipLevel, gamesPlayed, winRate } = entry
  // Tints the signed-in player's row and adds the "you" badge. With nobody signed in, the
  // comparison is against undefined.
  const isOwn = id === user?.id
  // Groups digits as the current language does, so 12500 reads "12,500" in American English.
  const written = (figure: number) => new Intl.NumberFormat(localeOf(language)).format(figure)
  // Built for all three measures and then indexed by `sortBy`, so a measure missing here fails
  // type checking at the lookup. Only the wins depend on the game filter; earnings and streak come
  // from the same fields either way.
  const figures = {
    wins: written(isOneGame ? entry.gameWon : entry.gamesWon),
    earnings: written(entry.totalEarnings),
    streak: String(entry.longestWinStreak),
  }
  return (
    <ListRow
      onClick={() => navigate(apiPath`/player/${id}`)}
      className={isOwn ? 'bg-primary/8' : undefined}
      media={
        <span className="flex items-center gap-2 sm:gap-3">
          <RankMark place={place}>{String(rank)}</RankMark>
          <Avatar src={profilePicture} name={name} letters={[...name][0] ?? ''} />
        </span>
      }
      title={
        <span className="flex flex-wrap items-center gap-1.5">
          <bdi>{name}</bdi>
          {vipLevel > 0 && (
            <Badge className={tints.amber.soft}>
              <Gem aria-hidden /> VIP
            </Badge>
          )}
          {isOwn && <Badge variant="outline">{t('common.you')}</Badge>}
        </span>
      }
      description={
        <>
          {`${gamesPlayed} ${t('leaderboard.games')}`}
          <span className="max-sm:hidden">{` · ${winRate}% ${t('leaderboard.winRate')}`}</span>
        </>
      }
      end={<bdi className="tabular text-base font-semibold">{figures[sortBy]}</bdi>}
      data-testid={`row-player-${id}`}
    />
  )
}
