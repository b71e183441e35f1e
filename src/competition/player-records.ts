import { plainName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, readNumber, readText, recordOf } from '@/core/records/read-values'

export interface GameStats {
  /** A game's key, such as "chess". */
  game: string
  played: number
  won: number
  /** Percent. */
  winRate: number
}

/** Given by staff to players whom others can trust. */
export interface TrustBadge {
  name: string
  nameAr: string
  color: string
  iconUrl: string
  iconName: string
  level: number
}

/** A player's record. Figures that the server left out are absent. */
export interface PlayerStats {
  username: string
  nickname: string
  profilePicture: string | null
  coverPhoto: string | null
  /** 0 for none. */
  vipLevel: number
  trustBadge: TrustBadge | null
  createdAt: string
  gamesPlayed?: number
  gamesWon?: number
  /** Percent. */
  winRate?: number
  currentWinStreak?: number
  longestWinStreak?: number
  /** In US dollars. */
  totalEarnings?: number
  gameStats: GameStats[]
}

const textOf = (value: unknown) => readText(value)?.trim() ?? ''

function readGameStats(value: unknown): GameStats | undefined {
  if (!isRecord(value) || !textOf(value.game)) return undefined
  const figure = (name: string) => numberOf(value[name])
  return { game: textOf(value.game), played: figure('played'), won: figure('won'), winRate: figure('winRate') }
}

function readTrustBadge(value: unknown): TrustBadge | null {
  if (!isRecord(value)) return null
  return {
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    color: textOf(value.color),
    iconUrl: textOf(value.iconUrl),
    iconName: textOf(value.iconName),
    level: numberOf(value.level),
  }
}

export function readPlayerStats(value: unknown): PlayerStats {
  const stats = recordOf(value)
  return {
    username: plainName(stats.username),
    nickname: plainName(stats.nickname),
    profilePicture: textOf(stats.profilePicture) || null,
    coverPhoto: textOf(stats.coverPhoto) || null,
    vipLevel: numberOf(stats.vipLevel),
    trustBadge: readTrustBadge(stats.trustBadge),
    createdAt: textOf(stats.createdAt),
    gamesPlayed: readNumber(stats.gamesPlayed),
    gamesWon: readNumber(stats.gamesWon),
    winRate: readNumber(stats.winRate),
    currentWinStreak: readNumber(stats.currentWinStreak),
    longestWinStreak: readNumber(stats.longestWinStreak),
    totalEarnings: readNumber(stats.totalEarnings),
    gameStats: readList(stats.gameStats, readGameStats),
  }
}

export interface PlayerMatchSummary {
  id: string
  gameType: string
  result: 'win' | 'loss' | 'draw' | (string & {})
  player1Score: number
  player2Score: number
  /** Empty where the server tells none. */
  endedAt: string
}

export function readPlayerMatch(value: unknown): PlayerMatchSummary | undefined {
  if (!isRecord(value) || !textOf(value.id)) return undefined
  return {
    id: textOf(value.id),
    gameType: textOf(value.gameType),
    result: textOf(value.result),
    player1Score: numberOf(value.player1Score),
    player2Score: numberOf(value.player2Score),
    endedAt: textOf(value.endedAt),
  }
}
