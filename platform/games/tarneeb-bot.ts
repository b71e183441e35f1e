/*
 * Chooses a move for a seat: a bid, a trump suit or a card, depending on how far the state has
 * come. Bid and trump rest on the same estimate of a hand's tricks, so a bid assumes the suit that
 * this hand would name. Nothing is kept between calls, and the state is only read.
 */
import { followingCards, type Suit, SUITS } from '../../src/games/cards/cards'
import { teamOfSeat } from '../../src/games/cards/seats'
import type { DealtCard } from './card-pack'
import { type TarneebState, winningCard } from './tarneeb-state'

/** What a partner takes on average beside a strong hand. */
const PARTNER_TRICKS = 3.5
const KING = 13

const ofSuit = (hand: readonly DealtCard[], suit: Suit) => hand.filter((card) => card.suit === suit)
/**
 * Sorts a copy, since `sort` works in place and the list may belong to the state. No cards give
 * undefined, on which the `??` chains below rely.
 */
const weakest = (cards: readonly DealtCard[]) => [...cards].sort((one, other) => one.value - other.value)[0]

/** The tricks that the hand may take when that suit is trump. */
function expectedTricks(hand: readonly DealtCard[], trump: Suit): number {
  const trumps = ofSuit(hand, trump)
  const honours = hand.filter(({ value }) => value >= KING).length
  const shortSuits = SUITS.filter((suit) => suit !== trump && ofSuit(hand, suit).length < 2).length
  // Three honours, five trumps and one short suit make 2.4 + 2 + 0.6 = 5.
  return honours * 0.8 + Math.max(0, trumps.length - 3) + Math.min(shortSuits, trumps.length / 2) * 0.6
}

function bestTrump(hand: readonly DealtCard[]): Suit {
  const [best = 'spades'] = [...SUITS].sort((one, other) => expectedTricks(hand, other) - expectedTricks(hand, one))
  return best
}

function suggestBid({ contract }: TarneebState, seat: number, hand: readonly DealtCard[]): number | null {
  const reach = Math.min(13, Math.floor(expectedTricks(hand, bestTrump(hand)) + PARTNER_TRICKS))
  const lowest = Math.max(7, (contract?.bid ?? 0) + 1)
  const isPartners = contract !== null && teamOfSeat(contract.seat) === teamOfSeat(seat)
  // With a reach of 8 the seat opens at 7, but passes over an opponent's 8 and also over its
  // partner's 7, which would take a reach of 9.
  return reach >= lowest + (isPartners ? 1 : 0) ? lowest : null
}

function suggestLead(cards: readonly DealtCard[], trump: Suit | null): DealtCard | undefined {
  const aces = cards.filter(({ rank, suit }) => rank === 'A' && suit !== trump)
  return aces[0] ?? weakest(cards.filter(({ suit }) => suit !== trump)) ?? cards[0]
}

function suggestCard({ hands, trick, trump }: TarneebState, seat: number): DealtCard | undefined {
  const cards = followingCards(hands[seat] ?? [], trick)
  if (trick.length === 0) return suggestLead(cards, trump)
  const winner = winningCard(trick, trump)
  const isPartners = winner !== undefined && teamOfSeat(winner.seat) === teamOfSeat(seat)
  const cheap = weakest(cards.filter(({ suit }) => suit !== trump)) ?? weakest(cards)
  if (isPartners && (trick.length === 3 || winner.card.value >= KING)) return cheap
  // Tries each card on the trick, so that the weakest one that would win can be played.
  const winners = cards.filter((card) => winningCard([...trick, { seat, card }], trump)?.card === card)
  return weakest(winners) ?? cheap
}

export function suggestTarneebMove(state: TarneebState, seat: number): object {
  const hand = state.hands[seat] ?? []
  if (state.phase === 'bidding') return { type: 'bid', bid: suggestBid(state, seat, hand) }
  if (state.trump === null) return { type: 'setTrump', suit: bestTrump(hand) }
  return { type: 'playCard', card: suggestCard(state, seat) }
}
