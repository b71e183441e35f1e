import { useState } from 'react'
import { vibrate } from '@/core/native/vibrate'
import { isOnMyTeam } from '@/games/cards/trick-table'
import { useBriefly } from '@/games/cards/use-briefly'
import { cardGameSounds } from '@/games/match/game-sounds'
import { NO_MEMORY, rememberTable, type TableMemory } from '@/games/tarneeb/table-memory'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { useOnceFor } from '@/games/tarneeb/use-once-for'

export function useTableMemory(table: TarneebTable): TableMemory {
  const [known, setKnown] = useState(NO_MEMORY)
  const memory = rememberTable(known, table)
  if (memory !== known) setKnown(memory)
  return memory
}

/** What happens when a trick has been taken: first the cards leave, then the winner is named. */
export function useTakenTrick(table: TarneebTable): { isLeaving: boolean; isWinnerNamed: boolean } {
  const { lastTrickWinner, tricksWon, round } = table
  const key = lastTrickWinner ? [lastTrickWinner, round, tricksWon.team0, tricksWon.team1].join() : null
  const [isLeaving] = useBriefly(key, 500)
  const [isRecent] = useBriefly(key, 2000)
  useOnceFor(key, () => {
    cardGameSounds.trickWon()
    vibrate(isOnMyTeam(table, lastTrickWinner ?? '') ? [50, 30, 50] : 30)
  })
  return { isLeaving, isWinnerNamed: isRecent && !isLeaving }
}

/** Sounds at the end of a round and of the match; answers whether the viewer's team has just won. */
export function useEndings({ phase, winningTeam, myTeam }: TarneebTable, roundsEnded: number): boolean {
  const ending = phase !== 'finished' || winningTeam === undefined ? null : winningTeam === myTeam ? 'won' : 'lost'
  const [isFresh] = useBriefly(ending, 5000)
  useOnceFor(roundsEnded, cardGameSounds.roundEnd)
  useOnceFor(ending, ending === 'won' ? cardGameSounds.victory : cardGameSounds.defeat)
  return ending === 'won' && isFresh
}
