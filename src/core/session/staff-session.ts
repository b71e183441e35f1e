import { useSyncExternalStore } from 'react'
import { dropStaffReads, queryClient } from '@/core/api/query-client'
import { askApi } from '@/core/api/send-api-request'
import { recordOf, textOf } from '@/core/records/read-values'
import { ADMIN_TOKEN_KEY, ADMIN_USER_KEY, getAdminToken, staffSignInChanged } from '@/core/access/staff-token'
import { safeStorage } from '@/core/storage/safe-storage'
import { dismissToast, shownToasts } from '@/kit/toast-manager'

/** Other tabs share the sign-in, and its end. */
function listen(listener: () => void): () => void {
  const stop = staffSignInChanged.listen(listener)
  window.addEventListener('storage', listener)
  return () => {
    stop()
    window.removeEventListener('storage', listener)
  }
}

type StaffSignIn = { isDone: true } | { isDone: false; challengeToken: string | null; isLost?: true }

/** Whoever signs in reads everything anew: others may have seen more, or less. */
function finish(answer: unknown): StaffSignIn {
  const { requires2FA, challengeToken, token, admin } = recordOf(answer)
  if (requires2FA === true) return { isDone: false, challengeToken: textOf(challengeToken) }
  if (!textOf(token)) return { isDone: false, challengeToken: null }
  if (!safeStorage.local.set(ADMIN_TOKEN_KEY, textOf(token))) return { isDone: false, challengeToken: null, isLost: true }
  safeStorage.local.writeJson(ADMIN_USER_KEY, admin)
  dropStaffReads()
  // One of them may say that somebody has to sign in.
  for (const { id } of shownToasts()) dismissToast(id)
  void queryClient.invalidateQueries()
  staffSignInChanged.raise()
  return { isDone: true }
}

const signIn = async (username: string, password: string) =>
  finish(await askApi('POST', '/api/admin/login', { username, password }))

/** The second step, with a code of the authenticator or a backup code. */
const confirm = async (code: string, challengeToken: string) =>
  finish(await askApi('POST', '/api/admin/verify-2fa', { code, challengeToken }))

function signOutStaff(): void {
  safeStorage.local.remove(ADMIN_TOKEN_KEY)
  safeStorage.local.remove(ADMIN_USER_KEY)
  staffSignInChanged.raise()
}

/** The staff console's sign-in, which has nothing to do with the player's on the same device. */
export function useStaff() {
  const isSignedIn = useSyncExternalStore(listen, () => getAdminToken() !== null)
  return { isSignedIn, signIn, confirm, signOut: signOutStaff }
}
