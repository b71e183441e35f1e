import type { Suit } from '@/games/cards/cards'

/** In the order in which the trump suits are offered. */
export const TARNEEB_SUITS: Readonly<Record<Suit, { symbol: string; nameEn: string; nameAr: string }>> = {
  hearts: { symbol: '♥', nameEn: 'Hearts', nameAr: 'كبة' },
  diamonds: { symbol: '♦', nameEn: 'Diamonds', nameAr: 'ديناري' },
  clubs: { symbol: '♣', nameEn: 'Clubs', nameAr: 'سباتي' },
  spades: { symbol: '♠', nameEn: 'Spades', nameAr: 'بستوني' },
}
