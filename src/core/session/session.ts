import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { within } from '@/core/api/within'
import { cacheUser, forgetCachedUser, readFreshUser, readLastUser } from '@/core/session/cached-user'
import { endOnServer } from '@/core/session/end-on-server'
import type { SignedIn } from '@/core/session/login-result'
import {
  announcePlayerLeft,
  announceSessionEnd,
  announceSessionUserChange,
  onUserRefreshRequest,
  USER_ADDRESS,
} from '@/core/access/session-events'
import { isCookieLeft, noteLeftCookie } from '@/core/access/session-cookie'
import { signInCalls } from '@/core/session/sign-in-calls'
import { beginSignIn, currentSignIn, forgetToken, readStoredToken, storeToken, TOKEN_KEY } from '@/core/access/stored-token'
import { isRenewable } from '@/core/session/token-expiry'
import { readUser, type User } from '@/core/session/user'
import { isRecord } from '@/core/records/read-values'
import { wait } from '@/core/helpers/wait'
import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

const TICK = 30_000
const ANSWERS_WITHIN = 10_000
const SECOND_TRY_AFTER = 1500

interface SessionState {
  user: User | null
  token: string | null
  /** True while it isn't known whose token it is. After that a token without a user means that the server can't be reached. */
  isLoading: boolean
}

/** The signed-in session: the token, the user, their renewal and their end. It lives as long as the page. */
export class Session {
  private state: SessionState
  private readonly changed = createSignal()
  /** The sign-in that the token comes from, as all tabs name it. */
  private signIn = currentSignIn()
  /** Raised whenever another session begins or this one ends: answers to older questions are dropped. */
  private era = 0
  /** Raised when a page saved the profile: a record read before that is out of date. */
  private edition = 0
  private renewing = false
  /** When this page got its token; unknown for one that it found. */
  private tokenReceivedAt: number | undefined
  /** Whoever was here last, and may come back. */
  private lastPlayer: string | undefined
  private heldPages = 0
  private timer: ReturnType<typeof setInterval> | undefined

  constructor() {
    const token = readStoredToken()
    const cached = token === null ? null : readFreshUser()
    this.state = { user: cached?.data ?? null, token, isLoading: token !== null && cached === null }
    this.lastPlayer = cached?.data.id
  }

  readonly subscribe = this.changed.listen
  readonly snapshot = (): SessionState => this.state

  /** Reads the user and keeps the session alive until the returned function is called. */
  start(): () => void {
    const { token } = this.state
    if (token !== null) {
      storeToken(token)
      void this.restore(token, readFreshUser()?.etag)
    } else if (isCookieLeft()) void endOnServer(null)
    this.restartTimer()
    const stopListening = onUserRefreshRequest(() => void this.refreshUser())
    window.addEventListener('storage', this.followOtherTabs)
    window.addEventListener('pageshow', this.comeBack)
    window.addEventListener('online', this.readAgain)
    return () => {
      clearInterval(this.timer)
      stopListening()
      window.removeEventListener('storage', this.followOtherTabs)
      window.removeEventListener('pageshow', this.comeBack)
      window.removeEventListener('online', this.readAgain)
    }
  }

  private set(change: Partial<SessionState>): void {
    const before = this.state
    this.state = { ...before, ...change }
    const { user, token } = this.state
    if (before.token !== token) this.restartTimer()
    if (before.user !== null && before.user.id !== user?.id) announceSessionUserChange()
    if (user !== null && user.id !== this.lastPlayer) {
      if (this.lastPlayer !== undefined) announcePlayerLeft()
      this.lastPlayer = user.id
    }
    this.changed.raise()
  }

  private restartTimer(): void {
    clearInterval(this.timer)
    if (this.state.token !== null) this.timer = setInterval(() => void this.tick(), TICK)
  }

  private begin({ user, token }: SignedIn): void {
    this.era += 1
    forgetCachedUser()
    beginSignIn()
    this.signIn = currentSignIn()
    this.tokenReceivedAt = Date.now()
    storeToken(token)
    this.set({ user, token, isLoading: false })
  }

  private end(): void {
    const isUserKnown = this.state.user !== null
    this.era += 1
    forgetToken()
    forgetCachedUser()
    this.set({ user: null, token: null, isLoading: false })
    // A token can be refused before its user was ever seen here.
    if (!isUserKnown) announceSessionUserChange()
  }

  /** Whether a session has ended that its player may come back to. */
  readonly awaitsPlayer = (): boolean => this.state.user === null && this.lastPlayer !== undefined

  /** The player wants to go, here or in another tab: nothing waits for a return. */
  private leave(): void {
    this.end()
    this.lastPlayer = undefined
    announcePlayerLeft()
  }

  private readonly followOtherTabs = (event: StorageEvent): void => {
    if (event.storageArea !== localStorage || (event.key !== TOKEN_KEY && event.key !== null)) return
    // What is stored now, not what the event brings: two tabs that renewed at once would chase each other.
    this.follow(safeStorage.local.get(TOKEN_KEY))
  }

  /** A page that "Back" wakes from its sleep has heard nothing of the other tabs. */
  private readonly comeBack = ({ persisted }: PageTransitionEvent): void => {
    if (persisted) this.follow(readStoredToken())
  }

