import { personName } from '@/core/records/person-name'
import { isRecord, readList, readNumber, readText, textOf } from '@/core/records/read-values'

/** Another player, and how the signed-in one stands to them. */
export interface PublicUser {
  id: string
  name: string
  accountId: string
  picture: string
  level: number
  isOnline: boolean
  isFriend: boolean
  isFollowing: boolean
  isBlocked: boolean
  hasPendingRequestSent: boolean
  hasPendingRequestReceived: boolean
}

function readPublicUser(entry: unknown): PublicUser | undefined {
  const id = isRecord(entry) ? readText(entry.id) : undefined
  if (!isRecord(entry) || !id) return undefined
  return {
    id,
    name: personName(entry),
    accountId: textOf(entry.accountId),
    picture: textOf(entry.avatarUrl) || textOf(entry.profilePicture),
    level: readNumber(entry.level) || 1,
    isOnline: entry.isOnline === true,
    isFriend: entry.isFriend === true,
    isFollowing: entry.isFollowing === true,
    isBlocked: entry.isBlocked === true,
    hasPendingRequestSent: entry.hasPendingRequestSent === true,
    hasPendingRequestReceived: entry.hasPendingRequestReceived === true,
  }
}

export const readPublicUsers = (answer: unknown): PublicUser[] => readList(answer, readPublicUser)
