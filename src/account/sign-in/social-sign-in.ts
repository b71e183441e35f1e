import { navigate } from 'wouter/use-browser-location'
import type { SocialPlatform } from '@/account/sign-in/auth-settings'
import { failureWords, reasonWords } from '@/account/sign-in/failure-words'
import { referralCode } from '@/account/sign-in/kept-referral'
import { signInWithNativeGoogle } from '@/account/sign-in/native-google'
import {
  type OAuthResult,
  type OAuthResultMessage,
  parseOAuthResult,
  POPUP_NAME,
  readOAuthResult,
  RESULT_KEY,
} from '@/account/sign-in/oauth-result'
import { targetFromSignInPage } from '@/account/sign-in/safe-redirect'
import { wantedPlace } from '@/account/sign-in/wanted-place'
import { apiPath, queryText } from '@/core/api/api-path'
import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { readJsonRecord } from '@/core/api/read-json-record'
import { within } from '@/core/api/within'
import { nativeBridge } from '@/core/native/native-bridge'
import { type AwaitedStep, readAwaitedStep } from '@/core/session/login-result'
import { SIGN_IN_PATIENCE } from '@/core/session/post-sign-in'
import { safeStorage } from '@/core/storage/safe-storage'
import type { I18n } from '@/core/translation/i18n-provider'
import { toast } from '@/kit/toast-manager'

const TIME_LIMIT = 90_000
const LOOK_EVERY = 500
/** So long after the provider's answer a sign-in page that opens asks for the code. */
const STEP_HOLDS = 10_000
const WIDTH = 520
const HEIGHT = 700

/** Google answers these when the account must consent once more. */
const CONSENT_REASONS = ['access_denied', 'scope', 'oauth_exchange_failed', 'no_token']

/** What an attempt uses of the page and the session. */
interface SignInPage {
  t: I18n['t']
  setBusy: (busy: boolean) => void
  refreshUser: () => Promise<void>
  /** Shows the step that asks for a code. */
  goOn: (step: AwaitedStep, isNewAccount: boolean) => void
}

interface Attempt {
  platform: string
  startedAt: number
  askedForConsent: boolean
}

const isGoogle = (platform: string) => platform.trim().toLowerCase() === 'google'

async function readProviderAddress(platform: string, asksForConsent: boolean): Promise<string> {
  const query = queryText({
    redirect: wantedPlace(),
    popup: nativeBridge().isNative ? undefined : '1',
    force_consent: asksForConsent ? '1' : undefined,
    referralCode: referralCode() || undefined,
  })
  // The cookie carries the attempt to the provider and back.
  const { url, error } = await within(SIGN_IN_PATIENCE, async (signal) =>
    readJsonRecord(
      await fetchFromPlatform(apiPath`/api/auth/social/${platform}` + query, {
        credentials: 'include',
        cache: 'no-store',
        signal,
      }),
    ),
  )
  if (typeof url === 'string' && url !== '') return url
  throw new Error(typeof error === 'string' ? error : 'oauth_initiation_failed')
}

/** Called during the press: browsers block windows that open later. It stays empty until the provider's address is known. */
function openPopup(text: string): Window {
  const left = Math.max(0, Math.round((screen.width - WIDTH) / 2))
  const top = Math.max(0, Math.round((screen.height - HEIGHT) / 2))
  const features = `popup=yes,width=${WIDTH},height=${HEIGHT},left=${left},top=${top},resizable=yes,scrollbars=yes`
  const popup = window.open('about:blank', POPUP_NAME, features)
  if (popup === null) throw new Error('oauth_popup_blocked')
  popup.focus()
  try {
    showWaiting(popup.document, text)
  } catch {
    // The window of an earlier attempt is still at its provider.
  }
  return popup
}

/** The empty window in the colours of the page, without which it would flash white in the dark. */
function showWaiting({ body, head }: Document, text: string): void {
  const { backgroundColor, color, fontFamily } = getComputedStyle(document.body)
  head.append(Object.assign(document.createElement('title'), { textContent: text }))
  body.textContent = text
  const size = { margin: '0', height: '100vh', display: 'grid', placeItems: 'center', fontSize: '4vmin' }
  Object.assign(body.style, { ...size, backgroundColor, color, fontFamily })
}

/** The sign-in page's social sign-in: one attempt at a time, with its popup, its time limit and its result. */
export class SocialSignIn {
  private attempt: Attempt | null = null
  private popup: Window | null = null
  private lastTaken = 0
  private timeLimit: ReturnType<typeof setTimeout> | undefined
  private watch: ReturnType<typeof setInterval> | undefined

  constructor(
    private page: SignInPage,
    private readonly showPending: (platform: string | null) => void,
  ) {}

  /** The page as last drawn: its texts follow the language. */
  follow(page: SignInPage): void {
    this.page = page
  }

  listen(): () => void {
    window.addEventListener('message', this.takeWindowMessage)
    window.addEventListener('storage', this.takeStorageEvent)
    // Without a popup the provider took this page's place, and has led back to it.
    const result = parseOAuthResult(safeStorage.local.get(RESULT_KEY))
    if (result?.type === 'jebo_oauth_challenge' && Date.now() - result.ts < STEP_HOLDS) this.askForCode(result)
    return () => {
      window.removeEventListener('message', this.takeWindowMessage)
      window.removeEventListener('storage', this.takeStorageEvent)
      this.leave()
    }
  }

