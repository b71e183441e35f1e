import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'

/** A gift of the catalogue, as players and staff read it. */
export interface GiftRecord {
  id: string
  name: string
  nameAr: string
  /** In the platform's coin. */
  price: number
  coinValue: number
  /** The name of an icon, or a picture's address. */
  iconUrl: string
  category: string
  animationType: string
  isActive: boolean
}

function readGift(value: unknown): GiftRecord | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    price: numberOf(value.price),
    coinValue: numberOf(value.coinValue),
    iconUrl: textOf(value.iconUrl),
    category: textOf(value.category) || 'general',
    animationType: textOf(value.animationType) || 'float',
    isActive: value.isActive !== false,
  }
}

export const readGifts = (answer: unknown): GiftRecord[] => readList(answer, readGift)

export const giftsQuery = queryOptions({ queryKey: ['/api/gifts'], select: readGifts })
