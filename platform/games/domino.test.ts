/*
 * Checks the domino rules with whole games played by the suggested moves, then with small
 * hand-made positions for refusals, blocked rounds and hidden tiles. `start` deals from a seeded
 * generator so that failures can be repeated, and `play` moves for whoever is on turn. The
 * hand-made cases spread their own hands or chain over a dealt state.
 */
import { expect, test } from 'vitest'
import { domino } from './domino'
import type { DominoState } from './domino-state'

const tile = (left: number, right: number) => ({ left, right })

/** The same tiles in every run. */
function seeded(seed: number): () => number {
  // The seed must not be 0: multiplying would keep it at 0 and each number drawn would be the
  // same.
  let state = seed
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const start = (seats: number, seed = 1) => domino.start(['a', 'b', 'c', 'd'].slice(0, seats), { random: seeded(seed), now: 0 })
const play = (state: DominoState, move: unknown) => domino.play(state, domino.turn(state) ?? '', move, 0)

test('the platform plays whole games by the rules', () => {
  const reasons = new Set<string>()
  for (let seed = 1; seed <= 90; seed += 1) {
    // Seeds rotate through three, four and two seats.
    let state = start(2 + (seed % 3), seed)
    for (let moves = 0; domino.outcome(state) === null; moves += 1) {
      expect(moves).toBeLessThan(200)
      state = play(state, domino.suggest(state, domino.turn(state) ?? ''))
      // No tile may be lost or doubled on its way between hands, chain and boneyard.
      expect([...state.hands.flat(), ...state.chain, ...state.boneyard]).toHaveLength(28)
      // `slice(1)` shifts the list by one, so `index` points at the left neighbour of `next`.
      for (const [index, next] of state.chain.slice(1).entries()) expect(next.left).toBe(state.chain[index]?.right)
    }
    const { reason = '', winner = null } = domino.outcome(state) ?? {}
    // An empty hand must go with a normal win. A draw has no winner, finds no seat and gives
    // false.
    const isOut = state.hands[state.players.indexOf(winner ?? '')]?.length === 0
    expect(isOut).toBe(reason === 'normal')
    reasons.add(reason)
  }
  // Both endings have to turn up among the 90 games, otherwise one path went untested.
  expect([...reasons].toSorted()).toEqual(['blocked', 'normal'])
})

/**
 * Player a holds 7 + 12 = 19 pips and b holds 8. No tile has a 1, so none fits the chain of
 * `blocked`.
 */
const hands = [[tile(5, 2), tile(6, 6)], [tile(4, 4)]]
const blocked: Partial<DominoState> = { hands, chain: [tile(1, 1)], boneyard: [] }

// With two players 14 tiles may be drawn in a turn, hence the 14 for the limit. The tile 2-5 is
// given turned round and still counts as the held 5-2, but the right end shows 3.
test.each<[string, Partial<DominoState>, object]>([
  ['domino.tileNotInHand', {}, { type: 'play', tile: tile(4, 4), end: 'left' }],
  ['domino.invalidPlacement', { chain: [tile(5, 3)] }, { type: 'play', tile: tile(2, 5), end: 'right' }],
  ['domino.cannotDraw', { chain: [tile(5, 3)] }, { type: 'draw' }],
  ['domino.cannotPass', { chain: [tile(5, 3)] }, { type: 'pass' }],
  ['domino.mustDraw', { chain: [tile(1, 1)] }, { type: 'pass' }],
  ['domino.boneyardEmpty', blocked, { type: 'draw' }],
  ['domino.maxDrawsReached', { chain: [tile(1, 1)], drawsThisTurn: 14 }, { type: 'draw' }],
  ['domino.invalidMoveType', {}, { type: 'play', tile: tile(5, 2) }],
])('%s', (errorKey, changes, move) => {
  expect(() => play({ ...start(2), hands, ...changes }, move)).toThrow(expect.objectContaining({ errorKey }))
})

// In the team case seats 0 and 2 hold 12 pips against 5 + 4 = 9, so b and d each score 12; d is
// named because 4 is less than 5.
test.each<[string, DominoState['hands'], object]>([
  ['the fewest pips win', hands, { winner: 'b', isDraw: false, scores: { a: 0, b: 19 }, details: { lowestPips: 8 } }],
  ['equal pips are a draw', [[tile(2, 6)], [tile(4, 4)]], { winner: null, isDraw: true, details: { lowestPips: 8 } }],
  [
    'teams count together',
    [[tile(0, 0)], [tile(2, 3)], [tile(6, 6)], [tile(2, 2)]],
    { winner: 'd', isDraw: false, scores: { a: 0, b: 12, c: 0, d: 12 }, details: { winningTeamPips: 9 } },
  ],
])('a blocked game: %s', (_, held, outcome) => {
  let state: DominoState = { ...start(held.length), ...blocked, hands: held }
  // One pass from each seat blocks the round.
  for (const _seat of held) state = play(state, { type: 'pass' })
  expect(domino.outcome(state)).toMatchObject({ reason: 'blocked', ...outcome })
})

test('nobody sees the tiles of others', () => {
  const state = start(3)
  expect(domino.view(state, 'b', 0)).toMatchObject({ hand: state.hands[1], otherHandCounts: { a: 7, c: 7 }, validMoves: [] })
  expect(domino.view(state, null, 0)).toMatchObject({ hand: [], otherHandCounts: { a: 7, b: 7, c: 7 }, isMyTurn: false })
  const drawn = play({ ...state, hands, chain: [tile(1, 1)] }, { type: 'draw' })
  // The action tells that a tile was drawn but not which one.
  expect(domino.view(drawn, 'b', 0).lastAction).toEqual({ type: 'draw', playerId: 'a' })
})
