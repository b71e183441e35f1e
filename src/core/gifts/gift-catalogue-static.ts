import { type Tint, tints } from '@/kit/tints'

interface StaticGift {
  id: string
  /** A key of the gifts' icons. */
  icon: string
  name: string
  nameAr: string
  price: number
  /** The class of the drawn icon's colour. */
  color: string
  animation: string
}

type Row = [id: string, icon: string, name: string, nameAr: string, price: number, tint: Tint, animation: string]

const rows: Row[] = [
  ['rose', 'heart', 'Rose', 'وردة', 1, 'red', 'pulse'],
  ['ice_cream', 'gem', 'Ice Cream', 'آيس كريم', 5, 'cyan', 'bounce'],
  ['finger_heart', 'thumbsUp', 'Like', 'إعجاب', 5, 'blue', 'bounce'],
  ['doughnut', 'coffee', 'Coffee', 'قهوة', 10, 'amber', 'shake'],
  ['wishing_bottle', 'star', 'Star', 'نجمة', 10, 'yellow', 'spin'],
  ['sunglasses', 'zap', 'Energy', 'طاقة', 20, 'yellow', 'pulse'],
  ['party', 'partyPopper', 'Party', 'حفلة', 50, 'pink', 'shake'],
  ['fire', 'flame', 'Fire', 'نار', 50, 'orange', 'pulse'],
  ['diamond', 'gem', 'Diamond', 'ألماس', 100, 'purple', 'spin'],
  ['crown', 'crown', 'Crown', 'تاج', 200, 'yellow', 'float'],
  ['rocket', 'rocket', 'Rocket', 'صاروخ', 500, 'sky', 'bounce'],
  ['trophy', 'trophy', 'Trophy', 'كأس', 1000, 'yellow', 'shake'],
]

/** The gifts that fly over the watch screen; it knows them without asking the server. */
export const GIFT_CATALOGUE_STATIC: readonly StaticGift[] = rows.map(([id, icon, name, nameAr, price, tint, animation]) => ({
  id,
  icon,
  name,
  nameAr,
  price,
  color: tints[tint].text,
  animation,
}))
