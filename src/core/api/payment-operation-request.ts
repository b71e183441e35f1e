import { isRefusal, NotSent, RequestFailure } from '@/core/api/request-failure'
import { type ApiMethod, sendApiRequest } from '@/core/api/send-api-request'
import { onSessionUserChange } from '@/core/access/session-events'
import { currentSignIn } from '@/core/access/stored-token'
import { isPageLeft } from '@/core/storage/page-left'
import { safeStorage } from '@/core/storage/safe-storage'

export type PaymentOperationKind = 'deposit' | 'withdraw' | 'convert' | 'p2p_trade_create' | 'p2p_trade_pay' | 'p2p_trade_confirm'

const TOKEN_LENGTH = 64
const NO_SECURE_RANDOM = 'Secure random generator is unavailable in this environment.'

/** 64 hexadecimal digits, new for every operation. */
function createOperationToken(): string {
  const source = globalThis.crypto
  if (typeof source?.getRandomValues !== 'function') {
    throw new NotSent(NO_SECURE_RANDOM)
  }
  const uuid = typeof source.randomUUID === 'function' ? source.randomUUID().replaceAll('-', '') : ''
  const bytes = Array.from(source.getRandomValues(new Uint8Array(32)), (byte) => byte.toString(16).padStart(2, '0'))
  return (uuid + bytes.join('')).slice(0, TOKEN_LENGTH)
}

const UNANSWERED_KEY = 'jebo_unanswered_payments'

const isPair = (value: unknown) => Array.isArray(value) && value.length === 2 && value.every((part) => typeof part === 'string')
const isPairs = (value: unknown): value is [string, string][] => Array.isArray(value) && value.every(isPair)

/** Tokens of requests that nobody has answered yet, by what they ask for. They outlive a reload of the page. */
const unanswered = new Map(safeStorage.tab.readJson(UNANSWERED_KEY, isPairs))

function note(change: () => void): void {
  change()
  if (isPageLeft()) return
  if (unanswered.size > 0) safeStorage.tab.writeJson(UNANSWERED_KEY, [...unanswered])
  else safeStorage.tab.remove(UNANSWERED_KEY)
}
onSessionUserChange(() => note(() => unanswered.clear()))

/** Refusals of a payment that was asked for before: most likely it was made then. */
const repeated = new WeakSet<object>()
export const isRepeatedPayment = (error: unknown): boolean => error instanceof Error && repeated.has(error)

/** What a request asks for: the same whether "40" or "40.00" was typed, and whichever password. */
const wishOf = (request: readonly unknown[]): string =>
  JSON.stringify(request, (name, value: unknown) => {
    if (name === 'withdrawalPassword') return undefined
    return name === 'amount' ? Number(value) : value
  })

/** Sends under a token that the same request, which begins with who sends it, keeps until somebody has answered it. */
export async function withOperationToken<Answer>(request: readonly unknown[], send: (token: string) => Promise<Answer>) {
  const wish = wishOf(request)
  const before = unanswered.get(wish)
  const token = before ?? createOperationToken()
  note(() => unanswered.set(wish, token))
  try {
    const answer = await send(token)
    note(() => unanswered.delete(wish))
    return answer
  } catch (error) {
    if (isRefusal(error)) {
      note(() => unanswered.delete(wish))
      if (before !== undefined && error instanceof Error) repeated.add(error)
    }
    throw error
  }
}

/**
 * A request that moves money, marked so that the server can account for each one.
 * The same one again after a lost answer is the same payment, and carries the same token.
 */
export function paymentOperationRequest(
  method: ApiMethod,
  path: string,
  body: unknown,
  kind: PaymentOperationKind,
  signal?: AbortSignal,
): Promise<Response> {
  return withOperationToken([currentSignIn(), method, path, kind, body], (token) => {
    const headers = { 'x-operation-token': token, 'x-payment-operation': kind }
    return sendApiRequest(method, path, body, { headers, signal })
  }).catch((error: unknown) => {
    // When a connection dies, browsers send a request again by themselves: this is the answer to the second one. A trade that
    // is paid or confirmed may also have moved on, and is never paid twice.
    const mayHaveMovedOn = kind === 'p2p_trade_pay' || kind === 'p2p_trade_confirm'
    if (!mayHaveMovedOn && error instanceof RequestFailure && error.status === 409) repeated.add(error)
    throw error
  })
}
