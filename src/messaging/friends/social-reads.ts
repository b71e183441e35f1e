import { queryOptions, useQuery } from '@tanstack/react-query'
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

/** What changes with every new, answered or ended relation. */
export const socialReads = [...Object.values(addresses), '/api/users/search'].map((address) => [address])

const listQuery = (list: SocialList) => queryOptions({ queryKey: [addresses[list]], select: readPublicUsers })

/** A read of people as the page shows it. */
export interface PeopleRead {
  data: PublicUser[] | undefined
  error: unknown
  refetch: () => void
}

function peopleRead({ data, error, refetch }: ReturnType<typeof usePeople>): PeopleRead {
  return { data, error, refetch: () => void refetch() }
}

const usePeople = (list: SocialList) => useQuery(listQuery(list))

export function useSocialLists(): Record<SocialList, PeopleRead> {
  const following = peopleRead(usePeople('following'))
  const followers = peopleRead(usePeople('followers'))
  const followed = new Set(following.data?.map(({ id }) => id))
  // Before both are known, "Add Friend" could turn into "Unfollow" under a finger.
  const isComplete = following.data !== undefined || following.error !== null
  return {
    friends: peopleRead(usePeople('friends')),
    following,
    followers: {
      ...followers,
      data: isComplete ? followers.data?.map((user) => ({ ...user, isFollowing: followed.has(user.id) })) : undefined,
    },
    requests: peopleRead(usePeople('requests')),
    blocked: peopleRead(usePeople('blocked')),
  }
}

export type SearchScope = 'all' | Exclude<SocialList, 'requests'>

export const SHORTEST_SEARCH = 2

export function useUserSearch(q: string, filter: SearchScope, isSearching: boolean): PeopleRead {
  return peopleRead(
    useQuery({
      queryKey: ['/api/users/search', { q, filter }],
      enabled: isSearching && [...q].length >= SHORTEST_SEARCH,
      select: readPublicUsers,
    }),
  )
}

namesReadsOf('friends', ['/api/users/'])
