import { postJson } from '@/core/api/post-json'
import { spokenRefusal } from '@/core/api/request-failure'
import { within } from '@/core/api/within'
import { isRecord } from '@/core/records/read-values'
import { forgetLeftCookie, inTurn } from '@/core/access/session-cookie'

/** How long a sign-in may wait for the server: after that no late answer signs anybody in. */
export const SIGN_IN_PATIENCE = 20_000

/** One step of a sign-in or registration; answers the parsed body, or null for an unreadable one. */
export function postSignIn(path: string, body: unknown, refusal: string, headers?: Record<string, string>): Promise<unknown> {
  const ask = async (signal: AbortSignal): Promise<unknown> => {
    // Without the token of whoever was signed in before.
    const response = await postJson(path, body, { headers, signal })
    if (!response.ok) throw await spokenRefusal(response, refusal)
    const answer: unknown = await response.json().catch(() => null)
    // A new account's cookie is there before its player goes on to sign in.
    if (isRecord(answer) && answer.token) forgetLeftCookie()
    return answer
  }
  return inTurn('sign-in', () => within(SIGN_IN_PATIENCE, ask))
}
