import { recordOf, textOf } from '@/core/records/read-values'

/** What others call somebody: the chosen nickname, else the user name. */
export function personName(person: unknown): string {
  const { nickname, username } = recordOf(person)
  return textOf(nickname) || textOf(username)
}
