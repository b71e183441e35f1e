import { postJson } from '@/core/api/post-json'
import { readErrorBody } from '@/core/api/read-error-body'

/** A refused sign-in, with what the sign-in page branches on. */
export class SignInRefused extends Error {
  constructor(
    message: string,
    readonly errorCode?: string,
    readonly correctMethod?: string,
  ) {
    super(message)
  }
}

/** One step of a sign-in or registration; answers the parsed body, or null for an unreadable one. */
export async function postSignIn(path: string, body: unknown, refusal: string): Promise<unknown> {
  const response = await postJson(path, body)
  if (!response.ok) {
    const { error, errorCode, correctMethod } = await readErrorBody(response, refusal)
    throw new SignInRefused(error, errorCode, correctMethod)
  }
  return response.json().catch(() => null)
}
