import { type Cell, cellAt, type ChessCells, cellsOf, sideOf, squareName } from '@/matches/chess/chess-position'

export interface ShownMove {
  from: string
  to: string
}

export interface TakenPiece {
  square: string
  piece: string
}

export type PlayedMove = ShownMove & { taken: TakenPiece | null }

const nameOf = ({ row, column }: Cell) => squareName(row, column)

/** Finds the move between two positions, and the piece that it took; null where there is none. */
export function detectLastMove(previous: ChessCells, next: ChessCells): PlayedMove | null {
  const removed = cellsOf(previous).filter(({ row, column, piece }) => piece !== '' && piece !== cellAt(next, row, column))
  const added = cellsOf(next).filter(({ row, column, piece }) => piece !== '' && piece !== cellAt(previous, row, column))
  const isKing = ({ piece }: Cell) => piece.toLowerCase() === 'k'
  // Castling counts as the king's move.
  const kingsFirst = added.toSorted((one, other) => Number(isKing(other)) - Number(isKing(one)))

  for (const target of kingsFirst) {
    const distance = ({ row, column }: Cell) => Math.abs(row - target.row) + Math.abs(column - target.column)
    const sources = removed.filter(({ piece }) => piece === target.piece)
    const [source] = sources.toSorted((one, other) => distance(one) - distance(other))
    if (source === undefined) continue
    const isEnemy = (piece: string) => piece !== '' && sideOf(piece) !== sideOf(target.piece)
    const replaced = cellAt(previous, target.row, target.column)
    const inPassing = removed.find(({ row, column, piece }) => row === source.row && column === target.column && isEnemy(piece))
    const taken = isEnemy(replaced)
      ? { square: nameOf(target), piece: replaced }
      : inPassing
        ? { square: nameOf(inPassing), piece: inPassing.piece }
        : null
    return { from: nameOf(source), to: nameOf(target), taken }
  }
  return null
}
