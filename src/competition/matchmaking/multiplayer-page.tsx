import { useQuery } from '@tanstack/react-query'
import { Mail, Zap } from 'lucide-react'
import { useLocation } from 'wouter'
import { useGameLook } from '@/games/match/use-game-look'
import { MatchFoundDialog } from '@/competition/matchmaking/match-found-dialog'
import {
  type AwaitedFriend,
  matchGameKey,
  matchGamePath,
  type MatchmakingStatus,
  matchmakingGamesQuery,
  type MultiplayerMatch,
} from '@/competition/matchmaking/matchmaking-records'
import { FriendCard, RandomCard, SearchingCard } from '@/competition/matchmaking/opponent-cards'
import { useChosenGame } from '@/competition/matchmaking/use-chosen-game'
import { type Matchmaking, useMatchmaking } from '@/competition/matchmaking/use-matchmaking'
import { freeGameKey } from '@/core/notifications/game-start'
import { personName } from '@/core/records/person-name'
import { useAuth } from '@/core/session/auth-provider'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { localDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { Choice } from '@/kit/choice'
import { IconTile } from '@/kit/icon-tile'
import { ListCard } from '@/kit/list'
import { ListRow, Page, PageHeader, Section } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Spinner } from '@/kit/spinner'
import { toast } from '@/kit/toast-manager'

export default function MultiplayerPage() {
  const { t } = useI18n()
  const [, navigate] = useLocation()
  const games = useQuery(matchmakingGamesQuery)
  const { game, choose } = useChosenGame(games.data ?? [])
  const gameLook = useGameLook()
  const matchmaking = useMatchmaking()
  const { search, status, statusError } = matchmaking

  const open = (match: MultiplayerMatch) => {
    const path = matchGamePath(match, games.data ?? [])
    if (path === null) return toast({ variant: 'destructive', title: t('common.error'), description: t('common.error') })
    matchmaking.closeFound()
    navigate(path)
  }
  return (
    <Page>
      <PageHeader
        icon={Zap}
        title={<span data-testid="text-multiplayer-title">{t('multiplayer.title')}</span>}
        description={t('multiplayer.subtitle')}
        actions={
          <Badge variant="success" className="max-sm:hidden">
            <span className="size-2 rounded-full bg-success motion-safe:animate-pulse" aria-hidden />
            {`${status?.queueCount ?? 0} ${t('multiplayer.inQueue')}`}
          </Badge>
        }
      />
      {status && status.activeMatches.length > 0 && (
        <RunningMatches matches={status.activeMatches} gameOf={(match) => matchGameKey(match, games.data ?? [])} onOpen={open} />
      )}
      {status && status.pendingInvites.length > 0 && <Invitations status={status} matchmaking={matchmaking} />}
      {search.awaited && <AwaitedAnswer friend={search.awaited} />}
      {/* As high as the games, so that nothing below moves when they are there. */}
      {games.isPending && <Skeleton className="h-51.5 rounded-lg sm:h-36 lg:h-20.5" />}
      {games.data && (
        <Choice
          label={t('multiplayer.selectGame')}
          chosen={game?.id ?? ''}
          onChoose={choose}
          columns="grid-cols-2 sm:grid-cols-3 lg:grid-cols-5"
          hasPictures
          options={games.data.map(({ id, name }) => {
            const key = freeGameKey(name) ?? name
            return {
              value: id,
              label: freeGameKey(name) ? gameLook(key).name : name,
              icon: <GameTile game={key} {...gameLook(key)} />,
              testId: `button-game-${key}`,
            }
          })}
          data-testid="select-game"
        />
      )}
      {games.data === undefined && games.error !== null && (
        <QueryErrorState compact error={games.error} onRetry={() => void games.refetch()} />
      )}
      {search.searchingSince !== null ? (
        <SearchingCard since={search.searchingSince} matchmaking={matchmaking} />
      ) : (
        <div className="grid items-start gap-4 lg:grid-cols-2">
          <RandomCard gameId={game?.id ?? ''} matchmaking={matchmaking} />
          <FriendCard gameId={game?.id ?? ''} gameName={game?.name ?? ''} matchmaking={matchmaking} />
        </div>
      )}
      {status === undefined && statusError !== null && (
        <QueryErrorState compact error={statusError} onRetry={matchmaking.readAgain} />
      )}
      <MatchFoundDialog match={search.found} onClose={matchmaking.closeFound} onStart={open} />
    </Page>
  )
}

