import { apiPath } from '@/core/api/api-path'
import { toSafeInternalPath } from '@/core/links/internal-links'
import { isRecord } from '@/core/records/read-values'

/** Where a starting match leads one of its players; null for everybody else. */
export function matchAddress(payload: unknown, userId: string): string | null {
  if (!isRecord(payload)) return null
  const { player1Id, player2Id, player3Id, player4Id } = payload
  const isPlayer = [player1Id, player2Id, player3Id, player4Id].includes(userId)
  return isPlayer ? toSafeInternalPath(payload.redirectUrl) : null
}

const FREE_GAMES = ['backgammon', 'chess', 'domino', 'tarneeb', 'baloot']

/** The key of a game that is played without a stake, by its name. */
export function freeGameKey(gameName: string): string | undefined {
  const plain = gameName.toLowerCase().replace(/\s+/g, '')
  return FREE_GAMES.find((candidate) => plain.includes(candidate))
}

/** The screen of a match without a stake; null where none fits the name of its game. */
export function freeMatchPath(id: string, gameName: string): string | null {
  const key = freeGameKey(gameName)
  return key === undefined ? null : apiPath`/game/${key}/${id}`
}

/** Loading the page again would drop a running match's connections. */
export function isShown(path: string, { pathname, search, origin }: Pick<Location, 'pathname' | 'search' | 'origin'>): boolean {
  const target = new URL(path, origin)
  return target.pathname === pathname && (target.search === '' || target.search === search)
}
