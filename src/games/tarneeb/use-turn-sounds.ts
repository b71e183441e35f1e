import { cardGameSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'
import { useOnceFor } from '@/games/tarneeb/use-once-for'

/** The start of the match, and every turn of the viewer. */
export function useTurnSounds(isRunning: boolean, isMyTurn: boolean): void {
  useGameStartSound(isRunning, cardGameSounds)
  useOnceFor(isRunning && isMyTurn, cardGameSounds.yourTurn)
}
