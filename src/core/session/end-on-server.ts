import { fetchFromPlatform } from '@/core/api/fetch-from-platform'
import { within } from '@/core/api/within'
import { forgetLeftCookie, inTurn, isCookieLeft } from '@/core/access/session-cookie'

const PAUSE = 30_000
const ANSWERS_WITHIN = 10_000

/** Until the network is back, or until it is worth another try. */
function nextChance(): Promise<void> {
  return new Promise((resolve) => {
    const go = () => {
      clearTimeout(timer)
      window.removeEventListener('online', go)
      resolve()
    }
    const timer = setTimeout(go, PAUSE)
    window.addEventListener('online', go)
  })
}

async function isHeard(token: string | null): Promise<boolean> {
  // Somebody else who is signed in by now keeps the cookie.
  const withCookie = isCookieLeft()
  if (token === null && !withCookie) return true
  const request: RequestInit = {
    method: 'POST',
    headers: token === null ? {} : { Authorization: `Bearer ${token}` },
    credentials: withCookie ? 'same-origin' : 'omit',
    keepalive: true,
  }
  // The session ends on this device first: its token comes from the caller.
  const sent = within(ANSWERS_WITHIN, (signal) => fetchFromPlatform('/api/auth/logout', { ...request, signal }))
  const status = await sent.then(
    (response) => response.status,
    () => 500,
  )
  if (status >= 500) return false
  if (withCookie) forgetLeftCookie()
  return true
}

/**
 * Ends the session that this device has left, repeated until the server has heard it. The token stays in memory only:
 * without it, after a new start, the cookie says which session it was.
 */
export async function endOnServer(token: string | null): Promise<void> {
  if (await inTurn('sign-out', () => isHeard(token))) return
  await nextChance()
  return endOnServer(token)
}
