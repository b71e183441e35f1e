import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { askApi } from '@/core/api/send-api-request'
import { serverNow } from '@/core/api/server-now'
import { type Invitation, readInvitation } from '@/core/notifications/accept-invitation'
import { freeMatchPath } from '@/core/notifications/game-start'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'
import { formatClockShort } from '@/games/match/clock-text'

export interface MatchmakingGame {
  id: string
  name: string
}

export interface MatchedPlayer {
  name: string
  avatarUrl: string | null
  /** At least 1. */
  level: number
}

export interface MultiplayerMatch {
  id: string
  startedAt: string
  gameId: string | null
  /** Null where the match names its game by the id alone. */
  gameName: string | null
  players: readonly [MatchedPlayer, MatchedPlayer]
  /** Nobody's time runs until both players have opened the board. */
  clocksStand: boolean
}

export interface AwaitedFriend {
  name: string
  game: string
}

export interface MatchmakingStatus {
  /** When this reading was asked for, by this device's clock. */
  askedAt: number
  /** By this device's clock; null for a player who isn't queued. */
  queuedAt: string | null
  queueCount: number
  pendingInvites: Invitation[]
  /** Friends who haven't answered the player yet; undefined where the server doesn't tell. */
  awaited?: AwaitedFriend[]
  activeMatches: MultiplayerMatch[]
}

export interface FriendListEntry {
  id: string
  name: string
  accountId: string
  avatarUrl: string | null
}

function readPlayer(value: unknown): MatchedPlayer {
  const player = recordOf(value)
  return {
    name: personName(player),
    avatarUrl: readText(player.avatarUrl) || null,
    level: readNumber(player.vipLevel) || 1,
  }
}

export function readMultiplayerMatch(value: unknown): MultiplayerMatch | undefined {
  if (!isRecord(value)) return undefined
  const id = readText(value.id)
  if (!id) return undefined
  return {
    id,
    startedAt: textOf(value.startedAt),
    gameId: readText(value.gameId) || null,
    gameName: (isRecord(value.game) && readText(value.game.name)) || null,
    players: [readPlayer(value.player1), readPlayer(value.player2)],
    clocksStand: value.clocksStand === true,
  }
}

function readAwaited(value: unknown): AwaitedFriend {
  const { friend, game } = recordOf(value)
  return { name: personName(friend), game: textOf(recordOf(game).name) }
}

function onThisClock(serverTime: string): string {
  const time = Date.parse(serverTime)
  return Number.isNaN(time) ? serverTime : new Date(time + Date.now() - serverNow()).toISOString()
}

export function readMatchmakingStatus(value: unknown, askedAt: number): MatchmakingStatus {
  const status = recordOf(value)
  const { inQueue } = status
  return {
    askedAt,
    queuedAt: isRecord(inQueue) ? onThisClock(textOf(inQueue.createdAt)) : null,
    queueCount: numberOf(status.queueCount),
    pendingInvites: readList(status.pendingInvites, readInvitation),
    awaited: Array.isArray(status.sentInvites) ? readList(status.sentInvites, readAwaited) : undefined,
    activeMatches: readList(status.activeMatches, readMultiplayerMatch),
  }
}

/** What an earlier visit read says nothing about the next one. */
export const matchmakingStatusQuery = queryOptions<MatchmakingStatus>({
  queryKey: ['/api/games/matchmaking/status'],
  queryFn: async () => {
    const askedAt = Date.now()
    return readMatchmakingStatus(await askApi('GET', '/api/games/matchmaking/status'), askedAt)
  },
  gcTime: 0,
})

/** Read once for the header and the home page; anew after a table, as the last reading still names its match. */
export const freeMatchesQuery = (table = '') => ({
  ...matchmakingStatusQuery,
  queryKey: [...matchmakingStatusQuery.queryKey, 'running', table],
})

namesReadsOf('freeMatches', [matchmakingStatusQuery.queryKey])

function readGame(value: unknown): MatchmakingGame | undefined {
  const id = isRecord(value) ? readText(value.id) : undefined
  return id && isRecord(value) ? { id, name: textOf(value.name) } : undefined
}

function readFriend(value: unknown): FriendListEntry | undefined {
  if (!isRecord(value) || !isRecord(value.friend)) return undefined
  const id = readText(value.id)
  const { accountId, avatarUrl } = value.friend
  if (!id) return undefined
  return { id, name: personName(value.friend), accountId: textOf(accountId), avatarUrl: readText(avatarUrl) || null }
}

const readGames = (answer: unknown) => readList(answer, readGame)
const readFriends = (answer: unknown) => readList(answer, readFriend)

export const matchmakingGamesQuery = queryOptions<unknown, Error, MatchmakingGame[]>({
  queryKey: ['/api/games/available'],
  select: readGames,
})

export const matchmakingFriendsQuery = queryOptions<unknown, Error, FriendListEntry[]>({
  queryKey: ['/api/friends'],
  select: readFriends,
})

/** The match's game screen; null where none fits its game. */
export function matchGamePath(
  match: Pick<MultiplayerMatch, 'id' | 'gameId' | 'gameName'>,
  games: readonly MatchmakingGame[],
): string | null {
  return freeMatchPath(match.id, match.gameName ?? games.find(({ id }) => id === match.gameId)?.name ?? '')
}

/** The key of the match's game, as its screen's path has it; empty where none fits. */
export const matchGameKey = (...match: Parameters<typeof matchGamePath>): string => matchGamePath(...match)?.split('/')[2] ?? ''

/** "61:05". */
export const elapsedText = (milliseconds: number) => formatClockShort(milliseconds / 1000)
