import { queryOptions } from '@tanstack/react-query'
import { numberOf, type Read, readList, textOf, withId } from '@/core/records/read-values'

const readGift = withId((gift, id) => ({
  id,
  name: textOf(gift.name),
  nameAr: textOf(gift.nameAr),
  /** In the platform's coin. */
  price: numberOf(gift.price),
  coinValue: numberOf(gift.coinValue),
  /** The name of an icon, or a picture's address. */
  iconUrl: textOf(gift.iconUrl),
  category: textOf(gift.category) || 'general',
  animationType: textOf(gift.animationType) || 'float',
  isActive: gift.isActive !== false,
}))

/** A gift of the catalogue, as players and staff read it. */
export type GiftRecord = Read<typeof readGift>

export const readGifts = (answer: unknown): GiftRecord[] => readList(answer, readGift)

export const giftsQuery = queryOptions({ queryKey: ['/api/gifts'], select: readGifts })
