/*
 * Holds the rules of a tarneeb match as functions that take a state and return a new one. A round
 * runs from deal through auction and naming of trump to thirteen tricks, and is then scored. Moves
 * enter through play; when a trick is full or a round is over, turn is null and advance carries on
 * once restsUntil has passed. Illegal moves throw before a new state is made.
 */
import { recordOf } from '../../src/core/records/read-values'
import { followingCards, isSameCard, SUITS } from '../../src/games/cards/cards'
import { otherTeam, teamOfSeat } from '../../src/games/cards/seats'
import { cardPack, type DealtCard, shuffled } from './card-pack'
import { type GameRules, IllegalMove, type StartOptions } from './rules'
import { suggestTarneebMove } from './tarneeb-bot'
import { type Contract, type EndedRound, type TarneebState, TRICKS, winningCard } from './tarneeb-state'
import { tarneebView } from './tarneeb-view'
import {
  dealt,
  finished,
  forTeam,
  isCardLike,
  nextSeat,
  type Points,
  sum,
  withCard,
  withTrickTaken,
} from './trick-table'

const RANKS = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A']
const LOWEST_BID = 7
/**
 * A kaboot that is made earns 26 points in place of its 13 tricks; a failed one costs 13.
 */
const KABOOT_POINTS = 26
const DEFAULT_TARGET = 31
/** How long a full trick lies on the table. */
const TRICK_PAUSE = 700

/**
 * Returns just what a new deal resets. Callers spread it last, so the old bids, contract, trump
 * and tricks are replaced while scores and endedRound live on.
 */
function deal({ dealer, random }: Pick<TarneebState, 'dealer' | 'random'>) {
  const table = dealt(shuffled(cardPack(RANKS, 2), random), dealer)
  return { ...table, phase: 'bidding' as const, bids: [], contract: null, trump: null }
}

function start(players: readonly string[], { random, target = DEFAULT_TARGET }: StartOptions): TarneebState {
  // The first player has the first bid.
  const table = { players, target, random, dealer: 3, round: 1, redeals: 0, outcome: null, endedRound: null }
  return { ...table, scores: [0, 0], ...deal(table) }
}

function placeBid(state: TarneebState, seat: number, bid: unknown): TarneebState {
  if (state.phase !== 'bidding') throw new IllegalMove('tarneeb.notBiddingPhase', 'The auction is over.')
  const bids = [...state.bids, { seat, bid: readBid(bid, state.contract) }]
  // readBid has already thrown for a number that is out of range or too low, so a number here
  // outbids the old contract.
  const contract = typeof bid === 'number' ? { seat, bid } : state.contract
  // Counts the passes since the last real bid. With pass, 7, pass, pass this is 4 - 1 - 1 = 2;
  // without a bid the index is -1 and each entry counts.
  const passes = bids.length - 1 - bids.findLastIndex((made) => made.bid !== null)
  if (contract === null && passes === 4) {
    const dealer = nextSeat(state.dealer)
    return { ...state, dealer, redeals: state.redeals + 1, ...deal({ ...state, dealer }) }
  }
  // Thirteen cannot be outbid, so it ends the auction without waiting for three passes.
  const isOver = contract !== null && (passes === 3 || contract.bid === TRICKS)
  return isOver
    ? { ...state, bids, contract, phase: 'playing', turn: contract.seat }
    : { ...state, bids, contract, turn: nextSeat(seat) }
}

function readBid(bid: unknown, contract: Contract | null): number | null {
  if (bid === null) return null
  if (typeof bid !== 'number' || !Number.isInteger(bid) || bid < LOWEST_BID || bid > TRICKS) {
    throw new IllegalMove('tarneeb.invalidBidRange', 'A bid is 7 to 13.')
  }
  // Bids must rise strictly: after a 9, the next bid is at least 10.
  if (contract !== null && bid <= contract.bid) throw new IllegalMove('tarneeb.bidTooLow', 'The bid is too low.')
  return bid
}

function nameTrump(state: TarneebState, suit: unknown): TarneebState {
  // Looking the suit up turns an unknown value into a Suit, or into undefined, which is refused
  // below.
  const trump = SUITS.find((known) => known === suit)
  if (state.phase !== 'playing' || state.trump !== null || trump === undefined) {
    throw new IllegalMove('tarneeb.cannotSetTrump', 'The trump suit cannot be set now.')
  }
  return { ...state, trump }
}

