export type PieceColor = 'w' | 'b'
export type PieceType = 'p' | 'n' | 'b' | 'r' | 'q' | 'k'
export type PromotionPiece = 'q' | 'r' | 'b' | 'n'

export interface ChessPiece {
  type: PieceType
  color: PieceColor
}

/** Pieces by the name of their square; a square that isn't in it is empty. */
export type BoardPosition = Readonly<Record<string, ChessPiece>>

export interface SquarePair {
  from: string
  to: string
}

const FILES = [...'abcdefgh']
const fromWhite = [8, 7, 6, 5, 4, 3, 2, 1].flatMap((rank) => FILES.map((file) => `${file}${rank}`))
const fromBlack = fromWhite.toReversed()

/** All squares row by row from the top left, as the side sees them. */
export function squaresSeenBy(viewer: PieceColor): readonly string[] {
  return viewer === 'b' ? fromBlack : fromWhite
}

/** Where a square stands on the screen, counted from the top left. */
export function placeOf(square: string, viewer: PieceColor): { column: number; row: number } {
  const index = squaresSeenBy(viewer).indexOf(square)
  return { column: index % 8, row: Math.floor(index / 8) }
}

/** The square under a point that is measured from the board's top left corner. */
export function squareAt(x: number, y: number, boardWidth: number, viewer: PieceColor): string | null {
  const side = boardWidth / 8
  const column = Math.floor(x / side)
  const row = Math.floor(y / side)
  const isOnBoard = column >= 0 && column < 8 && row >= 0 && row < 8
  return isOnBoard ? (squaresSeenBy(viewer)[row * 8 + column] ?? null) : null
}
