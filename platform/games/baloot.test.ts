/*
 * Tests baloot from whole matches down to single rules. Hands and tricks are written as short
 * strings and looked up in a real pack, and shuffles come from a seeded generator, so each run
 * repeats exactly. Full matches are driven by the platform's own suggestions on a simulated clock,
 * with the totals checked after every step. The rest are tables of cases for playable cards,
 * projects, scores and refusals.
 */
import { expect, test } from 'vitest'
import type { Suit } from '../../src/games/cards/cards'
import { baloot } from './baloot'
import { playableCards, RANKS } from './baloot-cards'
import { declaredProjects } from './baloot-projects'
import { type PlayedRound, scoreRound } from './baloot-scores'
import type { BalootState } from './baloot-state'
import { cardPack, type DealtCard } from './card-pack'

const players = ['a', 'b', 'c', 'd']
const pack = cardPack(RANKS)

/** "♥K ♠7" and the like. */
function cards(text: string): DealtCard[] {
  const suits: Record<string, Suit> = { '♥': 'hearts', '♦': 'diamonds', '♣': 'clubs', '♠': 'spades' }
  // Everything after the symbol is the rank, so "♥10" gives "10". Text that matches no card simply
  // yields none.
  return text.split(' ').flatMap(([symbol = '', ...rank]) =>
    pack.filter((card) => card.suit === suits[symbol] && card.rank === rank.join('')),
  )
}

/**
 * Seats follow the order of play from 0, so the card two places back belongs to the partner.
 */
const trickOf = (text: string) => cards(text).map((card, seat) => ({ seat, card }))

