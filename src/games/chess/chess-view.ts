/*
 * Turns the loosely typed game state from the server into the ChessView that the chess screen
 * works with. A state without a fen, a turn, a list of valid moves or two numeric clocks is
 * refused as a whole. The rest is optional and falls back to a default such as false, null or an
 * empty list.
 */
import { isRecord, recordOf } from '@/core/records/read-values'
import type { PieceColor, SquarePair } from '@/games/chess/board-squares'
import type { ChessMoveRecord } from '@/games/chess/move-pairs'
import type { GameView } from '@/games/match/match-records'

export interface ChessView {
  fen: string
  currentTurn: PieceColor
  /** In UCI form; empty while the user has no move. */
  validMoves: readonly string[]
  /** Seconds left. */
  whiteTime: number
  blackTime: number
  /** Somebody hasn't opened the board yet. */
  clocksStand: boolean
  isCheck: boolean
  isCheckmate: boolean
  isStalemate: boolean
  isDraw: boolean
  moveHistory: readonly ChessMoveRecord[]
  lastMove: SquarePair | null
  /** Letters of the pieces that each side has taken. */
  captured: Readonly<Record<PieceColor, readonly string[]>>
}

/**
 * Only the exact value 'b' gives Black; anything else, even a missing value, reads as White.
 */
const readColor = (value: unknown): PieceColor => (value === 'b' ? 'b' : 'w')
const isText = (value: unknown): value is string => typeof value === 'string'
/**
 * Entries that aren't text are dropped one by one, so ['e2e4', 5] reads as ['e2e4'].
 */
const readTexts = (value: unknown): string[] => (Array.isArray(value) ? value.filter(isText) : [])

/**
 * A malformed record keeps its place with an empty notation, because the length of the history
 * tells the sounds and the status how many moves were played. A missing number follows from the
 * index: 0 and 1 give move 1, 2 gives move 2.
 */
function readMoveRecord(value: unknown, index: number): ChessMoveRecord {
  const { moveNumber, notation, player } = recordOf(value)
  return {
    moveNumber: typeof moveNumber === 'number' ? moveNumber : Math.floor(index / 2) + 1,
    notation: isText(notation) ? notation : '',
    player: readColor(player),
  }
}

export const readMoveHistory = (value: unknown): ChessMoveRecord[] => (Array.isArray(value) ? value.map(readMoveRecord) : [])

export function readLastMove(value: unknown): SquarePair | null {
  return isRecord(value) && isText(value.from) && isText(value.to) ? { from: value.from, to: value.to } : null
}

/** Null when the server's view lacks what the board and the clocks need. */
export function readChessView(view: GameView | null): ChessView | null {
  if (view === null) return null
  const { fen, currentTurn, validMoves, whiteTime, blackTime, moveHistory, capturedPieces } = view
  if (!isText(fen) || !isText(currentTurn) || !Array.isArray(validMoves)) return null
  // Text is not converted, so a clock of '600' makes the view null.
  if (typeof whiteTime !== 'number' || typeof blackTime !== 'number') return null
  // The server's keys are white and black, the view's are w and b.
  const captured = recordOf(capturedPieces)
  return {
    fen,
    currentTurn: readColor(currentTurn),
    validMoves: readTexts(validMoves),
    whiteTime,
    blackTime,
    clocksStand: view.clocksStand === true,
    isCheck: view.isCheck === true,
    isCheckmate: view.isCheckmate === true,
    isStalemate: view.isStalemate === true,
    isDraw: view.isDraw === true,
    moveHistory: readMoveHistory(moveHistory),
    lastMove: readLastMove(view.lastMove),
    captured: { w: readTexts(captured.white), b: readTexts(captured.black) },
  }
}

/**
 * Knows only the endings that the view's flags show. ChessGame therefore checks gameResult beside
 * it.
 */
export function isChessOver({ isCheckmate, isStalemate, isDraw }: ChessView): boolean {
  return isCheckmate || isStalemate || isDraw
}
