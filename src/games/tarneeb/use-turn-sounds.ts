import { useEffect, useRef } from 'react'
import { cardGameSounds } from '@/games/match/game-sounds'

/** The start of the match, and from then on every turn of the viewer. */
export function useTurnSounds(isReady: boolean, isMyTurn: boolean): void {
  const hasStarted = useRef(false)
  useEffect(() => {
    if (!isReady || hasStarted.current) return
    hasStarted.current = true
    cardGameSounds.gameStart()
  }, [isReady])
  useEffect(() => {
    if (isMyTurn && hasStarted.current) cardGameSounds.yourTurn()
  }, [isMyTurn])
}
