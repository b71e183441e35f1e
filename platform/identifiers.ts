import type { UserRecord } from './user-record'
import type { World } from './world'

/** What an account can be named by, in the order in which the sign-in page offers it. */
export const identifierFields = [
  { type: 'account', field: 'accountId' },
  { type: 'phone', field: 'phone' },
  { type: 'email', field: 'email' },
] as const

export type IdentifierField = (typeof identifierFields)[number]['field']

/** The one form in which identifiers are kept and compared: people type a number from abroad with "+" or "00". */
export function plainIdentifier(field: IdentifierField, value: string): string {
  if (field !== 'phone') return value.trim()
  return value.replace(/[^0-9+]/g, '').replace(/^00/, '+')
}

export function findByIdentifier(world: World, field: IdentifierField, value: string): UserRecord | undefined {
  const wanted = plainIdentifier(field, value).toLowerCase()
  return wanted === '' ? undefined : world.findUser((user) => user[field]?.toLowerCase() === wanted)
}
