import { queryOptions } from '@tanstack/react-query'
import { isRecord, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export const p2pStatsQuery = queryOptions({
  queryKey: ['/api/admin/p2p/stats'],
  select: (answer: unknown) => {
    const stats = recordOf(answer)
    const count = (name: string) => readNumber(stats[name]) ?? 0
    return {
      activeOffers: count('activeOffers'),
      completedTrades: count('completedTrades'),
      pendingTrades: count('pendingTrades'),
      openDisputes: count('openDisputes'),
    }
  },
})

/** A record as the console lists it, with everything that the server sent. */
function readListed(value: Record<string, unknown>) {
  return {
    id: textOf(value.id),
    status: textOf(value.status),
    amount: textOf(value.amount),
    currency: textOf(value.currency) || 'USD',
    fiatCurrency: textOf(value.fiatCurrency) || 'USD',
    sent: value,
  }
}

function readOffer(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return { ...readListed(value), username: textOf(value.username), type: textOf(value.type), price: textOf(value.price) }
}

export type AdminOffer = Read<typeof readOffer>

function readTrade(value: unknown) {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return {
    ...readListed(value),
    /** Empty where the server sends the names alone. */
    buyerId: textOf(value.buyerId),
    sellerId: textOf(value.sellerId),
    buyerUsername: textOf(value.buyerUsername),
    sellerUsername: textOf(value.sellerUsername),
    totalPrice: textOf(value.totalPrice),
    paymentMethod: textOf(value.paymentMethod),
    createdAt: textOf(value.createdAt),
  }
}

export type AdminTrade = Read<typeof readTrade>

export const adminOffersQuery = queryOptions({
  queryKey: ['/api/admin/p2p/offers'],
  select: (answer: unknown) => readList(answer, readOffer),
})

export const adminTradesQuery = queryOptions({
  queryKey: ['/api/admin/p2p/trades'],
  select: (answer: unknown) => readList(answer, readTrade),
})

/** Whether one of the texts holds the search, in any case. */
export const isFoundIn = (search: string, ...texts: string[]): boolean =>
  texts.some((text) => text.toLowerCase().includes(search.toLowerCase()))
