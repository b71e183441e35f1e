/*
 * Runs the domino rules over small tables, given as raw states that `normalizeDominoState` reads
 * first, so each case covers the reading as well as the rule. The first group compares the
 * playable tiles, and whether one may pass or draw, with and without a list of moves from the
 * server. The second asks when a round is over, and the last feeds in broken or partial states.
 * The cases share one hand and one chain.
 */
import { expect, test } from 'vitest'
import { normalizeDominoState } from '@/games/domino/domino-board-state'
import { computePlayableTiles, isDrawAllowed, isPassAllowed, isRoundOver } from '@/games/domino/domino-rules'

const tile = (left: number, right: number) => ({ left, right })
const myHand = [tile(4, 6), tile(1, 1), tile(2, 5)]
/**
 * A bare tile and a wrapped one with its rotation both count as board tiles. The chain reads 4-3,
 * 3-5, so 4 is open on the left and 5 on the right: 4-6 fits left, 2-5 fits right and 1-1 fits
 * nowhere.
 */
const boardTiles = [tile(4, 3), { tile: tile(3, 5), rotation: 90 }]

// Each row holds a name, the state, the expected plays, then whether passing and drawing are
// allowed. A play is the index in the hand followed by its ends.
test.each<[string, object, unknown, boolean, boolean]>([
  [
    'an empty board takes every tile',
    { myHand },
    [
      [0, 'left'],
      [1, 'left'],
      [2, 'left'],
    ],
    false,
    false,
  ],
  [
    'the open ends decide without a list',
    { myHand, boardTiles },
    [
      [0, 'left'],
      [2, 'right'],
    ],
    false,
    false,
  ],
  ['both ends of one value', { myHand, boardTiles, leftEnd: 4, rightEnd: 4 }, [[0, 'left', 'right']], false, false],
  [
    'the server lists plays, also of tiles turned round or not held',
    {
      myHand,
      boardTiles,
      validMoves: [
        { type: 'play', tile: tile(5, 2), end: 'right' },
        { type: 'play', tile: tile(0, 0), end: 'left' },
        { type: 'play', tile: tile(2, 5), end: 'left' },
        { type: 'play', tile: tile(1, 1) },
      ],
    },
    [[2, 'right', 'left'], [1]],
    false,
    false,
  ],
  [
    'a list without plays decides on draws and passes only',
    { myHand, boardTiles, canDraw: true, validMoves: [{ type: 'pass' }] },
    [
      [0, 'left'],
      [2, 'right'],
    ],
    true,
    false,
  ],
  ['nothing fits and the boneyard is empty', { myHand: [tile(1, 1)], boardTiles, canDraw: true }, [], true, true],
  ['nothing fits and there are tiles to draw', { myHand: [tile(1, 1)], boardTiles, canDraw: true, boneyard: 3 }, [], false, true],
])('%s', (_, given, playable, maySkip, mayDraw) => {
  const state = normalizeDominoState(JSON.stringify(given))
  const tiles = computePlayableTiles(state)
  // Order counts here: 2-5 is listed for the right end first, so its row is [2, 'right', 'left'].
  expect(tiles.map(({ handIndex, ends }) => [handIndex, ...ends])).toEqual(playable)
  expect(isPassAllowed(state, tiles)).toBe(maySkip)
  expect(isDrawAllowed(state)).toBe(mayDraw)
})

// Without a `playerCount` the rule assumes two players, so two passes end the round and one
// doesn't. A spectator's empty hand must not count as a last tile played.
test.each([
  ['goes on', { myHand, boardTiles, opponentTileCounts: { b: 2 }, passCount: 1 }, false, false],
  ['has not begun', { myHand: [], boardTiles: [] }, false, false],
  ['ends with the last tile', { myHand: [], boardTiles, opponentTileCounts: { b: 2 } }, false, true],
  ['ends with the last tile of another player', { myHand, boardTiles, opponentTileCounts: { b: 0 } }, false, true],
  ['ends when nobody can play', { myHand, boardTiles, passCount: 2 }, false, true],
  ['goes on for whoever watches', { myHand: [], boardTiles, opponentTileCounts: { a: 1, b: 2 } }, true, false],
])('a round %s', (_, given, isSpectator, isOver) => {
  expect(isRoundOver(normalizeDominoState(given), isSpectator)).toBe(isOver)
})

test('a state from outside is read field by field', () => {
  // -1 marks an end that isn't there, as 0 is the value of a blank half.
  const empty = { myHand: [], boardTiles: [], opponentTileCounts: {}, leftEnd: -1, rightEnd: -1, boneyard: 0 }
  for (const unreadable of ['{', '', null, 7, []]) expect(normalizeDominoState(unreadable)).toMatchObject(empty)
  const state = normalizeDominoState({
    boardTiles: [tile(2, 2), { tile: tile(2, 6) }, { tile: { left: 'x' } }, 5],
    opponentTileCounts: { a: 3, b: -1, c: '4' },
    scores: { a: -5 },
    playerCount: 0,
    maxDraws: 0,
    lastAction: { type: 'draw', playerId: '' },
    validMoves: [],
  })
  // The two unreadable entries are gone. With no rotation given, the double lies at 0 and the
  // other tile at 90.
  expect(state.boardTiles.map(({ rotation }) => rotation)).toEqual([0, 90])
  expect(state).toMatchObject({ leftEnd: 2, rightEnd: 6, opponentTileCounts: { a: 3 }, scores: { a: -5 }, maxDraws: 0 })
  // An empty move list has to vanish: if it were kept, `isPassAllowed` and `isDrawAllowed` would
  // both refuse.
  for (const absent of [state.playerCount, state.lastAction, state.validMoves]) expect(absent).toBeUndefined()
})
