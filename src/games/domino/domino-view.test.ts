/*
 * Checks the steps between a match and its domino table: moves going out, views coming in, the
 * wording of refusals and who counts as a winner.
 */
import { expect, test } from 'vitest'
import { hasWonDomino, readDominoTable, refusalText, toDominoMove } from '@/games/domino/domino-view'

const move = { tileLeft: 5, tileRight: 2, placedEnd: 'left', isPassed: false } as const

test('a move of the table becomes a move of the match', () => {
  const play = { type: 'play', end: 'left' }
  // The held 2-5 is the same tile as the played 5-2. The values stay as played, while the id comes
  // from the held tile: its own, or else the key with the smaller value first.
  expect(toDominoMove(move, [{ left: 2, right: 5 }])).toEqual({ ...play, tile: { left: 5, right: 2, id: '2-5' } })
  expect(toDominoMove(move, [{ left: 2, right: 5, id: 't9' }])).toEqual({ ...play, tile: { left: 5, right: 2, id: 't9' } })
  expect(toDominoMove({ ...move, tileLeft: -1, tileRight: -1 }, [])).toEqual({ type: 'draw' })
  expect(toDominoMove({ ...move, tileLeft: 0, tileRight: 0, isPassed: true }, [])).toEqual({ type: 'pass' })
})

test.each([
  [undefined, 14],
  [['a', 'b', 'c'], 7],
  [['a', 'b', 'c', 'd'], 0],
])('the draws of a turn at a table of %j', (playerOrder, maxDraws) => {
  // With no order two players are assumed: 28 - 7 * 2 = 14. The others' 7 and 5 tiles add up to
  // 12.
  const table = readDominoTable({ board: [], currentTurn: 'a', playerOrder, otherHandCounts: { b: 7, c: 5 } })
  expect(table).toMatchObject({ maxDraws, opponentTileCount: 12, passCount: 0, leftEnd: -1 })
})

test.each([
  [null, 'domino.cannotPass', null],
  ['whatever', 'domino.tileNotInHand', 'domino.tileNotInHand'],
  ['Invalid: CANNOT PASS now', null, 'domino.cannotPass'],
  ['Invalid move', 'chess.invalidMove', 'domino.invalidMoveType'],
  ['Something else', null, 'Something else'],
])('the refusal %j with the key %j', (error, errorKey, text) => {
  // The stub answers with the key, so the result shows whether a key or the raw error was chosen.
  expect(refusalText(error, errorKey, (key) => key)).toBe(text)
})

test('a partner wins with the winner, but only in a game of four', () => {
  const four = ['a', 'b', 'c', 'd']
  // d sits at index 3, so the partner is at (3 + 2) % 4 = 1, which is b.
  expect(four.filter((player) => hasWonDomino('d', player, four))).toEqual(['b', 'd'])
  expect(hasWonDomino('a', 'c', ['a', 'b', 'c'])).toBe(false)
  expect(hasWonDomino('stranger', 'b', four)).toBe(false)
})
