import { cardKey, type PlayingCard, type Suit, type TrickCard } from '@/games/cards/cards'
import type { TeamScores } from '@/games/cards/seats'
import { tricksPlayed } from '@/games/cards/trick-table'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'

export type EndedRound = TarneebTable['endedRound'] & { round: number; totals: TeamScores }

/** What the table has shown since it was opened and the view no longer tells. */
export interface TableMemory {
  /** 0 before the first view. */
  round: number
  redealCount: number
  /** How often cards were dealt again. */
  redeals: number
  history: readonly EndedRound[]
  /** The last trick as it lay on the table when it was full. */
  fullTrick: readonly TrickCard[]
  /** The cards of this round's completed tricks. */
  played: readonly PlayingCard[]
  lastTrickKey: string
}

export const NO_MEMORY: TableMemory = {
  round: 0,
  redealCount: 0,
  redeals: 0,
  history: [],
  fullTrick: [],
  played: [],
  lastTrickKey: '',
}

const trickKey = (trick: readonly TrickCard[]) => trick.map(({ playerId, card }) => `${playerId}:${cardKey(card)}`).join('|')

function rememberRound(memory: TableMemory, table: TarneebTable): TableMemory {
  const { round, endedRound, totalScores: totals, lastTrick } = table
  if (round === memory.round) return memory
  const hasEnded = memory.round > 0 && round > memory.round
  const history = hasEnded ? [...memory.history, { ...endedRound, round: round - 1, totals }] : memory.history
  // A view of the new round may still carry the last trick of the old one.
  const played = memory.round > 0 ? { played: [], lastTrickKey: trickKey(lastTrick) } : {}
  return { ...memory, ...played, round, history }
}

function rememberTrick(memory: TableMemory, { trick, lastTrick }: TarneebTable): TableMemory {
  const fullTrick = trick.length === 4 ? trick : memory.fullTrick
  const lastTrickKey = lastTrick.length > 0 ? trickKey(lastTrick) : memory.lastTrickKey
  if (trickKey(fullTrick) === trickKey(memory.fullTrick) && lastTrickKey === memory.lastTrickKey) return memory
  const isNew = lastTrickKey !== memory.lastTrickKey
  const played = isNew ? [...memory.played, ...lastTrick.map(({ card }) => card)] : memory.played
  return { ...memory, fullTrick, lastTrickKey, played }
}

function rememberRedeal(memory: TableMemory, { redealCount }: TarneebTable): TableMemory {
  if (redealCount === memory.redealCount) return memory
  return { ...memory, redealCount, redeals: memory.redeals + (redealCount > memory.redealCount ? 1 : 0) }
}

/** The same memory when the table shows nothing new. */
export function rememberTable(memory: TableMemory, table: TarneebTable): TableMemory {
  return rememberRedeal(rememberTrick(rememberRound(memory, table), table), table)
}

const isSame = (one: TeamScores, other: TeamScores) => one.team0 === other.team0 && one.team1 === other.team1

/** The rounds of a finished match. The last one has no next round whose view would tell of it: it is read from its own. */
export function roundsOfMatch({ history }: TableMemory, table: TarneebTable): readonly EndedRound[] {
  const { round, endedRound, totalScores: totals } = table
  const isPlayedOut = tricksPlayed(table) === 13
  const isKnown = isSame(totals, history.at(-1)?.totals ?? { team0: 0, team1: 0 })
  return isPlayedOut && !isKnown ? [...history, { ...endedRound, round, totals }] : history
}

const HONOURS = ['A', 'K', 'Q', 'J', '10']

/** What may still be out of one suit. */
export function remainingCards(
  suit: Suit,
  played: readonly PlayingCard[],
  { hand, trick }: Pick<TarneebTable, 'hand' | 'trick'>,
): { honours: string[]; count: number } {
  const seen = new Set([...played, ...hand, ...trick.map(({ card }) => card)].map(cardKey))
  const seenOfSuit = [...seen].filter((key) => key.startsWith(`${suit}-`)).length
  return { honours: HONOURS.filter((rank) => !seen.has(cardKey({ suit, rank }))), count: 13 - seenOfSuit }
}

const RANKS = ['A', 'K', 'Q', 'J', '10', '9', '8', '7', '6', '5', '4', '3', '2']

/** The played ranks of one suit, from high to low. */
export function playedRanks(suit: Suit, played: readonly PlayingCard[]): string[] {
  return RANKS.filter((rank) => played.some((card) => card.suit === suit && card.rank === rank))
}
