/*
 * Exchanges the code from a social sign-in for a session token and reports the outcome as an
 * OAuthResult. exchangeCode first looks up the code's state in the tab's storage, then runs
 * signInWith in turn with other holders of 'sign-in', and signInWith gets its response from
 * requestToken. Failures come back as results with a reason, not as exceptions.
 */
import type { OAuthResult } from '@/account/sign-in/oauth-result'
import { socialSignInTarget } from '@/account/sign-in/safe-redirect'
import { postJson } from '@/core/api/post-json'
import { inTurn } from '@/core/access/session-cookie'
import { readAwaitedStep } from '@/core/session/login-result'
import { beginSignIn, storeToken } from '@/core/access/stored-token'
import { isRecord } from '@/core/records/read-values'
import { wait } from '@/core/helpers/wait'
import { safeStorage } from '@/core/storage/safe-storage'

const ATTEMPTS = 3
const PAUSE = 250
const ABANDONED_AFTER = 10_000

const failed = (reason: string): OAuthResult => ({ type: 'jebo_oauth_error', reason })

async function requestToken(code: string, attempt = 1): Promise<Response> {
  try {
    // Without a token, as nobody is signed in yet. A fault of the server's (5xx) gets another try.
    const response = await postJson('/api/auth/social/exchange', { code }, { credentials: 'include' })
    // An answer below 500 is final, even a refusal such as 400. After the third attempt a 5xx
    // response is returned too, and signInWith turns it into a failure.
    if (response.status < 500 || attempt === ATTEMPTS) return response
  } catch (error) {
    // A request that gets no response at all is repeated as well, and only the last error leaves
    // this function.
    if (attempt === ATTEMPTS) throw error
  }
  // The pause grows with the attempt: 250 ms after the first and 500 ms after the second.
  await wait(PAUSE * attempt)
  return requestToken(code, attempt + 1)
}

async function signInWith(code: string, key: string): Promise<OAuthResult> {
  const response = await requestToken(code)
  if (!response.ok) return failed('oauth_exchange_failed')
  const answer: unknown = await response.json()
  // Comes before the token check, because an answer that awaits a further step may have no token
  // and would end as 'no_token'.
  if (isRecord(answer) && readAwaitedStep(answer) !== null) {
    safeStorage.tab.remove(key)
    return { type: 'jebo_oauth_challenge', answer, isNew: answer.isNew === true }
  }
  if (!isRecord(answer) || typeof answer.token !== 'string' || answer.token === '') return failed('no_token')
  beginSignIn()
  if (!storeToken(answer.token)) return failed('oauth_exchange_failed')
  const redirect = socialSignInTarget(answer.redirect, answer.isNew)
  // Written only after the token is stored, so 'done' never stands for a sign-in that failed to
  // keep its token. The redirect lies beside it for a reload.
  safeStorage.tab.set(key, 'done')
  safeStorage.tab.set(`${key}_redirect`, redirect)
  return { type: 'jebo_oauth_success', redirect, isNew: answer.isNew === true }
}

/** Turns the provider's code into a stored token. A code works once, which the tab remembers across reloads. */
export async function exchangeCode(code: string): Promise<OAuthResult> {
  // No entry means the code is untried, 'pending' that an exchange has begun, 'done' that its
  // token was stored.
  const key = `jebo_oauth_exchange_${code}`
  const state = safeStorage.tab.get(key)
  if (state === 'done') {
    return { type: 'jebo_oauth_success', redirect: socialSignInTarget(safeStorage.tab.get(`${key}_redirect`), false) }
  }
  let result = failed('oauth_exchange_failed')
  if (state === 'pending') {
    // The page was loaded again during the exchange, whose answer is lost.
    await wait(ABANDONED_AFTER)
  } else {
    safeStorage.tab.set(key, 'pending')
    // Anything thrown on the way, such as a network error or unreadable JSON, becomes the failure
    // prepared above.
    result = await inTurn('sign-in', () => signInWith(code, key)).catch(() => result)
  }
  // Clears 'pending' after a failure, also after the wait for a lost answer, so that the next load
  // starts from an untried code.
  if (result.type === 'jebo_oauth_error') safeStorage.tab.remove(key)
  return result
}
