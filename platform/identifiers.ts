import type { UserRecord } from './user-record'
import type { World } from './world'

/** What an account can be named by, in the order in which the sign-in page offers it. */
export const identifierFields = [
  { type: 'account', field: 'accountId' },
  { type: 'phone', field: 'phone' },
  { type: 'email', field: 'email' },
] as const

export type IdentifierField = (typeof identifierFields)[number]['field']

export function findByIdentifier(world: World, field: IdentifierField, value: string): UserRecord | undefined {
  const wanted = value.trim().toLowerCase()
  return wanted === '' ? undefined : world.findUser((user) => user[field]?.toLowerCase() === wanted)
}
