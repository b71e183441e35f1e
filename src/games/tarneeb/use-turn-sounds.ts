import { cardGameSounds } from '@/games/match/game-sounds'
import { useGameStartSound } from '@/games/match/use-game-start-sound'
import { useNews } from '@/games/tarneeb/use-news'

/** The start of the match, and every turn of the viewer. */
export function useTurnSounds(isRunning: boolean, isMyTurn: boolean): void {
  useGameStartSound(isRunning, cardGameSounds)
  useNews(isRunning && isMyTurn, cardGameSounds.yourTurn)
}
