import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { isRecord, readList, readText } from '@/core/records/read-values'
import type { GameTypeCatalog, MultiplayerGame } from '@/games/match/game-type-catalog'

function readMultiplayerGame(value: unknown): MultiplayerGame | undefined {
  if (!isRecord(value)) return undefined
  const key = readText(value.key)
  if (!key) return undefined
  const nameEn = readText(value.nameEn) || key
  return {
    key,
    nameEn,
    nameAr: readText(value.nameAr) || nameEn,
    minStake: readText(value.minStake) ?? '',
    maxStake: readText(value.maxStake) ?? '',
    houseFee: readText(value.houseFee) ?? '',
    displayLocations: Array.isArray(value.displayLocations) ? readList(value.displayLocations, readText) : undefined,
  }
}

const readGames = (answer: unknown) => readList(answer, readMultiplayerGame)

/** The games that staff have opened for play against each other; a changed setting marks them stale. */
export const multiplayerGamesQuery = queryOptions<unknown, Error, MultiplayerGame[]>({
  queryKey: ['/api/multiplayer-games'],
  staleTime: 60_000,
  select: readGames,
})

/** An entry of the catalogue; undefined for a game that it lacks. */
export const gameEntry = (catalog: GameTypeCatalog, key: string) => (Object.hasOwn(catalog, key) ? catalog[key] : undefined)

namesReadsOf('games', [multiplayerGamesQuery.queryKey])
