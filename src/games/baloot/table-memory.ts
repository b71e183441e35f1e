import type { BalootChoice, BalootTable } from '@/games/baloot/baloot-table'
import { tricksPlayed } from '@/games/cards/trick-table'

export interface TakenTrick {
  key: string
  winner: string
  points: number
}

/** What the table has shown so far and a single view doesn't tell. */
interface TableMemory {
  tricks: number
  round: number
  taken: TakenTrick | null
  /** The choice of the round that has ended. */
  endedChoice: BalootChoice | null
}

export const NO_MEMORY: TableMemory = { tricks: 0, round: 1, taken: null, endedChoice: null }

/** The same memory when the table shows nothing new. */
export function rememberTable(memory: TableMemory, table: BalootTable): TableMemory {
  const tricks = tricksPlayed(table)
  const round = table.round ?? 1
  if (tricks === memory.tricks && round === memory.round) return memory
  const { lastTrickWinner: winner = '', lastTrickPoints: points, phase, lastChoice } = table
  const isTaken = tricks > memory.tricks && memory.tricks > 0
  // Once the new round's choice is made, the view no longer tells the old one.
  const oldChoice = phase === 'choosing' ? lastChoice : null
  return {
    tricks,
    round,
    taken: isTaken ? { key: `${round}-${tricks}`, winner, points } : memory.taken,
    endedChoice: round === memory.round ? memory.endedChoice : oldChoice,
  }
}
