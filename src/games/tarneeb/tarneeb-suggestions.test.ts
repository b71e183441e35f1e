/*
 * Checks the advice for bid and trump against two fixed hands of 13 cards, a strong one and a weak
 * one. The bid cases vary what the partner and the standing bid add, and the expected numbers are
 * tied to the weights in the suggestions.
 */
import { expect, test } from 'vitest'
import { type PlayingCard, SUITS } from '@/games/cards/cards'
import { suggestBid, suggestTrumpSuit } from '@/games/tarneeb/tarneeb-suggestions'

/** Ranks by suit, in the order hearts, diamonds, clubs, spades. */
function hand(...ranks: [string, string, string, string]): PlayingCard[] {
  return SUITS.flatMap((suit, index) => (ranks[index]?.split(' ') ?? []).map((rank) => ({ suit, rank })))
}

/**
 * Cards 6.65, suits 2.4 and shape 0.65 make 9.7, rounded to 10.
 */
const strong = hand('A K', 'A', '2 3 4 5', 'A K Q J 10 9')
const weak = hand('2 3 4', '2 3 4', '2 3 5 6', '2 3 4')
/**
 * Several bids test that only the partner's first one counts.
 */
const partner = (...bids: (number | null)[]) => bids.map((bid) => ({ playerId: 'partner', bid }))

test.each([
  ['a strong hand', strong, [], null, 10],
  ['a partner who bid 9', strong, partner(9), null, 11],
  ['a partner who passed first', strong, partner(null, 9), null, 10],
  ['a weak hand', weak, [], null, 7],
  ['a weak hand after a bid', weak, [], 7, null],
  ['a standing bid above the hand', strong, [], 11, null],
  ['no cards', [], [], null, null],
])('%s', (_, dealtHand, bids, standing, suggestion) => {
  const highestBid = standing && { playerId: 'other', bid: standing }
  expect(suggestBid({ dealtHand, bids, partner: 'partner', highestBid: highestBid || null })).toBe(suggestion)
})

test('the trump suit with most strength is suggested', () => {
  // With no bids there is no strong opponent, so the hand alone decides.
  const table = { bids: [], playerOrder: ['a', 'b', 'c', 'd'], myTeam: 0 as const }
  expect(suggestTrumpSuit({ ...table, dealtHand: strong })).toBe('spades')
  expect(suggestTrumpSuit({ ...table, dealtHand: weak })).toBe('clubs')
  expect(suggestTrumpSuit({ ...table, dealtHand: [] })).toBeNull()
})
