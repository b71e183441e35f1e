import {
  cellAt,
  type ChessCells,
  cellsOf,
  type ChessPosition,
  columnOf,
  otherSide,
  rowOf,
  type Side,
  sideOf,
  squareName,
} from '@/matches/chess/chess-position'
import type { CandidateMove } from '@/matches/chess/server-moves'

type Step = readonly [rows: number, columns: number]

const KNIGHT_STEPS: readonly Step[] = [[-2, -1], [-2, 1], [-1, -2], [-1, 2], [1, -2], [1, 2], [2, -1], [2, 1]]
const DIAGONALS: readonly Step[] = [[-1, -1], [-1, 1], [1, -1], [1, 1]]
const STRAIGHTS: readonly Step[] = [[-1, 0], [1, 0], [0, -1], [0, 1]]
const ALL_ROUND: readonly Step[] = [[-1, -1], [-1, 0], [-1, 1], [0, -1], [0, 1], [1, -1], [1, 0], [1, 1]]

const RAYS: Readonly<Record<string, readonly Step[]>> = { b: DIAGONALS, r: STRAIGHTS, q: ALL_ROUND }

const isOnBoard = (row: number, column: number) => row >= 0 && row < 8 && column >= 0 && column < 8
const forwardOf = (side: Side) => (side === 'white' ? -1 : 1)

/** The cells from one in a direction, up to the first piece and with it. */
function ray(board: ChessCells, row: number, column: number, [rows, columns]: Step): Step[] {
  const cells: Step[] = []
  for (let [r, c] = [row + rows, column + columns]; isOnBoard(r, c); r += rows, c += columns) {
    cells.push([r, c])
    if (cellAt(board, r, c) !== '') break
  }
  return cells
}

function isSquareAttacked(board: ChessCells, row: number, column: number, by: Side): boolean {
  const stands = (kinds: string, r: number, c: number) => {
    const piece = cellAt(board, r, c)
    return sideOf(piece) === by && kinds.includes(piece.toLowerCase())
  }
  const isHitFrom = (kinds: string, steps: readonly Step[]) => steps.some(([r, c]) => stands(kinds, row + r, column + c))
  const isSeenAlong = (kinds: string, directions: readonly Step[]) =>
    directions.some((direction) => {
      const end = ray(board, row, column, direction).at(-1)
      return end !== undefined && stands(kinds, ...end)
    })
  const behind = -forwardOf(by)
  return (
    isHitFrom('n', KNIGHT_STEPS) ||
    isHitFrom('p', [[behind, -1], [behind, 1]]) ||
    isHitFrom('k', ALL_ROUND) ||
    isSeenAlong('bq', DIAGONALS) ||
    isSeenAlong('rq', STRAIGHTS)
  )
}

function pawnTargets({ board, enPassant }: ChessPosition, row: number, column: number, side: Side): Step[] {
  const forward = forwardOf(side)
  const isFree = (rows: number) => isOnBoard(row + rows, column) && cellAt(board, row + rows, column) === ''
  const targets: Step[] = []
  if (isFree(forward)) {
    targets.push([row + forward, column])
    if (row === (side === 'white' ? 6 : 1) && isFree(2 * forward)) targets.push([row + 2 * forward, column])
  }
  const aside: readonly Step[] = [[row + forward, column - 1], [row + forward, column + 1]]
  targets.push(...aside.filter(([r, c]) => sideOf(cellAt(board, r, c)) === otherSide(side)))
  targets.push(...aside.filter(([r, c]) => isOnBoard(r, c) && squareName(r, c) === enPassant))
  return targets
}

/** Doesn't look for the rook in its corner: the FEN's castling field tells that it is there. */
function castlingTargets({ board, castling }: ChessPosition, row: number, column: number, side: Side): Step[] {
  const home = side === 'white' ? 7 : 0
  if (row !== home || column !== 4) return []
  const may = (wing: string, free: readonly number[], safe: readonly number[]) =>
    castling.includes(side === 'white' ? wing.toUpperCase() : wing) &&
    free.every((c) => cellAt(board, home, c) === '') &&
    safe.every((c) => !isSquareAttacked(board, home, c, otherSide(side)))
  const targets: Step[] = []
  if (may('k', [5, 6], [4, 5, 6])) targets.push([home, 6])
  if (may('q', [3, 2, 1], [4, 3, 2])) targets.push([home, 2])
  return targets
}

function reachable(position: ChessPosition, row: number, column: number, piece: string, side: Side): Step[] {
  const { board } = position
  const kind = piece.toLowerCase()
  if (kind === 'p') return pawnTargets(position, row, column, side)
  const directions = RAYS[kind]
  const cells = directions
    ? directions.flatMap((direction) => ray(board, row, column, direction))
    : (kind === 'n' ? KNIGHT_STEPS : ALL_ROUND).map(([r, c]): Step => [row + r, column + c])
  const open = cells.filter(([r, c]) => isOnBoard(r, c) && sideOf(cellAt(board, r, c)) !== side)
  return kind === 'k' ? [...open, ...castlingTargets(position, row, column, side)] : open
}

/** Whether the own king is safe after a move. */
function keepsKingSafe(board: ChessCells, row: number, column: number, [toRow, toColumn]: Step): boolean {
  const piece = cellAt(board, row, column)
  const side = sideOf(piece)
  const next = board.map((cells, r) =>
    cells.map((cell, c) => (r === toRow && c === toColumn ? piece : r === row && c === column ? '' : cell)),
  )
  const king = cellsOf(next).find((cell) => cell.piece === (side === 'white' ? 'K' : 'k'))
  return king !== undefined && side !== null && !isSquareAttacked(next, king.row, king.column, otherSide(side))
}

/** The squares that the piece on a cell may go to. */
function legalTargets(position: ChessPosition, row: number, column: number): string[] {
  const { board } = position
  const piece = cellAt(board, row, column)
  const side = sideOf(piece)
  if (side === null) return []
  const targets = reachable(position, row, column, piece, side)
  return targets.filter((target) => keepsKingSafe(board, row, column, target)).map(([r, c]) => squareName(r, c))
}

/** All moves of a side, from a8 to h1; pawns become queens. */
export function localMoves(position: ChessPosition, side: Side): CandidateMove[] {
  const own = cellsOf(position.board).filter(({ piece }) => sideOf(piece) === side)
  return own.flatMap(({ row, column, piece }) =>
    legalTargets(position, row, column).map((to) => {
      const promotes = piece.toLowerCase() === 'p' && (rowOf(to) === 0 || rowOf(to) === 7)
      return { from: squareName(row, column), to, promotion: promotes ? 'q' : undefined }
    }),
  )
}

/** The square of a side's king when it is attacked. */
export function checkedKing(board: ChessCells, side: Side): string | null {
  const king = cellsOf(board).find(({ piece }) => piece === (side === 'white' ? 'K' : 'k'))
  if (king === undefined || !isSquareAttacked(board, king.row, king.column, otherSide(side))) return null
  return squareName(king.row, king.column)
}

export const legalTargetsFrom = (position: ChessPosition, square: string) =>
  legalTargets(position, rowOf(square), columnOf(square))
