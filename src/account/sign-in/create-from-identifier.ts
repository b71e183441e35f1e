import type { CodeChallenge, CreateFromIdentifierRequest } from '@/account/sign-in/sign-in-step'
import { postJson } from '@/core/api/post-json'
import { readErrorBody } from '@/core/api/read-error-body'
import { readChallenge, readSignedIn, type SignedIn } from '@/core/session/login-result'

type Creation =
  | { status: 'blocked' }
  | { status: 'signed-in'; signedIn: SignedIn }
  | { status: 'code-needed'; challenge: CodeChallenge }
  | { status: 'created' }

/** Asks for an account with the identifier and password of a refused sign-in. */
export async function createFromIdentifier(
  request: CreateFromIdentifierRequest,
  clientId: string,
  refusal: string,
): Promise<Creation> {
  const headers = { 'X-JEBO-Client-ID': clientId }
  const response = await postJson('/api/auth/create-from-identifier', request, { headers })
  if (!response.ok) {
    const { error, errorCode } = await readErrorBody(response, refusal)
    if (errorCode === 'AUTO_CREATE_BLOCKED') return { status: 'blocked' }
    throw new Error(error)
  }
  const answer: unknown = await response.json().catch(() => null)
  const signedIn = readSignedIn(answer)
  if (signedIn !== null) return { status: 'signed-in', signedIn }
  const challenge = readChallenge(answer)
  if (challenge?.status === 'identifier_otp_required') return { status: 'code-needed', challenge }
  return { status: 'created' }
}
