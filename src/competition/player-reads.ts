import { queryOptions } from '@tanstack/react-query'
import { type PlayerMatchSummary, type PlayerStats, readPlayerMatch, readPlayerStats } from '@/competition/player-records'
import { namesReadsOf } from '@/core/api/changed-reads'
import { numberOf, readList, recordOf } from '@/core/records/read-values'

/** The signed-in player's own record, on the home page and the profile. */
export const ownStatsQuery = queryOptions<unknown, Error, PlayerStats>({
  queryKey: ['/api/me/stats'],
  select: readPlayerStats,
})

export const playerStatsQuery = (id: string) =>
  queryOptions<unknown, Error, PlayerStats>({ queryKey: ['/api/player', id, 'stats'], select: readPlayerStats })

const readMatches = (answer: unknown) => readList(answer, readPlayerMatch)

export const playerMatchesQuery = (id: string) =>
  queryOptions<unknown, Error, PlayerMatchSummary[]>({ queryKey: ['/api/player', id, 'matches'], select: readMatches })

/** The signed-in player's rank, by wins unless `sortBy` names another measure; 0 for a player without one. */
export const ownRankQuery = (sortBy?: string) =>
  queryOptions<unknown, Error, number>({
    queryKey: ['/api/me/rank', { sortBy }],
    select: (answer) => numberOf(recordOf(answer).rank),
  })

namesReadsOf('figures', [ownStatsQuery.queryKey, ['/api/player']])
