import {
  type BoardPosition,
  type ChessPiece,
  type PieceColor,
  placeOf,
  type PromotionPiece,
  type SquarePair,
} from '@/games/chess/board-squares'

export interface BoardMove extends SquarePair {
  promotion?: PromotionPiece
}

export function targetsOf(square: string, validMoves: readonly string[]): string[] {
  return validMoves.filter((move) => move.startsWith(square)).map((move) => move.slice(2, 4))
}

export function isPromotion(piece: ChessPiece | undefined, target: string): boolean {
  return piece?.type === 'p' && target.endsWith(piece.color === 'w' ? '8' : '1')
}

/** A king that castles goes two files at once, with the rook that stood beyond it. */
function castlingRook(king: string, target: string): SquarePair | null {
  const rank = king.charAt(1)
  if (king === `e${rank}` && target === `g${rank}`) return { from: `h${rank}`, to: `f${rank}` }
  return king === `e${rank}` && target === `c${rank}` ? { from: `a${rank}`, to: `d${rank}` } : null
}

/** The position as the move leaves it, drawn until the server's next view confirms it. */
export function withMove(position: BoardPosition, { from, to, promotion }: BoardMove): BoardPosition {
  const { [from]: piece, ...others } = position
  if (piece === undefined) return position
  const moved = { ...others, [to]: promotion === undefined ? piece : { type: promotion, color: piece.color } }
  const rook = piece.type === 'k' ? castlingRook(from, to) : null
  if (rook !== null) return withMove(moved, rook)
  const takesInPassing = piece.type === 'p' && from.charAt(0) !== to.charAt(0) && position[to] === undefined
  if (takesInPassing) delete moved[to.charAt(0) + from.charAt(1)]
  return moved
}

export interface Slide {
  to: string
  /** Where the piece comes from, in widths of a square on the screen. */
  columns: number
  rows: number
}

/** The way that the opponent's piece has come since the position drawn before. */
export function slideOf(
  previous: BoardPosition,
  position: BoardPosition,
  lastMove: SquarePair | null | undefined,
  viewer: PieceColor,
): Slide | null {
  if (!lastMove || previous[lastMove.from] === undefined) return null
  const piece = position[lastMove.to]
  if (piece === undefined || piece.color === viewer) return null
  const start = placeOf(lastMove.from, viewer)
  const end = placeOf(lastMove.to, viewer)
  return { to: lastMove.to, columns: start.column - end.column, rows: start.row - end.row }
}
