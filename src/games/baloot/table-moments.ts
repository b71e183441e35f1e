import { type BalootChoice, type BalootTable, tricksPlayed } from '@/games/baloot/baloot-table'

/** What has just happened on the table, which a single view doesn't tell. */
export interface TableMoments {
  tricks: number
  round: number
  /** The trick just taken, under a key of its own. */
  taken: { key: string; winner: string | undefined; points: number } | null
  /** The choice of the round that has ended. */
  endedChoice: BalootChoice | null
}

export const NO_MOMENTS: TableMoments = { tricks: 0, round: 1, taken: null, endedChoice: null }

/** The same record when nothing has happened. */
export function followTable(moments: TableMoments, table: BalootTable): TableMoments {
  const tricks = tricksPlayed(table)
  const round = table.round ?? 1
  if (tricks === moments.tricks && round === moments.round) return moments
  const isTaken = tricks > moments.tricks && moments.tricks > 0
  const { lastTrickWinner: winner, lastTrickPoints: points } = table
  return {
    tricks,
    round,
    taken: isTaken ? { key: `${round}-${tricks}`, winner, points } : moments.taken,
    // Once the new round's choice is made, the view no longer tells the old one.
    endedChoice: round === moments.round ? moments.endedChoice : table.phase === 'choosing' ? table.lastChoice : null,
  }
}
