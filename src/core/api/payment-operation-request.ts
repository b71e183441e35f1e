import { type ApiMethod, sendApiRequest } from '@/core/api/send-api-request'

export type PaymentOperationKind =
  | 'deposit'
  | 'withdraw'
  | 'convert'
  | 'p2p_trade_create'
  | 'p2p_trade_pay'
  | 'p2p_trade_confirm'

const TOKEN_LENGTH = 64
export const NO_SECURE_RANDOM = 'Secure random generator is unavailable in this environment.'

/** 64 hexadecimal digits, new for every operation. */
export function createOperationToken(): string {
  const source = globalThis.crypto
  if (typeof source?.getRandomValues !== 'function') {
    throw new Error(NO_SECURE_RANDOM)
  }
  const uuid = typeof source.randomUUID === 'function' ? source.randomUUID().replaceAll('-', '') : ''
  const bytes = Array.from(source.getRandomValues(new Uint8Array(32)), (byte) => byte.toString(16).padStart(2, '0'))
  return (uuid + bytes.join('')).slice(0, TOKEN_LENGTH)
}

/** A request that moves money, marked so that the server can account for each one. */
export async function paymentOperationRequest(
  method: ApiMethod,
  path: string,
  body: unknown,
  kind: PaymentOperationKind,
): Promise<Response> {
  const headers = { 'x-operation-token': createOperationToken(), 'x-payment-operation': kind }
  return sendApiRequest(method, path, body, { headers })
}
