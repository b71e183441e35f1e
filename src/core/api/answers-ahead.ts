import { hashKey, type QueryKey } from '@tanstack/react-query'
import { readStoredToken } from '@/core/session/stored-token'

declare global {
  interface Window {
    /** Set by the start script (tools/load-ahead.ts), which asks while the client is still on its way. */
    answersAhead?: { token: string | null; answers: Record<string, Promise<Response | null>> } | null
  }
}

/** After that, what was read at the start is old. */
const LASTS = 15_000

/** The answer to a read that the start script has asked for already; it serves once, and that token (or nobody's) alone. */
export function takeAnswerAhead(
  input: unknown,
  { method = 'GET', headers }: RequestInit = {},
): Promise<Response | null> | undefined {
  if (globalThis.window === undefined) return
  // A script that comes later than the client has nothing left to ask.
  const { token, answers } = (window.answersAhead ??= null) ?? { token: null, answers: {} }
  if (method !== 'GET' || typeof input !== 'string' || !Object.hasOwn(answers, input)) return
  const answer = answers[input]
  delete answers[input]
  const isMeant = new Headers(headers).get('Authorization') === (token && `Bearer ${token}`) && performance.now() < LASTS
  return isMeant ? answer : undefined
}

/** A copy of such an answer, which leaves it for the read that it is meant for. */
export async function copyAnswerAhead(address: string): Promise<Response | undefined> {
  const { token, answers } = window.answersAhead ?? { token: null, answers: {} }
  const answer = await answers[address]
  return answer?.ok && token === readStoredToken() ? answer.clone() : undefined
}

const contents = new Map<string, { token: string | null; content: unknown }>()

function keyOf(address: string): QueryKey {
  const [path, query] = address.split('?')
  return query === undefined ? [path] : [path, Object.fromEntries(new URLSearchParams(query))]
}

async function readAhead(address: string): Promise<void> {
  const answer = await copyAnswerAhead(address)
  if (answer) contents.set(hashKey(keyOf(address)), { token: readStoredToken(), content: await answer.json() })
}

/** Reads what the start script was told, so that pages find it as they are drawn. */
export function readAnswersAhead(): void {
  // A body that was taken by then has been read already.
  for (const address of Object.keys(window.answersAhead?.answers ?? {})) readAhead(address).catch(() => undefined)
  setTimeout(() => contents.clear(), LASTS)
}

/** What a read under that key would be told, once and for its player alone; the read still goes out, and the same answer serves it. */
export function contentAhead(keyHash: string): unknown {
  const known = contents.get(keyHash)
  contents.delete(keyHash)
  return known?.token === readStoredToken() ? known?.content : undefined
}
