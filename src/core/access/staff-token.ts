import { safeStorage } from '@/core/storage/safe-storage'
import { createSignal } from '@/kit/create-signal'

export const ADMIN_TOKEN_KEY = 'adminToken'
export const ADMIN_USER_KEY = 'adminUser'

/** The access of whoever is signed in to the staff console; read afresh each time. */
export const getAdminToken = (): string | null => safeStorage.local.get(ADMIN_TOKEN_KEY) || null

/** Raised at each sign-in of staff and at its end. */
export const staffSignInChanged = createSignal()

/** A refusal here says nothing of the staff's access: a wrong password, or the ended session of a player who administrates. */
const REFUSES_OTHERS = /^\/api\/admin\/(login|verify-2fa|announcements)\b/

/** The server takes this access no more: the console asks for a sign-in, unless somebody has signed in again meanwhile. */
export function endAdminAccess(token: string, url: string): void {
  if (token === '' || token !== getAdminToken() || REFUSES_OTHERS.test(url)) return
  safeStorage.local.set(ADMIN_TOKEN_KEY, '')
  staffSignInChanged.raise()
}

/** Whether the server has ended it, as opposed to a sign-out: the next sign-in goes on with the open page and its drafts. */
export const hasAdminAccessEnded = (): boolean => safeStorage.local.get(ADMIN_TOKEN_KEY) === ''

export const adminHeaders = () => ({ 'x-admin-token': getAdminToken() ?? '' })
