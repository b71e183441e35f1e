import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

export const ADMIN_TOKEN_KEY = 'adminToken'
export const ADMIN_USER_KEY = 'adminUser'

/** The access of whoever is signed in to the staff console; read afresh each time. */
export const getAdminToken = (): string | null => safeStorage.local.get(ADMIN_TOKEN_KEY) || null

/** Raised at each sign-in of staff and at its end. */
export const staffSignInChanged = createSignal()

/** These refuse for reasons of their own: a wrong password, the session of a player who is an administrator. */
const SAYS_NOTHING_OF_IT = /^\/api\/admin\/(login|verify-2fa|announcements)\b/

/** The server takes this access no more: the console asks for a sign-in, unless somebody has signed in again meanwhile. */
export function endAdminAccess(token: string, url: string): void {
  if (token === '' || token !== getAdminToken() || SAYS_NOTHING_OF_IT.test(url)) return
  safeStorage.local.set(ADMIN_TOKEN_KEY, '')
  staffSignInChanged.raise()
}

/** Nobody has signed out: whoever signs in goes on where the console stands. */
export const hasAdminAccessEnded = (): boolean => safeStorage.local.get(ADMIN_TOKEN_KEY) === ''

export const adminHeaders = () => ({ 'x-admin-token': getAdminToken() ?? '' })
