import type { PieceColor } from '@/games/chess/board-squares'

/** One half-move of the history, in standard algebraic notation. */
export interface ChessMoveRecord {
  /** 1 for the first move of each side, then counting up per pair. */
  moveNumber: number
  notation: string
  player: PieceColor
}

export type MovePair = { number: number } & Partial<Record<PieceColor, string>>

export function movePairs(moves: readonly ChessMoveRecord[]): MovePair[] {
  const pairs = new Map<number, MovePair>()
  for (const { moveNumber, player, notation } of moves) {
    pairs.set(moveNumber, { number: moveNumber, ...pairs.get(moveNumber), [player]: notation })
  }
  return [...pairs.values()]
}
