import type { BalootGameType, BalootTable } from '@/games/baloot/baloot-table'
import { followingCards, isSameCard, type PlayingCard, type Suit } from '@/games/cards/cards'

export type BalootMove =
  | { type: 'playCard'; card: PlayingCard }
  | { type: 'choose'; gameType: BalootGameType; trumpSuit?: Suit }
  | { type: 'pass' }

/** In the order in which they are offered; the digits 1 to 4 choose them. */
export const TRUMP_CHOICES: readonly Suit[] = ['hearts', 'diamonds', 'clubs', 'spades']

export const choosesNow = ({ phase, chooser, playerId }: BalootTable): boolean =>
  phase === 'choosing' && chooser === playerId

export const canPass = ({ passRound }: BalootTable): boolean => passRound < 2

/** The server's list decides; without one the suit led must be followed. */
export function playableCards({ phase, isMyTurn, validMoves, hand, trick }: BalootTable): readonly PlayingCard[] {
  if (phase !== 'playing' || !isMyTurn) return []
  if (validMoves.length === 0) return followingCards(hand, trick)
  return hand.filter((card) => validMoves.some((valid) => isSameCard(valid, card)))
}

/** Why the card can't be played while others can. */
export function refusalOf(card: PlayingCard, { trick, trumpSuit }: BalootTable, playable: readonly PlayingCard[]) {
  const led = trick[0]?.card.suit
  if (card.suit !== led && playable.some(({ suit }) => suit === led)) return 'baloot.mustFollowSuit'
  return card.suit === trumpSuit ? 'baloot.mustOvertake' : 'baloot.mustPlayTrump'
}

/** What a key chooses while the viewer chooses the game type. */
export function choiceOfKey(key: string, table: BalootTable): BalootMove | null {
  if (!choosesNow(table)) return null
  if (key === 's' || key === 'S' || key === 'ص') return { type: 'choose', gameType: 'sun' }
  if (key === 'p' || key === 'P' || key === 'ب') return canPass(table) ? { type: 'pass' } : null
  const trumpSuit = /^[1-4]$/.test(key) ? TRUMP_CHOICES[Number(key) - 1] : undefined
  return trumpSuit ? { type: 'choose', gameType: 'hokm', trumpSuit } : null
}
