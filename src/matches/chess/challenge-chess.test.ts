import { Chess } from 'chess.js'
import { describe, expect, test } from 'vitest'
import { pickAutoMove } from '@/matches/chess/auto-move'
import { fenIn, missingPieces, parseFen } from '@/matches/chess/chess-position'
import { detectLastMove } from '@/matches/chess/last-move'
import { legalTargetsFrom, localMoves } from '@/matches/chess/legal-targets'
import { readServerMoves } from '@/matches/chess/server-moves'

const START = 'rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1'
const OTHER = '4k3/8/8/8/8/8/8/4K3 w - - 0 1'
const boardOf = (placement: string) => parseFen(placement).board

test.each([
  [` ${OTHER} `, OTHER],
  [JSON.stringify(OTHER), OTHER],
  [JSON.stringify({ fen: OTHER }), OTHER],
  ['{}', START],
  ['null', START],
  ['xyz/8', START],
  [undefined, START],
])('the position in %j is %j', (gameState, fen) => {
  expect(fenIn(gameState)).toBe(fen)
})

test('a text that stops early leaves empty cells, and nothing breaks', () => {
  const position = parseFen('k/P')
  expect(position.board.map((row) => row.length)).toEqual(Array(8).fill(8))
  expect(localMoves(position, 'black')).toHaveLength(2)
})

test('server moves come as texts and records; the rest is dropped', () => {
  const moves = ['e7e8Q', ' E2E4 ', { from: 'E2', to: 'E4' }, 'e2e9', 'e2-e4', { from: 'e2' }, 7, null]
  expect(readServerMoves(moves)).toEqual([
    { from: 'e7', to: 'e8', promotion: 'q' },
    { from: 'e2', to: 'e4' },
    { from: 'e2', to: 'e4' },
  ])
  expect(readServerMoves({ from: 'e2', to: 'e4' })).toEqual([])
})

/** Positions with pins, checks, castling, promotions and en passant. */
const positions = [
  START,
  'r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R w KQkq - 0 1',
  'r3k2r/p1ppqpb1/bn2pnp1/3PN3/1p2P3/2N2Q1p/PPPBBPPP/R3K2R b KQkq - 0 1',
  'r3k2r/Pppp1ppp/1b3nbN/nP6/BBP1P3/q4N2/Pp1P2PP/R2Q1RK1 w kq - 0 1',
  'rnbq1k1r/pp1Pbppp/2p5/8/2B5/8/PPP1NnPP/RNBQK2R w KQ - 1 8',
  'rnbqkbnr/ppp1p1pp/8/3pPp2/8/8/PPPP1PPP/RNBQKBNR w KQkq f6 0 3',
  '4k3/8/8/8/4r3/8/4N3/4K3 w - - 0 1',
  '4k3/8/8/8/8/5r2/8/4K2R w K - 0 1',
]
test.each(positions)('the board finds the legal moves of %s', (fen) => {
  const game = new Chess(fen)
  const expected = new Set(game.moves({ verbose: true }).map(({ from, to }) => from + to))
  const found = localMoves(parseFen(fen), game.turn() === 'w' ? 'white' : 'black').map(({ from, to }) => from + to)
  expect(found.toSorted()).toEqual([...expected].toSorted())
})

test('without its king a side has no move', () => {
  expect(legalTargetsFrom(parseFen('4k3/8/8/8/8/8/4P3/8 w - - 0 1'), 'e2')).toEqual([])
})

describe('the automatic move', () => {
  const auto = (fen: string, side: 'white' | 'black', server: readonly string[] = []) => {
    const position = parseFen(fen)
    const move = pickAutoMove(position.board, server.length > 0 ? readServerMoves(server) : localMoves(position, side))
    return move && move.from + move.to + (move.promotion ?? '')
  }
  test.each([
    ['the first of the best at the start', START, 'white', [], 'c2c4'],
    ['the answer', 'rnbqkbnr/pppppppp/8/8/4P3/8/PPPP1PPP/RNBQKBNR b KQkq - 0 1', 'black', [], 'c7c5'],
    ['a queen rather than a promotion', '3k4/P6q/6P1/8/8/8/8/4K3 w - - 0 1', 'white', [], 'g6h7'],
    ['a promotion that takes', '1r2k3/P7/8/8/8/8/8/4K3 w - - 0 1', 'white', [], 'a7b8q'],
    ['one of the server’s, in their order', START, 'white', ['g1f3', 'b1c3'], 'g1f3'],
    ['nothing from an empty square', START, 'white', ['e5e6'], null],
  ] as const)('is %s', (_, fen, side, server, move) => {
    expect(auto(fen, side, server)).toBe(move)
  })
})

describe('what has been played', () => {
  test.each([
    ['a step', '8/8/8/8/8/8/4P3/8', '8/8/8/8/4P3/8/8/8', 'e2e4', null],
    ['castling', '8/8/8/8/8/8/8/4K2R', '8/8/8/8/8/8/8/5RK1', 'e1g1', null],
    ['a capture', '8/8/8/3p4/4P3/8/8/8', '8/8/8/3P4/8/8/8/8', 'e4d5', { square: 'd5', piece: 'p' }],
    ['en passant', '8/8/8/3pP3/8/8/8/8', '8/8/3P4/8/8/8/8/8', 'e5d6', { square: 'd5', piece: 'p' }],
    ['a step after one of the other side', '8/3p4/8/8/8/8/8/6N1', '8/8/8/3p4/8/5N2/8/8', 'd7d5', null],
    ['the nearer of two rooks', 'R6R/8/8/8/8/8/8/8', '2R5/8/8/8/8/8/8/8', 'a8c8', null],
  ])('%s is found', (_, before, after, move, taken) => {
    const found = detectLastMove(boardOf(before), boardOf(after))
    expect(found && { move: found.from + found.to, taken: found.taken }).toEqual({ move, taken })
  })

  test('a promotion is not', () => {
    expect(detectLastMove(boardOf('8/P7/8/8/8/8/8/8'), boardOf('Q7/8/8/8/8/8/8/8'))).toBeNull()
  })
})

test('a promoted pawn counts as missing', () => {
  const board = boardOf('rnbqkbnr/pppppppp/8/8/8/8/PPPPPPP1/RNBQKBQR')
  expect([missingPieces(board, 'white'), missingPieces(board, 'black')]).toEqual([['n', 'p'], []])
})
