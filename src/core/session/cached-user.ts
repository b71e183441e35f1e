import { currentSignIn } from '@/core/access/stored-token'
import { isUser, type User } from '@/core/session/user'
import { isRecord } from '@/core/records/read-values'
import { safeStorage } from '@/core/storage/safe-storage'

const USER_CACHE_KEY = 'qtm_user_cache'
const USER_CACHE_LIFE = 60_000

interface CachedUser {
  data: User
  etag: string
  cachedAt: number
  /** The sign-in that the record belongs to: it never stands in for another player's. */
  signIn?: string | null
}

function isCachedUser(value: unknown): value is CachedUser {
  return isRecord(value) && isUser(value.data) && typeof value.etag === 'string' && typeof value.cachedAt === 'number'
}

/** The user last known for the stored token. */
export function readLastUser(): CachedUser | null {
  const entry = safeStorage.local.readJson(USER_CACHE_KEY, isCachedUser)
  return entry !== null && (entry.signIn ?? null) === currentSignIn() ? entry : null
}

/** The same, if read within the last minute. */
export function readFreshUser(): CachedUser | null {
  const entry = readLastUser()
  return entry !== null && Date.now() - entry.cachedAt < USER_CACHE_LIFE ? entry : null
}

export function cacheUser(data: User, etag: string | null, signIn: string | null): void {
  if (etag) safeStorage.local.writeJson(USER_CACHE_KEY, { data, etag, cachedAt: Date.now(), signIn } satisfies CachedUser)
}

export function forgetCachedUser(): void {
  safeStorage.local.remove(USER_CACHE_KEY)
}
