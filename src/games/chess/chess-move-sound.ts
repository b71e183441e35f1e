import type { chessSounds } from '@/games/chess/chess-sounds'
import { type ChessView, isChessOver } from '@/games/chess/chess-view'

/** What the newest move sounds like; null while nothing new was played, or the result sounds instead. */
export function chessMoveSound(view: ChessView, movesHeard: number): keyof typeof chessSounds | null {
  const { moveHistory, isCheck } = view
  if (movesHeard === 0 || moveHistory.length <= movesHeard || isChessOver(view)) return null
  const notation = moveHistory.at(-1)?.notation ?? ''
  if (isCheck) return 'check'
  if (notation.includes('x')) return 'capture'
  if (notation === 'O-O' || notation === 'O-O-O') return 'castle'
  return notation.includes('=') ? 'promote' : 'move'
}
