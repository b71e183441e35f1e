import { isSameCard, SUITS } from '../../src/games/cards/cards'
import { otherTeam, type Team, teamOfSeat } from '../../src/games/cards/seats'
import { cardPack, type DealtCard, shuffled } from './card-pack'
import { type GameRules, Refusal, type StartOptions } from './rules'
import { suggestTarneebMove } from './tarneeb-bot'
import { type Contract, type EndedRound, playableCards, type TarneebState, TRICKS, winningCard } from './tarneeb-state'
import { tarneebView } from './tarneeb-view'

const RANKS = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A']
const LOWEST_BID = 7
const KABOOT_POINTS = 26
const DEFAULT_TARGET = 31
/** How long a full trick lies on the table, and the table stays empty after the last one. */
const TRICK_PAUSE = 700
const ROUND_PAUSE = 1500

const next = (seat: number) => (seat + 1) % 4
const added = ([one, other]: readonly [number, number], team: Team, points: number): [number, number] =>
  team === 0 ? [one + points, other] : [one, other + points]

function deal({ dealer, random }: Pick<TarneebState, 'dealer' | 'random'>) {
  const pack = shuffled(cardPack(RANKS, 2), random)
  return {
    phase: 'bidding' as const,
    hands: [0, 1, 2, 3].map((seat) => pack.slice(seat * TRICKS, (seat + 1) * TRICKS)),
    bids: [],
    contract: null,
    trump: null,
    turn: next(dealer),
    trick: [],
    lastTrick: [],
    lastTrickWinner: null,
    tricks: [0, 0] as const,
    restsUntil: null,
  }
}

function start(players: readonly string[], { random, target = DEFAULT_TARGET }: StartOptions): TarneebState {
  // The first player has the first bid.
  const table = { players, target, random, dealer: 3, round: 1, redeals: 0, outcome: null, endedRound: null }
  return { ...table, scores: [0, 0], ...deal(table) }
}

function placeBid(state: TarneebState, seat: number, bid: unknown): TarneebState {
  if (state.phase !== 'bidding') throw new Refusal('tarneeb.notBiddingPhase', 'The auction is over.')
  const bids = [...state.bids, { seat, bid: readBid(bid, state.contract) }]
  const contract = typeof bid === 'number' ? { seat, bid } : state.contract
  const passes = bids.length - 1 - bids.findLastIndex((made) => made.bid !== null)
  if (contract === null && passes === 4) {
    const dealer = next(state.dealer)
    return { ...state, dealer, redeals: state.redeals + 1, ...deal({ ...state, dealer }) }
  }
  const isOver = contract !== null && (passes === 3 || contract.bid === TRICKS)
  return isOver
    ? { ...state, bids, contract, phase: 'playing', turn: contract.seat }
    : { ...state, bids, contract, turn: next(seat) }
}

function readBid(bid: unknown, contract: Contract | null): number | null {
  if (bid === null) return null
  if (typeof bid !== 'number' || !Number.isInteger(bid) || bid < LOWEST_BID || bid > TRICKS) {
    throw new Refusal('tarneeb.invalidBidRange', 'A bid is 7 to 13.')
  }
  if (contract !== null && bid <= contract.bid) throw new Refusal('tarneeb.bidTooLow', 'The bid is too low.')
  return bid
}

function nameTrump(state: TarneebState, suit: unknown): TarneebState {
  const trump = SUITS.find((known) => known === suit)
  if (state.phase !== 'playing' || state.trump !== null || trump === undefined) {
    throw new Refusal('tarneeb.cannotSetTrump', 'The trump suit cannot be set now.')
  }
  return { ...state, trump }
}

function playCard(state: TarneebState, seat: number, wanted: unknown, now: number): TarneebState {
  const card = findPlayable(state, seat, wanted)
  const hands = state.hands.map((hand, owner) => (owner === seat ? hand.filter((held) => held !== card) : hand))
  const trick = [...state.trick, { seat, card }]
  const isFull = trick.length === 4
  return { ...state, hands, trick, turn: isFull ? null : next(seat), restsUntil: isFull ? now + TRICK_PAUSE : null }
}

