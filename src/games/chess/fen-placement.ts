import type { BoardPosition, ChessPiece } from '@/games/chess/board-squares'

const PIECES: Readonly<Record<string, ChessPiece>> = {
  K: { type: 'k', color: 'w' },
  Q: { type: 'q', color: 'w' },
  R: { type: 'r', color: 'w' },
  B: { type: 'b', color: 'w' },
  N: { type: 'n', color: 'w' },
  P: { type: 'p', color: 'w' },
  k: { type: 'k', color: 'b' },
  q: { type: 'q', color: 'b' },
  r: { type: 'r', color: 'b' },
  b: { type: 'b', color: 'b' },
  n: { type: 'n', color: 'b' },
  p: { type: 'p', color: 'b' },
}

/** The piece that a FEN text names with a letter. */
export const pieceByLetter = (letter: string): ChessPiece | undefined =>
  Object.hasOwn(PIECES, letter) ? PIECES[letter] : undefined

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
