import { isRecord, readNumber, readText, recordOf } from '@/core/records/read-values'
import type { PlayingCard, Suit, TrickCard } from '@/games/cards/cards'
import { sortTarneebHand } from '@/games/cards/hand-order'
import {
  isSuit,
  readCards,
  readCounts,
  readIds,
  readTeam,
  readTeamScores,
  readTrick,
} from '@/games/cards/read-cards'
import { partnerOf, type Team, type TeamScores, teamOfPlayer, teamOfSeat, viewerSeat } from '@/games/cards/seats'
import type { GameView } from '@/games/match/match-records'

export interface TarneebBid {
  playerId: string
  /** Null, or anything below 1, for a pass. */
  bid: number | null
}

type TarneebPhase = 'bidding' | 'playing' | 'finished'

/** The table as one viewer sees it. */
export interface TarneebTable {
  playerId: string
  isSpectator: boolean
  playerOrder: readonly string[]
  /** The seat that the table is seen from. */
  seat: number
  myTeam: Team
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
  otherHandCounts: Readonly<Record<string, number>>
  bids: readonly TarneebBid[]
  highestBid: TarneebBid | null
  biddingTeam: Team | undefined
  trumpSuit: Suit | null
  trick: readonly TrickCard[]
  lastTrick: readonly TrickCard[]
  lastTrickWinner: string | null
  tricksWon: TeamScores
  totalScores: TeamScores
  round: number
  targetScore: number
  redealCount: number
  endedRound: { points: TeamScores; bid: number; team: Team; isMade: boolean; isKaboot: boolean }
  winningTeam: Team | undefined
}

const NO_SCORES: TeamScores = { team0: 0, team1: 0 }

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

/** Reads a view as a match or a challenge sends it; whatever it lacks gets its quietest value. */
export function readTarneebTable(view: GameView, playerId: string, playerPosition: number): TarneebTable {
  const playerOrder = readIds(view.playerOrder) ?? []
  const isSpectator = !playerOrder.includes(playerId)
  const seat = viewerSeat(playerOrder, playerId, playerPosition)
  const turnPlayer = readText(view.currentTurn) ?? readText(view.currentPlayer) ?? ''
  const dealtHand = readHand(view, playerId, isSpectator ? playerOrder[seat] : undefined)
  const trumpSuit = isSuit(view.trumpSuit) ? view.trumpSuit : null
  const highestBid = readBid(view.highestBid)
  return {
    playerId,
    isSpectator,
    playerOrder,
    seat,
    myTeam: readTeam(view.myTeam) ?? teamOfSeat(seat),
    partner: readText(view.partner) ?? partnerOf(playerOrder, seat),
    botPlayers: readIds(view.botPlayers) ?? [],
    dealerId: readText(view.dealerId) ?? playerOrder[0] ?? '',
    phase: readPhase(view.gamePhase ?? view.phase),
    turnPlayer,
    isMyTurn: !isSpectator && (typeof view.isMyTurn === 'boolean' ? view.isMyTurn : turnPlayer === playerId),
    dealtHand,
    hand: sortTarneebHand(dealtHand, trumpSuit),
    otherHandCounts: readCounts(view.otherHandCounts),
    bids: readBids(view.bids),
    highestBid,
    biddingTeam: readTeam(view.biddingTeam),
    trumpSuit,
    trick: readTrick(view.currentTrick) ?? [],
    lastTrick: readTrick(view.lastCompletedTrick) ?? [],
    lastTrickWinner: readText(view.lastTrickWinner) ?? null,
    tricksWon: readTeamScores(view.tricksWon) ?? NO_SCORES,
    totalScores: readTeamScores(view.totalScores) ?? readTeamScores(view.scores) ?? NO_SCORES,
    round: readNumber(view.roundNumber) ?? 1,
    targetScore: readNumber(view.targetScore) ?? 31,
    redealCount: readNumber(view.redealCount) ?? 0,
    endedRound: readEndedRound(view, highestBid),
    winningTeam: readTeam(view.winningTeam) ?? teamOfPlayer({ playerOrder }, readText(view.winner) ?? ''),
  }
}
