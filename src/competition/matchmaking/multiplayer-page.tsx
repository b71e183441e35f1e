import { useQuery } from '@tanstack/react-query'
import { Mail, Zap } from 'lucide-react'
import { useState } from 'react'
import { useLocation } from 'wouter'
import { useGameLook } from '@/challenges/use-game-look'
import { MatchFoundDialog } from '@/competition/matchmaking/match-found-dialog'
import {
  matchGameKey,
  matchGamePath,
  type MatchmakingStatus,
  matchmakingGamesQuery,
  type MultiplayerMatch,
} from '@/competition/matchmaking/matchmaking-records'
import { FriendCard, RandomCard, SearchingCard } from '@/competition/matchmaking/opponent-cards'
import { type Matchmaking, useMatchmaking } from '@/competition/matchmaking/use-matchmaking'
import { QueryErrorState } from '@/core/shared/query-error-state'
import { localDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { FormRow } from '@/kit/form-row'
import { ListCard } from '@/kit/list'
import { ListRow, Page, PageHeader, Section } from '@/kit/page'
import { Select } from '@/kit/select'
import { useToast } from '@/kit/toast'

export default function MultiplayerPage() {
  const { t } = useI18n()
  const { toast } = useToast()
  const [, navigate] = useLocation()
  const [gameId, setGameId] = useState('')
  const games = useQuery(matchmakingGamesQuery)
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
      <FormRow label={t('multiplayer.selectGame')} htmlFor="matchmaking-game" hint={t('multiplayer.selectGameDesc')}>
        <Select
          id="matchmaking-game"
          value={gameId}
          onValueChange={setGameId}
          placeholder={t('multiplayer.chooseGame')}
          options={(games.data ?? []).map(({ id, name }) => ({ value: id, label: name }))}
          triggerTestId="select-game"
        />
      </FormRow>
      {games.data === undefined && games.error !== null && (
        <QueryErrorState compact error={games.error} onRetry={() => void games.refetch()} />
      )}
      {search.searchingSince !== null ? (
        <SearchingCard since={search.searchingSince} matchmaking={matchmaking} />
      ) : (
        <div className="grid items-start gap-4 lg:grid-cols-2">
          <RandomCard gameId={gameId} matchmaking={matchmaking} />
          <FriendCard gameId={gameId} matchmaking={matchmaking} />
        </div>
      )}
      {status === undefined && statusError !== null && (
        <QueryErrorState compact error={statusError} onRetry={matchmaking.readAgain} />
      )}
      {status && status.pendingInvites.length > 0 && <Invitations status={status} matchmaking={matchmaking} />}
      {status && status.activeMatches.length > 0 && (
        <RunningMatches matches={status.activeMatches} gameOf={(match) => matchGameKey(match, games.data ?? [])} onOpen={open} />
      )}
      <MatchFoundDialog match={search.found} onClose={matchmaking.closeFound} onStart={open} />
    </Page>
  )
}

function Invitations({ status, matchmaking: { accept, decline } }: { status: MatchmakingStatus; matchmaking: Matchmaking }) {
  const { t, language } = useI18n()
  return (
    <Section title={t('multiplayer.pendingInvites')} description={t('multiplayer.pendingInvitesDesc')}>
      <ListCard>
        {status.pendingInvites.map(({ id, createdAt }) => (
          <ListRow
            key={id}
            media={
              <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-muted">
                <Mail className="size-5" aria-hidden />
              </span>
            }
            title={t('multiplayer.gameInvite')}
            description={localDate(createdAt, language, { hour: '2-digit', minute: '2-digit' })}
            end={
              <>
                <Button
                  variant="outline"
                  size="sm"
                  disabled={decline.isPending}
                  onClick={() => decline.run(id)}
                  data-testid={`button-decline-${id}`}
                >
                  {t('common.decline')}
                </Button>
                <Button size="sm" disabled={accept.isPending} onClick={() => accept.run(id)} data-testid={`button-accept-${id}`}>
                  {t('common.accept')}
                </Button>
              </>
            }
            data-testid={`invite-${id}`}
          />
        ))}
      </ListCard>
    </Section>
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
  const when = { dateStyle: 'medium', timeStyle: 'short' } as const
  return (
    <Section title={t('multiplayer.activeMatches')}>
      <ListCard>
        {matches.map((match) => (
          <ListRow
            key={match.id}
            media={<GameTile game={gameOf(match)} {...gameLook(gameOf(match))} />}
            title={<Badge variant="info">{t('multiplayer.inProgress')}</Badge>}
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
