import { latinDigits } from '@/core/helpers/latin-digits'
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

/** What a field for that kind of identifier keeps of what is typed. */
export function typedIdentifier(method: PasswordMethod, text: string): string {
  const latin = latinDigits(text)
  return method === 'phone' ? latin.replace(/[^0-9+]/g, '') : latin
}

/** A number with the prefix for calls abroad, as accounts keep it; null for any other identifier. */
export function withPlus(method: PasswordMethod, identifier: string): string | null {
  return method === 'phone' && identifier.startsWith('00') ? `+${identifier.slice(2)}` : null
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
