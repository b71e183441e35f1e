import type { TranslationKey } from '@/core/translation/english'

export type PasswordMethod = 'account' | 'phone' | 'email'

export interface PasswordEntry {
  identifier: string
  password: string
}

export const noEntries: Record<PasswordMethod, PasswordEntry> = {
  account: { identifier: '', password: '' },
  phone: { identifier: '', password: '' },
  email: { identifier: '', password: '' },
}

export const PHONE_PATTERN = '^\\+?[0-9]{7,15}$'

export function onlyPhoneCharacters(text: string): string {
  return text.replace(/[^0-9+]/g, '')
}

export function sentIdentifier(method: PasswordMethod, typed: string): string {
  return method === 'phone' ? typed.trim() : typed
}

/** The text that says why an identifier can't be sent, or null. */
export function identifierProblem(method: PasswordMethod, typed: string): TranslationKey | null {
  const identifier = sentIdentifier(method, typed)
  if (method === 'phone' && !new RegExp(PHONE_PATTERN).test(identifier)) return 'auth.phoneInvalidFormat'
  if (method === 'email' && !identifier.includes('@')) return 'auth.emailInvalidFormat'
  return null
}
