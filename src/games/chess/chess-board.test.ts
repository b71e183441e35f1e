import { describe, expect, test } from 'vitest'
import { isPromotion, slideOf, targetsOf, withMove } from '@/games/chess/board-moves'
import { placeOf, squareAt } from '@/games/chess/board-squares'
import { parseFenPlacement } from '@/games/chess/fen-placement'

const start = parseFenPlacement('rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1')

test('reads only the pieces of a FEN text', () => {
  expect(parseFenPlacement('8/8/8/8/8/8/8/4K2k w - - 0 1')).toEqual({
    e1: { type: 'k', color: 'w' },
    h1: { type: 'k', color: 'b' },
  })
  expect(Object.keys(start)).toHaveLength(32)
  expect(start).toMatchObject({ d8: { type: 'q', color: 'b' }, b1: { type: 'n', color: 'w' }, a7: { type: 'p', color: 'b' } })
})

test.each([
  [1, 1, 'w', 'a8'],
  [1, 1, 'b', 'h1'],
  [799, 799, 'w', 'h1'],
  [450, 650, 'w', 'e2'],
  [450, 650, 'b', 'd7'],
  [-1, 400, 'w', null],
  [400, 800, 'b', null],
] as const)('the point %i, %i of a board seen by %s lies on %s', (x, y, viewer, square) => {
  expect(squareAt(x, y, 800, viewer)).toBe(square)
  if (square !== null) expect(placeOf(square, viewer)).toEqual({ column: Math.floor(x / 100), row: Math.floor(y / 100) })
})

test('offers the targets of the chosen square only', () => {
  expect(targetsOf('e2', ['e2e3', 'e2e4', 'd1e2', 'g1f3'])).toEqual(['e3', 'e4'])
})

test.each([
  ['p', 'w', 'e8', true],
  ['p', 'b', 'e1', true],
  ['p', 'w', 'e7', false],
  ['p', 'b', 'e8', false],
  ['q', 'w', 'e8', false],
] as const)('%s of %s going to %s promotes: %s', (type, color, target, promotes) => {
  expect(isPromotion({ type, color }, target)).toBe(promotes)
})

test('shows a move before the server has answered, also twice', () => {
  const moved = withMove(parseFenPlacement('3r4/2P5/8/8/8/8/8/8'), { from: 'c7', to: 'd8', promotion: 'n' })
  expect(moved).toEqual({ d8: { type: 'n', color: 'w' } })
  expect(withMove(moved, { from: 'c7', to: 'd8', promotion: 'n' })).toBe(moved)
})

test.each([
  ['castling short', '4k3/8/8/8/8/8/8/R3K2R', 'e1', 'g1', '4k3/8/8/8/8/8/8/R4RK1'],
  ['castling long', 'r3k2r/8/8/8/8/8/8/4K3', 'e8', 'c8', '2kr3r/8/8/8/8/8/8/4K3'],
  ['taking in passing', '4k3/8/8/3pP3/8/8/8/4K3', 'e5', 'd6', '4k3/8/3P4/8/8/8/8/4K3'],
  ['a step of the king', '4k3/8/8/8/8/8/8/R3K2R', 'e1', 'f1', '4k3/8/8/8/8/8/8/R4K1R'],
])('shows all that %s changes', (_, before, from, to, after) => {
  expect(withMove(parseFenPlacement(before), { from, to })).toEqual(parseFenPlacement(after))
})

describe('the slide of the last move', () => {
  const lastMove = { from: 'e7', to: 'e5' }
  const answered = withMove(start, lastMove)

  test.each([
    ['from the first position', {}, 'w', null],
    ['of the own piece', start, 'b', null],
    ['of the opponent', start, 'w', { to: 'e5', columns: 0, rows: -2 }],
  ] as const)('%s', (_, previous, viewer, slide) => {
    expect(slideOf(previous, answered, lastMove, viewer)).toEqual(slide)
  })

  test('is mirrored on a turned board', () => {
    const move = { from: 'b1', to: 'c3' }
    expect(slideOf(start, withMove(start, move), move, 'b')).toEqual({ to: 'c3', columns: 1, rows: -2 })
  })
})
