/*
 * Creates an account by building the user record and adding it to the world, with the hashed
 * password passed beside the record and not in it.
 */
import { randomUUID } from 'node:crypto'
import { digits, hashPassword } from './passwords'
import { type NewUser, type UserRecord, userRecord } from './user-record'
import type { World } from './world'

/**
 * Draws again until no user has the id.
 */
function freeAccountId(world: World): string {
  const accountId = `4${digits(7)}`
  return world.findUser((user) => user.accountId === accountId) === undefined ? accountId : freeAccountId(world)
}

/** A new account, with an account id of its own unless one is given. */
export function registerUser(
  world: World,
  password: string,
  given: Partial<NewUser>,
  referredBy?: string,
): UserRecord {
  const accountId = given.accountId ?? freeAccountId(world)
  // The order decides who wins: given may replace the id, username and creation time, but
  // accountId comes last so that an undefined one in given cannot wipe out the id just drawn.
  const user = userRecord({
    id: randomUUID(),
    username: `player_${accountId}`,
    createdAt: new Date(world.clock.now()).toISOString(),
    ...given,
    accountId,
  })
  return world.addUser(user, { passwordHash: hashPassword(password), codeBy: [], referredBy })
}
