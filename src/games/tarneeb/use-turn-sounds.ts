import { useEffect } from 'react'
import { cardGameSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'

/** The start of the match, and every turn of the viewer. */
export function useTurnSounds(isRunning: boolean, isMyTurn: boolean): void {
  useGameStartSound(isRunning, cardGameSounds)
  const isToAct = isRunning && isMyTurn
  useEffect(() => {
    if (isToAct) cardGameSounds.yourTurn()
  }, [isToAct])
}