function findPlayable(state: TarneebState, seat: number, wanted: unknown): DealtCard {
  if (state.phase !== 'playing') throw new Refusal('tarneeb.notPlayingPhase', 'No card can be played now.')
  if (state.trump === null) throw new Refusal('tarneeb.trumpNotSet', 'The trump suit is not set yet.')
  const card = state.hands[seat]?.find((held) => isCardLike(wanted) && isSameCard(held, wanted))
  if (card === undefined) throw new Refusal('tarneeb.cardNotInHand', 'The card is not in your hand.')
  if (!playableCards(state, seat).includes(card)) throw new Refusal('tarneeb.mustFollowSuit', 'You must follow suit.')
  return card
}

function isCardLike(value: unknown): value is DealtCard {
  return typeof value === 'object' && value !== null && 'suit' in value && 'rank' in value
}

function clearTrick(state: TarneebState, now: number): TarneebState {
  const winner = winningCard(state.trick, state.trump)?.seat ?? 0
  const isRoundOver = state.hands.every((hand) => hand.length === 0)
  return {
    ...state,
    trick: [],
    lastTrick: state.trick,
    lastTrickWinner: winner,
    tricks: added(state.tricks, teamOfSeat(winner), 1),
    turn: isRoundOver ? null : winner,
    restsUntil: isRoundOver ? now + ROUND_PAUSE : null,
  }
}

/** The bidders win their tricks when they have made their bid; otherwise they lose it, and the others win theirs. */
export function scoreRound(contract: Contract, tricks: readonly [number, number]): EndedRound {
  const bidders = teamOfSeat(contract.seat)
  const isMade = tricks[bidders] >= contract.bid
  const won = contract.bid === TRICKS ? KABOOT_POINTS : tricks[bidders]
  const points = isMade
    ? added([0, 0], bidders, won)
    : added(added([0, 0], bidders, -contract.bid), otherTeam(bidders), tricks[otherTeam(bidders)])
  return { points, contract, isMade }
}

function endRound(state: TarneebState): TarneebState {
  if (state.contract === null) return state
  const endedRound = scoreRound(state.contract, state.tricks)
  const scores = [state.scores[0] + endedRound.points[0], state.scores[1] + endedRound.points[1]] as const
  const ended = { ...state, endedRound, scores }
  const winner = scores.findIndex((score) => score >= state.target)
  if (winner >= 0) return finish(ended, winner === 0 ? 0 : 1, 'target_reached')
  const dealer = next(state.dealer)
  return { ...ended, dealer, round: state.round + 1, redeals: 0, ...deal({ ...state, dealer }) }
}

function finish(state: TarneebState, winner: Team, reason: string): TarneebState {
  const [team0, team1] = state.scores
  const outcome = { winner: state.players[winner] ?? null, isDraw: false, reason, scores: { team0, team1 } }
  return { ...state, phase: 'finished', turn: null, restsUntil: null, outcome: { ...outcome, details: { winningTeam: winner } } }
}

export const tarneeb: GameRules<TarneebState> = {
  seats: [4],
  start,
  turn: ({ players, turn }) => (turn === null ? null : (players[turn] ?? null)),

  play(state, player, move, now) {
    const seat = state.players.indexOf(player)
    const wanted: { type?: unknown; bid?: unknown; suit?: unknown; card?: unknown } =
      typeof move === 'object' && move !== null ? move : {}
    if (wanted.type === 'bid') return placeBid(state, seat, wanted.bid)
    if (wanted.type === 'setTrump') return nameTrump(state, wanted.suit)
    if (wanted.type === 'playCard') return playCard(state, seat, wanted.card, now)
    throw new Refusal('tarneeb.invalidMoveType', 'This is not a tarneeb move.')
  },

  resign: (state, player) => finish(state, otherTeam(teamOfSeat(state.players.indexOf(player))), 'resignation'),
  view: tarneebView,
  outcome: (state) => state.outcome,
  suggest: (state, player) => suggestTarneebMove(state, state.players.indexOf(player)),

  advance(state, now) {
    if (state.restsUntil === null || now < state.restsUntil) return state
    return state.trick.length > 0 ? clearTrick(state, now) : endRound(state)
  },
}
