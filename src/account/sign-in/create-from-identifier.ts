/*
 * Sends the request for a new account and sorts the many shapes of the answer into four outcomes,
 * so that the dialog only has to look at a status. Failures other than a blocked creation are
 * thrown to the caller.
 */
import { referralCode } from '@/account/sign-in/kept-referral'
import type { AwaitedCode, CreateFromIdentifierRequest } from '@/account/sign-in/sign-in-step'
import { readErrorBody } from '@/core/api/request-failure'
import { readAwaitedStep, readSignedIn, type SignedIn } from '@/core/session/login-result'
import { postSignIn } from '@/core/session/post-sign-in'

type Creation =
  | { status: 'blocked' }
  | { status: 'signed-in'; signedIn: SignedIn }
  | { status: 'code-needed'; step: AwaitedCode }
  | { status: 'created' }

/** Asks for an account with the identifier and password of a refused sign-in. */
export async function createFromIdentifier(
  request: CreateFromIdentifierRequest,
  clientId: string,
  refusal: string,
): Promise<Creation> {
  const headers = { 'X-JEBO-Client-ID': clientId }
  const code = referralCode()
  // Without a referral code the spread adds nothing, and the field is left out of the body.
  const body = { ...request, ...(code && { referralCode: code }) }
  const sent = postSignIn('/api/auth/create-from-identifier', body, refusal, headers)
  const answer = await sent.catch((failure: unknown) => {
    if (readErrorBody(failure).errorCode === 'AUTO_CREATE_BLOCKED') return 'blocked'
    throw failure
  })
  if (answer === 'blocked') return { status: 'blocked' }
  const signedIn = readSignedIn(answer)
  if (signedIn !== null) return { status: 'signed-in', signedIn }
  const step = readAwaitedStep(answer)
  // Reached only when the answer holds no session. Any other awaited step, or none, counts as a
  // plainly created account.
  if (step?.status === 'identifier_otp_required') return { status: 'code-needed', step }
  return { status: 'created' }
}
