import type { BoardPosition, ChessPiece, PieceType } from '@/games/chess/board-squares'

const TYPES: readonly PieceType[] = ['k', 'q', 'r', 'b', 'n', 'p']
const PIECES = new Map<string, ChessPiece>([
  ...TYPES.map((type) => [type.toUpperCase(), { type, color: 'w' }] as const),
  ...TYPES.map((type) => [type, { type, color: 'b' }] as const),
])

/** The piece that a FEN text names with a letter: a capital one is white. */
export const pieceByLetter = (letter: string): ChessPiece | undefined => PIECES.get(letter)

/** Reads the pieces of a FEN text; the fields after the first space don't matter to the board. */
export function parseFenPlacement(fen: string): BoardPosition {
  const position: Record<string, ChessPiece> = {}
  const [placement = ''] = fen.split(' ')
  placement.split('/').forEach((row, index) => {
    let file = 0
    for (const character of row) {
      const piece = pieceByLetter(character)
      if (piece) position[`${'abcdefgh'.charAt(file)}${8 - index}`] = piece
      file += /\d/.test(character) ? Number(character) : 1
    }
  })
  return position
}
