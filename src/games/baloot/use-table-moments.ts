import { useEffect, useRef, useState } from 'react'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { followTable, NO_MOMENTS, type TableMoments } from '@/games/baloot/table-moments'
import { cardGameSounds } from '@/games/match/game-sounds'

export function useTableMoments(table: BalootTable): TableMoments {
  const [known, setKnown] = useState(NO_MOMENTS)
  const moments = followTable(known, table)
  if (moments !== known) setKnown(moments)
  return moments
}

/** Every card that comes to the table sounds once. */
export function useCardSound(trickLength: number): void {
  const lastLength = useRef(0)
  useEffect(() => {
    if (trickLength > lastLength.current) cardGameSounds.playCard()
    lastLength.current = trickLength
  }, [trickLength])
}
