import { referralCode } from '@/account/sign-in/kept-referral'
import { toSafeRedirectPath } from '@/account/sign-in/safe-redirect'
import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { readJsonRecord } from '@/core/api/read-json-record'
import { nativeBridge } from '@/core/native/native-bridge'
import { inTurn } from '@/core/access/session-cookie'
import { type AwaitedStep, readAwaitedStep } from '@/core/session/login-result'
import { beginSignIn, storeToken } from '@/core/access/stored-token'
import { isRecord, readText } from '@/core/records/read-values'

interface SocialLoginPlugin {
  initialize(options: { google: { webClientId: string; mode: 'online' } }): Promise<void>
  login(options: { provider: 'google'; options: { style: 'standard' } }): Promise<unknown>
}

const presentText = (value: unknown) => readText(value)?.trim() || undefined

/** Asks without a token, as nobody is signed in yet. A refusal throws the server's own word, else the given one. */
async function ask(path: string, init: RequestInit, refusal: string): Promise<Record<string, unknown>> {
  const response = await fetchFromPlatform(path, init)
  const answer = await readJsonRecord(response)
  if (!response.ok) throw new Error(presentText(answer.error) ?? refusal)
  return answer
}

async function readClientId(): Promise<string> {
  const refusal = 'native_google_not_available'
  const config = await ask(
    '/api/auth/social/google/native/config',
    { credentials: 'include', cache: 'no-store' },
    refusal,
  )
  const clientId = presentText(config.clientId)
  if (clientId === undefined) throw new Error(presentText(config.error) ?? refusal)
  if (config.loginMode !== 'sdk-only') throw new Error('google_native_sdk_mode_disabled')
  return clientId
}

interface Tokens {
  accessToken?: string
  idToken?: string
}

function readTokens(answer: unknown): Tokens {
  const result = isRecord(answer) ? answer.result : null
  if (!isRecord(result) || result.responseType === 'offline') return {}
  return {
    accessToken: isRecord(result.accessToken) ? presentText(result.accessToken.token) : undefined,
    idToken: presentText(result.idToken),
  }
}

async function askGoogle(webClientId: string): Promise<Tokens> {
  const plugin = nativeBridge().registerPlugin<SocialLoginPlugin>('SocialLogin')
  await plugin.initialize({ google: { webClientId, mode: 'online' } })
  const tokens = readTokens(await plugin.login({ provider: 'google', options: { style: 'standard' } }))
  if (!tokens.accessToken && !tokens.idToken) throw new Error('google_native_sdk_token_missing')
  return tokens
}

async function exchange(tokens: Tokens): Promise<Record<string, unknown>> {
  const refusal = 'oauth_exchange_failed'
  const body = { ...tokens, referralCode: referralCode() || undefined }
  const answer = await ask(
    '/api/auth/social/google/native/exchange',
    { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) },
    refusal,
  )
  const { token } = answer
  if (readAwaitedStep(answer) !== null) return answer
  if (typeof token !== 'string' || token === '') throw new Error(refusal)
  beginSignIn()
  storeToken(token)
  return answer
}

/** Signs in with the device's own Google account. Answers the place to go on at, or the step that comes before. */
export async function signInWithNativeGoogle(
  refreshUser: () => Promise<void>,
): Promise<string | { step: AwaitedStep; isNew: boolean }> {
  if (!nativeBridge().isNative) throw new Error('google_native_not_available')
  const tokens = await askGoogle(await readClientId())
  const answer = await inTurn('sign-in', () => exchange(tokens))
  const { isNew, redirect } = answer
  const step = readAwaitedStep(answer)
  if (step !== null) return { step, isNew: isNew === true }
  await refreshUser()
  return isNew === true ? '/profile?setup=true' : (toSafeRedirectPath(redirect) ?? '/')
}