  private follow(token: string | null): void {
    if (this.heldPages > 0) return
    if ((token || null) === this.state.token) this.signIn = currentSignIn()
    else if (token) void this.adopt(token)
    else if (this.signIn === currentSignIn()) this.expire()
    else this.leave()
  }

  /** The token that another tab or window has stored: a renewed one, or that of another sign-in. */
  private async adopt(token: string): Promise<void> {
    const isRenewed = this.signIn === currentSignIn()
    this.era += 1
    this.signIn = currentSignIn()
    this.tokenReceivedAt = Date.now()
    storeToken(token)
    if (this.state.token !== null) {
      this.set(isRenewed ? { token } : { token, user: null, isLoading: true })
    }
    await this.restore(token)
  }

  /**
   * While a page shows what can't be shown again, no session of another tab takes it over.
   * The returned function lets them in again.
   */
  readonly holdPage = (): (() => void) => {
    this.heldPages += 1
    this.era += 1
    return () => {
      this.heldPages -= 1
      this.follow(readStoredToken())
    }
  }

  /** Reads the user. While the server can't say, the one last known stands in, without a balance: money moves meanwhile. */
  private async restore(token: string, etag?: string): Promise<void> {
    const { era, state } = this
    if (await this.askServer(token, etag)) return
    await wait(SECOND_TRY_AFTER)
    if (era !== this.era || (await this.askServer(this.state.token ?? token)) || era !== this.era) return
    // Another read has been answered meanwhile.
    if (this.state.user !== state.user) return
    const user = this.state.user ?? readLastUser()?.data ?? null
    this.set({ user: user && { ...user, balance: undefined }, token: this.state.token ?? token, isLoading: false })
  }

  readonly tryAgain = async (): Promise<void> => {
    const { token } = this.state
    if (token === null) return
    this.set({ isLoading: this.state.user === null })
    await this.restore(token)
  }

  private readonly readAgain = (): void => {
    const { token } = this.state
    if (token !== null) void this.restore(token)
  }

  /** Answers whether the server has spoken. Until then the session stays as it is. */
  private askServer(token: string, etag?: string): Promise<boolean> {
    return within(ANSWERS_WITHIN, (signal) => this.revalidate(token, etag, signal)).catch(() => false)
  }

  private async revalidate(token: string, etag: string | undefined, signal: AbortSignal): Promise<boolean> {
    const { era, edition, signIn } = this
    const heldToken = this.state.token
    const headers: Record<string, string> = { Authorization: `Bearer ${token}` }
    if (etag) headers['If-None-Match'] = etag
    // An unchanged record comes without a body.
    const response = await fetchFromPlatform(USER_ADDRESS, { headers, signal })
    const isCurrent = () => era === this.era && heldToken === this.state.token
    if (this.isOvertaken(signIn) || (response.status === 304 && etag)) return true
    if (response.status === 401 || response.status === 403) {
      if (isCurrent()) this.expire()
      return true
    }
    if (!response.ok) return false
    const user = readUser(await response.json())
    if (user === null) return false
    if (signal.aborted || era !== this.era || this.isOvertaken(signIn)) return true
    if (isCurrent()) storeToken(token)
    const nextToken = isCurrent() ? token : this.state.token
    if (edition !== this.edition) this.set({ token: nextToken, isLoading: false })
    else {
      cacheUser(user, response.headers.get('ETag'), signIn)
      this.set({ user, token: nextToken, isLoading: false })
    }
    return true
  }

  /** Another tab has signed out or in since the question was sent, and this one hears of it only now. */
  private isOvertaken(signIn: string | null): boolean {
    if (signIn === currentSignIn()) return false
    this.follow(readStoredToken())
    return true
  }

  /** The server refuses the token. */
  private expire(): void {
    this.end()
    announceSessionEnd()
  }

  private async tick(): Promise<void> {
    await this.renew()
    const { token } = this.state
    if (token !== null) await this.restore(token)
  }

  private async renew(): Promise<void> {
    const { token } = this.state
    if (token === null || this.renewing || !isRenewable(token, Date.now(), this.tokenReceivedAt)) return
    const { era } = this
    this.renewing = true
    try {
      // The token that is to be renewed, which may not be the stored one any more.
      const response = await fetchFromPlatform('/api/auth/refresh-token', {
        method: 'POST',
        headers: { Authorization: `Bearer ${token}` },
      })
      const answer: unknown = response.ok ? await response.json() : null
      if (era === this.era && isRecord(answer) && typeof answer.token === 'string') {
        this.tokenReceivedAt = Date.now()
        storeToken(answer.token)
        this.set({ token: answer.token })
      }
    } catch {
      // The old token serves until the server refuses it.
    } finally {
      this.renewing = false
    }
  }

  readonly calls = signInCalls((signedIn) => this.begin(signedIn))

  readonly confirmOneClickLogin = (user: User, token: string): void => this.begin({ user, token })

  readonly logout = (): void => {
    const { token } = this.state
    // Copies of the token in sleeping tabs are void from here on.
    beginSignIn()
    this.leave()
    if (token === null) return
    noteLeftCookie()
    void endOnServer(token)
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
    if (token === null || this.heldPages > 0) return
    if (token !== this.state.token) return this.adopt(token)
    storeToken(token)
    await this.restore(token)
  }
}
