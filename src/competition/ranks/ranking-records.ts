import { queryOptions } from '@tanstack/react-query'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, recordOf, textOf } from '@/core/records/read-values'

export interface LeaderboardEntry {
  id: string
  rank: number
  name: string
  profilePicture: string
  vipLevel: number
  gamesPlayed: number
  /** Percent. */
  winRate: number
  gamesWon: number
  /** In the chosen game. */
  gameWon: number
  totalEarnings: number
  longestWinStreak: number
}

function readEntry(value: unknown): LeaderboardEntry | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  return {
    id: textOf(value.id),
    rank: numberOf(value.rank),
    name: personName(value),
    profilePicture: textOf(value.profilePicture),
    vipLevel: numberOf(value.vipLevel),
    gamesPlayed: numberOf(value.gamesPlayed),
    winRate: numberOf(value.winRate),
    gamesWon: numberOf(value.gamesWon),
    gameWon: numberOf(value.gameWon),
    totalEarnings: numberOf(value.totalEarnings),
    longestWinStreak: numberOf(value.longestWinStreak),
  }
}

export type RankingSort = 'wins' | 'earnings' | 'streak'

interface RankingChoice {
  sortBy: RankingSort
  gameType?: string
  period?: string
}

export const leaderboardQuery = (choice: RankingChoice) =>
  queryOptions<unknown, Error, LeaderboardEntry[]>({
    queryKey: ['/api/leaderboard', choice],
    select: (answer) => readList(answer, readEntry),
  })

/** 0 for a player without a rank. */
export const ownRankingQuery = (sortBy: RankingSort) =>
  queryOptions<unknown, Error, number>({
    queryKey: ['/api/me/rank', { sortBy }],
    select: (answer) => (isRecord(answer) ? numberOf(answer.rank) : 0),
  })

export interface Season {
  id: string
  name: string
  nameAr: string
  status: string
  startDate: string
  endDate: string
}

function readSeason(value: unknown): Season | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    status: textOf(value.status),
    startDate: textOf(value.startDate),
    endDate: textOf(value.endDate),
  }
}

export interface SeasonRankingEntry extends Omit<LeaderboardEntry, 'gameWon' | 'vipLevel'> {}

function readSeasonEntry(value: unknown): SeasonRankingEntry | undefined {
  if (!isRecord(value)) return undefined
  return readEntry({ ...(isRecord(value.user) && value.user), ...value, id: value.userId })
}

export const seasonsQuery = queryOptions<unknown, Error, Season[]>({
  queryKey: ['/api/seasons'],
  select: (answer) => readList(answer, readSeason),
})

export const activeSeasonQuery = queryOptions<unknown, Error, Season | null>({
  queryKey: ['/api/seasons/active'],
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
      return { season: readSeason(season) ?? null, leaderboard: readList(leaderboard, readSeasonEntry) }
    },
  })

interface SeasonPlayerStats {
  gamesPlayed: number
  gamesWon: number
  longestWinStreak: number
  /** In dollars. */
  totalEarnings: number
}

export const ownSeasonStatsQuery = (id: string) =>
  queryOptions<unknown, Error, SeasonPlayerStats>({
    queryKey: ['/api/me/seasons', id, 'stats'],
    select: (answer) => {
      const stats = recordOf(answer)
      return {
        gamesPlayed: numberOf(stats.gamesPlayed),
        gamesWon: numberOf(stats.gamesWon),
        longestWinStreak: numberOf(stats.longestWinStreak),
        totalEarnings: numberOf(stats.totalEarnings),
      }
    },
  })
