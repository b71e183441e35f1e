import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, readList, readText, textOf } from '@/core/records/read-values'

/** A gift of the catalogue. */
export interface ShopGift {
  id: string
  name: string
  nameAr: string
  /** The name of an icon; other values stand for the general one. */
  iconUrl: string
  coinValue: number
  /** In the platform's coin. */
  price: number
}

/** Gifts of one kind that the player owns. */
export interface GiftInventoryItem {
  id: string
  giftId: string
  giftName: string
  giftNameAr: string
  iconUrl: string
  quantity: number
}

function readGift(value: unknown): ShopGift | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: textOf(value.id),
    name: textOf(value.name),
    nameAr: textOf(value.nameAr),
    iconUrl: textOf(value.iconUrl),
    coinValue: numberOf(value.coinValue),
    price: numberOf(value.price),
  }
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

export const shopGiftsQuery = queryOptions<unknown, Error, ShopGift[]>({
  queryKey: ['/api/gifts'],
  select: (answer) => readList(answer, readGift),
})

export const giftInventoryQuery = queryOptions<unknown, Error, GiftInventoryItem[]>({
  queryKey: ['/api/gifts/inventory'],
  select: (answer) => readList(answer, readOwnedGift),
})
