import type { Suit } from '../../src/games/cards/cards'
import type { PlayedCard, Points, TrickTable } from './trick-table'

/** Thirteen cards to each hand; whoever bids as many has bid kaboot. */
export const TRICKS = 13

interface Bid {
  seat: number
  /** Null for a pass. */
  bid: number | null
}

export interface Contract {
  seat: number
  bid: number
}

export interface EndedRound {
  points: Points
  contract: Contract
  isMade: boolean
}

export interface TarneebState extends TrickTable {
  phase: 'bidding' | 'playing' | 'finished'
  /** How often this round was dealt again because all four passed. */
  redeals: number
  bids: readonly Bid[]
  contract: Contract | null
  trump: Suit | null
  endedRound: EndedRound | null
}

/** The card that takes the trick as it lies. */
export function winningCard(trick: readonly PlayedCard[], trump: Suit | null): PlayedCard | undefined {
  const led = trick[0]?.card.suit
  const strength = ({ card }: PlayedCard) => (card.suit === trump ? 100 : card.suit === led ? 0 : -100) + card.value
  return [...trick].sort((one, other) => strength(other) - strength(one))[0]
}
