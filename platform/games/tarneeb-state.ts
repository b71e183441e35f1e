import type { Suit } from '../../src/games/cards/cards'
import type { DealtCard } from './card-pack'
import type { Outcome } from './rules'

/** Thirteen cards to each hand; whoever bids as many has bid kaboot. */
export const TRICKS = 13

export interface Bid {
  seat: number
  /** Null for a pass. */
  bid: number | null
}

export interface Contract {
  seat: number
  bid: number
}

export interface PlayedCard {
  seat: number
  card: DealtCard
}

export interface EndedRound {
  points: readonly [number, number]
  contract: Contract
  isMade: boolean
}

export interface TarneebState {
  players: readonly string[]
  target: number
  random: () => number
  phase: 'bidding' | 'playing' | 'finished'
  round: number
  dealer: number
  /** How often this round was dealt again because all four passed. */
  redeals: number
  hands: readonly (readonly DealtCard[])[]
  bids: readonly Bid[]
  contract: Contract | null
  trump: Suit | null
  /** The seat to act; null while the table rests. */
  turn: number | null
  trick: readonly PlayedCard[]
  lastTrick: readonly PlayedCard[]
  lastTrickWinner: number | null
  tricks: readonly [number, number]
  scores: readonly [number, number]
  endedRound: EndedRound | null
  /** When the table's rest ends. */
  restsUntil: number | null
  outcome: Outcome | null
}

export function playableCards({ hands, trick }: TarneebState, seat: number): readonly DealtCard[] {
  const hand = hands[seat] ?? []
  const led = trick[0]?.card.suit
  const following = hand.filter(({ suit }) => suit === led)
  return following.length > 0 ? following : hand
}

/** The card that takes the trick as it lies. */
export function winningCard(trick: readonly PlayedCard[], trump: Suit | null): PlayedCard | undefined {
  const led = trick[0]?.card.suit
  const strength = ({ card }: PlayedCard) => (card.suit === trump ? 100 : card.suit === led ? 0 : -100) + card.value
  return [...trick].sort((one, other) => strength(other) - strength(one))[0]
}
