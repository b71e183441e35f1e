import { toSafeInternalPath } from '@/core/links/internal-links'
import { isRecord } from '@/core/records/read-values'

/** Where a starting match leads one of its players; null for everybody else. */
export function matchAddress(payload: unknown, userId: string): string | null {
  if (!isRecord(payload)) return null
  const { player1Id, player2Id, player3Id, player4Id } = payload
  const isPlayer = [player1Id, player2Id, player3Id, player4Id].includes(userId)
  return isPlayer ? toSafeInternalPath(payload.redirectUrl) : null
}

/** Loading the page again would drop a running match's connections. */
export function isShown(path: string, { pathname, search, origin }: Pick<Location, 'pathname' | 'search' | 'origin'>): boolean {
  const target = new URL(path, origin)
  return target.pathname === pathname && (target.search === '' || target.search === search)
}
