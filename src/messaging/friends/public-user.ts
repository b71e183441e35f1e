import { personName } from '@/core/records/person-name'
import { type Read, readList, readNumber, textOf, withId } from '@/core/records/read-values'

/** Another player, and how the signed-in one stands to them. */
export type PublicUser = Read<typeof readPublicUser>

const readPublicUser = withId((user, id) => ({
  id,
  name: personName(user),
  accountId: textOf(user.accountId),
  picture: textOf(user.avatarUrl) || textOf(user.profilePicture),
  level: readNumber(user.level) || 1,
  isOnline: user.isOnline === true,
  isFriend: user.isFriend === true,
  isFollowing: user.isFollowing === true,
  isBlocked: user.isBlocked === true,
  hasPendingRequestSent: user.hasPendingRequestSent === true,
  hasPendingRequestReceived: user.hasPendingRequestReceived === true,
}))

export const readPublicUsers = (answer: unknown): PublicUser[] => readList(answer, readPublicUser)
