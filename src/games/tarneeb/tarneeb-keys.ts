/*
 * Turns a pressed key into a move or a change of selection, without carrying it out: the caller
 * gets an action or null. The phase picks the reader, and outside the viewer's turn no key means
 * anything.
 */
import { isSameCard, type PlayingCard } from '@/games/cards/cards'
import { lowestBid, playableCards, type TarneebMove } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'

const BID_KEYS: Readonly<Record<string, number>> = { 7: 7, 8: 8, 9: 9, 0: 10, '-': 11, '=': 12, '+': 13 }

type KeyAction = TarneebMove | { type: 'select'; card: PlayingCard | null }

/** What a key does on this table; null when it has no meaning there. */
export function keyAction(key: string, table: TarneebTable, selected: PlayingCard | undefined): KeyAction | null {
  if (!table.isMyTurn) return null
  if (table.phase === 'bidding') return biddingAction(key, table)
  if (table.phase === 'playing') return playingAction(key, table, selected)
  return null
}

function biddingAction(key: string, { highestBid }: TarneebTable): KeyAction | null {
  // Passing needs no check against the standing bid.
  if (key === 'p' || key === 'P' || key === ' ') return { type: 'bid', bid: null }
  const bid = BID_KEYS[key]
  // Over a standing 9 the lowest bid is 10, so '9' gives null and '0' bids 10.
  return bid !== undefined && bid >= lowestBid(highestBid) ? { type: 'bid', bid } : null
}

function playingAction(key: string, table: TarneebTable, selected: PlayingCard | undefined): KeyAction | null {
  if (key === 'Enter' && selected) return { type: 'playCard', card: selected }
  if (key === 'Escape') return { type: 'select', card: null }
  if (key !== 'ArrowRight' && key !== 'ArrowLeft') return null
  const cards = playableCards(table)
  // -1 when nothing is selected or the selected card cannot be played; right then starts at the
  // first card, left at the last.
  const place = cards.findIndex((card) => selected && isSameCard(card, selected))
  const next = key === 'ArrowRight' ? cards[place + 1] : cards[place - 1]
  // Past either end the selection wraps round.
  const card = next ?? (key === 'ArrowRight' ? cards[0] : cards.at(-1))
  return card ? { type: 'select', card } : null
}
