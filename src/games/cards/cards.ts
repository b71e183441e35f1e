export const SUITS = ['hearts', 'diamonds', 'clubs', 'spades'] as const
export type Suit = (typeof SUITS)[number]

export const isRedSuit = (suit: Suit): boolean => suit === 'hearts' || suit === 'diamonds'

export interface PlayingCard {
  suit: Suit
  /** "2" to "10", "J", "Q", "K" or "A"; "X" on a placeholder. */
  rank: string
  /** The strength that the server gives the card. */
  value?: number
  /** A placeholder for a card that nobody may see. */
  hidden?: boolean
}

export interface TrickCard {
  playerId: string
  card: PlayingCard
}

/** The suit, a hyphen and the rank: what tells one card from another. */
export const cardKey = ({ suit, rank }: PlayingCard): string => `${suit}-${rank}`

export const isSameCard = (one: PlayingCard, other: PlayingCard): boolean =>
  one.suit === other.suit && one.rank === other.rank

/** The cards that follow the suit led, or the whole hand when nothing is led or none of them does. */
export function followingCards<Card extends PlayingCard>(
  hand: readonly Card[],
  trick: readonly { card: PlayingCard }[],
): readonly Card[] {
  const ledSuit = trick[0]?.card.suit
  const following = hand.filter(({ suit }) => suit === ledSuit)
  return following.length > 0 ? following : hand
}
