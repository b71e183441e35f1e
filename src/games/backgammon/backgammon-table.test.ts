/*
 * Covers the rules behind the board without rendering it: the choice made at a time-out, the
 * selection by presses, the places and labels of points, the identity of checkers, the reading of
 * a server view and the sounds. Most cases start from an empty board or a small base object and
 * override only what matters, so the changed fields explain the expected result.
 */
import { expect, test } from 'vitest'
import { readBackgammonView } from '@/games/backgammon/backgammon-view'
import { rearranged } from '@/games/backgammon/checkers'
import { type LegalMove, pickTimeoutAction, pressPoint, type TurnFacts } from '@/games/backgammon/legal-moves'
import type { Position, Side } from '@/games/backgammon/sides'
import { placeOf, pointLabel, rowOf } from '@/games/backgammon/table-places'
import { NOTHING_HEARD, tableSounds } from '@/games/backgammon/table-sounds'

/**
 * Builds all 24 points from the few that are named; the sign of a count gives the side, negative
 * for black.
 */
const boardOf = (points: Record<number, number>) => Array.from({ length: 24 }, (_, point) => points[point] ?? 0)
/**
 * Takes points as numbers or as text, since legal moves may carry either; the time-out action is
 * expected to have numbers.
 */
const movesOf = (...ways: [number | string, number | string][]): LegalMove[] =>
  ways.map(([from, to]) => ({ type: 'move', from, to }))

/**
 * With nothing to roll, answer or move, this base yields no action, which the case 'nothing'
 * relies on.
 */
const facts: TurnFacts = {
  board: boardOf({}),
  bar: { white: 0, black: 0 },
  side: 'white',
  validMoves: [],
  mustRoll: false,
  isAskedToDouble: false,
}

// Each preferred move is listed second, so taking the first move would fail; only among equals
// does the first one win. In 'making a point', black already has one checker on 4, and 8 to 4 adds
// the second. Point 24 is the exit for white but the bar for black.
test.each<[string, Partial<TurnFacts>, object | null]>([
  ['a hit', { board: boardOf({ 10: -1 }), validMoves: movesOf([3, 8], [5, 10]) }, { type: 'move', from: 5, to: 10 }],
  ['bearing off', { validMoves: movesOf(['20', '23'], ['18', '24']) }, { type: 'move', from: 18, to: 24 }],
  ['the first of equals', { validMoves: movesOf([7, 9], [3, 5]) }, { type: 'move', from: 7, to: 9 }],
  ['making a point', { side: 'black', board: boardOf({ 4: -1 }), validMoves: movesOf([9, 3], [8, 4]) }, { type: 'move', from: 8, to: 4 }],
  ['entering', { side: 'black', validMoves: movesOf([12, 6], [24, 20]) }, { type: 'move', from: 24, to: 20 }],
  ['accepting a double before all else', { isAskedToDouble: true, mustRoll: true }, { type: 'accept_double' }],
  ['rolling', { mustRoll: true }, { type: 'roll' }],
  ['nothing', {}, null],
])('a time-out prefers %s', (_, changes, action) => {
  expect(pickTimeoutAction({ ...facts, ...changes })).toEqual(action)
})

/**
 * With these two ways only 5 and 3 can be selected first, and 10 is a target only while 5 is
 * selected.
 */
const ways = [{ from: 5, to: 10 }, { from: 3, to: 8 }]
test.each([
  ['a checker with a move is selected', 5, null, true, { selected: 5 }],
  ['a checker without one is not', 6, null, true, { selected: null }],
  ['a target takes the selected checker', 10, 5, false, { selected: null, move: { from: 5, to: 10 } }],
  ['another checker takes the selection over, even without a move', 6, 5, true, { selected: 6 }],
  ['anything else clears it', 12, 5, false, { selected: null }],
])('%s', (_, point, selected, isOwn, expected) => {
  expect(pressPoint(point, selected, isOwn, ways)).toEqual(expected)
})

