/*
 * Runs a chess match as functions that take a state and return a new one, with chess.js judging
 * the moves. Each call rebuilds the board from the FEN, which knows nothing of earlier positions,
 * so the state carries them along for counting repetitions. No timer ticks here: the clocks are
 * stored as they stood at `since`, and the time left is worked out on reading. A fallen flag
 * therefore ends the match when `advance` is called with a late enough time.
 */
import { Chess, type Color, DEFAULT_POSITION, type Move, type PieceSymbol } from 'chess.js'
import { recordOf } from '../../src/core/records/read-values'
import { suggestChessMove } from './chess-bot'
import { type GameRules, type Outcome, IllegalMove } from './rules'

interface MoveRecord {
  /**
   * White's move and black's reply share one number.
   */
  moveNumber: number
  /** In standard algebraic notation. */
  notation: string
  player: Color
}

export interface ChessState {
  /** White, then black. */
  players: readonly string[]
  fen: string
  /** Every position since the start, without the move counts. */
  positions: readonly string[]
  history: readonly MoveRecord[]
  lastMove: { from: string; to: string } | null
  isLastMoveCapture: boolean
  /** What each side has taken. */
  captured: Readonly<Record<Color, readonly PieceSymbol[]>>
  /** Milliseconds left to each side at the time `since`; from then on the clock of the side to move runs. Infinity: not yet. */
  clocks: Readonly<Record<Color, number> & { since: number }>
  /** Milliseconds that a side gains with every move. */
  increment: number
  outcome: Outcome | null
}

const DEFAULT_CLOCK = 600

const sideToMove = (state: ChessState): Color => (state.fen.split(' ')[1] === 'b' ? 'b' : 'w')
const seatOf = (side: Color) => (side === 'w' ? 0 : 1)
const playerOf = (state: ChessState, side: Color) => state.players[seatOf(side)] ?? ''
const opponentOf = (state: ChessState, player: string) => state.players.find((other) => other !== player) ?? null
/**
 * Drops the half-move clock and the move number, which differ each time; with them no position
 * would ever equal an earlier one.
 */
const positionOf = (fen: string) => fen.split(' ').slice(0, 4).join(' ')

/**
 * Time is taken off for the side to move while the match has no outcome. With 60_000 left at
 * `since` 10_000, a reading at 15_000 gives 55_000. A `since` in the future, Infinity included,
 * takes nothing off.
 */
function timeLeft(state: ChessState, side: Color, now: number): number {
  const runs = state.outcome === null && side === sideToMove(state)
  return Math.max(0, state.clocks[side] - (runs ? Math.max(0, now - state.clocks.since) : 0))
}

function clocksAt(state: ChessState, now: number): ChessState['clocks'] {
  // The later time wins, so `since` cannot move backwards and a clock that has not started stays
  // at Infinity.
  return { w: timeLeft(state, 'w', now), b: timeLeft(state, 'b', now), since: Math.max(now, state.clocks.since) }
}

function end(state: ChessState, now: number, winner: string | null, reason: string): ChessState {
  // The clocks are worked out from the state without the outcome; once it is set, `timeLeft` no
  // longer subtracts the running time.
  return { ...state, clocks: clocksAt(state, now), outcome: { winner, isDraw: winner === null, reason } }
}

function readMove(move: unknown): { from: string; to: string; promotion?: string } {
  const { from, to, promotion }: Record<string, unknown> = recordOf(move)
  if (typeof from !== 'string' || typeof to !== 'string') {
    throw new IllegalMove('chess.invalidMove', 'This is not a chess move.')
  }
  return { from, to, promotion: typeof promotion === 'string' ? promotion : undefined }
}

function tryMove(board: Chess, move: unknown): Move {
  const wanted = readMove(move)
  try {
    // Changes the board in place, and chess.js throws when the move is illegal.
    return board.move(wanted)
  } catch {
    throw new IllegalMove('chess.invalidMove', 'This move is not allowed.')
  }
}

/**
 * Mate is tested first, so a mating move wins even if it also completes the fifty moves. The
 * fifty-move count survives the rebuilding of the board because the FEN holds it.
 */
function endingOf(board: Chess, positions: readonly string[]): 'checkmate' | 'stalemate' | 'draw' | null {
  if (board.isCheckmate()) return 'checkmate'
  if (board.isStalemate()) return 'stalemate'
  // The count includes the position just reached, so 3 means it has stood twice before.
  const repeated = positions.filter((position) => position === positions.at(-1)).length
  return board.isInsufficientMaterial() || board.isDrawByFiftyMoves() || repeated >= 3 ? 'draw' : null
}

