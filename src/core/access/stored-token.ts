import { forgetLeftCookie } from '@/core/access/session-cookie'
import { safeStorage } from '@/core/storage/safe-storage'

export const TOKEN_KEY = 'qtm_token'
const BACKUP_KEY = 'qtm_token_backup'
const SIGN_IN_KEY = 'qtm_sign_in'

/** In a browser that lets no site keep anything, the session lasts as long as the page. */
let unstored: string | null = null

/** Names the sign-in that the stored token comes from. A renewed token keeps it; a sign-out changes it too. */
export function currentSignIn(): string | null {
  return safeStorage.local.get(SIGN_IN_KEY)
}

/** From now on, every copy that a tab has kept of an older token is void. */
export function beginSignIn(): void {
  safeStorage.local.set(SIGN_IN_KEY, `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`)
  forgetLeftCookie()
}

function copyOfThisTab(): string | null {
  const signIn = currentSignIn()
  return signIn === null || signIn === safeStorage.tab.get(SIGN_IN_KEY) ? safeStorage.tab.get(BACKUP_KEY) : null
}

export function readStoredToken(): string | null {
  return safeStorage.local.get(TOKEN_KEY) || copyOfThisTab() || unstored
}

/** Answers whether every tab can find it. */
export function storeToken(token: string): boolean {
  const isCopied = safeStorage.tab.set(BACKUP_KEY, token)
  safeStorage.tab.set(SIGN_IN_KEY, currentSignIn() ?? '')
  const isStored = safeStorage.local.set(TOKEN_KEY, token)
  unstored = isStored || isCopied ? null : token
  return isStored
}

export function forgetToken(): void {
  unstored = null
  safeStorage.local.remove(TOKEN_KEY)
  safeStorage.tab.remove(BACKUP_KEY)
}

/** For pages that send their own requests. */
export function authHeaders(): Record<string, string> {
  const token = readStoredToken()
  return { Authorization: token === null ? '' : `Bearer ${token}`, 'Content-Type': 'application/json' }
}
