import { type BalootChoice, type BalootTable, tricksPlayed } from '@/games/baloot/baloot-table'

export interface TakenTrick {
  key: string
  winner: string
  points: number
}

/** What has just happened on the table, which a single view doesn't tell. */
export interface TableMoments {
  tricks: number
  round: number
  taken: TakenTrick | null
  /** The choice of the round that has ended. */
  endedChoice: BalootChoice | null
}

export const NO_MOMENTS: TableMoments = { tricks: 0, round: 1, taken: null, endedChoice: null }

/** The same record when nothing has happened. */
export function followTable(moments: TableMoments, table: BalootTable): TableMoments {
  const tricks = tricksPlayed(table)
  const round = table.round ?? 1
  if (tricks === moments.tricks && round === moments.round) return moments
  const { lastTrickWinner: winner = '', lastTrickPoints: points, phase, lastChoice } = table
  const isTaken = tricks > moments.tricks && moments.tricks > 0
  // Once the new round's choice is made, the view no longer tells the old one.
  const oldChoice = phase === 'choosing' ? lastChoice : null
  return {
    tricks,
    round,
    taken: isTaken ? { key: `${round}-${tricks}`, winner, points } : moments.taken,
    endedChoice: round === moments.round ? moments.endedChoice : oldChoice,
  }
}
