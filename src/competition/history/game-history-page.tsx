/*
 * Shows the signed-in player's matches, split into those still open and those completed or
 * cancelled. One query feeds everything: the finished matches give the figures at the top, and the
 * two filters narrow them to the list, its pages and the earnings. Filters and page number are
 * local state, and all else is worked out anew at each render by the history rules. The rows
 * receive the match, the player's id and the game's look, and judge the result from that player's
 * side.
 */
import { useQuery } from '@tanstack/react-query'
import { Gamepad2, History, type LucideIcon } from 'lucide-react'
import { useState } from 'react'
import { Link, useLocation } from 'wouter'
import { myChallengesQuery } from '@/challenges/challenge-reads'
import type { Challenge } from '@/challenges/challenge-records'
import { challengeResult, type ChallengeResult } from '@/challenges/challenge-result'
import { multiplayerGamesQuery } from '@/games/match/multiplayer-games'
import { useGameLook } from '@/games/match/use-game-look'
import { usePlayOffer } from '@/challenges/use-play-offer'
import { FigureTile } from '@/competition/figure-tile'
import {
  earnedIn,
  filterHistory,
  historyEarnings,
  historyFigures,
  historyOpponent,
  isFinished,
  stakeText,
} from '@/competition/history/history-rules'
import { apiPath } from '@/core/api/api-path'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { localDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { buildGameTypeCatalog, GAME_TYPE_ICONS } from '@/games/match/game-type-catalog'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { ListCard } from '@/kit/list'
import { Money } from '@/kit/money'
import { ListRow, Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { Spinner } from '@/kit/spinner'

/**
 * Paging happens in the browser, since the query already holds the whole list.
 */
const PAGE_SIZE = 20

/** The games to filter by, and how a match's game is called and drawn here. */
function useHistoryGames() {
  const { localized } = useI18n()
  const gameLook = useGameLook()
  // Before the games query has answered, the catalog is built from undefined, so the filter's
  // options may change once the page is already up.
  const catalog = buildGameTypeCatalog(useQuery(multiplayerGamesQuery).data)
  const options = Object.entries(catalog).map(([value, { name, nameAr }]) => ({ value, label: localized(name, nameAr) }))
  // The own-property test keeps a game type such as "constructor" from picking up something the
  // table merely inherits. A type without an icon gets the gamepad.
  const lookOf = (key: string): { icon: LucideIcon; name: string } => ({
    icon: (Object.hasOwn(GAME_TYPE_ICONS, key) && GAME_TYPE_ICONS[key]) || Gamepad2,
    name: gameLook(key).name,
  })
  return { options, lookOf }
}

export default function GameHistoryPage() {
  const { t } = useI18n()
  const { user } = useAuth()
  const userId = user?.id ?? ''
  const playOffer = usePlayOffer()
  const [game, setGame] = useState('all')
  const [result, setResult] = useState('all')
  // The page asked for, counted from 1. It can lie beyond the end of the list, so read the clamped
  // value below instead.
  const [page, setPage] = useState(1)
  const { data: challenges, error, refetch } = useQuery(myChallengesQuery)
  const { options, lookOf } = useHistoryGames()

  const header = <PageHeader back={<BackButton />} icon={History} title={t('gameHistory.title')} />
  // The test is for missing data, not for an error: when a later refetch fails, the matches loaded
  // before stay on screen. The error view therefore appears only if nothing was ever loaded.
  if (challenges === undefined) {
    return (
      <Page>
        {header}
        {error === null ? (
          <Spinner className="m-auto my-24 size-8" />
        ) : (
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        )}
      </Page>
    )
  }

  const finished = challenges.filter(isFinished)
  // Whatever is neither completed nor cancelled lands here, including a match that still waits for
  // an opponent. The filters do not touch these.
  const running = challenges.filter((challenge) => !isFinished(challenge))
  const shown = filterHistory(finished, { game, result }, userId)
  // 41 matches make 3 pages, the last with a single row. An empty list still counts as 1 page, so
  // the current page cannot drop to 0.
  const pages = Math.max(1, Math.ceil(shown.length / PAGE_SIZE))
  // When a refetch shortens the list, page may point past the end, and without the clamp the slice
  // would be empty. The buttons count from this value, so one press of "previous" moves on from
  // the page that is really shown.
  const current = Math.min(page, pages)
  // Counted over all finished matches, so these figures stay put while the filters change. The
  // earnings tile beside them follows the filtered list.
  const figures = historyFigures(finished, userId)
  // Wraps a setter so that a new choice also returns to the first page. Otherwise a player on page
  // 3 would land in the middle of the new list.
  const filter = (change: (value: string) => void) => (value: string) => {
    change(value)
    setPage(1)
  }

  // The wrapped setter has already reset the page, so the second filter can be set directly. The
  // empty state offers this only if finished matches exist. With none at all, clearing filters
  // would reveal nothing, and the offer to play takes its place.
  const showAll = () => {
    filter(setGame)('all')
    setResult('all')
  }

  return (
    <Page>
      {header}
      <dl className="grid grid-cols-2 gap-3 sm:grid-cols-4 xl:grid-cols-5">
        <FigureTile label={t('gameHistory.games')}>{figures.games}</FigureTile>
        <FigureTile label={t('gameHistory.wins')}>
          <span className="text-success">{figures.wins}</span>
        </FigureTile>
        <FigureTile label={t('gameHistory.losses')}>
          <span className="text-destructive-text">{figures.losses}</span>
        </FigureTile>
        <FigureTile label={t('gameHistory.winRate')}>{`${figures.winRate}%`}</FigureTile>
        <FigureTile label={t('gameHistory.earnings')} className="max-xl:col-span-full">
          <Earnings shown={shown} userId={userId} />
        </FigureTile>
      </dl>
      {running.length > 0 && (
        <Section
          title={
            <span className="flex items-center gap-2">
              <span className="size-2 rounded-full bg-success motion-safe:animate-pulse" aria-hidden />
              {t('gameHistory.activeGames')}
            </span>
          }
        >
          <ListCard>
            {running.map((challenge) => (
              <RunningRow key={challenge.id} challenge={challenge} userId={userId} look={lookOf(challenge.gameType)} />
            ))}
          </ListCard>
        </Section>
      )}
      <Section
        title={t('gameHistory.completedGames') + (shown.length < finished.length ? ` (${shown.length}/${finished.length})` : '')}
        actions={
          <>
            <Select
              value={game}
              onValueChange={filter(setGame)}
              placeholder={t('gameHistory.game')}
              aria-label={t('gameHistory.game')}
              className="w-[10rem]"
              options={[{ value: 'all', label: t('gameHistory.allGames') }, ...options]}
            />
            <Select
              value={result}
              onValueChange={filter(setResult)}
              placeholder={t('gameHistory.result')}
              aria-label={t('gameHistory.result')}
              className="w-[10rem]"
              options={[
                { value: 'all', label: t('gameHistory.all') },
                { value: 'win', label: t('gameHistory.wins') },
                { value: 'loss', label: t('gameHistory.losses') },
                { value: 'draw', label: t('gameHistory.draws') },
              ]}
            />
          </>
        }
      >
        {shown.length === 0 ? (
          <EmptyState
            icon={Gamepad2}
            title={t('gameHistory.noGames')}
            action={finished.length > 0 ? { label: t('challenges.clearFilter'), onClick: showAll } : playOffer}
          />
        ) : (
          <ListCard tabIndex={0} className="max-h-[60vh] overflow-y-auto">
            {shown.slice((current - 1) * PAGE_SIZE, current * PAGE_SIZE).map((challenge) => (
              <FinishedRow key={challenge.id} challenge={challenge} userId={userId} look={lookOf(challenge.gameType)} />
            ))}
          </ListCard>
        )}
        {shown.length > PAGE_SIZE && (
          <nav className="flex items-center justify-center gap-4" aria-label={t('gameHistory.completedGames')}>
            <Button variant="outline" size="sm" disabled={current === 1} onClick={() => setPage(current - 1)}>
              {t('common.previous')}
            </Button>
            <bdi className="tabular text-sm">{`${current} / ${pages}`}</bdi>
            <Button variant="outline" size="sm" disabled={current === pages} onClick={() => setPage(current + 1)}>
              {t('common.next')}
            </Button>
          </nav>
        )}
      </Section>
    </Page>
  )
}

/**
 * Sums up the whole filtered list, not just the visible page. Dollars and coins cannot be added
 * together, so each currency gets an amount of its own: 19 won in dollars and 5 lost in coins
 * stand side by side.
 */
function Earnings({ shown, userId }: { shown: readonly Challenge[]; userId: string }) {
  const sums = historyEarnings(shown, userId)
  // An empty list would leave the tile blank, so a zero in dollars is put in. The map is made anew
  // by each call, so changing it here affects nobody else.
  if (sums.size === 0) sums.set('', 0)
  return (
    <span className="inline-flex flex-wrap gap-x-3">
      {[...sums].map(([currency, sum]) => (
        <Money key={currency} tone={sum < 0 ? 'destructive' : 'success'}>
          {stakeText(sum, currency, sum < 0 ? '-' : '+')}
        </Money>
      ))}
    </span>
  )
}

/**
 * The page resolves the look once per row and hands it in, which keeps the rows free of the games
 * query.
 */
interface HistoryRowProps {
  challenge: Challenge
  userId: string
  look: { icon: LucideIcon; name: string }
}

/**
 * The whole row leads back into the match. An opponent's name may still be empty here, as nobody
 * need have joined yet, and dots take its place. The stake carries no sign, because nothing has
 * been won or lost so far.
 */
function RunningRow({ challenge, userId, look }: HistoryRowProps) {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const { id, gameType, betAmount, currencyType } = challenge
  return (
    <ListRow
      onClick={() => navigate(apiPath`/challenge/${id}/play`)}
      media={<GameTile game={gameType} icon={look.icon} color="bg-muted" />}
      title={look.name}
      description={
        <>
          vs <bdi>{historyOpponent(challenge, userId).name || '...'}</bdi>
        </>
      }
      end={
        <span className="flex flex-col items-end gap-1">
          <Money className="font-semibold">{stakeText(betAmount, currencyType)}</Money>
          <Badge variant="success">{t('gameHistory.live')}</Badge>
        </span>
      }
    />
  )
}

/**
 * The satisfies clause makes the build fail when a result has no entry here. "as const" keeps the
 * labels and variants as literals, which the translation and the badge need for their types.
 */
const results = {
  win: { label: 'gameHistory.win', badge: 'success', tile: 'bg-success/12 text-success' },
  loss: { label: 'gameHistory.loss', badge: 'destructive', tile: 'bg-destructive/12 text-destructive-text' },
  draw: { label: 'gameHistory.draw', badge: 'secondary', tile: 'bg-muted' },
  cancelled: { label: 'gameHistory.cancelled', badge: 'outline', tile: 'bg-muted' },
} as const satisfies Record<ChallengeResult, object>

/**
 * The opponent's name is a link only if there is an id to link to. A missing name shows a question
 * mark, since in a finished match nobody is expected any more.
 */
function FinishedRow({ challenge, userId, look }: HistoryRowProps) {
  const { t, language } = useI18n()
  const { gameType, createdAt } = challenge
  const opponent = historyOpponent(challenge, userId)
  // The lookup needs the result from this player's side: the same match reads as a win for one and
  // a loss for the other.
  const { label, badge, tile: tint } = results[challengeResult(challenge, userId)]
  const when = { month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const
  return (
    <ListRow
      media={<GameTile game={gameType} icon={look.icon} color={tint} />}
      title={
        <span className="flex flex-wrap items-center gap-2">
          {look.name} <Badge variant={badge}>{t(label)}</Badge>
        </span>
      }
      description={
        <>
          vs{' '}
          {opponent.id === null ? (
            <bdi>{opponent.name || '?'}</bdi>
          ) : (
            <Link
              href={apiPath`/player/${opponent.id}`}
              className="font-medium text-foreground underline-offset-4 hover:underline"
            >
              <bdi>{opponent.name || '?'}</bdi>
            </Link>
          )}
          {' · '}
          <span className="inline-block">{localDate(createdAt, language, when)}</span>
        </>
      }
      end={<Earned challenge={challenge} userId={userId} />}
    />
  )
}

/** What the match adds to the sum above the list. A stake that came back is shown without a sign. */
function Earned({ challenge, userId }: { challenge: Challenge; userId: string }) {
  const { betAmount, currencyType } = challenge
  const earned = earnedIn(challenge, userId)
  // With a stake of 10, earnings of 9 show as +9 and a loss of 10 as -10. A draw or a cancelled
  // match earns 0 and shows the plain 10. The negative number may be passed on as it is, because
  // stakeText drops its sign and puts the given one in front.
  const [sum, sign, tone] =
    earned === 0 ? ([betAmount, '', undefined] as const) : earned > 0 ? ([earned, '+', 'success'] as const) : ([earned, '-', 'destructive'] as const)
  return (
    <Money tone={tone} className="font-semibold">
      {stakeText(sum, currencyType, sign)}
    </Money>
  )
}
