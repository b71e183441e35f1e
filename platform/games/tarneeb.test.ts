/*
 * Tests the tarneeb rules through their public moves. Seeded shuffles make the deals repeatable,
 * so whole matches, auctions and refused moves give the same result in each run. Single cases
 * start from a fresh deal and overwrite just the fields they need.
 */
import { expect, test } from 'vitest'
import { cardPack } from './card-pack'
import { IllegalMove } from './rules'
import { scoreRound, tarneeb } from './tarneeb'
import type { TarneebState } from './tarneeb-state'

const players = ['a', 'b', 'c', 'd']

/** The same cards in every run. */
function seeded(seed: number): () => number {
  // The seed must not be 0, since the product would then stay 0. The products stay below 2^53, so
  // the arithmetic is exact. Seed 1 gives 48271 / 2147483647 first.
  let state = seed
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const start = (seed = 1, target?: number) => tarneeb.start(players, { random: seeded(seed), now: 0, target })

function bid(state: TarneebState, ...bids: (number | null)[]): TarneebState {
  // Each bid is made by whoever has the turn at that moment, so the list reads as the auction
  // does, beginning with seat 0.
  return bids.reduce((now, made) => tarneeb.play(now, tarneeb.turn(now) ?? '', { type: 'bid', bid: made }, 0), state)
}

/** Every player follows the platform's advice until the match ends. */
function playToTheEnd(state: TarneebState, seen: (state: TarneebState) => void): TarneebState {
  for (let now = 0; now < 10_000_000; now += 1000) {
    if (tarneeb.outcome(state)) return state
    const player = tarneeb.turn(state)
    // A null turn means that the table rests, and then the clock alone moves the match on through
    // advance.
    state = player === null ? (tarneeb.advance?.(state, now) ?? state) : tarneeb.play(state, player, tarneeb.suggest(state, player), now)
    seen(state)
  }
  throw new Error('The match never ends.')
}

test.each([1, 2, 3, 4, 5])('the platform plays a whole match by the rules (%i)', (seed) => {
  let fullTricks = 0
  const end = playToTheEnd(start(seed), (state) => {
    // Cards in the hands, on the table and in taken tricks, four to a trick, must add up to the
    // pack after each step.
    const held = state.hands.flat().length + state.trick.length + 4 * (state.tricks[0] + state.tricks[1])
    expect(held).toBe(52)
    // A full trick shows up in one step only: it rests 700 ms and the clock jumps 1000, so the
    // next step takes it.
    if (state.trick.length === 4) fullTricks += 1
  })
  const { winningTeam, totalScores, winner, gamePhase } = tarneeb.view(end, 'a', 0)
  const [won, lost] = winningTeam === 0 ? ['team0', 'team1'] : ['team1', 'team0']
  expect(gamePhase).toBe('finished')
  expect(totalScores).toMatchObject({ [String(won)]: expect.toSatisfy((score: number) => score >= 31) })
  expect(totalScores).toMatchObject({ [String(lost)]: expect.toSatisfy((score: number) => score < 31) })
  expect(players.indexOf(String(winner)) % 2).toBe(winningTeam)
  expect(fullTricks).toBe(13 * end.round)
})

test('the auction goes on until three pass after a bid; four passes deal again', () => {
  // Seat 1 bids 7, seat 0 outbids it with 8, and seats 1, 2 and 3 pass. Seat 0 therefore holds the
  // contract and the turn.
  const auction = bid(start(), null, 7, null, null, 8, null, null, null)
  expect(auction).toMatchObject({ phase: 'playing', contract: { seat: 0, bid: 8 }, turn: 0, trump: null })
  const again = bid(start(), null, null, null, null)
  // The deal moves from seat 3 to seat 0, so seat 1 bids first, while the round number stays 1.
  expect(again).toMatchObject({ phase: 'bidding', redeals: 1, round: 1, bids: [], dealer: 0, turn: 1 })
  expect(again.hands).not.toEqual(start().hands)
  expect(bid(start(), 13)).toMatchObject({ phase: 'playing', turn: 0 })
})

test.each([
  [8, 9, [9, 0], true],
  [8, 7, [-8, 6], false],
  [13, 13, [26, 0], true],
  [13, 12, [-13, 1], false],
])('a bid of %i with %i tricks', (contract, tricks, points, isMade) => {
  // Seat 2 plays for team 0, so the bidders' points come first in the pair.
  expect(scoreRound({ seat: 2, bid: contract }, [tricks, 13 - tricks])).toMatchObject({ points, isMade })
})

const pack = cardPack(['2', 'A'])
const [twoOfHearts, , twoOfDiamonds, aceOfDiamonds] = pack
/**
 * Laid over a freshly dealt state, this skips the auction and lets seat 0 act.
 */
const playing: Partial<TarneebState> = { phase: 'playing', contract: { seat: 0, bid: 7 }, trump: 'spades', turn: 0 }

test.each<[string, Partial<TarneebState>, object]>([
  ['tarneeb.invalidBidRange', {}, { type: 'bid', bid: 6 }],
  ['tarneeb.bidTooLow', { contract: { seat: 3, bid: 9 } }, { type: 'bid', bid: 9 }],
  ['tarneeb.notPlayingPhase', {}, { type: 'playCard', card: twoOfHearts }],
  ['tarneeb.notBiddingPhase', playing, { type: 'bid', bid: 9 }],
  ['tarneeb.cannotSetTrump', playing, { type: 'setTrump', suit: 'hearts' }],
  ['tarneeb.trumpNotSet', { ...playing, trump: null }, { type: 'playCard', card: twoOfHearts }],
  ['tarneeb.cardNotInHand', { ...playing, hands: [[]] }, { type: 'playCard', card: twoOfHearts }],
  [
    'tarneeb.mustFollowSuit',
    {
      ...playing,
      hands: [pack.filter((card) => card === twoOfHearts || card === twoOfDiamonds)],
      trick: pack.filter((card) => card === aceOfDiamonds).map((card) => ({ seat: 3, card })),
    },
    { type: 'playCard', card: twoOfHearts },
  ],
  ['tarneeb.invalidMoveType', {}, { type: 'fold' }],
])('%s', (errorKey, changes, move) => {
  // Both calls build the same state from seed 1; one checks the class of the error, the other its
  // key.
  expect(() => tarneeb.play({ ...start(), ...changes }, 'a', move, 0)).toThrow(IllegalMove)
  expect(() => tarneeb.play({ ...start(), ...changes }, 'a', move, 0)).toThrow(expect.objectContaining({ errorKey }))
})

test('nobody sees the cards of others', () => {
  const state = start()
  expect(tarneeb.view(state, 'b', 0)).toMatchObject({ hand: state.hands[1], otherHandCounts: { a: 13, c: 13, d: 13 } })
  expect(tarneeb.view(state, null, 0)).toMatchObject({ hand: [], isMyTurn: false, otherHandCounts: { a: 13, b: 13 } })
})
