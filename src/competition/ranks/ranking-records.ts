/*
 * Describes the ranking and season reads as query options and turns their untyped answers into
 * records. Each query names its key and a `select` that passes the raw answer through a reader,
 * and the exported types are derived from those readers. No fetch function is set here, so the
 * query client's default has to make the request from the key. Season entries are first reshaped
 * and then go through the same reader as the all-time ones.
 */
import { queryOptions } from '@tanstack/react-query'
import { personName } from '@/core/records/person-name'
import { numberOf, type Read, readList, recordOf, textOf, withId } from '@/core/records/read-values'

/**
 * Follows the reader below, so a field added there appears here without a second declaration.
 */
export type LeaderboardEntry = Read<typeof readEntry>

const readEntry = withId((player, id) => ({
  id,
  rank: numberOf(player.rank),
  name: personName(player),
  profilePicture: textOf(player.profilePicture),
  vipLevel: numberOf(player.vipLevel),
  gamesPlayed: numberOf(player.gamesPlayed),
  /** Percent. */
  winRate: numberOf(player.winRate),
  gamesWon: numberOf(player.gamesWon),
  /** In the chosen game. */
  gameWon: numberOf(player.gameWon),
  totalEarnings: numberOf(player.totalEarnings),
  longestWinStreak: numberOf(player.longestWinStreak),
}))

export type RankingSort = 'wins' | 'earnings' | 'streak'

interface RankingChoice {
  sortBy: RankingSort
  gameType?: string
  period?: string
}

/**
 * The whole choice is part of the key, which keeps lists for different filters apart in the cache.
 */
export const leaderboardQuery = (choice: RankingChoice) =>
  queryOptions<unknown, Error, LeaderboardEntry[]>({
    queryKey: ['/api/leaderboard', choice],
    // Runs on the cached answer, so the cache holds the raw response and not these records.
    select: (answer) => readList(answer, readEntry),
  })

export type Season = Read<typeof readSeason>

const readSeason = withId((season, id) => ({
  id,
  name: textOf(season.name),
  nameAr: textOf(season.nameAr),
  status: textOf(season.status),
  startDate: textOf(season.startDate),
  endDate: textOf(season.endDate),
}))

export type SeasonRankingEntry = Read<typeof readSeasonEntry>

/** An entry of a season keeps the player's name and picture in a record of its own. */
function readSeasonEntry(value: unknown) {
  const entry = recordOf(value)
  // The order of the spreads matters: fields of the entry override those of the user with the same
  // name, and the id is set last. It becomes the player's id instead of the entry's, which the
  // rows need for the profile link and for spotting the own row.
  return readEntry({ ...recordOf(entry.user), ...entry, id: entry.userId })
}

export const seasonsQuery = queryOptions<unknown, Error, Season[]>({
  queryKey: ['/api/seasons'],
  select: (answer) => readList(answer, readSeason),
})

export const activeSeasonQuery = queryOptions<unknown, Error, Season | null>({
  queryKey: ['/api/seasons/active'],
  // Null says the answer held no readable season, while undefined is left to mean "not read yet";
  // the season page tells the two apart to decide on its skeleton.
  select: (answer) => readSeason(answer) ?? null,
})

interface SeasonLeaderboard {
  season: Season | null
  leaderboard: SeasonRankingEntry[]
}

export const seasonLeaderboardQuery = (id: string) =>
  queryOptions<unknown, Error, SeasonLeaderboard>({
    queryKey: ['/api/seasons', id, 'leaderboard'],
    select: (answer) => {
      const { season, leaderboard } = recordOf(answer)
      // Both halves are read independently, so an unreadable season becomes null without costing
      // the list.
      return { season: readSeason(season) ?? null, leaderboard: readList(leaderboard, readSeasonEntry) }
    },
  })

type SeasonPlayerStats = Read<typeof readSeasonStats>

/**
 * Has no id to read, unlike the other records, so it is used directly as the `select` of the query
 * below.
 */
function readSeasonStats(answer: unknown) {
  const stats = recordOf(answer)
  return {
    gamesPlayed: numberOf(stats.gamesPlayed),
    gamesWon: numberOf(stats.gamesWon),
    longestWinStreak: numberOf(stats.longestWinStreak),
    /** In dollars. */
    totalEarnings: numberOf(stats.totalEarnings),
  }
}

export const ownSeasonStatsQuery = (id: string) =>
  queryOptions<unknown, Error, SeasonPlayerStats>({ queryKey: ['/api/me/seasons', id, 'stats'], select: readSeasonStats })
