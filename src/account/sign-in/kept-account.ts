import type { SignInStep } from '@/account/sign-in/sign-in-step'
import { isRecord, recordOf, textOf } from '@/core/records/read-values'
import { type OneClickRegistration, readSignedIn } from '@/core/session/login-result'
import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_new_account'

/** A new account that nobody has signed in to yet: without its credentials it would be lost with a reload. */
export function keptAccount(): OneClickRegistration | null {
  const kept = safeStorage.tab.readJson(KEY, isRecord)
  const signedIn = readSignedIn(kept)
  const { accountId, password } = recordOf(kept?.credentials)
  return signedIn && { ...signedIn, credentials: { accountId: textOf(accountId), password: textOf(password) } }
}

export function keepAccount(step: SignInStep, isOpen: boolean): void {
  if (isOpen && (step.name === 'credentials' || step.name === 'nickname')) safeStorage.tab.writeJson(KEY, step.registration)
  else safeStorage.tab.remove(KEY)
}
