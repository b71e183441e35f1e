import { apiPath } from '@/core/api/api-path'
import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { postJson } from '@/core/api/post-json'
import { readErrorBody } from '@/core/api/read-error-body'
import { isRecord } from '@/core/storage/is-record'

export async function isNicknameFree(nickname: string): Promise<boolean> {
  const response = await nativeAwareFetch(apiPath`/api/user/check-nickname/${nickname}`)
  const answer: unknown = await response.json()
  return isRecord(answer) && answer.available === true
}

/** The account isn't signed in yet, so its token comes along. */
export async function saveNickname(nickname: string, token: string, refusal: string): Promise<void> {
  const headers = { Authorization: `Bearer ${token}` }
  const response = await postJson('/api/user/nickname', { nickname }, { headers })
  if (!response.ok) throw new Error((await readErrorBody(response, refusal)).error)
}
