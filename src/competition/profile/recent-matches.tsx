/*
 * Lists a player's recent matches, fetched by player id, as rows with game, score, date and
 * result. The section moves from a skeleton to either an error with a retry or the list, and an
 * empty list gets a message of its own. A row's colours depend on the result, with a neutral look
 * for results that have none defined.
 */
import { useQuery } from '@tanstack/react-query'
import { ChevronRight, History } from 'lucide-react'
import { useGameLook } from '@/games/match/use-game-look'
import { usePlayOffer } from '@/challenges/use-play-offer'
import { playerMatchesQuery } from '@/competition/player-reads'
import type { PlayerMatchSummary } from '@/competition/player-records'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { shortDate } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { Badge } from '@/kit/badge'
import { ListCard, ListSkeleton } from '@/kit/list'
import { LongList } from '@/kit/long-list'
import { ListRow, Section } from '@/kit/page'

/**
 * Data takes precedence over an error, so a failed refetch leaves the earlier list in place. An
 * empty history offers a game to play only on the own profile; on somebody else's the action is
 * undefined. The offer's hook still runs in both cases, since hooks can't be called conditionally.
 */
export function RecentMatches({ playerId, isOwn }: { playerId: string; isOwn: boolean }) {
  const { t } = useI18n()
  const playOffer = usePlayOffer()
  const { data, error, refetch } = useQuery(playerMatchesQuery(playerId))
  return (
    <Section title={t('profile.recentMatches')}>
      {data === undefined && error === null && <ListSkeleton rows={3} />}
      {data === undefined && error !== null && (
        <ListCard>
          <QueryErrorState error={error} onRetry={() => void refetch()} />
        </ListCard>
      )}
      {data !== undefined && (
        <ListCard>
          {data.length === 0 && (
            <EmptyState icon={History} title={t('profile.noMatches')} action={isOwn ? playOffer : undefined} />
          )}
          <LongList items={data}>{(match) => <MatchRow key={match.id} match={match} />}</LongList>
        </ListCard>
      )}
    </Section>
  )
}

/**
 * Partial, because the result is plain text and may be something other than a win or a loss. The
 * row then uses muted colours and the secondary badge.
 */
const looks: Partial<Record<string, { color: string; badge: 'success' | 'destructive' }>> = {
  win: { color: 'bg-success/12 text-success', badge: 'success' },
  loss: { color: 'bg-destructive/12 text-destructive-text', badge: 'destructive' },
}

/**
 * The score is held left to right, so the first player's points stay on the left in right-to-left
 * languages too. A match without an end date leaves out both the date and the dot before it.
 */
function MatchRow({ match }: { match: PlayerMatchSummary }) {
  const { textOr, language } = useI18n()
  const { id, gameType, result, player1Score, player2Score, endedAt } = match
  const { name, icon } = useGameLook()(gameType)
  // A plain lookup would also find members that objects inherit, such as "constructor"; `hasOwn`
  // accepts just the two results listed above.
  const look = Object.hasOwn(looks, result) ? looks[result] : undefined
  return (
    <ListRow
      media={<GameTile game={gameType} icon={icon} color={look?.color ?? 'bg-muted text-muted-foreground'} />}
      title={<bdi>{name}</bdi>}
      description={
        <>
          <bdi dir="ltr" className="tabular">
            {player1Score} - {player2Score}
          </bdi>
          {endedAt && (
            <>
              {' • '}
              <bdi>{shortDate(endedAt, language)}</bdi>
            </>
          )}
        </>
      }
      end={
        <>
          <Badge variant={look?.badge ?? 'secondary'}>{textOr(`profile.${result}`, result)}</Badge>
          <ChevronRight className="size-4 text-muted-foreground rtl:-scale-x-100" aria-hidden />
        </>
      }
      data-testid={`row-match-${id}`}
    />
  )
}
