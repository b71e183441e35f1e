import { nativeAwareFetch } from '@/core/api/native-aware-fetch'
import { cacheUser, forgetCachedUser, readFreshUser } from '@/core/session/cached-user'
import {
  type CodeChannel,
  type LoginResult,
  type OneClickRegistration,
  readChallenge,
  readSignedIn,
  type SignedIn,
} from '@/core/session/login-result'
import { postSignIn } from '@/core/session/post-sign-in'
import { announceSessionUserChange, onUserRefreshRequest } from '@/core/session/session-events'
import { forgetToken, readStoredToken, storeToken, TOKEN_KEY } from '@/core/session/stored-token'
import { isRenewable } from '@/core/session/token-expiry'
import { isUser, type User } from '@/core/session/user'
import { isRecord } from '@/core/storage/is-record'
import { createSignal } from '@/kit/create-signal'

const TICK = 30_000

interface SessionState {
  user: User | null
  token: string | null
  /** True from the start until the first reading of the user has ended. */
  isLoading: boolean
}

function complete(answer: unknown): SignedIn {
  const signedIn = readSignedIn(answer)
  if (signedIn === null) throw new Error('Authentication payload is incomplete')
  return signedIn
}

/** The signed-in session: the token, the user, their renewal and their end. It lives as long as the page. */
export class Session {
  private state: SessionState
  private readonly changed = createSignal()
  /** Raised whenever another session begins or this one ends: answers to older questions are dropped. */
  private era = 0
  /** Raised when a page saved the profile: a record read before that is out of date. */
  private edition = 0
  private renewing = false
  private timer: ReturnType<typeof setInterval> | undefined

  constructor() {
    const token = readStoredToken()
    const cached = token === null ? null : readFreshUser()
    this.state = { user: cached?.data ?? null, token, isLoading: token !== null && cached === null }
  }

  readonly subscribe = this.changed.listen
  readonly snapshot = (): SessionState => this.state

  /** Reads the user and keeps the session alive until the returned function is called. */
  start(): () => void {
    const { token } = this.state
    if (token !== null) {
      storeToken(token)
      void this.readUser(token, readFreshUser()?.etag)
    }
    this.restartTimer()
    const stopListening = onUserRefreshRequest(() => void this.refreshUser())
    window.addEventListener('storage', this.followOtherTabs)
    return () => {
      clearInterval(this.timer)
      stopListening()
      window.removeEventListener('storage', this.followOtherTabs)
    }
  }

  private set(change: Partial<SessionState>): void {
    const before = this.state
    this.state = { ...before, ...change }
    if (before.token !== this.state.token) this.restartTimer()
    if (before.user !== null && before.user.id !== this.state.user?.id) announceSessionUserChange()
    this.changed.raise()
  }

  private restartTimer(): void {
    clearInterval(this.timer)
    if (this.state.token !== null) this.timer = setInterval(() => void this.tick(), TICK)
  }

  private begin({ user, token }: SignedIn): void {
    this.era += 1
    storeToken(token)
    this.set({ user, token })
  }

  private commit(signedIn: SignedIn): void {
    forgetCachedUser()
    this.begin(signedIn)
  }

  private end(): void {
    this.era += 1
    forgetToken()
    forgetCachedUser()
    this.set({ user: null, token: null })
  }

  private readonly followOtherTabs = (event: StorageEvent): void => {
    if (event.storageArea !== localStorage || (event.key !== TOKEN_KEY && event.key !== null)) return
    const token = event.key === null ? null : event.newValue
    if (token === this.state.token) return
    if (!token) return this.end()
    this.era += 1
    storeToken(token)
    this.set({ token })
    void this.readUser(token)
  }

  private async readUser(token: string, etag?: string): Promise<void> {
    try {
      await this.revalidate(token, etag)
    } catch {
      // Without an answer the session stays as it is; the next tick asks again.
    } finally {
      if (this.state.isLoading) this.set({ isLoading: false })
    }
  }

  private async revalidate(token: string, etag?: string): Promise<void> {
    const { era, edition } = this
    const heldToken = this.state.token
    const headers: Record<string, string> = { Authorization: `Bearer ${token}` }
    if (etag) headers['If-None-Match'] = etag
    const response = await nativeAwareFetch('/api/auth/me', { headers })
    const isCurrent = () => era === this.era && heldToken === this.state.token
    if (response.status === 304 && etag) return
    if (response.status === 401 || response.status === 403) {
      if (isCurrent()) this.end()
      return
    }
    if (!response.ok) return
    const user: unknown = await response.json()
    if (era !== this.era || !isUser(user)) return
    if (isCurrent()) storeToken(token)
    const nextToken = isCurrent() ? token : this.state.token
    if (edition !== this.edition) return this.set({ token: nextToken })
    cacheUser(user, response.headers.get('ETag'))
    this.set({ user, token: nextToken })
  }

