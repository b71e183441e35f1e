import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'

/** Gifts of one kind that the player owns. */
export interface GiftInventoryItem {
  id: string
  giftId: string
  giftName: string
  giftNameAr: string
  iconUrl: string
  quantity: number
}

function readOwnedGift(value: unknown): GiftInventoryItem | undefined {
  if (!isRecord(value) || !readText(value.giftId)) return undefined
  return {
    id: textOf(value.id),
    giftId: textOf(value.giftId),
    giftName: textOf(value.giftName),
    giftNameAr: textOf(value.giftNameAr),
    iconUrl: textOf(value.iconUrl),
    quantity: numberOf(value.quantity),
  }
}

export const giftInventoryQuery = queryOptions<unknown, Error, GiftInventoryItem[]>({
  queryKey: ['/api/gifts/inventory'],
  select: (answer) => readList(answer, readOwnedGift),
})
