import { plainName } from '@/core/records/person-name'
import { isRecord, numberOf, type Read, readList, readNumber, recordOf, textOf, withId } from '@/core/records/read-values'

export type GameStats = Read<typeof readGameStats>

/** Given by staff to players whom others can trust. */
export type TrustBadge = Read<typeof readTrustBadge>

/** A player's record. Figures that the server left out are absent. */
export type PlayerStats = Read<typeof readPlayerStats>

const trimmed = (value: unknown) => textOf(value).trim()

function readGameStats(value: unknown) {
  if (!isRecord(value) || !trimmed(value.game)) return undefined
  const figure = (name: string) => numberOf(value[name])
  // The game by its key, such as "chess"; the rate in percent.
  return { game: trimmed(value.game), played: figure('played'), won: figure('won'), winRate: figure('winRate') }
}

function readTrustBadge(value: unknown) {
  if (!isRecord(value)) return null
  return {
    name: trimmed(value.name),
    nameAr: trimmed(value.nameAr),
    color: trimmed(value.color),
    iconUrl: trimmed(value.iconUrl),
    iconName: trimmed(value.iconName),
    level: numberOf(value.level),
  }
}

export function readPlayerStats(value: unknown) {
  const stats = recordOf(value)
  return {
    username: plainName(stats.username),
    nickname: plainName(stats.nickname),
    profilePicture: trimmed(stats.profilePicture) || null,
    coverPhoto: trimmed(stats.coverPhoto) || null,
    /** 0 for none. */
    vipLevel: numberOf(stats.vipLevel),
    trustBadge: readTrustBadge(stats.trustBadge),
    createdAt: trimmed(stats.createdAt),
    gamesPlayed: readNumber(stats.gamesPlayed),
    gamesWon: readNumber(stats.gamesWon),
    /** Percent. */
    winRate: readNumber(stats.winRate),
    currentWinStreak: readNumber(stats.currentWinStreak),
    longestWinStreak: readNumber(stats.longestWinStreak),
    /** In US dollars. */
    totalEarnings: readNumber(stats.totalEarnings),
    gameStats: readList(stats.gameStats, readGameStats),
  }
}

export type PlayerMatchSummary = Read<typeof readPlayerMatch>

export const readPlayerMatch = withId((match, id) => ({
  id,
  gameType: trimmed(match.gameType),
  /** "win", "loss" or "draw". */
  result: trimmed(match.result),
  player1Score: numberOf(match.player1Score),
  player2Score: numberOf(match.player2Score),
  /** Empty where the server tells none. */
  endedAt: trimmed(match.endedAt),
}))
