import type { PlayingCard } from '../../src/games/cards/cards'
import { type Team, teamOfSeat } from '../../src/games/cards/seats'
import type { DealtCard } from './card-pack'
import type { Outcome } from './rules'

export type Points = readonly [team0: number, team1: number]

export interface PlayedCard {
  seat: number
  card: DealtCard
}

/** What two teams of two play on when they take tricks from each other. */
export interface TrickTable {
  players: readonly string[]
  target: number
  random: () => number
  round: number
  dealer: number
  hands: readonly (readonly DealtCard[])[]
  /** The seat to act; null while the table rests. */
  turn: number | null
  trick: readonly PlayedCard[]
  lastTrick: readonly PlayedCard[]
  lastTrickWinner: number | null
  tricks: Points
  /** The points of the match. */
  scores: Points
  /** When the table's rest ends. */
  restsUntil: number | null
  outcome: Outcome | null
}

/** How long the table stays empty after a round's last trick. */
const ROUND_PAUSE = 1500

export const forTeam = (team: Team, points: number): Points => (team === 0 ? [points, 0] : [0, points])
export const sum = (one: Points, other: Points): Points => [one[0] + other[0], one[1] + other[1]]
export const byTeam = ([team0, team1]: Points) => ({ team0, team1 })

export const nextSeat = (seat: number): number => (seat + 1) % 4
export const isRoundOver = ({ hands }: TrickTable): boolean => hands.every((hand) => hand.length === 0)

export function isCardLike(value: unknown): value is PlayingCard {
  return typeof value === 'object' && value !== null && 'suit' in value && 'rank' in value
}

export function dealt(pack: readonly DealtCard[], dealer: number) {
  const size = pack.length / 4
  return {
    hands: [0, 1, 2, 3].map((seat) => pack.slice(seat * size, (seat + 1) * size)),
    turn: nextSeat(dealer),
    trick: [],
    lastTrick: [],
    lastTrickWinner: null,
    tricks: [0, 0] as const,
    restsUntil: null,
  }
}

/** The card laid on the table; the trick that it fills lies there until the given time. */
export function withCard<Table extends TrickTable>(table: Table, seat: number, card: DealtCard, until: number): Table {
  const hands = table.hands.map((hand, owner) => (owner === seat ? hand.filter((held) => held !== card) : hand))
  const trick = [...table.trick, { seat, card }]
  const isFull = trick.length === 4
  return { ...table, hands, trick, turn: isFull ? null : nextSeat(seat), restsUntil: isFull ? until : null }
}

export function withTrickTaken<Table extends TrickTable>(table: Table, winner: number, now: number): Table {
  const isOver = isRoundOver(table)
  return {
    ...table,
    trick: [],
    lastTrick: table.trick,
    lastTrickWinner: winner,
    tricks: sum(table.tricks, forTeam(teamOfSeat(winner), 1)),
    turn: isOver ? null : winner,
    restsUntil: isOver ? now + ROUND_PAUSE : null,
  }
}

export function finished<Table extends TrickTable>(table: Table, winner: Team, reason: string) {
  const outcome: Outcome = {
    winner: table.players[winner] ?? null,
    isDraw: false,
    reason,
    scores: byTeam(table.scores),
    details: { winningTeam: winner },
  }
  return { ...table, phase: 'finished' as const, turn: null, restsUntil: null, outcome }
}