function playCard(state: TarneebState, seat: number, wanted: unknown, now: number): TarneebState {
  const card = findPlayable(state, seat, wanted)
  return withCard(state, seat, card, now + TRICK_PAUSE)
}

function findPlayable(state: TarneebState, seat: number, wanted: unknown): DealtCard {
  if (state.phase !== 'playing') throw new IllegalMove('tarneeb.notPlayingPhase', 'No card can be played now.')
  if (state.trump === null) throw new IllegalMove('tarneeb.trumpNotSet', 'The trump suit is not set yet.')
  const hand = state.hands[seat] ?? []
  // Returns the card object from the hand, not the one in the move, because withCard removes the
  // card by identity.
  const card = hand.find((held) => isCardLike(wanted) && isSameCard(held, wanted))
  if (card === undefined) throw new IllegalMove('tarneeb.cardNotInHand', 'The card is not in your hand.')
  if (!followingCards(hand, state.trick).includes(card)) {
    throw new IllegalMove('tarneeb.mustFollowSuit', 'You must follow suit.')
  }
  return card
}

/** The bidders win their tricks when they have made their bid; otherwise they lose it, and the others win theirs. */
export function scoreRound(contract: Contract, tricks: Points): EndedRound {
  const bidders = teamOfSeat(contract.seat)
  // Example with a bid of 8: nine tricks earn the bidders 9, while seven cost them 8 and give the
  // other team its 6.
  const isMade = tricks[bidders] >= contract.bid
  const won = contract.bid === TRICKS ? KABOOT_POINTS : tricks[bidders]
  const points = isMade
    ? forTeam(bidders, won)
    : sum(forTeam(bidders, -contract.bid), forTeam(otherTeam(bidders), tricks[otherTeam(bidders)]))
  return { points, contract, isMade }
}

function endRound(state: TarneebState): TarneebState {
  if (state.contract === null) return state
  const endedRound = scoreRound(state.contract, state.tricks)
  const scores = sum(state.scores, endedRound.points)
  const ended = { ...state, endedRound, scores }
  // At most one team gains points in a round, so both cannot reach the target together.
  const winner = scores.findIndex((score) => score >= state.target)
  if (winner >= 0) return finished(ended, winner === 0 ? 0 : 1, 'target_reached')
  const dealer = nextSeat(state.dealer)
  // The spread of ended keeps endedRound, from which the view shows the last round's result during
  // the next auction.
  return { ...ended, dealer, round: state.round + 1, redeals: 0, ...deal({ ...state, dealer }) }
}

export const tarneeb: GameRules<TarneebState> = {
  seats: [4],
  start,
  turn: ({ players, turn }) => (turn === null ? null : (players[turn] ?? null)),

  play(state, player, move, now) {
    const seat = state.players.indexOf(player)
    // The fields are still unknown here; the function that handles each move checks its own.
    const { type, bid, suit, card }: Record<string, unknown> = recordOf(move)
    if (type === 'bid') return placeBid(state, seat, bid)
    if (type === 'setTrump') return nameTrump(state, suit)
    if (type === 'playCard') return playCard(state, seat, card, now)
    throw new IllegalMove('tarneeb.invalidMoveType', 'This is not a tarneeb move.')
  },

  resign: (state, player) => finished(state, otherTeam(teamOfSeat(state.players.indexOf(player))), 'resignation'),
  view: tarneebView,
  outcome: (state) => state.outcome,
  suggest: (state, player) => suggestTarneebMove(state, state.players.indexOf(player)),

  // Does at most one step per call: a full trick is taken after its pause, and after the last
  // trick a second pause leads to endRound.
  advance(state, now) {
    if (state.restsUntil === null || now < state.restsUntil) return state
    // An empty trick during a rest means that the round's last trick is already taken, since
    // withTrickTaken sets a rest only when the hands are empty.
    if (state.trick.length === 0) return endRound(state)
    return withTrickTaken(state, winningCard(state.trick, state.trump)?.seat ?? 0, now)
  },
}
