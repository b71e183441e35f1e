import { queryOptions } from '@tanstack/react-query'
import { sessionUserKey } from '@/core/access/session-events'
import { namesReadsOf } from '@/core/api/changed-reads'
import { defaultQueryFetcher } from '@/core/api/query-client'
import { depositConfigQuery, depositConfigQueryOptions } from '@/core/money/deposit-config'
import { isRecord, readList } from '@/core/records/read-values'
import { readCoinSettings, readCoinWallet, readConversion } from '@/wallet/conversion'
import { readPaymentMethod } from '@/wallet/payment-method'
import { readTradingBalance } from '@/wallet/trading-balance'
import { readTransaction } from '@/wallet/transaction'

// The deposit configuration, read on every page, is `depositConfigQuery` in core/money.

const paymentMethods = (answer: unknown) => readList(answer, readPaymentMethod)
const transactions = (answer: unknown) => readList(isRecord(answer) ? answer.data : answer, readTransaction)

/** The ways to pay in, which trading offers too. */
export const paymentMethodsQuery = queryOptions({
  queryKey: ['/api/payment-methods'],
  select: paymentMethods,
  ...depositConfigQueryOptions,
})

export const withdrawalMethodsQuery = queryOptions({
  queryKey: ['/api/payment-methods', { purpose: 'withdrawal' }],
  select: paymentMethods,
  ...depositConfigQueryOptions,
})

/** The newest movements of the dollar balance, as the wallet shows them. */
export const recentTransactionsQuery = queryOptions({
  queryKey: ['/api/transactions', { pageSize: 10 }],
  select: transactions,
  ...depositConfigQueryOptions,
})

export const transactionsQuery = queryOptions({
  queryKey: ['/api/transactions'],
  queryFn: () => defaultQueryFetcher({ queryKey: ['/api/transactions', { pageSize: 100 }] }),
  select: transactions,
})

/** The requests that wait for the signed-in agent. Nobody tells what other agents have decided. */
export const pendingTransactionsQuery = queryOptions({
  queryKey: ['/api/transactions/pending'],
  select: transactions,
  refetchInterval: 15_000,
  refetchOnWindowFocus: true,
})

export const coinSettingsQuery = queryOptions({
  queryKey: ['/api/project-currency/settings'],
  select: readCoinSettings,
  retry: false,
  ...depositConfigQueryOptions,
})

/** Signed in only, and while the coin is active. */
export const coinWalletQuery = queryOptions({
  queryKey: ['/api/project-currency/wallet'],
  select: readCoinWallet,
  ...depositConfigQueryOptions,
})

/** The player's dollars and coins: what a stake, a gift or a support makes stale. */
export const moneyKeys = [coinWalletQuery.queryKey, sessionUserKey]

export const conversionsQuery = queryOptions({
  queryKey: ['/api/project-currency/conversions'],
  select: (answer: unknown) => readList(answer, readConversion),
})

export const tradingBalancesQuery = queryOptions({
  queryKey: ['/api/p2p/wallet-balances'],
  select: (answer: unknown) => readList(answer, readTradingBalance),
  ...depositConfigQueryOptions,
})

/** Whether withdrawals and sales ask for a password of their own. */
export const withdrawalPasswordQuery = queryOptions({
  queryKey: ['/api/user/preferences'],
  select: (answer: unknown) => isRecord(answer) && answer.withdrawalPasswordEnabled === true,
})

namesReadsOf('money', [
  ['/api/transactions'],
  pendingTransactionsQuery.queryKey,
  coinWalletQuery.queryKey,
  conversionsQuery.queryKey,
])
// A trade changes what is frozen of the wallet, also for a player who has never opened the trading pages.
namesReadsOf('trading', [tradingBalancesQuery.queryKey])
namesReadsOf('terms', [coinSettingsQuery.queryKey, depositConfigQuery.queryKey, paymentMethodsQuery.queryKey])