/** The same cards in every run. */
function seeded(seed: number): () => number {
  // A multiplicative generator: the products stay well below 2^53 and are therefore exact. The
  // seed must not be 0, which would repeat for ever.
  let state = seed
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

const start = (seed = 1) => baloot.start(players, { random: seeded(seed), now: 0 })

/**
 * Each move is made by whoever has the turn at that moment, so a list of moves needs no players.
 */
const play = (state: BalootState, ...moves: object[]) =>
  moves.reduce<BalootState>((now, move) => baloot.play(now, baloot.turn(now) ?? '', move, 0), state)

/** Every player follows the platform's advice until the match ends. */
function playToTheEnd(state: BalootState, seen: (state: BalootState) => void): BalootState {
  // One step is longer than the 800 a full trick lies on the table, so the next step clears it and
  // each full trick is seen once.
  for (let now = 0; now < 10_000_000; now += 1000) {
    if (baloot.outcome(state)) return state
    const player = baloot.turn(state)
    // Without a player to act, only the passing of time can move the game on.
    state = player === null ? (baloot.advance?.(state, now) ?? state) : baloot.play(state, player, baloot.suggest(state, player), now)
    seen(state)
  }
  throw new Error('The match never ends.')
}

test.each([1, 2, 3, 4, 5])('the platform plays a whole match by the rules (%i)', (seed) => {
  let fullTricks = 0
  const end = playToTheEnd(start(seed), (state) => {
    // No card is lost or doubled: hands, the open trick and four cards per taken trick make up the
    // pack of 32.
    expect(state.hands.flat().length + state.trick.length + 4 * (state.tricks[0] + state.tricks[1])).toBe(32)
    if (state.trick.length === 4) fullTricks += 1
    if (state.tricks[0] + state.tricks[1] === 8) {
      // Each plain suit holds 30 points, so sun has 4 * 30 + 10 for the last trick = 130. A trump
      // suit holds 62, which gives hokm 90 + 62 + 10 = 162.
      expect(state.points[0] + state.points[1]).toBe(state.choice?.gameType === 'sun' ? 130 : 162)
    }
  })
  const winner = end.scores[0] > end.scores[1] ? 0 : 1
  expect(end.scores[winner]).toBeGreaterThanOrEqual(152)
  expect(baloot.view(end, 'a', 0)).toMatchObject({ gamePhase: 'finished', winningTeam: winner })
  // Eight tricks per round, so this also shows that no round was cut short.
  expect(fullTricks).toBe(8 * end.round)
})

test('after four passes the first player must choose', () => {
  const pass = { type: 'pass' }
  const again = play(start(), pass, pass, pass, pass)
  expect(again).toMatchObject({ phase: 'choosing', passRound: 2, passCount: 0, chooser: 0, turn: 0 })
  expect(() => play(again, pass)).toThrow(expect.objectContaining({ errorKey: 'baloot.mustChooseSecondRound' }))
  // The second player chooses, yet the first one leads: the lead depends on the dealer and not on
  // the chooser.
  const chosen = play(start(), pass, { type: 'choose', gameType: 'hokm', trumpSuit: 'clubs' })
  expect(chosen).toMatchObject({ phase: 'playing', chooser: 1, turn: 0, choice: { seat: 1, trumpSuit: 'clubs' } })
})

// The columns are the trick, the hand, the trump symbol and the cards that may be played.
test.each([
  ['follows suit', '♥9', '♥7 ♥A ♠J', '♠', '♥7 ♥A'],
  ['beats a trump led', '♠K', '♠7 ♠9 ♠J ♥A', '♠', '♠9 ♠J'],
  ['plays a low trump when it cannot beat the one led', '♠J', '♠7 ♥A', '♠', '♠7'],
  ['trumps what the others hold', '♥9', '♠7 ♣A', '♠', '♠7'],
  ["is free on a partner's trick", '♥A ♥7', '♠7 ♣A', '♠', '♠7 ♣A'],
  ['is free without the suit and a trump', '♥9', '♦7 ♣A', '♠', '♦7 ♣A'],
  ['knows no trumps in sun', '♥9', '♠7 ♣A', '', '♠7 ♣A'],
])('a hand %s', (_, trick, hand, trump, playable) => {
  // An empty trump column leaves "7", which matches no card, so the suit becomes null as in sun.
  const suit = cards(`${trump}7`)[0]?.suit ?? null
  expect(playableCards(cards(hand), trickOf(trick), suit)).toEqual(cards(playable))
})

test('only the team of the best project declares, but baloot always counts', () => {
  // The arba'in of seat 1 beats both sras, so its partner in seat 3 declares too and seat 0 does
  // not. Seat 2 is on the losing team and still gets baloot.
  const hands = [cards('♥7 ♥8 ♥9'), cards('♣10 ♣J ♣Q ♣K'), cards('♠Q ♠K'), cards('♥J ♥Q ♥K')]
  expect(declaredProjects(hands, 'spades')).toEqual([
    { seat: 1, project: "arba'in" },
    { seat: 3, project: 'sra' },
    { seat: 2, project: 'baloot' },
  ])
  // Both are worth 100, and the ace as top card beats the jack.
  expect(declaredProjects([cards('♥A ♦A ♣A ♠A'), cards('♥7 ♥8 ♥9 ♥10 ♥J')], null)).toEqual([{ seat: 0, project: 'jami' }])
})

const sun = { seat: 0, gameType: 'sun', trumpSuit: null } as const
const hokm = { seat: 1, gameType: 'hokm', trumpSuit: 'clubs' } as const

// Where the choosers fall behind, team 1 has 72 against 90 and all 162 points go to team 0. A sra
// lifts it to 92, and the round is shared 9 to 9.
test.each<[string, PlayedRound, object]>([
  ['sun counts twice', { choice: sun, tricks: [5, 3], points: [80, 50], projects: [] }, { points: [160, 100], scores: [16, 10] }],
  ['hokm counts once', { choice: hokm, tricks: [3, 5], points: [66, 96], projects: [] }, { points: [66, 96], scores: [7, 9] }],
  ['choosers who fall behind get nothing', { choice: hokm, tricks: [5, 3], points: [90, 72], projects: [] }, { scores: [16, 0] }],
  [
    'projects can save them',
    { choice: hokm, tricks: [5, 3], points: [90, 72], projects: [{ seat: 3, project: 'sra' }] },
    { points: [90, 92], scores: [9, 9] },
  ],
  ['kaboot', { choice: sun, tricks: [8, 0], points: [130, 0], projects: [] }, { scores: [44, 0], isKaboot: true }],
])('%s', (_, round, ended) => {
  expect(scoreRound(round)).toMatchObject(ended)
})

/**
 * Seat 0 holds one heart and two trumps, which is enough to reach each refusal about following,
 * trumping and overtaking.
 */
const playing: Partial<BalootState> = { phase: 'playing', choice: hokm, hands: [cards('♥7 ♣7 ♣J')] }

test.each<[string, Partial<BalootState>, object]>([
  ['baloot.notPlayingPhase', {}, { type: 'playCard', card: pack[0] }],
  ['baloot.notChoosingPhase', playing, { type: 'pass' }],
  ['baloot.mustSpecifyTrump', {}, { type: 'choose', gameType: 'hokm' }],
  ['baloot.invalidCardPayload', playing, { type: 'playCard', card: 'clubs-7' }],
  ['baloot.cardNotInHand', playing, { type: 'playCard', card: { suit: 'spades', rank: 'A' } }],
  ['baloot.mustFollowSuit', { ...playing, trick: trickOf('♥9') }, { type: 'playCard', card: { suit: 'clubs', rank: '7' } }],
  ['baloot.mustPlayTrump', { ...playing, trick: trickOf('♠9') }, { type: 'playCard', card: { suit: 'hearts', rank: '7' } }],
  ['baloot.mustOvertake', { ...playing, trick: trickOf('♣9') }, { type: 'playCard', card: { suit: 'clubs', rank: '7' } }],
  ['baloot.invalidMoveType', {}, { type: 'bid', bid: 7 }],
])('%s', (errorKey, changes, move) => {
  // The changes are laid over a fresh deal, so cases without any run in the choosing phase.
  expect(() => baloot.play({ ...start(), ...changes }, 'a', move, 0)).toThrow(expect.objectContaining({ errorKey }))
})

test('nobody sees the cards of others', () => {
  const state = start()
  // All 32 cards are dealt, eight to a hand; for the others just the counts are shown.
  expect(baloot.view(state, 'b', 0)).toMatchObject({ hand: state.hands[1], otherHandCounts: { a: 8, c: 8, d: 8 } })
  expect(baloot.view(state, null, 0)).toMatchObject({ hand: [], isMyTurn: false, otherHandCounts: { a: 8, b: 8 } })
})
