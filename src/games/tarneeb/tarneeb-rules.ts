import { followingCards, type PlayingCard, type Suit, type TrickCard } from '@/games/cards/cards'
import { otherTeam, type Team, teamKey } from '@/games/cards/seats'
import type { TarneebBid, TarneebTable } from '@/games/tarneeb/tarneeb-table'

export const BIDS = [7, 8, 9, 10, 11, 12, 13]

export type TarneebMove =
  | { type: 'playCard'; card: PlayingCard }
  | { type: 'bid'; bid: number | null }
  | { type: 'setTrump'; suit: Suit }

export const lowestBid = (highestBid: TarneebBid | null): number => Math.max(7, (highestBid?.bid ?? 0) + 1)

/** The cards that the viewer may play now, in the order of the hand. */
export function playableCards({ isMyTurn, phase, trumpSuit, hand, trick }: TarneebTable): readonly PlayingCard[] {
  return isMyTurn && phase === 'playing' && trumpSuit !== null ? followingCards(hand, trick) : []
}

/** Until trump is named. */
export const isAuction = ({ phase, trumpSuit }: TarneebTable): boolean =>
  phase === 'bidding' || (phase === 'playing' && trumpSuit === null)

export function namesTrump({ phase, trumpSuit, isMyTurn, highestBid, playerId }: TarneebTable): boolean {
  return phase === 'playing' && trumpSuit === null && isMyTurn && highestBid?.playerId === playerId
}

/** Who takes the trick as it lies; the first of equal cards. */
export function provisionalWinner(trick: readonly TrickCard[], trumpSuit: Suit | null): TrickCard | undefined {
  const led = trick[0]?.card.suit
  const strength = ({ card }: TrickCard) =>
    card.suit === trumpSuit ? 100 + (card.value ?? 0) : card.suit === led ? (card.value ?? 0) : 0
  return trick.reduce<TrickCard | undefined>(
    (best, entry) => (best === undefined || strength(entry) > strength(best) ? entry : best),
    undefined,
  )
}

interface ContractProgress {
  bid: number
  team: Team
  /** Tricks that the bidders still need. */
  needed: number
  /** Tricks that the others still need to defeat them. */
  neededToSet: number
}

export function contractProgress({ highestBid, biddingTeam, tricksWon }: TarneebTable): ContractProgress | null {
  const bid = highestBid?.bid
  if (!bid) return null
  const team = biddingTeam ?? 0
  return {
    bid,
    team,
    needed: Math.max(0, bid - tricksWon[teamKey(team)]),
    neededToSet: Math.max(0, 14 - bid - tricksWon[teamKey(otherTeam(team))]),
  }
}

/** The suit with most cards; of equals the one that comes first in the hand. */
function longestSuit(hand: readonly PlayingCard[]): Suit {
  const count = ({ suit }: PlayingCard) => hand.filter((card) => card.suit === suit).length
  return hand.reduce((best, card) => (count(card) > count(best) ? card : best), hand[0] ?? { suit: 'spades', rank: 'A' }).suit
}

/** What is done for a viewer whose time is over. */
export function timeOutMove(table: TarneebTable): TarneebMove | null {
  if (table.phase === 'bidding') return { type: 'bid', bid: null }
  if (namesTrump(table)) return { type: 'setTrump', suit: longestSuit(table.dealtHand) }
  const [card] = followingCards(table.dealtHand, table.trick)
  return table.phase === 'playing' && card ? { type: 'playCard', card } : null
}

/** The only card that the viewer can play, when there is just one. */
export function forcedCard(table: TarneebTable): PlayingCard | undefined {
  const cards = playableCards(table)
  return cards.length === 1 ? cards[0] : undefined
}
