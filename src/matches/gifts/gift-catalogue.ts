import { queryOptions } from '@tanstack/react-query'
import { Coffee, PartyPopper, Sparkles, ThumbsUp } from 'lucide-react'
import { GIFT_SHOP_ICONS, type GiftLook, plainGift } from '@/competition/challenges/gift-shop/gift-icons'
import { isRecord, readList, readNumber, readText, textOf } from '@/core/records/read-values'
import { tints } from '@/kit/tints'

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

export const GIFT_PICKER_ICONS: Readonly<Record<string, GiftLook>> = {
  ...GIFT_SHOP_ICONS,
  thumbsUp: { icon: ThumbsUp, tile: tints.sky.soft },
  partyPopper: { icon: PartyPopper, tile: tints.pink.soft },
  coffee: { icon: Coffee, tile: tints.orange.soft },
  sparkles: { icon: Sparkles, tile: tints.pink.soft },
  gift: plainGift,
}

export const giftLook = (iconUrl: string): GiftLook =>
  (Object.hasOwn(GIFT_PICKER_ICONS, iconUrl) && GIFT_PICKER_ICONS[iconUrl]) || plainGift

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
