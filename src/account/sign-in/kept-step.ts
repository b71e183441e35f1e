import { type SentReset, type SignInStep, stepFor } from '@/account/sign-in/sign-in-step'
import { isRecord, numberOf, recordOf, textOf } from '@/core/records/read-values'
import { readAwaitedStep, readSignedIn } from '@/core/session/login-result'
import { safeStorage } from '@/core/storage/safe-storage'

const KEY = 'jebo_sign_in_step'

/** In seconds, where the server doesn't say how long it waits for a code. */
const PATIENCE = 600

export const forgetStep = (): void => safeStorage.tab.remove(KEY)

/** A new account that nobody has signed in to yet. */
function readAccount(kept: unknown): SignInStep | null {
  const signedIn = readSignedIn(kept)
  if (signedIn === null) return null
  const { accountId, password } = recordOf(recordOf(kept).credentials)
  const credentials = { accountId: textOf(accountId), password: textOf(password) }
  return credentials.accountId && credentials.password
    ? { name: 'credentials', registration: { ...signedIn, credentials } }
    : null
}

function readCodeStep(kept: Record<string, unknown>): SignInStep | null {
  const expiresIn = (numberOf(kept.until) - Date.now()) / 1000
  const sent = { identifier: textOf(kept.identifier), sentTo: textOf(kept.sentTo) }
  if (sent.identifier !== '' && expiresIn > 0) return { name: 'password-reset', sent }
  const isCode = kept.name === 'code'
  const awaited = readAwaitedStep({
    ...recordOf(kept.awaited),
    expiresIn,
    requiresIdentifierOtp: isCode,
    requires2FA: !isCode,
  })
  if (awaited === null || expiresIn <= 0) return null
  const step = stepFor(awaited, kept.isNewAccount === true)
  if (step.name !== 'code') return step
  return { ...step, channel: step.awaited.availableMethods.find((channel) => channel === kept.channel) }
}

/** What a reload would lose. Phones reload a page while its player looks for the code in another app. */
export function keptStep(): SignInStep | null {
  const kept = recordOf(safeStorage.tab.readJson(KEY, isRecord))
  const step = readAccount(kept.registration) ?? readCodeStep(kept)
  if (step === null) forgetStep()
  return step
}

/** The returned function forgets a code step again: the page goes once somebody is signed in, here or in another tab. */
export function keepStep(step: SignInStep, isOpen: boolean): (() => void) | undefined {
  if (isOpen && (step.name === 'credentials' || step.name === 'nickname')) {
    safeStorage.tab.writeJson(KEY, step)
  } else if (isOpen && (step.name === 'code' || step.name === 'two-factor')) {
    safeStorage.tab.writeJson(KEY, { ...step, until: Date.now() + (step.awaited.expiresIn ?? PATIENCE) * 1000 })
    return forgetStep
  } else if (step.name !== 'password-reset') forgetStep()
  return undefined
}

/** For the form of a new password, which alone knows that a code was sent. The returned function forgets it again. */
export function keepReset(sent: SentReset): () => void {
  safeStorage.tab.writeJson(KEY, { ...sent, until: Date.now() + PATIENCE * 1000 })
  return forgetStep
}