function Invitations({ status, matchmaking: { accept, decline } }: { status: MatchmakingStatus; matchmaking: Matchmaking }) {
  const { t, localized, language } = useI18n()
  return (
    <Section title={t('multiplayer.pendingInvites')} description={t('multiplayer.pendingInvitesDesc')}>
      <ListCard>
        {status.pendingInvites.map((invitation) => {
          const { id, createdAt, friend, game, gameAr } = invitation
          return (
            <ListRow
              key={id}
              media={
                <IconTile>
                  <Mail className="size-5" aria-hidden />
                </IconTile>
              }
              title={game === '' ? t('multiplayer.gameInvite') : t('multiplayer.invitesYouTo', { name: friend, game: localized(game, gameAr) })}
              description={localDate(createdAt, language, { hour: '2-digit', minute: '2-digit' })}
              end={
                <>
                  <Button
                    variant="outline"
                    size="sm"
                    disabled={decline.isBusy}
                    onClick={() => decline.run(id)}
                    data-testid={`button-decline-${id}`}
                  >
                    {t('common.decline')}
                  </Button>
                  <Button size="sm" disabled={accept.isBusy} onClick={() => accept.run(invitation)} data-testid={`button-accept-${id}`}>
                    {t('common.accept')}
                  </Button>
                </>
              }
              className="max-sm:flex-wrap max-sm:*:last:basis-full max-sm:*:last:justify-end"
              data-testid={`invite-${id}`}
            />
          )
        })}
      </ListCard>
    </Section>
  )
}

function AwaitedAnswer({ friend: { name, game } }: { friend: AwaitedFriend }) {
  const { t } = useI18n()
  const gameLook = useGameLook()
  const key = freeGameKey(game)
  return (
    // Sticky: the friend was chosen further down the page.
    <ListCard className="sticky top-[calc(var(--frame-top)+0.5rem)] z-10">
      <ListRow
        media={<Spinner className="size-5 text-primary-text" aria-hidden />}
        title={t('multiplayer.waitingForFriend', { name, game: key ? gameLook(key).name : game })}
        role="status"
        data-testid="awaited-friend"
      />
    </ListCard>
  )
}

interface RunningMatchesProps {
  matches: readonly MultiplayerMatch[]
  /** The key of a match's game. */
  gameOf: (match: MultiplayerMatch) => string
  onOpen: (match: MultiplayerMatch) => void
}

function RunningMatches({ matches, gameOf, onOpen }: RunningMatchesProps) {
  const { t, language } = useI18n()
  const gameLook = useGameLook()
  const ownName = personName(useAuth().user)
  const opponentOf = ({ players }: MultiplayerMatch) => players.find(({ name }) => name !== ownName)?.name
  const when = { dateStyle: 'medium', timeStyle: 'short' } as const
  return (
    <Section title={t('multiplayer.activeMatches')}>
      <ListCard>
        {matches.map((match) => (
          <ListRow
            key={match.id}
            media={<GameTile game={gameOf(match)} {...gameLook(gameOf(match))} />}
            title={
              <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
                <bdi>{opponentOf(match) || gameLook(gameOf(match)).name}</bdi>
                <Badge variant="info">{t('multiplayer.inProgress')}</Badge>
              </span>
            }
            description={localDate(match.startedAt, language, when)}
            end={
              <Button size="sm" onClick={() => onOpen(match)} data-testid={`button-play-${match.id}`}>
                {t('multiplayer.play')}
              </Button>
            }
            data-testid={`match-${match.id}`}
          />
        ))}
      </ListCard>
    </Section>
  )
}
