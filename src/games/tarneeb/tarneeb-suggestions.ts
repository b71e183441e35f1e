/*
 * Advises a bidder by adding up weights for a hand. Both suggestions first split the hand into its
 * four suits with `suitsOf`. The bid then sums high cards, each suit's worth, the shape and the
 * partner's support, and is dropped if it does not beat the standing one. Trump scores each suit
 * by itself and takes the best.
 */
import { type PlayingCard, type Suit, SUITS } from '@/games/cards/cards'
import { teamOfSeat } from '@/games/cards/seats'
import { lowestBid } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'

/**
 * Ranks not listed add nothing.
 */
const RANK_WORTH: Readonly<Record<string, number>> = { A: 1.5, K: 0.8, Q: 0.4, J: 0.15 }

interface HeldSuit {
  suit: Suit
  count: number
  has: (rank: string) => boolean
}

/**
 * Suits without cards stay in the list with a count of 0; the voids are counted from them.
 */
function suitsOf(hand: readonly PlayingCard[]): HeldSuit[] {
  return SUITS.map((suit) => {
    const ranks = hand.filter((card) => card.suit === suit).map((card) => card.rank)
    return { suit, count: ranks.length, has: (rank) => ranks.includes(rank) }
  })
}

/**
 * A K Q in a suit of six gives 0.4 × 3 + 0.5 = 1.7. A king without the ace in a suit of one or two
 * loses 0.3 of its 0.8.
 */
function suitWorth({ count, has }: HeldSuit): number {
  const length = count > 3 ? 0.4 * (count - 3) : 0
  const honours = has('A') && has('K') ? (has('Q') ? 0.5 : 0.3) : 0
  const bareKing = has('K') && !has('A') && count <= 2 ? 0.3 : 0
  return length + honours - bareKing
}

/** What the lengths of the four suits add: short ones for ruffing, long ones beside the main suit against it. */
function shapeWorth(suits: readonly HeldSuit[]): number {
  const counts = suits.map(({ count }) => count).sort((one, other) => other - one)
  const [longest = 0, ...others] = counts
  const voids = counts.filter((count) => count === 0).length
  const singles = counts.filter((count) => count === 1).length
  const sideLength = others.reduce((sum, count) => sum + Math.max(0, count - 3), 0)
  const spread = longest - (counts.at(-1) ?? 0)
  // Counts of 6, 4, 2 and 1 give 0.3 for the single, minus 0.15 for the fourth side card, plus 0.5
  // for the spread: 0.65.
  return (
    0.3 * singles +
    (longest >= 4 ? 0.5 * voids : 0) -
    0.15 * sideLength +
    (spread >= 3 ? 0.5 : spread >= 2 ? 0.2 : 0)
  )
}

/** Binary fractions must not decide how a half is rounded. */
const roundScore = (score: number) => Math.round(Number(score.toFixed(6)))

/**
 * A partner's 7 adds nothing. With a score of 9.7 and a partner's 9 the strength is capped at 1,
 * so 0.7 × 2 = 1.4 rounds to 1.
 */
function partnerSupport(score: number, partnerBid: number): number {
  if (partnerBid < 8) return 0
  const strength = Math.min(1, (score - 5) / 4)
  return Math.min(3, roundScore(0.7 * (partnerBid - 7) * (0.5 + 0.5 * strength)))
}

type BiddingFacts = Pick<TarneebTable, 'dealtHand' | 'bids' | 'partner' | 'highestBid'>

/** Advice for the auction; null when the hand is worth no higher bid. */
export function suggestBid({ dealtHand, bids, partner, highestBid }: BiddingFacts): number | null {
  if (dealtHand.length === 0) return null
  const suits = suitsOf(dealtHand)
  const cards = dealtHand.reduce((sum, { rank }) => sum + (RANK_WORTH[rank] ?? 0), 0)
  const score = cards + suits.reduce((sum, suit) => sum + suitWorth(suit), 0) + shapeWorth(suits)
  // The partner's first entry decides; a pass there counts as 0 even if a bid follows.
  const partnerBid = bids.find(({ playerId }) => playerId === partner)?.bid ?? 0
  // The floor of 7 comes before the comparison, so a weak hand may open with 7 but gets null once
  // 7 is bid.
  const bid = Math.min(13, Math.max(7, roundScore(score + partnerSupport(score, partnerBid))))
  return bid >= lowestBid(highestBid) ? bid : null
}

function trumpWorth(suit: HeldSuit, suits: readonly HeldSuit[], hasStrongOpponent: boolean): number {
  const { count, has } = suit
  // Compared by identity, so `suit` must be one of the objects in `suits`.
  const others = suits.filter((other) => other !== suit)
  // Spades A K Q J 10 9 beside a single diamond: 12 + 12 + 15 + 4 = 43. Against a strong opponent
  // three cards lose 3 and two lose 6.
  return (
    2 * count +
    (has('A') ? 6 : 0) +
    (has('K') ? 4 : 0) +
    (has('Q') ? 2 : 0) +
    5 * Math.max(0, count - 3) +
    others.reduce((sum, other) => sum + (other.count === 0 ? 8 : other.count === 1 ? 4 : 0), 0) -
    (hasStrongOpponent && count <= 3 ? 3 * (4 - count) : 0)
  )
}

type TrumpFacts = Pick<TarneebTable, 'dealtHand' | 'bids' | 'playerOrder' | 'myTeam'>

/** Advice for the highest bidder. */
export function suggestTrumpSuit({ dealtHand, bids, playerOrder, myTeam }: TrumpFacts): Suit | null {
  if (dealtHand.length === 0) return null
  const isOpponent = (playerId: string) => {
    const seat = playerOrder.indexOf(playerId)
    // With an order known, a player missing from it counts as an opponent; with none, nobody does.
    return playerOrder.length > 0 && (seat < 0 || teamOfSeat(seat) !== myTeam)
  }
  const hasStrongOpponent = bids.some(({ playerId, bid }) => (bid ?? 0) >= 9 && isOpponent(playerId))
  const suits = suitsOf(dealtHand)
  const candidates = suits
    .filter(({ count }) => count >= 2)
    .map((suit) => ({ suit: suit.suit, worth: trumpWorth(suit, suits, hasStrongOpponent) }))
  // The sort is stable, so equal suits keep the order of `SUITS`. Spades is the answer when no
  // suit has two cards.
  return candidates.sort((one, other) => other.worth - one.worth)[0]?.suit ?? 'spades'
}
