/*
 * Works out how the other player of a conversation appears: name, initials, picture and online
 * dot. For somebody without a conversation yet, `useChatProfile` fetches the profile and brings it
 * into the same `ChatUser` shape, so the name and the avatar needn't know where it came from.
 */
import { useQuery } from '@tanstack/react-query'
import { askApi } from '@/core/api/send-api-request'
import { isRecord, readText, textOf } from '@/core/records/read-values'
import { shortened } from '@/core/helpers/shortened'
import { Avatar } from '@/kit/avatar'
import type { ChatUser } from '@/messaging/chat/chat-records'

function userInitials(user: ChatUser | undefined): string {
  const { firstName, lastName, username = '' } = user ?? {}
  // Spreading splits by code points, so an emoji at the start of a name isn't cut in half.
  const first = (text: string, count: number) => [...text].slice(0, count).join('')
  // With both names it takes one letter of each, otherwise two of the first name or username:
  // "Huda" gives "HU".
  const letters = firstName && lastName ? first(firstName, 1) + first(lastName, 1) : first(firstName || username, 2)
  return letters.toUpperCase() || '??'
}

/** How a conversation calls its other player; without a profile by the id alone. */
export const shownName = (user: ChatUser | undefined, otherUserId: string) =>
  shortened(user?.firstName || user?.username || `@${otherUserId}`)

/** The other player's picture, with a green dot while they are online. */
export function ChatAvatar({ user, isOnline, size }: { user: ChatUser | undefined; isOnline: boolean; size: number }) {
  return (
    <span className="relative flex shrink-0">
      <Avatar src={user?.avatarUrl} name={user?.firstName || user?.username || ''} letters={userInitials(user)} size={size} />
      {isOnline && <span className="absolute end-0 bottom-0 size-3 rounded-full border-2 border-background bg-success" />}
    </span>
  )
}

function readProfile(answer: unknown, id: string): ChatUser | undefined {
  const users = Array.isArray(answer) ? answer.filter(isRecord) : []
  // Falls back on the first record if none has the asked id. The result bears the asked id either
  // way.
  const user = users.find((each) => readText(each.id) === id) ?? users[0]
  if (user === undefined) return undefined
  // The nickname stands in as the first name. With no last name beside it, the initials are its
  // first two letters.
  return {
    id,
    username: textOf(user.username),
    firstName: readText(user.nickname) ?? null,
    lastName: null,
    avatarUrl: readText(user.profilePicture) ?? null,
    accountId: null,
  }
}

/** Somebody whom the player hasn't written to yet. */
export function useChatProfile(userId: string, isWanted: boolean): ChatUser | undefined {
  const { data } = useQuery({
    queryKey: ['/api/users/batch', userId],
    queryFn: () => askApi('POST', '/api/users/batch', { userIds: [userId] }),
    enabled: isWanted,
    // The cache keeps the raw answer; it is read anew for the component.
    select: (answer) => readProfile(answer, userId),
  })
  // A disabled query still hands out what is cached, so that has to be held back here.
  return isWanted ? data : undefined
}
