import { navigate } from 'wouter/use-browser-location'
import { exchangeCode } from '@/account/auth-callback/exchange-code'
import { type OAuthResult, POPUP_NAME, RESULT_KEY } from '@/account/sign-in/oauth-result'
import { wait } from '@/core/helpers/wait'
import { safeStorage } from '@/core/storage/safe-storage'

const LAST_TRY_AFTER = 180
/** After an error the popup stays for a while: the sign-in page may use it to ask Google for consent once more. */
const KEPT_AFTER_ERROR = 8000

function isPopup(parameters: URLSearchParams): boolean {
  const mark = parameters.get('popup')
  return mark === '1' || mark === 'true' || window.name === POPUP_NAME || window.opener !== null
}

/** Tells the sign-in page in two ways, by a message and a stored copy: browsers may block either. */
function announce(result: OAuthResult): void {
  const message = { ...result, ts: Date.now() }
  try {
    const opener: Window | null = window.opener
    if (opener?.closed === false) opener.postMessage(message, location.origin)
  } catch {
    // The stored copy still reaches it.
  }
  safeStorage.local.writeJson(RESULT_KEY, message)
}

/** Whether the window is gone. Some browsers close only a window that a script has opened. */
function closeWindow(): boolean {
  window.close()
  if (window.closed) return true
  window.open('', '_self')
  window.close()
  if (window.closed) return true
  setTimeout(() => window.close(), LAST_TRY_AFTER)
  return false
}

async function readResult(parameters: URLSearchParams): Promise<OAuthResult> {
  const code = parameters.get('code')
  if (code) return exchangeCode(code)
  return { type: 'jebo_oauth_error', reason: parameters.get('error') || 'no_token' }
}

async function leave(result: OAuthResult, refreshUser: () => Promise<void>): Promise<void> {
  if (result.type === 'jebo_oauth_error') {
    return navigate(`/?error=${encodeURIComponent(result.reason ?? '')}`, { replace: true })
  }
  // The sign-in page finds the announced step, and asks for the code.
  if (result.type === 'jebo_oauth_challenge') return navigate('/', { replace: true })
  await refreshUser()
  navigate(result.redirect ?? '/', { replace: true })
}

const running = new Map<string, Promise<OAuthResult>>()

/**
 * Ends the sign-in that this address belongs to and leaves it: back to the sign-in page's window or on to the target.
 * A page that mounts twice joins the same run.
 */
export function finishSignIn(query: string, refreshUser: () => Promise<void>): Promise<OAuthResult> {
  const known = running.get(query)
  if (known !== undefined) return known
  const parameters = new URLSearchParams(query)
  const run = readResult(parameters)
  running.set(query, run)
  void run.then(async (result) => {
    announce(result)
    if (result.type === 'jebo_oauth_error' && window.opener !== null) await wait(KEPT_AFTER_ERROR)
    if (!isPopup(parameters) || !closeWindow()) await leave(result, refreshUser)
    running.delete(query)
  })
  return run
}
