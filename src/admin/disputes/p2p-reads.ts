import { queryOptions } from '@tanstack/react-query'
import { isRecord, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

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
interface Listed {
  id: string
  status: string
  amount: string
  currency: string
  fiatCurrency: string
  sent: unknown
}

export interface AdminOffer extends Listed {
  username: string
  type: string
  price: string
}

export interface AdminTrade extends Listed {
  /** Empty where the server names them alone. */
  buyerId: string
  sellerId: string
  buyerUsername: string
  sellerUsername: string
  totalPrice: string
  paymentMethod: string
  createdAt: string
}

function readListed(value: Record<string, unknown>): Listed {
  return {
    id: textOf(value.id),
    status: textOf(value.status),
    amount: textOf(value.amount),
    currency: textOf(value.currency) || 'USD',
    fiatCurrency: textOf(value.fiatCurrency) || 'USD',
    sent: value,
  }
}

function readOffer(value: unknown): AdminOffer | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  return { ...readListed(value), username: textOf(value.username), type: textOf(value.type), price: textOf(value.price) }
}

function readTrade(value: unknown): AdminTrade | undefined {
  if (!isRecord(value) || !readText(value.id)) return undefined
  const text = (name: Exclude<keyof AdminTrade, 'sent'>) => textOf(value[name])
  return {
    ...readListed(value),
    buyerId: text('buyerId'),
    sellerId: text('sellerId'),
    buyerUsername: text('buyerUsername'),
    sellerUsername: text('sellerUsername'),
    totalPrice: text('totalPrice'),
    paymentMethod: text('paymentMethod'),
    createdAt: text('createdAt'),
  }
}

export const adminOffersQuery = queryOptions({
  queryKey: ['/api/admin/p2p/offers'],
  select: (answer: unknown) => readList(answer, readOffer),
})

export const adminTradesQuery = queryOptions({
  queryKey: ['/api/admin/p2p/trades'],
  select: (answer: unknown) => readList(answer, readTrade),
})

/** Whether one of the texts holds the search, in any case. */
export const holds = (search: string, ...texts: string[]): boolean =>
  texts.some((text) => text.toLowerCase().includes(search.toLowerCase()))
