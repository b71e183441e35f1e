import { useState } from 'react'
import type { BalootChoice, BalootTable } from '@/games/baloot/baloot-table'
import { rememberTable, NO_MEMORY, type TakenTrick } from '@/games/baloot/table-memory'
import { useBriefly } from '@/games/cards/use-briefly'

export interface TableMoments {
  /** The last trick is on its way to whoever took it. */
  isSweeping: boolean
  takenTrick: TakenTrick | null
  isSummaryOpen: boolean
  closeSummary: () => void
  /** Of the round that the summary tells of, while it is known. */
  endedChoice: BalootChoice | null
  isKabootNamed: boolean
  newChoice: BalootChoice | null
  isCelebrating: boolean
}

/** What the table shows for a few seconds after it has happened. */
export function useTableMoments(table: BalootTable): TableMoments {
  const { phase, lastChoice, endedRound, winningTeam, myTeam, isSeated, isMyTurn } = table
  const [known, setKnown] = useState(NO_MEMORY)
  const memory = rememberTable(known, table)
  if (memory !== known) setKnown(memory)

  const trickKey = memory.taken?.key ?? null
  const roundKey = memory.round > 1 && endedRound ? memory.round : null
  // While the next game type is being chosen, the view still tells the last one.
  const choice = phase === 'playing' ? lastChoice : null
  const hasWon = phase === 'finished' && isSeated && winningTeam === myTeam
  const [isSweeping] = useBriefly(trickKey, 600)
  const [isTrickNamed] = useBriefly(trickKey, 2500)
  const [isSummaryOpen, closeSummary] = useBriefly(roundKey, 12_000)
  // A summary that only hid while the viewer played would come back over the next trick.
  if (isSummaryOpen && isMyTurn && phase === 'playing') closeSummary()
  const [isKabootNamed] = useBriefly(endedRound?.isKaboot ? roundKey : null, 3000)
  const [isChoiceNamed] = useBriefly(choice && [memory.round, choice.playerId, choice.gameType].join('-'), 3000)
  const [isCelebrating] = useBriefly(hasWon ? 'won' : null, 5000)
  return {
    isSweeping,
    takenTrick: isTrickNamed ? memory.taken : null,
    // It mustn't cover the table for the player who has to choose.
    isSummaryOpen: isSummaryOpen && !isMyTurn,
    closeSummary,
    endedChoice: memory.endedChoice,
    isKabootNamed,
    newChoice: isChoiceNamed ? choice : null,
    isCelebrating,
  }
}
