import { recordOf, textOf } from '@/core/records/read-values'

/** A name, also a file's, without the marks that turn a text round: with them "…exe" could be read as "….pdf". */
export const plainName = (name: unknown): string => textOf(name).replace(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '')

/** What others call somebody: the chosen nickname, else the user name. */
export function personName(person: unknown): string {
  const { nickname, username } = recordOf(person)
  return plainName(nickname) || plainName(username)
}
