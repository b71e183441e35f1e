/*
 * Checks the backgammon rules and the platform's own play, from whole matches down to single
 * refusals. Most tests arrange a small board, send one move through the helper for whoever is to
 * act, and compare the new state or the error. Positive counts are white checkers, which move from
 * 0 up to 23 and leave to 24; -1 stands for white's bar.
 */
import { expect, test } from 'vitest'
import { pipCount, type Side } from '../../src/games/backgammon/sides'
import { backgammon } from './backgammon'
import { legalMoves } from './backgammon-moves'
import type { BackgammonState } from './backgammon-state'
import { IllegalMove } from './rules'

/** The same dice in every run. */
function seeded(seed: number): () => number {
  let state = seed
  return () => {
    // Every draw follows from the one before, so a seed fixes the whole match. A seed of 0 would
    // give nothing but zeros.
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const start = (seed = 1) => backgammon.start(['w', 'b'], { random: seeded(seed), now: 0 })
/**
 * Plays at time 0 for whoever has the turn, so a test need not name the player.
 */
const next = (state: BackgammonState, move: object) => backgammon.play(state, backgammon.turn(state) ?? '', move, 0)

/** A board with these checkers only; black ones are negative. */
function arranged(points: Record<number, number>, rest: Partial<BackgammonState> = {}): BackgammonState {
  // The rest is spread last and can replace anything, the dice, the bar and the cube included.
  return { ...start(), board: Array.from({ length: 24 }, (_, point) => points[point] ?? 0), diceUsed: [false, false], ...rest }
}

/**
 * Adds up the board, the bar and the checkers borne off, which must come to 15 after every step:
 * no move may lose or invent one.
 */
const checkers = ({ board, bar, borneOff }: BackgammonState, side: Side) =>
  board.reduce((sum, count) => sum + Math.max(0, side === 'white' ? count : -count), bar[side] + borneOff[side])

test.each([1, 2, 3, 4, 5, 6])('the platform plays a whole match by the rules (%i)', (seed) => {
  let state = start(seed)
  for (let now = 0; backgammon.outcome(state) === null; now += 2000) {
    // Ends a match that never finishes: time grows by 2000 a step, so at most 1000 steps are
    // allowed.
    expect(now).toBeLessThan(2_000_000)
    const player = backgammon.turn(state)
    // Nobody has the turn while a side without a move waits to pass. Then only time moves the
    // match on, and a step of 2000 outlasts that wait of 1500.
    state = player === null
      ? (backgammon.advance?.(state, now) ?? state)
      : backgammon.play(state, player, backgammon.suggest(state, player), now)
    expect([checkers(state, 'white'), checkers(state, 'black')]).toEqual([15, 15])
  }
  const { winner, reason, scores } = backgammon.outcome(state) ?? {}
  const side = winner === 'w' ? 'white' : 'black'
  expect(scores?.[side]).toBeGreaterThanOrEqual(state.cube)
  // A declined double ends the match early, with checkers still on the board.
  if (reason !== 'double_declined') expect(state.borneOff[side]).toBe(15)
})

test('both sides start with 167 pips', () => {
  expect([pipCount(start(), 'white'), pipCount(start(), 'black')]).toEqual([167, 167])
})

// In the first case the 2 would enter on point 1, which two black checkers hold, so only the 4
// brings the checker in, on 3. In the second both fives are shut, from 0 to 5 and from 12 to 17,
// but after a 3 a five can be played from 3 to 8 or from 15 to 20.
test.each<[string, Record<number, number>, Partial<BackgammonState>, readonly number[], string[]]>([
  ['the bar comes first', { 3: 1, 1: -2 }, { bar: { white: 1, black: 0 } }, [2, 4], ['-1>3']],
  ['both dice are played when one order allows it', { 0: 1, 5: -2, 12: 1, 17: -2 }, {}, [5, 3], ['0>3', '12>15']],
  ['only the higher die is played when both cannot be', { 0: 1, 8: -2 }, {}, [5, 3], ['0>5']],
  ['the rearmost checker may leave with a higher die', { 20: 1, 22: 2 }, {}, [6, 6, 6, 6], ['20>24']],
  ['nobody leaves past a checker further back', { 18: 1, 22: 1 }, {}, [5, 5, 5, 5], ['18>23']],
  ['nobody leaves while one is outside', { 17: 1, 23: 14 }, {}, [1], ['17>18']],
])('%s', (_, points, rest, dice, expected) => {
  const moves = legalMoves(arranged(points, rest), 'white', dice)
  expect(moves.map(({ from, to }) => `${from}>${to}`)).toEqual(expected)
})

test('a hit checker goes to the bar and a shut out side passes after a moment', () => {
  // White holds five points in a row from 18 and has a lone checker on 23. The 2 takes another
  // from 10 to 12, where it hits, and white stays to act because the 3 is unused.
  const home = { 18: 2, 19: 2, 20: 2, 21: 2, 22: 2, 23: 1, 10: 1, 12: -1 }
  const hit = next(arranged(home, { dice: [2, 3] }), { type: 'move', from: '10', to: '12' })
  expect(hit).toMatchObject({ bar: { white: 0, black: 1 }, diceUsed: [true, false], side: 'white' })
  // A second checker on 23 closes all six points where black could enter, so any roll leaves black
  // without a move.
  const shutOut = next({ ...hit, board: hit.board.with(23, 2), side: 'black', dice: [] }, { type: 'roll' })
  expect(backgammon.turn(shutOut)).toBeNull()
  // One tick too early the very same state comes back; the turn passes at 1500 exactly.
  expect(backgammon.advance?.(shutOut, 1499)).toBe(shutOut)
  expect(backgammon.advance?.(shutOut, 1500)).toMatchObject({ side: 'white', dice: [] })
})

// The cube stands at 2, and the win counts once, twice or three times. One black checker borne off
// keeps it normal; with none off it is a gammon, and a backgammon if one is also on the bar or
// still on white's last six points, as on 18 but not on 17.
test.each<[string, Record<number, number>, Partial<BackgammonState>, number]>([
  ['normal', { 23: 1, 0: -14 }, { borneOff: { white: 14, black: 1 } }, 2],
  ['gammon', { 23: 1, 17: -15 }, { borneOff: { white: 14, black: 0 } }, 4],
  ['backgammon', { 23: 1, 18: -15 }, { borneOff: { white: 14, black: 0 } }, 6],
  ['backgammon', { 23: 1, 0: -14 }, { borneOff: { white: 14, black: 0 }, bar: { white: 0, black: 1 } }, 6],
])('a win counts as %s (%o)', (reason, points, rest, white) => {
  const state = arranged(points, { ...rest, dice: [1, 2], cube: 2 })
  const { outcome } = next(state, { type: 'move', from: '23', to: '24' })
  expect(outcome).toMatchObject({ winner: 'w', reason, scores: { white, black: 0 } })
})

test('a double passes the turn to whoever answers, and the cube with it', () => {
  const offered = next(start(), { type: 'double' })
  expect(backgammon.view(offered, 'b', 0)).toMatchObject({ currentTurn: 'black', cubeOfferedBy: 'white', mustRoll: false })
  // Declining costs the cube as it stood before the offer, here 1.
  expect(next(offered, { type: 'decline_double' }).outcome).toMatchObject({ winner: 'w', scores: { white: 1, black: 0 } })
  const accepted = next(offered, { type: 'accept_double' })
  expect(accepted).toMatchObject({ side: 'white', cube: 2, cubeOwner: 'black', offeredBy: null })
  // White is to act again, but the cube now belongs to black, who accepted. In the next line white
  // owns it, and the highest value forbids the double.
  expect(() => next(accepted, { type: 'double' })).toThrow(IllegalMove)
  expect(() => next({ ...accepted, cubeOwner: 'white', cube: 64 }, { type: 'double' })).toThrow(IllegalMove)
})

const rolled = { dice: [2, 3] }
// In the last case a 2 to point 2 or a 3 to point 3 can each be played, but the other die would
// then land on 5, which black holds. Only the higher die may be used, so the move with the 2 is
// refused although the point is free.
test.each<[string, BackgammonState, object]>([
  ['alreadyRolled', { ...start(), ...rolled }, { type: 'roll' }],
  ['mustRoll', start(), { type: 'move', from: '0', to: '2' }],
  ['invalidMoveType', start(), { type: 'pass' }],
  ['invalidState', start(), { type: 'accept_double' }],
  ['invalidFrom', arranged({ 0: 1 }, rolled), { type: 'move', from: '24', to: '2' }],
  ['invalidTo', arranged({ 0: 1 }, rolled), { type: 'move', from: '0', to: '1.5' }],
  ['noCheckersOnBar', arranged({ 0: 1 }, rolled), { type: 'move', from: '-1', to: '2' }],
  ['noChecker', arranged({ 0: 1, 4: -1 }, rolled), { type: 'move', from: '4', to: '6' }],
  ['mustMoveFromBar', arranged({ 4: 1 }, { ...rolled, bar: { white: 1, black: 0 } }), { type: 'move', from: '4', to: '6' }],
  ['wrongDirection', arranged({ 4: 1 }, rolled), { type: 'move', from: '4', to: '2' }],
  ['cannotBearOff', arranged({ 0: 1, 22: 1 }, rolled), { type: 'move', from: '22', to: '24' }],
  ['pointBlocked', arranged({ 0: 1, 2: -2 }, rolled), { type: 'move', from: '0', to: '2' }],
  ['noDieMatch', arranged({ 0: 1 }, rolled), { type: 'move', from: '0', to: '1' }],
  ['hasValidMoves', arranged({ 0: 1, 5: -2 }, rolled), { type: 'move', from: '0', to: '2' }],
])('a move is refused as %s', (reason, state, move) => {
  expect(() => next(state, move)).toThrow(expect.objectContaining({ errorKey: `backgammon.${reason}` }))
})
