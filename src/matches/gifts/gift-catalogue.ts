import { queryOptions } from '@tanstack/react-query'
import {
  Coffee,
  Crown,
  Flame,
  Gem,
  Gift,
  Heart,
  type LucideIcon,
  PartyPopper,
  Rocket,
  Sparkles,
  Star,
  ThumbsUp,
  Trophy,
  Zap,
} from 'lucide-react'
import { isRecord, readList, readNumber, readText, textOf } from '@/core/records/read-values'
import { type Tint, tints } from '@/kit/tints'

const MOST_GIFTS = 12

/** A gift as the picker offers it. */
export interface OfferedGift {
  id: string
  name: string
  nameAr: string
  /** In the platform's coin. */
  price: number
  iconUrl: string
  animationType: string
}

interface GiftLook {
  icon: LucideIcon
  /** The colour of its tile. */
  tile: string
}

const look = (icon: LucideIcon, tint: Tint): GiftLook => ({ icon, tile: tints[tint].soft })
const plain = look(Gift, 'emerald')

export const GIFT_PICKER_ICONS: Readonly<Record<string, GiftLook>> = {
  heart: look(Heart, 'red'),
  flame: look(Flame, 'orange'),
  trophy: look(Trophy, 'amber'),
  crown: look(Crown, 'yellow'),
  rocket: look(Rocket, 'blue'),
  gem: look(Gem, 'purple'),
  star: look(Star, 'yellow'),
  zap: look(Zap, 'amber'),
  thumbsUp: look(ThumbsUp, 'sky'),
  partyPopper: look(PartyPopper, 'pink'),
  coffee: look(Coffee, 'orange'),
  sparkles: look(Sparkles, 'pink'),
  gift: plain,
}

export const giftLook = (iconUrl: string): GiftLook =>
  (Object.hasOwn(GIFT_PICKER_ICONS, iconUrl) && GIFT_PICKER_ICONS[iconUrl]) || plain

function readGift(value: unknown): OfferedGift | null {
  if (!isRecord(value) || !readText(value.id) || value.isActive === false) return null
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    price: readNumber(value.price) ?? 0,
    iconUrl: textOf(value.iconUrl),
    animationType: textOf(value.animationType),
  }
}

export const readOfferedGifts = (answer: unknown) => readList(answer, readGift).slice(0, MOST_GIFTS)

export const offeredGiftsQuery = queryOptions<unknown, Error, OfferedGift[]>({
  queryKey: ['/api/gifts'],
  select: readOfferedGifts,
})