// The corners are the first and last point of the top row, then of the bottom row. White labels
// are point + 1, black ones 24 - point, so black's top row runs from 13 to 24.
test.each<[Side, number[], number[]]>([
  ['white', [23, 12, 11, 0], [24, 13, 12, 1]],
  ['black', [11, 0, 23, 12], [13, 24, 1, 12]],
])('both rows fall from left to right for %s', (side, corners, labels) => {
  const [top, bottom] = [rowOf(side, 'top'), rowOf(side, 'bottom')]
  expect([top[0], top[11], bottom[0], bottom[11]]).toEqual(corners)
  expect(corners.map((point) => pointLabel(side, point))).toEqual(labels)
})

// Levels count from 0, so the fifth checker has level 4, and level 6 shares its place.
test('checkers above the fifth lie on it', () => {
  expect(placeOf('white', 'white', 18, 6)).toEqual(placeOf('white', 'white', 18, 4))
  expect(placeOf('white', 'white', 18, 3)).not.toEqual(placeOf('white', 'white', 18, 4))
})

// White's third checker on 5 no longer fits the count of 2 and takes level 0 on 10; the black one
// from there goes to 24, its bar.
test('only the moved and the hit checker change their places', () => {
  const before: Position = { board: boardOf({ 5: 3, 10: -1 }), bar: { white: 0, black: 0 }, borneOff: { white: 0, black: 2 } }
  const after: Position = { ...before, board: boardOf({ 5: 2, 10: 1 }), bar: { white: 0, black: 1 } }
  const checkers = rearranged([], before)
  const next = rearranged(checkers, after)
  // Pairing by index works because the list is sorted by id within each side, and neither side
  // gains or loses a checker.
  const moved = next.filter((checker, index) => checker.point !== checkers[index]?.point)
  expect(moved).toEqual([
    { id: expect.any(Number), side: 'white', point: 10, level: 0 },
    { id: expect.any(Number), side: 'black', point: 24, level: 0 },
  ])
  expect(next.map(({ id }) => id)).toEqual(checkers.map(({ id }) => id))
})

test('a view needs 24 points, and keeps the lists of the server', () => {
  const view = { board: boardOf({}), currentTurn: 'white', bar: {}, borneOff: {}, dice: [3, 1] }
  // Identity, not equality: a copied list would look like a new view to the board.
  expect(readBackgammonView(view)?.dice).toBe(view.dice)
  expect(readBackgammonView({ ...view, board: view.board.slice(1) })).toBeNull()
  // One count beyond the number of checkers rejects the whole view, while empty bar and borneOff
  // objects are read as zeros.
  expect(readBackgammonView({ ...view, board: [100_000, ...view.board.slice(1)] })).toBeNull()
  expect(readBackgammonView({ ...view, bar: undefined })).toBeNull()
})

test('the table is heard from view to view', () => {
  const view = readBackgammonView({ board: boardOf({ 5: 1 }), currentTurn: 'white', bar: {}, borneOff: { white: 4 } })
  if (view === null) throw new Error('The view should stand.')
  let heard = NOTHING_HEARD
  // The changes apply to the first view, not to the previous call, so dice that should still lie
  // there have to be passed again.
  const hear = (changes: Partial<typeof view>) => {
    const next = tableSounds(heard, { ...view, ...changes }, true)
    heard = next.heard
    return next.sounds
  }
  expect(hear({})).toEqual(['bearOff'])
  expect(hear({ dice: [1, 2] })).toEqual(['diceRoll'])
  expect(hear({ dice: [1, 2], board: boardOf({ 6: 1 }) })).toEqual(['move'])
  // The board changes as well, but a fuller bar makes it a hit alone, without the sound of a move.
  expect(hear({ board: boardOf({ 7: 1 }), bar: { white: 0, black: 1 } })).toEqual(['hit'])
  expect(hear({ board: boardOf({ 7: 1 }), cubeOffered: true })).toEqual(['doubleOffer'])
})
