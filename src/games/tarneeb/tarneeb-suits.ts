import type { I18n } from '@/core/translation/i18n-provider'
import type { Suit } from '@/games/cards/cards'

export const TARNEEB_SUITS: Readonly<Record<Suit, { symbol: string; nameEn: string; nameAr: string }>> = {
  hearts: { symbol: '♥', nameEn: 'Hearts', nameAr: 'كبة' },
  diamonds: { symbol: '♦', nameEn: 'Diamonds', nameAr: 'ديناري' },
  clubs: { symbol: '♣', nameEn: 'Clubs', nameAr: 'سباتي' },
  spades: { symbol: '♠', nameEn: 'Spades', nameAr: 'بستوني' },
}

export function suitName(suit: Suit, localized: I18n['localized']): string {
  const { nameEn, nameAr } = TARNEEB_SUITS[suit]
  return localized(nameEn, nameAr)
}
