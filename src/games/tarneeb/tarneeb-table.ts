import { isRecord, readNumber, readText, recordOf } from '@/core/records/read-values'
import type { PlayingCard, Suit } from '@/games/cards/cards'
import { sortTarneebHand } from '@/games/cards/hand-order'
import { isSuit, readCards, readIds, readTeam, readTeamScores } from '@/games/cards/read-cards'
import { partnerOf, type Team, type TeamScores, teamOfPlayer } from '@/games/cards/seats'
import { NO_SCORES, readTrickTable, type TrickTable } from '@/games/cards/trick-table'
import type { GameView } from '@/games/match/match-records'

export interface TarneebBid {
  playerId: string
  /** Null, or anything below 1, for a pass. */
  bid: number | null
}

type TarneebPhase = 'bidding' | 'playing' | 'finished'

export interface TarneebTable extends TrickTable {
  partner: string | undefined
  botPlayers: readonly string[]
  dealerId: string
  phase: TarneebPhase
  /** Empty while nobody is to act. */
  turnPlayer: string
  isMyTurn: boolean
  /** In the server's order. */
  dealtHand: readonly PlayingCard[]
  /** In the order in which it is shown. */
  hand: readonly PlayingCard[]
  bids: readonly TarneebBid[]
  highestBid: TarneebBid | null
  biddingTeam: Team | undefined
  trumpSuit: Suit | null
  totalScores: TeamScores
  round: number
  targetScore: number
  redealCount: number
  endedRound: { points: TeamScores; bid: number; team: Team; isMade: boolean; isKaboot: boolean }
  winningTeam: Team | undefined
}

function readBid(value: unknown): TarneebBid | null {
  return isRecord(value) ? { playerId: readText(value.playerId) ?? '', bid: readNumber(value.bid) ?? null } : null
}

function readBids(value: unknown): TarneebBid[] {
  return Array.isArray(value) ? value.flatMap((entry) => readBid(entry) ?? []) : []
}

function readPhase(value: unknown): TarneebPhase {
  return value === undefined || value === 'bidding' ? 'bidding' : value === 'finished' ? 'finished' : 'playing'
}

/** A spectator sees the cards of the seat that the table is seen from, where the view shows them. */
function readHand(view: GameView, playerId: string, bottomPlayer: string | undefined): PlayingCard[] {
  const hands = recordOf(view.hands)
  const own = readCards(view.hand) ?? readCards(hands[playerId]) ?? []
  const cards = own.length === 0 && bottomPlayer ? (readCards(hands[bottomPlayer]) ?? []) : own
  return cards.filter((card) => !card.hidden)
}

function readEndedRound(view: GameView, highestBid: TarneebBid | null): TarneebTable['endedRound'] {
  const points = readTeamScores(view.lastRoundScores) ?? readTeamScores(view.roundScores) ?? NO_SCORES
  const team = readTeam(view.lastBiddingTeam) ?? readTeam(view.biddingTeam) ?? 0
  const bid = readNumber(view.lastBidValue) ?? highestBid?.bid ?? 0
  const { lastBiddingTeamMade: made, lastIsKaboot: kaboot } = view
  return {
    points,
    bid,
    team,
    isMade: typeof made === 'boolean' ? made : (team === 0 ? points.team0 : points.team1) > 0,
    isKaboot: typeof kaboot === 'boolean' ? kaboot : bid === 13,
  }
}

/** Reads a view as a match or a challenge sends it; what it lacks is empty, or has its usual value. */
export function readTarneebTable(view: GameView, playerId: string, playerPosition: number): TarneebTable {
  const table = readTrickTable(view, playerId, playerPosition)
  const { playerOrder, isSeated, seat } = table
  const turnPlayer = readText(view.currentTurn) ?? readText(view.currentPlayer) ?? ''
  const dealtHand = readHand(view, playerId, isSeated ? undefined : playerOrder[seat])
  const trumpSuit = isSuit(view.trumpSuit) ? view.trumpSuit : null
  const highestBid = readBid(view.highestBid)
  return {
    ...table,
    partner: readText(view.partner) ?? partnerOf(playerOrder, seat),
    botPlayers: readIds(view.botPlayers) ?? [],
    dealerId: readText(view.dealerId) ?? playerOrder[0] ?? '',
    phase: readPhase(view.gamePhase ?? view.phase),
    turnPlayer,
    isMyTurn: isSeated && (typeof view.isMyTurn === 'boolean' ? view.isMyTurn : turnPlayer === playerId),
    dealtHand,
    hand: sortTarneebHand(dealtHand, trumpSuit),
    bids: readBids(view.bids),
    highestBid,
    biddingTeam: readTeam(view.biddingTeam),
    trumpSuit,
    totalScores: readTeamScores(view.totalScores) ?? readTeamScores(view.scores) ?? NO_SCORES,
    round: readNumber(view.roundNumber) ?? 1,
    targetScore: readNumber(view.targetScore) ?? 31,
    redealCount: readNumber(view.redealCount) ?? 0,
    endedRound: readEndedRound(view, highestBid),
    winningTeam: readTeam(view.winningTeam) ?? teamOfPlayer({ playerOrder }, readText(view.winner) ?? ''),
  }
}
