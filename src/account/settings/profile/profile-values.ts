/*
 * Holds the profile's editable values and the rules for them, as pure functions without state.
 * profileValues turns a user into four plain strings, which the form edits, compares and checks
 * with profileErrors; the masks and offeredMethods serve the parts that show contacts or ask for
 * proof.
 */
import type { User } from '@/core/session/user'
import type { TranslationKey } from '@/core/translation/english'

export type ContactType = 'email' | 'phone'

/** Their names within a sentence. */
export const contactLabels = { email: 'settings.contactTypeEmail', phone: 'settings.contactTypePhone' } as const

export interface ProfileValues {
  firstName: string
  lastName: string
  email: string
  phone: string
}

/**
 * An absent field becomes '', so the form has one kind of empty to test for.
 */
export const profileValues = ({ firstName, lastName, email, phone }: User): ProfileValues => ({
  firstName: firstName ?? '',
  lastName: lastName ?? '',
  email: email ?? '',
  phone: phone ?? '',
})

export const isSameProfile = (one: ProfileValues, other: ProfileValues): boolean =>
  one.firstName === other.firstName && one.lastName === other.lastName && one.email === other.email && one.phone === other.phone

/** What English says, and the keys that say it in other languages. */
export const faultKeys = {
  'First name is required': 'validation.firstNameRequired',
  'Last name is required': 'validation.lastNameRequired',
  'Invalid email address': 'validation.invalidEmail',
} as const satisfies Record<string, TranslationKey>

type ProfileErrors = Partial<Record<keyof ProfileValues, keyof typeof faultKeys>>

export function profileErrors({ firstName, lastName, email }: ProfileValues): ProfileErrors {
  const isAddress = email === '' || /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(email)
  // Spreading false adds nothing, so a field without a fault has no key here; the form's submit
  // counts the keys.
  return {
    ...(firstName === '' && { firstName: 'First name is required' }),
    ...(lastName === '' && { lastName: 'Last name is required' }),
    ...(!isAddress && { email: 'Invalid email address' }),
  }
}

export function maskEmail(address: string): string {
  const [name = '', domain = ''] = address.trim().split('@')
  return name === '' || domain === '' ? '***' : `${name.slice(0, 2)}***@${domain}`
}

export function maskPhone(number: string): string {
  const trimmed = number.trim()
  // Up to 4 characters, two from each end would reveal the whole number. '12345' gives '12****45',
  // and the four stars do not tell the length.
  return trimmed.length <= 4 ? '****' : `${trimmed.slice(0, 2)}****${trimmed.slice(-2)}`
}

const securityMethods = ['two_factor', 'email', 'phone'] as const
export type SecurityMethod = (typeof securityMethods)[number]

/** The ways to prove who one is, in the server's order; where it names none that is known here, both contacts. */
export function offeredMethods(named: readonly string[] = []): SecurityMethod[] {
  // An unknown name yields [], which flatMap drops: ['fax', 'phone'] becomes ['phone'].
  const known = named.flatMap((name) => securityMethods.find((method) => method === name) ?? [])
  return known.length > 0 ? known : ['email', 'phone']
}
