import type { UserRecord } from '../user-record'
import { publicUser } from '../users/public-user'
import type { World } from '../world'
import { worldPart } from '../world-part'
import { followSeeds, requestSeeds } from './seeds'

/** Sets of user ids by the id of the user they belong to. */
type People = Map<string, Set<string>>

const peopleFrom = (seeds: Record<string, string[]>): People =>
  new Map(Object.entries(seeds).map(([id, others]) => [id, new Set(others)]))

/** Whom each user follows. Two who follow each other are friends. */
const allFollows = worldPart(() => peopleFrom(followSeeds))
/** Whom each user has asked to become a friend. */
const allRequests = worldPart(() => peopleFrom(requestSeeds))

function ownOf(people: People, userId: string): Set<string> {
  const own = people.get(userId) ?? new Set<string>()
  if (userId !== '') people.set(userId, own)
  return own
}

const holdersOf = (people: People, userId: string) => [...people].flatMap(([id, others]) => (others.has(userId) ? [id] : []))

export const followsOf = (world: World, userId: string) => ownOf(allFollows(world), userId)
export const followersOf = (world: World, userId: string) => holdersOf(allFollows(world), userId)
export const requestsOf = (world: World, userId: string) => ownOf(allRequests(world), userId)
export const requestsTo = (world: World, userId: string) => holdersOf(allRequests(world), userId)

const areFriends = (world: World, one: string, other: string) =>
  followsOf(world, one).has(other) && followsOf(world, other).has(one)

export const friendsOf = (world: World, userId: string) =>
  [...followsOf(world, userId)].filter((other) => areFriends(world, userId, other))

/** The open requests between two, whoever asked. */
export function dropRequests(world: World, one: string, other: string): void {
  requestsOf(world, one).delete(other)
  requestsOf(world, other).delete(one)
}

export function befriend(world: World, one: string, other: string): void {
  dropRequests(world, one, other)
  followsOf(world, one).add(other)
  followsOf(world, other).add(one)
}

/** Nothing is left between the two. */
export function part(world: World, one: string, other: string): void {
  dropRequests(world, one, other)
  followsOf(world, one).delete(other)
  followsOf(world, other).delete(one)
}

/** Another user, and how the viewer stands to them. */
export function relatedUser(world: World, user: UserRecord, viewer: UserRecord) {
  return {
    ...publicUser(user, viewer),
    isFriend: areFriends(world, viewer.id, user.id),
    isFollowing: followsOf(world, viewer.id).has(user.id),
    hasPendingRequestSent: requestsOf(world, viewer.id).has(user.id),
    hasPendingRequestReceived: requestsOf(world, user.id).has(viewer.id),
  }
}
