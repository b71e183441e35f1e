import { useEffect, useRef, useState } from 'react'
import type { BalootChoice, BalootTable } from '@/games/baloot/baloot-table'
import { followTable, NO_MOMENTS, type TakenTrick } from '@/games/baloot/table-moments'
import { usePassing } from '@/games/cards/use-passing'
import { cardGameSounds } from '@/games/match/game-sounds'

export interface TableNews {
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

/** What the table tells for a while after it has happened. */
export function useTableNews(table: BalootTable): TableNews {
  const { phase, lastChoice, endedRound, winningTeam, myTeam, isSeated, isMyTurn } = table
  const [known, setKnown] = useState(NO_MOMENTS)
  const moments = followTable(known, table)
  if (moments !== known) setKnown(moments)

  const trickKey = moments.taken?.key ?? null
  const roundKey = moments.round > 1 && endedRound ? moments.round : null
  // While the next game type is being chosen, the view still tells the last one.
  const choice = phase === 'playing' ? lastChoice : null
  const hasWon = phase === 'finished' && isSeated && winningTeam === myTeam
  const [isSweeping] = usePassing(trickKey, 600)
  const [isTrickNamed] = usePassing(trickKey, 2500)
  const [isSummaryOpen, closeSummary] = usePassing(roundKey, 12_000)
  // By then the next round is being played: it would come back over the trick.
  if (isSummaryOpen && isMyTurn && phase === 'playing') closeSummary()
  const [isKabootNamed] = usePassing(endedRound?.isKaboot ? roundKey : null, 3000)
  const [isChoiceNamed] = usePassing(choice && [moments.round, choice.playerId, choice.gameType].join('-'), 3000)
  const [isCelebrating] = usePassing(hasWon ? 'won' : null, 5000)
  return {
    isSweeping,
    takenTrick: isTrickNamed ? moments.taken : null,
    // Whoever is to choose sees the table.
    isSummaryOpen: isSummaryOpen && !isMyTurn,
    closeSummary,
    endedChoice: moments.endedChoice,
    isKabootNamed,
    newChoice: isChoiceNamed ? choice : null,
    isCelebrating,
  }
}

/** Every card that comes to the table sounds once. */
export function useCardSound(trickLength: number): void {
  const lastLength = useRef(0)
  useEffect(() => {
    if (trickLength > lastLength.current) cardGameSounds.playCard()
    lastLength.current = trickLength
  }, [trickLength])
}
