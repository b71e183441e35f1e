import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { askApi } from '@/core/api/send-api-request'
import { serverNow } from '@/core/api/server-now'
import { readInvitation } from '@/core/notifications/accept-invitation'
import { freeGameKey, freeMatchPath } from '@/core/notifications/game-start'
import { personName } from '@/core/records/person-name'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf, withId } from '@/core/records/read-values'

export type MatchmakingGame = Read<typeof readGame>

export type MatchedPlayer = Read<typeof readPlayer>

export type MultiplayerMatch = Read<typeof readMultiplayerMatch>

export type AwaitedFriend = Read<typeof readAwaited>

export type MatchmakingStatus = ReturnType<typeof readMatchmakingStatus>

export type FriendListEntry = Read<typeof readFriend>

function readPlayer(value: unknown) {
  const player = recordOf(value)
  return {
    name: personName(player),
    avatarUrl: readText(player.avatarUrl) || null,
    /** At least 1. */
    level: readNumber(player.vipLevel) || 1,
  }
}

export const readMultiplayerMatch = withId((match, id) => ({
  id,
  startedAt: textOf(match.startedAt),
  gameId: readText(match.gameId) || null,
  /** Null where the match names its game by the id alone. */
  gameName: readText(recordOf(match.game).name) || null,
  players: [readPlayer(match.player1), readPlayer(match.player2)] as const,
  /** Nobody's time runs until both players have opened the board. */
  clocksStand: match.clocksStand === true,
}))

function readAwaited(value: unknown) {
  const { friend, game } = recordOf(value)
  return { name: personName(friend), game: textOf(recordOf(game).name) }
}

function onThisClock(serverTime: string): string {
  const time = Date.parse(serverTime)
  return Number.isNaN(time) ? serverTime : new Date(time + Date.now() - serverNow()).toISOString()
}

export function readMatchmakingStatus(value: unknown, askedAt: number) {
  const status = recordOf(value)
  const { inQueue } = status
  return {
    /** When this reading was asked for, by this device's clock. */
    askedAt,
    /** By this device's clock; null for a player who isn't queued. */
    queuedAt: isRecord(inQueue) ? onThisClock(textOf(inQueue.createdAt)) : null,
    queueCount: numberOf(status.queueCount),
    pendingInvites: readList(status.pendingInvites, readInvitation),
    /** Friends who haven't answered the player yet; undefined where the server doesn't tell. */
    awaited: Array.isArray(status.sentInvites) ? readList(status.sentInvites, readAwaited) : undefined,
    activeMatches: readList(status.activeMatches, readMultiplayerMatch),
  }
}

/** Not kept when the page is left: on the next visit a search that has ended would show as running. */
export const matchmakingStatusQuery = queryOptions<MatchmakingStatus>({
  queryKey: ['/api/games/matchmaking/status'],
  queryFn: async () => {
    const askedAt = Date.now()
    return readMatchmakingStatus(await askApi('GET', '/api/games/matchmaking/status'), askedAt)
  },
  gcTime: 0,
})

/** Shared by the header and the home page. Leaving a `table` reads anew: its match may have ended there. */
export const freeMatchesQuery = (table = '') => ({
  ...matchmakingStatusQuery,
  queryKey: [...matchmakingStatusQuery.queryKey, 'running', table],
})

namesReadsOf('freeMatches', [matchmakingStatusQuery.queryKey])

const readGame = withId(({ name }, id) => ({ id, name: textOf(name) }))

const readFriend = withId(({ friend }, id) => {
  if (!isRecord(friend)) return undefined
  return { id, name: personName(friend), accountId: textOf(friend.accountId), avatarUrl: readText(friend.avatarUrl) || null }
})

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

const gameNameOf = ({ gameId, gameName }: MultiplayerMatch, games: readonly MatchmakingGame[]): string =>
  gameName ?? games.find(({ id }) => id === gameId)?.name ?? ''

/** The match's game screen; null where none fits its game. */
export const matchGamePath = (match: MultiplayerMatch, games: readonly MatchmakingGame[]): string | null =>
  freeMatchPath(match.id, gameNameOf(match, games))

/** The key of the match's game; empty where no screen fits it. */
export const matchGameKey = (match: MultiplayerMatch, games: readonly MatchmakingGame[]): string =>
  freeGameKey(gameNameOf(match, games)) ?? ''
