import { paymentOperationRequest } from '@/core/api/payment-operation-request'
import { readJsonRecord } from '@/core/api/read-json-record'
import { tradingBalancesQuery } from '@/wallet/wallet-reads'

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
  /** The account or wallet that the money goes to. */
  walletNumber: string
  withdrawalPassword?: string
}

export const requestDeposit = (deposit: DepositRequest, signal?: AbortSignal) =>
  paymentOperationRequest('POST', '/api/transactions/deposit', deposit, 'deposit', signal)

export const requestWithdrawal = (withdrawal: WithdrawalRequest, signal?: AbortSignal) =>
  paymentOperationRequest('POST', '/api/transactions/withdraw', withdrawal, 'withdraw', signal)

/** Changes dollars into the platform's coin; answers whether staff have to approve it first. */
export async function requestConversion(dollars: string, signal?: AbortSignal): Promise<{ isPending: boolean }> {
  const answer = await paymentOperationRequest('POST', '/api/project-currency/convert', { amount: dollars }, 'convert', signal)
  const { status } = await readJsonRecord(answer)
  return { isPending: status === 'pending' }
}

/** What a deposit or withdrawal makes stale, and what may have been out of date when it was refused. */
export const requestRefreshes = [['/api/transactions'], ['/api/payment-methods'], tradingBalancesQuery.queryKey]

/** What a conversion makes stale; the player's balance is re-read by every `usePaymentAction`. */
export const conversionRefreshes = [
  ['/api/project-currency/wallet'],
  ['/api/project-currency/conversions'],
  ['/api/transactions'],
]
