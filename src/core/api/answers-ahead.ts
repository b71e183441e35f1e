import { hashKey, type QueryKey } from '@tanstack/react-query'
import { readStoredToken } from '@/core/access/stored-token'

interface AnswerAhead {
  /** The token that it was asked with; null for what everybody is told. */
  by: string | null
  answer: Promise<Response | null>
}

declare global {
  interface Window {
    /** By address. Set by the start script (tools/load-ahead.ts), which asks while the client is still on its way. */
    answersAhead?: Record<string, AnswerAhead> | null
  }
}

/** After that, what was read at the start is old. */
const LASTS = 15_000

function findAhead(address: unknown): AnswerAhead | undefined {
  if (globalThis.window === undefined || typeof address !== 'string' || performance.now() > LASTS) return
  const answers = window.answersAhead ?? {}
  return Object.hasOwn(answers, address) ? answers[address] : undefined
}

/** The answer to a read that the start script has asked for already; it serves once, and who asks with the same token. */
export function takeAnswerAhead(
  input: string | URL | Request,
  { method = 'GET', headers }: RequestInit = {},
): Promise<Response | null> | undefined {
  const found = findAhead(input)
  // A script that comes later than the client's own reads has nothing left to ask.
  if (globalThis.window !== undefined) window.answersAhead ??= null
  if (found === undefined || method !== 'GET') return
  if (new Headers(headers).get('Authorization') !== (found.by && `Bearer ${found.by}`)) return
  delete window.answersAhead?.[String(input)]
  return found.answer
}

const isFor = (by: string | null) => by === null || by === readStoredToken()

/** A copy of such an answer, which leaves it for the read that it is meant for. */
export async function copyAnswerAhead(address: string): Promise<Response | undefined> {
  const found = findAhead(address)
  const answer = await found?.answer
  return found && answer?.ok && isFor(found.by) ? answer.clone() : undefined
}

const contents = new Map<string, { by: string | null; content: unknown }>()

function keyOf(address: string): QueryKey {
  const [path, query] = address.split('?')
  return query === undefined ? [path] : [path, Object.fromEntries(new URLSearchParams(query))]
}

async function readAhead(address: string, by: string | null): Promise<void> {
  const answer = await copyAnswerAhead(address)
  if (answer) contents.set(hashKey(keyOf(address)), { by, content: await answer.json() })
}

/** Reads what the start script was told, so that pages find it as they are drawn. */
export function readAnswersAhead(): void {
  // A body that was taken by then has been read already.
  for (const [address, { by }] of Object.entries(window.answersAhead ?? {})) readAhead(address, by).catch(() => undefined)
  setTimeout(() => contents.clear(), LASTS)
}

/** What a read under that key would be told, once and for its player alone; the read still goes out, and the same answer serves it. */
export function contentAhead(keyHash: string): unknown {
  const known = contents.get(keyHash)
  contents.delete(keyHash)
  return known && isFor(known.by) ? known.content : undefined
}
