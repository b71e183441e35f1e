import { expect, test } from 'vitest'
import { toDominoBoardState, toServerDominoMove } from '@/matches/domino/domino-adapters'

test('a view without anything is an empty table for two', () => {
  expect(toDominoBoardState(null)).toBeUndefined()
  expect(toDominoBoardState({})).toEqual({
    myHand: [],
    opponentTileCount: 0,
    opponentTileCounts: {},
    boardTiles: [],
    leftEnd: -1,
    rightEnd: -1,
    boneyard: 0,
    lastAction: undefined,
    scores: undefined,
    canDraw: false,
    playerOrder: [],
    validMoves: [],
    passCount: 0,
    playerCount: 2,
    drawsThisTurn: 0,
    maxDraws: 14,
  })
})

test('what cannot be read of a view is left out', () => {
  const table = toDominoBoardState({
    hand: [{ left: 3, right: 5, id: 't7' }, { left: '3', right: 5 }, null],
    board: [{ left: 6, right: 6 }, { left: 2, right: 5 }, { left: 3 }],
    otherHandCounts: { a: 5, b: 'many', c: 2 },
    playerOrder: ['a', 'b', 7, 'c'],
    canDraw: 'true',
    leftEnd: '6',
    rightEnd: 5,
    validMoves: [null, { type: 'pass' }, []],
  })
  expect(table).toMatchObject({
    myHand: [{ left: 3, right: 5, id: 't7' }],
    boardTiles: [
      { tile: { left: 6, right: 6 }, rotation: 0 },
      { tile: { left: 2, right: 5 }, rotation: 90 },
    ],
    opponentTileCounts: { a: 5, c: 2 },
    opponentTileCount: 7,
    playerCount: 3,
    maxDraws: 7,
    canDraw: false,
    leftEnd: -1,
    rightEnd: 5,
    validMoves: [{ type: 'pass' }],
  })
})

const hand = [{ left: 3, right: 5, id: 't7' }, { left: 1, right: 1, id: '' }]

test.each([
  [[-1, -1, 'left', true], { type: 'draw' }],
  [[0, 0, 'left', true], { type: 'pass' }],
  [[5, 3, 'right', false], { type: 'play', tile: { left: 5, right: 3, id: 't7' }, end: 'right' }],
  [[1, 1, 'left', false], { type: 'play', tile: { left: 1, right: 1 }, end: 'left' }],
  [[6, 2, 'left', false], { type: 'play', tile: { left: 6, right: 2 }, end: 'left' }],
] as const)('the table move %j goes out as %j', ([tileLeft, tileRight, placedEnd, isPassed], move) => {
  expect(toServerDominoMove({ tileLeft, tileRight, placedEnd, isPassed }, hand)).toStrictEqual(move)
})
