import type { I18n } from '@/core/translation/i18n-provider'
import type { PlayingCard, Suit } from '@/games/cards/cards'

export const SUIT_SYMBOLS: Readonly<Record<Suit, string>> = { hearts: '♥', diamonds: '♦', clubs: '♣', spades: '♠' }

export const suitName = (suit: Suit, t: I18n['t']): string => t(`tarneeb.${suit}`)

export const cardName = ({ rank, suit }: PlayingCard, t: I18n['t']): string => `${rank} ${suitName(suit, t)}`
