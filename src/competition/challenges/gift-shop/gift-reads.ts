import { queryOptions } from '@tanstack/react-query'
import { isRecord, readList, readNumber, readText } from '@/core/records/read-values'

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

const text = (value: unknown) => readText(value) ?? ''

function readGift(value: unknown): ShopGift | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    id: text(value.id),
    name: text(value.name),
    nameAr: text(value.nameAr),
    iconUrl: text(value.iconUrl),
    coinValue: readNumber(value.coinValue) ?? 0,
    price: readNumber(value.price) ?? 0,
  }
}

function readOwnedGift(value: unknown): GiftInventoryItem | undefined {
  if (!isRecord(value) || !readText(value.giftId)) return undefined
  return {
    id: text(value.id),
    giftId: text(value.giftId),
    giftName: text(value.giftName),
    giftNameAr: text(value.giftNameAr),
    iconUrl: text(value.iconUrl),
    quantity: readNumber(value.quantity) ?? 0,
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