  private async tick(): Promise<void> {
    await this.renew()
    const { token } = this.state
    if (token !== null) await this.readUser(token)
  }

  private async renew(): Promise<void> {
    const { token } = this.state
    if (token === null || this.renewing || !isRenewable(token, Date.now())) return
    const { era } = this
    this.renewing = true
    try {
      const response = await nativeAwareFetch('/api/auth/refresh-token', {
        method: 'POST',
        headers: { Authorization: `Bearer ${token}` },
      })
      const answer: unknown = response.ok ? await response.json() : null
      if (era === this.era && isRecord(answer) && typeof answer.token === 'string') {
        storeToken(answer.token)
        this.set({ token: answer.token })
      }
    } catch {
      // The old token serves until the server refuses it.
    } finally {
      this.renewing = false
    }
  }

  private accept(answer: unknown): LoginResult {
    const challenge = readChallenge(answer)
    if (challenge !== null) return challenge
    this.commit(complete(answer))
    return { status: 'authenticated' }
  }

  readonly login = async (username: string, password: string): Promise<void> => {
    this.commit(complete(await postSignIn('/api/auth/login', { username, password }, 'Login failed')))
  }

  readonly loginByAccount = async (accountId: string, password: string): Promise<LoginResult> =>
    this.accept(await postSignIn('/api/auth/login-by-account', { accountId, password }, 'Login failed'))

  readonly loginByPhone = async (phone: string, password: string): Promise<LoginResult> =>
    this.accept(await postSignIn('/api/auth/login-by-phone', { phone, password }, 'Login failed'))

  readonly loginByEmail = async (email: string, password: string): Promise<LoginResult> =>
    this.accept(await postSignIn('/api/auth/login-by-email', { email, password }, 'Login failed'))

  readonly requestIdentifierOtp = async (
    challengeToken: string,
    method: CodeChannel,
  ): Promise<{ maskedTarget?: string; expiresIn?: number }> => {
    const refusal = 'Failed to resend verification code'
    const answer = await postSignIn('/api/auth/login-otp/resend', { challengeToken, method }, refusal)
    if (!isRecord(answer)) return {}
    return {
      maskedTarget: typeof answer.maskedTarget === 'string' && answer.maskedTarget !== '' ? answer.maskedTarget : undefined,
      expiresIn: typeof answer.expiresIn === 'number' ? answer.expiresIn : undefined,
    }
  }

  readonly verifyIdentifierOtp = async (challengeToken: string, code: string): Promise<LoginResult> =>
    this.accept(await postSignIn('/api/auth/login-otp/verify', { challengeToken, code }, 'OTP verification failed'))

  readonly verifyTwoFactorChallenge = async (
    challengeToken: string,
    code: string,
    isBackupCode = false,
  ): Promise<void> => {
    const body = { challengeToken, code, isBackupCode }
    this.commit(complete(await postSignIn('/api/auth/2fa/verify', body, 'Two-factor verification failed')))
  }

  /** Makes an account without signing it in: its credentials are shown first. */
  readonly oneClickRegister = async (referralCode?: string): Promise<OneClickRegistration> => {
    const body = referralCode ? { referralCode } : {}
    const answer = await postSignIn('/api/auth/one-click-register', body, 'Registration failed')
    const credentials = isRecord(answer) && isRecord(answer.credentials) ? answer.credentials : {}
    return {
      ...complete(answer),
      credentials: { accountId: String(credentials.accountId ?? ''), password: String(credentials.password ?? '') },
    }
  }

  readonly confirmOneClickLogin = (user: User, token: string): void => this.begin({ user, token })

  readonly register = async (record: Record<string, unknown>): Promise<void> => {
    this.begin(complete(await postSignIn('/api/auth/register', record, 'Registration failed')))
  }

  readonly logout = (): void => {
    const { token } = this.state
    if (token !== null) {
      const headers = { Authorization: `Bearer ${token}` }
      nativeAwareFetch('/api/auth/logout', { method: 'POST', headers, keepalive: true }).catch(() => undefined)
    }
    this.end()
  }

  /** Takes over the record that a page has just saved. */
  readonly updateUser = (user: User): void => {
    // The answer may come after that player has signed out.
    if (user.id !== this.state.user?.id) return
    this.edition += 1
    forgetCachedUser()
    this.set({ user })
  }

  readonly refreshUser = async (): Promise<void> => {
    const token = readStoredToken()
    if (token === null) return
    storeToken(token)
    await this.readUser(token)
  }
}
