import { queryOptions } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { readList } from '@/core/records/read-values'
import {
  readActivityLog,
  readDispute,
  readDisputeDetail,
  readEligibility,
  readOffer,
  readOwnPaymentMethod,
  readTrade,
  readTradeMessage,
} from '@/trading/trading-records'

/** Open offers of everybody. */
export const offersQuery = queryOptions({
  queryKey: ['/api/p2p/offers'],
  select: (answer: unknown) => readList(answer, readOffer),
})

export const myOffersQuery = queryOptions({
  queryKey: ['/api/p2p/my-offers'],
  select: (answer: unknown) => readList(answer, readOffer),
})

export const offerEligibilityQuery = queryOptions({
  queryKey: ['/api/p2p/offer-eligibility'],
  select: readEligibility,
})

/** The player's own ways to be paid; those of the platform are `paymentMethodsQuery` in the wallet. */
export const ownPaymentMethodsQuery = queryOptions({
  queryKey: ['/api/p2p/payment-methods'],
  select: (answer: unknown) => readList(answer, readOwnPaymentMethod),
})

export const myTradesQuery = queryOptions({
  queryKey: ['/api/p2p/my-trades'],
  select: (answer: unknown) => readList(answer, readTrade),
})

export const tradeQuery = (id: string) => queryOptions({ queryKey: ['/api/p2p/trades', id], select: readTrade })

export const tradeMessagesQuery = (id: string) =>
  queryOptions({
    queryKey: ['/api/p2p/trades', id, 'messages'],
    select: (answer: unknown) => readList(answer, readTradeMessage),
  })

export const tradeLogsQuery = (id: string) =>
  queryOptions({
    queryKey: ['/api/p2p/trades', id, 'logs'],
    select: (answer: unknown) => readList(answer, readActivityLog),
  })

export const disputesQuery = queryOptions({
  queryKey: ['/api/p2p/disputes'],
  select: (answer: unknown) => readList(answer, readDispute),
})

export const disputeQuery = (id: string) => queryOptions({ queryKey: ['/api/p2p/disputes', id], select: readDisputeDetail })

namesReadsOf('trading', ['/api/p2p/'])
