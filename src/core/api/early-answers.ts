import { readStoredToken } from '@/core/access/stored-token'

interface EarlyAnswer {
  /** The token that it was asked with; null for what everybody is told. */
  token: string | null
  /** Serves the first read of that address. */
  answer: Promise<Response | null> | null
  /** Drawn until that read is done. */
  content?: unknown
}

/** After that, what was read at the start is old. */
const LASTS = 15_000

const answers = new Map<string, EarlyAnswer>()

/** Asks for what the first page shows, while the client is still on its way. */
export function askEarly(addresses: readonly string[], token: string | null): void {
  for (const address of addresses) {
    const early: EarlyAnswer = { token, answer: null }
    const ask = async () => {
      const response = await fetch(address, token === null ? {} : { headers: { Authorization: `Bearer ${token}` } })
      if (response.ok) early.content = await response.clone().json()
      return response
    }
    early.answer = ask().catch(() => null)
    answers.set(address, early)
  }
  setTimeout(() => answers.clear(), LASTS)
}

/** The answer to a request that the start has sent already. It serves once, and only who asks with the same token. */
export function takeEarlyAnswer(address: unknown, { method = 'GET', headers }: RequestInit = {}): Promise<Response | null> | null {
  const early = answers.get(String(address))
  if (early === undefined || method !== 'GET') return null
  if (new Headers(headers).get('Authorization') !== (early.token && `Bearer ${early.token}`)) return null
  const { answer } = early
  early.answer = null
  return answer
}

/** What such an answer says, for the page to draw at once. The read still goes out, and is served by the same answer. */
export function earlyContent(address: string): unknown {
  const early = answers.get(address)
  return early !== undefined && (early.token === null || early.token === readStoredToken()) ? early.content : undefined
}

/** Waits for such an answer and leaves it for its read. */
export const earlyHeaders = async (address: string): Promise<Headers | undefined> => (await answers.get(address)?.answer)?.headers