function flagFalls(state: ChessState, now: number): ChessState {
  const side = sideToMove(state)
  // Just the piece field is searched: the castling and en passant fields can hold letters such as
  // `q` or `b` too.
  const pieces = state.fen.split(' ')[0] ?? ''
  // Capitals are white's pieces. Anything besides the king is enough for the opponent to win on
  // time, even a lone knight; against a bare king the result is a draw.
  const canOpponentMate = (side === 'w' ? /[qrbnp]/ : /[QRBNP]/).test(pieces)
  return end(state, now, canOpponentMate ? opponentOf(state, playerOf(state, side)) : null, 'timeout')
}

export const chess: GameRules<ChessState> = {
  seats: [2],

  start: (players, { now, clock = DEFAULT_CLOCK, increment = 0, isAwaiting = false }) => ({
    players,
    fen: DEFAULT_POSITION,
    positions: [positionOf(DEFAULT_POSITION)],
    history: [],
    lastMove: null,
    isLastMoveCapture: false,
    captured: { w: [], b: [] },
    clocks: { w: clock * 1000, b: clock * 1000, since: isAwaiting ? Infinity : now },
    increment: increment * 1000,
    outcome: null,
  }),

  begin: (state, now) => ({ ...state, clocks: { ...state.clocks, since: now } }),

  turn: (state) => (state.outcome === null ? playerOf(state, sideToMove(state)) : null),

  // Expects `player` to be the one on turn: the mover's colour comes from the board, and the name
  // serves to credit a checkmate.
  play(state, player, move, now) {
    const board = new Chess(state.fen)
    // Read before the move is made, since the board raises the number after black's move.
    const moveNumber = board.moveNumber()
    const { color, from, to, san, captured } = tryMove(board, move)
    const fen = board.fen()
    const positions = [...state.positions, positionOf(fen)]
    // Taken from the old state, where the mover is still the side to move and so pays for the
    // thinking time. The increment comes afterwards: 60 s less 10 s used plus 2 s gives 52 s.
    const clocks = clocksAt(state, now)
    const next: ChessState = {
      ...state,
      fen,
      positions,
      history: [...state.history, { moveNumber, notation: san, player: color }],
      lastMove: { from, to },
      isLastMoveCapture: captured !== undefined,
      captured: captured ? { ...state.captured, [color]: [...state.captured[color], captured] } : state.captured,
      clocks: { ...clocks, [color]: clocks[color] + state.increment },
    }
    const ending = endingOf(board, positions)
    return ending === null ? next : end(next, now, ending === 'checkmate' ? player : null, ending)
  },

  resign: (state, player, now) => end(state, now, opponentOf(state, player), 'resignation'),

  agreeDraw: (state, now) => end(state, now, null, 'agreement'),

  // Spectators see the board from white's side.
  side: (state, viewer) => (viewer !== null && viewer === playerOf(state, 'b') ? 'b' : 'w'),

  view(state, viewer, now) {
    const board = new Chess(state.fen)
    const mayMove = state.outcome === null && viewer === playerOf(state, sideToMove(state))
    return {
      fen: state.fen,
      currentTurn: sideToMove(state),
      isMyTurn: mayMove,
      validMoves: mayMove ? board.moves({ verbose: true }).map((move) => move.lan) : [],
      whiteTime: timeLeft(state, 'w', now) / 1000,
      blackTime: timeLeft(state, 'b', now) / 1000,
      clocksStand: state.clocks.since === Infinity,
      isCheck: board.isCheck(),
      inCheck: board.isCheck(),
      lastMoveCapture: state.isLastMoveCapture,
      isCheckmate: board.isCheckmate(),
      isStalemate: board.isStalemate(),
      isDraw: state.outcome?.isDraw ?? false,
      moveHistory: state.history,
      ...(state.lastMove && { lastMove: state.lastMove }),
      capturedPieces: { white: state.captured.w, black: state.captured.b },
    }
  },

  outcome: (state) => state.outcome,

  suggest: (state) => suggestChessMove(state.fen, state.positions),

  // Hands back the same object when no flag has fallen, so a caller can tell by identity that
  // nothing changed.
  advance: (state, now) =>
    state.outcome === null && timeLeft(state, sideToMove(state), now) === 0 ? flagFalls(state, now) : state,
}
