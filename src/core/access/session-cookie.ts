import { safeStorage } from '@/core/storage/safe-storage'

const LEFT_KEY = 'qtm_cookie_left'

/** The cookie may still open the session of somebody who has signed out here. The note outlives the page, unlike the token. */
export const noteLeftCookie = (): boolean => safeStorage.local.set(LEFT_KEY, '1')
export const isCookieLeft = (): boolean => safeStorage.local.get(LEFT_KEY) !== null
export const forgetLeftCookie = (): void => safeStorage.local.remove(LEFT_KEY)

/**
 * Signing in and out take turns, in all tabs: a sign-out that meets the cookie of the next sign-in would end that one.
 * Several sign-ins may run at once.
 */
export async function inTurn<T>(kind: 'sign-in' | 'sign-out', ask: () => Promise<T>): Promise<T> {
  let asked: Promise<T> | undefined
  const askOnce = () => (asked ??= ask())
  const mode = kind === 'sign-in' ? 'shared' : 'exclusive'
  // Pages without a safe address or storage get no lock, and go on without one.
  if ('locks' in navigator) await navigator.locks.request('qtm_session_cookie', { mode }, askOnce).catch(() => undefined)
  return askOnce()
}
