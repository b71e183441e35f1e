import type { PlayingCard, Suit } from '@/games/cards/cards'

const BALOOT_SUITS: readonly Suit[] = ['spades', 'hearts', 'diamonds', 'clubs']
const BALOOT_RANKS = ['A', 'K', 'Q', 'J', '10', '9', '8', '7']
const TARNEEB_SUITS: readonly Suit[] = ['spades', 'hearts', 'clubs', 'diamonds']

/** A rank outside the pack stands after the 7. */
function balootRankPlace({ rank }: PlayingCard): number {
  const place = BALOOT_RANKS.indexOf(rank)
  return place < 0 ? BALOOT_RANKS.length : place
}

/** Suit by suit, each from the ace down, whatever the trump. */
export function sortBalootHand(cards: readonly PlayingCard[]): PlayingCard[] {
  return [...cards].sort(
    (one, other) =>
      BALOOT_SUITS.indexOf(one.suit) - BALOOT_SUITS.indexOf(other.suit) ||
      balootRankPlace(one) - balootRankPlace(other),
  )
}

/** Suit by suit, the trump suit last, each from the weakest card up. */
export function sortTarneebHand(cards: readonly PlayingCard[], trumpSuit: Suit | null): PlayingCard[] {
  const suitPlace = ({ suit }: PlayingCard) =>
    suit === trumpSuit ? TARNEEB_SUITS.length : TARNEEB_SUITS.indexOf(suit)
  return [...cards].sort(
    (one, other) =>
      suitPlace(one) - suitPlace(other) || (one.value ?? other.value ?? 0) - (other.value ?? one.value ?? 0),
  )
}
