import { apiPath } from '@/core/api/api-path'
import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { within } from '@/core/api/within'
import { isRecord, readText } from '@/core/records/read-values'
import { postSignIn, SIGN_IN_PATIENCE } from '@/core/session/post-sign-in'

/** Whether the nickname can be had; where it can't, the server may say why. */
export async function checkNickname(nickname: string): Promise<{ isFree: boolean; reason?: string }> {
  const answer = await within(SIGN_IN_PATIENCE, async (signal): Promise<unknown> => {
    // A refusal says why in the same form.
    const response = await fetchFromPlatform(apiPath`/api/user/check-nickname/${nickname}`, { signal })
    return response.json()
  })
  if (!isRecord(answer)) return { isFree: false }
  return { isFree: answer.available === true, reason: readText(answer.error) }
}

/** The account isn't signed in yet, so its token comes along. */
export async function saveNickname(nickname: string, token: string, refusal: string): Promise<void> {
  await postSignIn('/api/user/nickname', { nickname }, refusal, { Authorization: `Bearer ${token}` })
}
