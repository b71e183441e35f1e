import { postJson } from '@/core/api/post-json'
import { spokenRefusal } from '@/core/api/request-failure'
import { within } from '@/core/api/within'

/** How long a sign-in may wait for the server: after that no late answer signs anybody in. */
export const SIGN_IN_PATIENCE = 20_000

/** One step of a sign-in or registration; answers the parsed body, or null for an unreadable one. */
export function postSignIn(
  path: string,
  body: unknown,
  refusal: string,
  headers?: Record<string, string>,
): Promise<unknown> {
  return within(SIGN_IN_PATIENCE, async (signal) => {
    const response = await postJson(path, body, { headers, signal })
    if (!response.ok) throw await spokenRefusal(response, refusal)
    return response.json().catch(() => null)
  })
}