  async begin({ name }: SocialPlatform): Promise<void> {
    if (this.attempt !== null) return
    const attempt: Attempt = { platform: name, startedAt: Date.now(), askedForConsent: false }
    this.attempt = attempt
    this.showPending(name)
    this.page.setBusy(true)
    // The provider's window stays open: a code that comes to a phone can take longer.
    this.timeLimit = setTimeout(() => this.end(this.page.t('auth.loginTimeout')), TIME_LIMIT)
    try {
      if (nativeBridge().isNative && isGoogle(name)) await this.useNativeGoogle(attempt)
      else {
        if (!nativeBridge().isNative) this.watchPopup(openPopup(this.page.t('common.loading')))
        await this.openProvider(attempt, name)
      }
    } catch (error) {
      if (this.attempt === attempt) this.fail(this.wordsFor(error))
    }
  }

  private wordsFor(error: unknown): string {
    const { t } = this.page
    const isCode = error instanceof Error && /^[a-z0-9_]+$/.test(error.message)
    return isCode ? reasonWords(error.message, t) : failureWords(error, t)
  }

  private watchPopup(popup: Window): void {
    this.popup = popup
    clearInterval(this.watch)
    this.watch = setInterval(this.lookAtPopup, LOOK_EVERY)
  }

  private async useNativeGoogle(attempt: Attempt): Promise<void> {
    const end = await signInWithNativeGoogle(this.page.refreshUser)
    if (this.attempt === attempt) this.reset()
    if (typeof end === 'string') navigate(end, { replace: true })
    else this.page.goOn(end.step, end.isNew)
  }

  private async openProvider(attempt: Attempt, platform: string): Promise<void> {
    const url = await readProviderAddress(platform, attempt.askedForConsent)
    if (this.attempt === null) return this.popup?.close()
    if (this.attempt !== attempt) return
    if (nativeBridge().isNative) return nativeBridge().browser.open({ url })
    if (this.popup !== null) this.popup.location.href = url
  }

  private readonly lookAtPopup = (): void => {
    if (!this.popup?.closed) return
    const result = this.unreadResult()
    if (result === null) this.reset()
    else void this.take(result)
  }

  /** A popup may be seen closed before its result has arrived: the stored copy is there. */
  private unreadResult(): OAuthResultMessage | null {
    const result = parseOAuthResult(safeStorage.local.get(RESULT_KEY))
    const isOurs = result !== null && this.attempt !== null && result.ts > this.attempt.startedAt
    return isOurs && result.ts > this.lastTaken ? result : null
  }

  private readonly takeWindowMessage = ({ origin, source, data }: MessageEvent<unknown>): void => {
    if (origin !== location.origin || this.popup === null || source !== this.popup) return
    const result = readOAuthResult(data)
    if (result !== null) void this.take(result)
  }

  private readonly takeStorageEvent = ({ key, newValue }: StorageEvent): void => {
    const isExpected = this.attempt !== null || this.popup?.closed === false
    const result = isExpected && key === RESULT_KEY ? parseOAuthResult(newValue) : null
    if (result !== null) void this.take(result)
  }

  private async take(result: OAuthResultMessage): Promise<void> {
    if (result.ts <= this.lastTaken) return
    this.lastTaken = result.ts
    if (result.type === 'jebo_oauth_success') await this.enter(result)
    else if (result.type === 'jebo_oauth_challenge') this.askForCode(result)
    else await this.recover(result.reason)
  }

  private async enter({ redirect, isNew }: OAuthResult & { type: 'jebo_oauth_success' }): Promise<void> {
    this.popup?.close()
    this.popup = null
    this.forgetAttempt()
    await this.page.refreshUser()
    this.page.setBusy(false)
    navigate(targetFromSignInPage(redirect, isNew), { replace: true })
  }

  private askForCode({ answer, isNew }: OAuthResult & { type: 'jebo_oauth_challenge' }): void {
    safeStorage.local.remove(RESULT_KEY)
    this.popup?.close()
    this.reset()
    const step = readAwaitedStep(answer)
    if (step !== null) this.page.goOn(step, isNew === true)
  }

  private async recover(reason = ''): Promise<void> {
    if (await this.askForConsent(reason.toLowerCase())) return
    this.fail(reasonWords(reason, this.page.t))
  }

  /** Asks Google's user for consent, in the same popup: browsers open a new one only on a press. False where that can't help. */
  private async askForConsent(reason: string): Promise<boolean> {
    const { attempt } = this
    if (attempt === null || !isGoogle(attempt.platform) || attempt.askedForConsent) return false
    if (!CONSENT_REASONS.some((known) => reason.includes(known))) return false
    if (!nativeBridge().isNative && (this.popup === null || this.popup.closed)) return false
    attempt.askedForConsent = true
    try {
      await this.openProvider(attempt, 'google')
      return true
    } catch {
      return this.attempt !== attempt
    }
  }

  private fail(description: string): void {
    this.popup?.close()
    this.end(description)
  }

  private end(description: string): void {
    this.reset()
    toast({ variant: 'destructive', title: this.page.t('common.error'), description })
  }

  private reset(): void {
    this.forgetAttempt()
    this.page.setBusy(false)
  }

  private forgetAttempt(): void {
    this.attempt = null
    this.showPending(null)
    clearTimeout(this.timeLimit)
    clearInterval(this.watch)
    if (this.popup?.closed) this.popup = null
  }

  /** The page goes as soon as the session has a user, which can be before the popup's result is read. */
  private leave(): void {
    const result = this.unreadResult()
    if (result?.type === 'jebo_oauth_success') void this.take(result)
    else if (this.attempt !== null) this.forgetAttempt()
    // After a time-out the player may have come in another way: the window would sign in somebody else.
    else this.popup?.close()
  }
}
