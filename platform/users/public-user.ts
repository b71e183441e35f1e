/*
 * Reduces a user record to what another player sees: stealth mode shows as offline, and isBlocked
 * comes from the viewer's own list.
 */
import type { UserRecord } from '../user-record'

/** What others may know of a user. */
export function publicUser(user: UserRecord, viewer: UserRecord) {
  // Level starts at 1 and gains one per ten games: 25 games give 1 + 2 = 3.
  const { id, username, nickname, accountId, profilePicture, vipLevel } = user
  return {
    id,
    username,
    nickname,
    accountId,
    avatarUrl: profilePicture,
    profilePicture,
    level: 1 + Math.floor(user.gamesPlayed / 10),
    vipLevel,
    isOnline: user.isOnline && !user.stealthMode,
    isBlocked: viewer.blockedUsers.includes(id),
    status: 'active',
  }
}
