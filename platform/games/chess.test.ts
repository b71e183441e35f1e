/*
 * Plays short scripted games through the chess rules and checks the views, outcomes and clocks
 * that result. `start` builds a fresh 60-second game and lets a test replace fields such as the
 * FEN, and `playAll` feeds in moves for whichever side is to move. Times are passed in as plain
 * numbers, so no test waits for a real clock.
 */
import { expect, test } from 'vitest'
import { chess, type ChessState } from './chess'
import { IllegalMove } from './rules'

const start = (changes: Partial<ChessState> = {}): ChessState => ({
  ...chess.start(['white', 'black'], { random: Math.random, now: 0, clock: 60 }),
  ...changes,
})

function playAll(state: ChessState, ...moves: string[]): ChessState {
  return moves.reduce((current, move) => {
    // A fifth letter names the piece to promote to, as in `a7a8b`; without one the field is
    // undefined.
    const [from, to, promotion] = [move.slice(0, 2), move.slice(2, 4), move.slice(4) || undefined]
    return chess.play(current, chess.turn(current) ?? '', { from, to, promotion }, 0)
  }, state)
}

test('a view shows the legal moves to the player on the move only', () => {
  const state = playAll(start(), 'e2e4', 'd7d5', 'e4d5')
  const view = chess.view(state, 'black', 0)
  expect(view).toMatchObject({
    currentTurn: 'b',
    moveHistory: [
      { moveNumber: 1, notation: 'e4', player: 'w' },
      { moveNumber: 1, notation: 'd5', player: 'b' },
      { moveNumber: 2, notation: 'exd5', player: 'w' },
    ],
    lastMove: { from: 'e4', to: 'd5' },
    capturedPieces: { white: ['p'], black: [] },
  })
  expect(view.validMoves).toContain('d8d5')
  expect(chess.view(state, 'white', 0).validMoves).toEqual([])
  expect(chess.view(state, null, 0).validMoves).toEqual([])
})

test.each([['illegal', { from: 'e2', to: 'e5' }], ['unreadable', 'e4'], ['without a piece', { from: 'e5', to: 'e6' }]])(
  'a move that is %s is refused with a key',
  (_, move) => {
    expect(() => chess.play(start(), 'white', move, 0)).toThrow(IllegalMove)
  },
)

/**
 * A pawn one step from promotion. Taking a bishop leaves king and bishop against king, a draw by
 * material. Black has a bare king, which the flag test needs.
 */
const promotion = '8/P7/8/8/8/8/7k/K7 w - - 0 1'
/**
 * Both knights go out and back in four half-moves, so playing this twice brings up the start
 * position for the third time.
 */
const knights = ['g1f3', 'g8f6', 'f3g1', 'f6g8']

test.each([
  ['checkmate', start(), ['f2f3', 'e7e5', 'g2g4', 'd8h4'], 'black'],
  ['stalemate', start({ fen: '7k/8/6K1/8/8/8/8/5Q2 w - - 0 1' }), ['f1f7'], null],
  ['draw', start(), [...knights, ...knights], null],
  ['draw', start({ fen: promotion }), ['a7a8b'], null],
])('%s ends the match', (reason, state, moves, winner) => {
  expect(chess.outcome(playAll(state, ...moves))).toEqual({ winner, reason, isDraw: winner === null })
})

test('only the clock of the side to move runs, and its fall ends the match', () => {
  // White spends 10 of its 60 seconds. Black's clock runs from 10_000, so it shows 55 at 15_000
  // and is empty at 70_000.
  const afterMove = chess.play(start(), 'white', { from: 'e2', to: 'e4' }, 10_000)
  expect(chess.view(afterMove, null, 15_000)).toMatchObject({ whiteTime: 50, blackTime: 55 })
  // With one millisecond left the very same object must come back, not a copy.
  expect(chess.advance?.(afterMove, 69_999)).toBe(afterMove)
  const fallen = chess.advance?.(afterMove, 70_000) ?? afterMove
  expect(chess.outcome(fallen)).toEqual({ winner: 'white', isDraw: false, reason: 'timeout' })
  expect(chess.view(fallen, null, 99_000)).toMatchObject({ whiteTime: 50, blackTime: 0 })
})

test('a flag falls without a loser when the other side has only its king', () => {
  const fallen = chess.advance?.(start({ fen: promotion }), 60_000)
  expect(fallen && chess.outcome(fallen)).toMatchObject({ winner: null, isDraw: true })
})

test.each([
  ['mates', '6k1/5ppp/8/8/8/8/8/K3R3 w - - 0 1', 'e1e8'],
  ['takes a free queen', 'k7/8/8/3q4/8/8/8/K2R4 w - - 0 1', 'd1d5'],
])('the platform %s when it can', (_, fen, best) => {
  expect(chess.suggest(start({ fen }), 'white')).toMatchObject({ from: best.slice(0, 2), to: best.slice(2) })
})

test('the platform plays a match against itself to its end', () => {
  let state = start()
  // The cap stops a game that does not end by itself; the check below then fails because the
  // outcome is still null.
  for (let count = 0; chess.outcome(state) === null && count < 600; count += 1) {
    const player = chess.turn(state) ?? ''
    state = chess.play(state, player, chess.suggest(state, player), 0)
  }
  expect(chess.outcome(state)).not.toBeNull()
}, 30_000)
