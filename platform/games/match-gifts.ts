export interface MatchGift {
  id: string
  name: string
  nameAr: string
  icon: string
  price: string
}

/** What can be sent during a match; prices in the platform's coin. */
export const matchGifts: readonly MatchGift[] = [
  { id: 'rose', name: 'Rose', nameAr: 'وردة', icon: 'heart', price: '1' },
  { id: 'star', name: 'Star', nameAr: 'نجمة', icon: 'star', price: '10' },
  { id: 'fire', name: 'Fire', nameAr: 'نار', icon: 'flame', price: '50' },
  { id: 'crown', name: 'Crown', nameAr: 'تاج', icon: 'crown', price: '200' },
  { id: 'rocket', name: 'Rocket', nameAr: 'صاروخ', icon: 'rocket', price: '500' },
]
