import { isRecord, readNumber, readText } from '@/core/records/read-values'
import { type PlayingCard, SUITS, type Suit, type TrickCard } from '@/games/cards/cards'
import type { Team, TeamScores } from '@/games/cards/seats'

export function readIds(value: unknown): string[] | undefined {
  return Array.isArray(value) ? value.map((id) => readText(id) ?? '') : undefined
}

export const isSuit = (value: unknown): value is Suit => SUITS.some((suit) => suit === value)

export const readTeam = (value: unknown): Team | undefined => (value === 0 || value === 1 ? value : undefined)

/** A card goes back to the server as it came, so reading keeps the record itself. */
function isPlayingCard(value: unknown): value is PlayingCard {
  return isRecord(value) && isSuit(value.suit) && typeof value.rank === 'string'
}

export function readCards(value: unknown): PlayingCard[] | undefined {
  return Array.isArray(value) ? value.filter(isPlayingCard) : undefined
}

export function readTrick(value: unknown): TrickCard[] | undefined {
  if (!Array.isArray(value)) return undefined
  return value.flatMap((entry) =>
    isRecord(entry) && isPlayingCard(entry.card) ? [{ playerId: readText(entry.playerId) ?? '', card: entry.card }] : [],
  )
}

export function readTeamScores(value: unknown): TeamScores | undefined {
  if (!isRecord(value)) return undefined
  return { team0: readNumber(value.team0) ?? 0, team1: readNumber(value.team1) ?? 0 }
}

const MOST_CARDS = 13

/** Player id → number of cards, no more than a hand has. */
export function readCounts(value: unknown): Record<string, number> {
  if (!isRecord(value)) return {}
  return Object.fromEntries(Object.entries(value).map(([id, count]) => [id, Math.min(Math.max(0, readNumber(count) ?? 0), MOST_CARDS)]))
}
