/*
 * Plays a domino match's sounds as its state changes. Each new view is compared by `tableSounds`
 * with the one kept in a ref, while the start and the end of the match have triggers of their own.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { NOTHING_HEARD, tableSounds } from '@/games/domino/table-sounds'
import { dominoSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

interface MatchFacts {
  /** Null before the first valid view. */
  table: DominoBoardState | null
  isMyTurn: boolean
  isRunning: boolean
  /** Null until the match has ended. */
  ending: 'blocked' | 'victory' | 'defeat' | null
}

export function useDominoSounds({ table, isMyTurn, isRunning, ending }: MatchFacts): void {
  const heard = useRef(NOTHING_HEARD)
  useGameStartSound(isRunning, dominoSounds)

  const follow = useEffectEvent(() => {
    if (table === null) return
    const next = tableSounds(heard.current, table, isMyTurn && isRunning)
    heard.current = next.heard
    for (const sound of next.sounds) dominoSounds[sound]()
  })
  // Taken apart into plain strings, so that an equal action in a new object doesn't run the effect
  // again.
  const { type, playerId } = table?.lastAction ?? {}
  useEffect(() => follow(), [table?.boardTiles.length, table?.myHand.length, isMyTurn, isRunning, type, playerId])

  useEffect(() => {
    // Runs when `ending` changes, not on each render.
    if (ending !== null) dominoSounds[ending]()
  }, [ending])
}
