import { readText, recordOf } from '@/core/records/read-values'

export type PlayerNames = Readonly<Record<string, string>>

/** The names that a view tells, by player id. Without one a table names the player by the seat or the id. */
export function readPlayerNames(playerNames: unknown): PlayerNames {
  const entries = Object.entries(recordOf(playerNames))
  return Object.fromEntries(entries.flatMap(([id, name]) => (readText(name) ? [[id, String(name)]] : [])))
}
