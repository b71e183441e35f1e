/*
 * Suggests a move for a seat in baloot, either a choice of game or a card. The choice rests on the
 * worth of the hand in card points, measured against two thresholds. The card is picked from those
 * `playableCards` allows, sorted from cheap to dear, so a suggested card keeps to the rules of
 * following and trumping.
 */
import { type Suit, SUITS } from '../../src/games/cards/cards'
import { teamOfSeat } from '../../src/games/cards/seats'
import { playableCards, pointsOf, winningCard } from './baloot-cards'
import type { BalootState } from './baloot-state'
import type { DealtCard } from './card-pack'

/** What a hand must promise before it is chosen in the first round, in card points. */
const GOOD_HOKM = 56
/**
 * Four aces make 44 and fall short; a king beside them reaches 48.
 */
const GOOD_SUN = 48

const pointsIn = (cards: readonly DealtCard[], trump: Suit | null) =>
  cards.reduce((total, card) => total + pointsOf(card, trump), 0)

function hokmWorth(hand: readonly DealtCard[], trump: Suit): number {
  const trumps = hand.filter(({ suit }) => suit === trump)
  const aces = hand.filter(({ suit, rank }) => suit !== trump && rank === 'A')
  // Fewer than three trumps rule the suit out. J, 9 and 7 of trumps with one ace outside give 20 +
  // 14 + 0 + 11 + 15 = 60, which is enough; without the ace it is 49.
  return trumps.length < 3 ? 0 : pointsIn([...trumps, ...aces], trump) + 5 * trumps.length
}

function suggestChoice({ passRound }: BalootState, hand: readonly DealtCard[]): object {
  const [trumpSuit = 'spades'] = SUITS.toSorted((one, other) => hokmWorth(hand, other) - hokmWorth(hand, one))
  if (pointsIn(hand, null) >= GOOD_SUN) return { type: 'choose', gameType: 'sun' }
  const isGood = hokmWorth(hand, trumpSuit) >= GOOD_HOKM
  // In the second round a pass is refused, so the best suit is named however poor it is.
  return isGood || passRound === 2 ? { type: 'choose', gameType: 'hokm', trumpSuit } : { type: 'pass' }
}

/** Takes a trick as cheaply as it can, feeds a partner's, and keeps its points out of the others'. */
function suggestCard({ hands, trick, choice }: BalootState, seat: number): DealtCard | undefined {
  const trump = choice?.trumpSuit ?? null
  // Cards of equal points are ordered by `value`, so the first entry is the cheapest one to give
  // away.
  const byPoints = playableCards(hands[seat] ?? [], trick, trump).toSorted(
    (one, other) => pointsOf(one, trump) - pointsOf(other, trump) || one.value - other.value,
  )
  const winner = winningCard(trick, trump)
  if (winner === undefined) return byPoints.find(({ rank, suit }) => rank === 'A' && suit !== trump) ?? byPoints[0]
  const isPartners = teamOfSeat(winner.seat) === teamOfSeat(seat)
  // As last to play, the seat can safely add its dearest card; before that an opponent could still
  // take the trick.
  if (isPartners) return trick.length === 3 ? byPoints.at(-1) : byPoints[0]
  // Tries the cards from the cheapest up by laying each on the trick, and falls back to the
  // cheapest when none wins.
  return byPoints.find((card) => winningCard([...trick, { seat, card }], trump)?.card === card) ?? byPoints[0]
}

export function suggestBalootMove(state: BalootState, seat: number): object {
  return state.phase === 'choosing'
    ? suggestChoice(state, state.hands[seat] ?? [])
    : { type: 'playCard', card: suggestCard(state, seat) }
}
