import type { Suit } from '../../src/games/cards/cards'
import type { DealtCard } from './card-pack'
import type { PlayedCard } from './trick-table'

/** From the weakest to the strongest, as every suit but the trump suit counts them. */
export const RANKS = ['7', '8', '9', 'J', 'Q', 'K', '10', 'A']
const TRUMP_RANKS = ['7', '8', 'Q', 'K', '10', 'A', '9', 'J']
const POINTS: Readonly<Record<string, number>> = { A: 11, 10: 10, K: 4, Q: 3, J: 2 }
const TRUMP_POINTS: Readonly<Record<string, number>> = { ...POINTS, J: 20, 9: 14 }

export const pointsOf = ({ suit, rank }: DealtCard, trump: Suit | null): number =>
  (suit === trump ? TRUMP_POINTS : POINTS)[rank] ?? 0

/** Above 0 for a card that can take a trick of the suit led. */
function strengthOf({ suit, rank }: DealtCard, led: Suit | undefined, trump: Suit | null): number {
  if (suit === trump) return 100 + TRUMP_RANKS.indexOf(rank)
  return suit === led ? 1 + RANKS.indexOf(rank) : 0
}

/** The card that takes the trick as it lies. */
export function winningCard(trick: readonly PlayedCard[], trump: Suit | null): PlayedCard | undefined {
  const strength = ({ card }: PlayedCard) => strengthOf(card, trick[0]?.card.suit, trump)
  return trick.toSorted((one, other) => strength(other) - strength(one))[0]
}

/** Trumps beat the trumps on the table where they can; a partner's trick need not be trumped. */
export function playableCards(
  hand: readonly DealtCard[],
  trick: readonly PlayedCard[],
  trump: Suit | null,
): readonly DealtCard[] {
  const led = trick[0]?.card.suit
  const winner = winningCard(trick, trump)
  const following = hand.filter(({ suit }) => suit === led)
  if (winner === undefined || (following.length > 0 && led !== trump)) return following.length > 0 ? following : hand
  const trumps = hand.filter(({ suit }) => suit === trump)
  const isPartners = winner === trick.at(-2)
  if (trumps.length === 0 || (isPartners && led !== trump)) return hand
  const higher = trumps.filter((card) => strengthOf(card, led, trump) > strengthOf(winner.card, led, trump))
  return higher.length > 0 ? higher : trumps
}
