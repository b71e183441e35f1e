import { safeStorage } from '@/core/storage/safe-storage'

export const TOKEN_KEY = 'qtm_token'
const BACKUP_KEY = 'qtm_token_backup'

export function readStoredToken(): string | null {
  return safeStorage.local.get(TOKEN_KEY) || safeStorage.tab.get(BACKUP_KEY) || null
}

export function storeToken(token: string): void {
  safeStorage.local.set(TOKEN_KEY, token)
  safeStorage.tab.set(BACKUP_KEY, token)
}

export function forgetToken(): void {
  safeStorage.local.remove(TOKEN_KEY)
  safeStorage.tab.remove(BACKUP_KEY)
}

/** For pages that send their own requests. */
export function authHeaders(): Record<string, string> {
  const token = readStoredToken()
  return { Authorization: token === null ? '' : `Bearer ${token}`, 'Content-Type': 'application/json' }
}
