import { plainName } from '@/core/records/person-name'
import { recordOf } from '@/core/records/read-values'

export type PlayerNames = Readonly<Record<string, string>>

/** Spectators see two players. The match calls the farther one their opponent; this is the name of the other. */
export function nearerPlayerName(playerNames: unknown, opponentId: string | undefined): string | undefined {
  const others = Object.entries(readPlayerNames(playerNames)).filter(([id]) => id !== opponentId)
  return opponentId === undefined || others.length !== 1 ? undefined : others[0]?.[1]
}

/** The names that a view tells, by player id. Without one a table names the player by the seat or the id. */
export function readPlayerNames(playerNames: unknown): PlayerNames {
  const entries = Object.entries(recordOf(playerNames)).map(([id, name]) => [id, plainName(name)] as const)
  return Object.fromEntries(entries.filter(([, name]) => name !== ''))
}
