import { NotSent, paymentOperationRequest } from '@/core/api/payment-operation-request'
import { queryClient } from '@/core/api/query-client'
import { readJsonRecord } from '@/core/api/read-json-record'
import { type CoinSettings, readCoinSettings } from '@/wallet/conversion'
import { coinSettingsQuery } from '@/wallet/wallet-reads'

export interface DepositRequest {
  /** In `currency`, or in dollars as typed where there is none. */
  amount: number | string
  paymentMethod: string
  paymentReference: string
  /** The sender's wallet or account. */
  walletNumber?: string
  currency?: string
}

export interface WithdrawalRequest {
  /** In dollars. */
  amount: string
  paymentMethodId: string
  withdrawalPassword?: string
}

export const requestDeposit = (deposit: DepositRequest, signal?: AbortSignal) =>
  paymentOperationRequest('POST', '/api/transactions/deposit', deposit, 'deposit', signal)

export const requestWithdrawal = (withdrawal: WithdrawalRequest, signal?: AbortSignal) =>
  paymentOperationRequest('POST', '/api/transactions/withdraw', withdrawal, 'withdraw', signal)

/** Whether staff have changed what a dollar buys since the player read it. Without an answer the conversion itself tells. */
async function isRateChanged({ coinsPerDollar, fee }: CoinSettings): Promise<boolean> {
  const answer = await queryClient.fetchQuery({ queryKey: coinSettingsQuery.queryKey, staleTime: 0 }).catch(() => null)
  const now = answer === null ? null : readCoinSettings(answer)
  return now !== null && (now.coinsPerDollar !== coinsPerDollar || now.fee !== fee)
}

export const rateChangedText = [
  'The rate has changed, and nothing was converted. Please look again.',
  'تغيّر السعر ولم يُحوَّل شيء. يرجى المراجعة مرة أخرى.',
] as const

interface ConversionRequest {
  dollars: string
  /** The terms that the player has read. */
  terms: CoinSettings
  /** What to tell where they have changed. */
  changed: string
}

/** Changes dollars into the platform's coin, at the rate that was read or not at all; answers whether staff have to approve it first. */
export async function requestConversion(
  { dollars, terms, changed }: ConversionRequest,
  signal?: AbortSignal,
): Promise<{ isPending: boolean }> {
  if (await isRateChanged(terms)) throw new NotSent(changed)
  const answer = await paymentOperationRequest('POST', '/api/project-currency/convert', { amount: dollars }, 'convert', signal)
  const { status } = await readJsonRecord(answer)
  return { isPending: status === 'pending' }
}

/** What a conversion makes stale; the player's balance is re-read by every `usePaymentAction`. */
export const conversionRefreshes = [
  ['/api/project-currency/wallet'],
  ['/api/project-currency/conversions'],
  ['/api/transactions'],
]
