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
