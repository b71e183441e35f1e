import { type QueryKey, useQuery } from '@tanstack/react-query'
import { namesReadsOf } from '@/core/api/changed-reads'
import { type PublicUser, readPublicUsers } from '@/messaging/friends/public-user'

export const SOCIAL_LISTS = ['friends', 'following', 'followers', 'requests', 'blocked'] as const
export type SocialList = (typeof SOCIAL_LISTS)[number]

const addresses: Record<SocialList, string> = {
  friends: '/api/users/friends',
  following: '/api/users/following',
  followers: '/api/users/followers',
  requests: '/api/users/friend-requests/incoming',
  blocked: '/api/users/blocked',
}

/** The reads that a new, answered or ended relation makes stale. */
export const socialReads = [...Object.values(addresses), '/api/users/search'].map((address) => [address])

/** A read of people as the page shows it. */
export interface PeopleRead {
  data: PublicUser[] | undefined
  error: unknown
  refetch: () => void
}

function usePeople(queryKey: QueryKey, enabled = true): PeopleRead {
  const { data, error, refetch } = useQuery({ queryKey, enabled, select: readPublicUsers })
  return { data, error, refetch: () => void refetch() }
}

export function useSocialLists(): Record<SocialList, PeopleRead> {
  const following = usePeople([addresses.following])
  const followers = usePeople([addresses.followers])
  const followed = new Set(following.data?.map(({ id }) => id))
  // Before both are known, "Add Friend" could turn into "Unfollow" under a finger.
  const isComplete = following.data !== undefined || following.error !== null
  return {
    friends: usePeople([addresses.friends]),
    following,
    followers: {
      ...followers,
      data: isComplete ? followers.data?.map((user) => ({ ...user, isFollowing: followed.has(user.id) })) : undefined,
    },
    requests: usePeople([addresses.requests]),
    blocked: usePeople([addresses.blocked]),
  }
}

export type SearchScope = 'all' | Exclude<SocialList, 'requests'>

export const SHORTEST_SEARCH = 2

export const useUserSearch = (q: string, filter: SearchScope, isSearching: boolean): PeopleRead =>
  usePeople(['/api/users/search', { q, filter }], isSearching && [...q].length >= SHORTEST_SEARCH)

namesReadsOf('friends', ['/api/users/'])
