/*
 * Registers the routes by which a user lists, searches, befriends, blocks and mutes other
 * accounts. Handlers take the viewer from requireUser, then read or change the follows and
 * requests that relations keeps for each world. The table of lists serves twice: every entry
 * becomes a GET route, and a search can be narrowed by the same names. Friendship has no store of
 * its own but is two follows, so ending either one ends it.
 */
import type { Request, Router } from 'express'
import type { PlatformContext } from '../context'
import { queryText } from '../request-fields'
import type { UserRecord } from '../user-record'
import type { World } from '../world'
import { acceptRequest, askForFriendship, rejectRequest } from './friend-requests'
import { followersOf, followsOf, friendsOf, part, relatedUser, requestsOf, requestsTo } from './relations'

const MOST_FOUND = 50

type IdsOf = (world: World, user: UserRecord) => Iterable<string>

const blockedBy: IdsOf = (_world, { blockedUsers }) => blockedUsers
const notBlocked = (people: (world: World, userId: string) => Iterable<string>): IdsOf => (world, { id, blockedUsers }) =>
  [...people(world, id)].filter((other) => !blockedUsers.includes(other))

const lists: Record<string, IdsOf> = {
  friends: notBlocked(friendsOf),
  following: notBlocked(followsOf),
  followers: notBlocked(followersOf),
  blocked: blockedBy,
  'friend-requests/incoming': notBlocked(requestsTo),
}

/** The accounts that everybody may find: staff and agents among them are players too. */
function scopeOf(world: World, user: UserRecord, filter: string): Iterable<string> {
  // Object.hasOwn keeps inherited names such as "toString" from passing as a filter. An empty list
  // is still truthy, so a search among no friends finds nobody; only a filter without a list, such
  // as "all", falls through to every account.
  return (Object.hasOwn(lists, filter) && lists[filter]?.(world, user)) || world.users.keys()
}

export function friends(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context
  const otherUser = ({ params }: Request<{ id: string }>) => world.users.get(params.id) ?? refuse(404, 'There is no such player.')
  // Ids without a record are dropped, so a follow of an account that is not in the world does no
  // harm.
  const recordsOf = (ids: Iterable<string>) => [...ids].flatMap((id) => world.users.get(id) ?? [])

  for (const [name, idsOf] of Object.entries(lists)) {
    router.get(`/api/users/${name}`, (request, response) => {
      const viewer = requireUser(request)
      response.json(recordsOf(idsOf(world, viewer)).map((user) => relatedUser(world, user, viewer)))
    })
  }

  // Friends as the page of quick matches lists them.
  router.get('/api/friends', (request, response) => {
    const found = recordsOf(friendsOf(world, requireUser(request).id))
    response.json(
      found.map(({ id, username, nickname, accountId, profilePicture, isOnline }) => ({
        id: `f-${id}`,
        friend: { id, username, nickname, accountId, avatarUrl: profilePicture, isOnline },
      })),
    )
  })

  router.get('/api/users/search', (request, response) => {
    const viewer = requireUser(request)
    const asked = queryText(request, 'q').trim().toLowerCase()
    // Leaves out whoever has blocked the viewer, but not those whom the viewer has blocked, or the
    // "blocked" filter would find nobody. An empty query fits every account that has one of the
    // three texts.
    const fits = ({ id, username, nickname, accountId, blockedUsers }: UserRecord) =>
      id !== viewer.id &&
      !blockedUsers.includes(viewer.id) &&
      [username, nickname, accountId].some((text) => text?.toLowerCase().includes(asked))
    const found = recordsOf(scopeOf(world, viewer, queryText(request, 'filter'))).filter(fits)
    // Cut only after filtering, so the limit counts matches and not accounts looked at.
    response.json(found.slice(0, MOST_FOUND).map((user) => relatedUser(world, user, viewer)))
  })

  router.delete('/api/users/unfollow/:id', (request, response) => {
    // Removes the viewer's own follow only: a former friend stays on as a follower.
    followsOf(world, requireUser(request).id).delete(request.params.id)
    response.json({ success: true })
  })

  router.post('/api/users/friend-request/:id', (request, response) => {
    askForFriendship(context, requireUser(request), otherUser(request))
    response.json({ success: true })
  })

  router.delete('/api/users/friend-request/:id', (request, response) => {
    requestsOf(world, requireUser(request).id).delete(request.params.id)
    response.json({ success: true })
  })

  for (const [action, answer] of [['accept', acceptRequest], ['reject', rejectRequest]] as const) {
    router.post(`/api/users/friend-request/:id/${action}`, (request, response) => {
      const user = requireUser(request)
      const sender = otherUser(request)
      // Here the id in the path is the one who asked. Neither answer checks for a request itself,
      // so without this line an accept would befriend somebody who never asked.
      if (!requestsOf(world, sender.id).has(user.id)) refuse(404, 'This request is gone.')
      answer(context, user, sender)
      response.json({ success: true })
    })
  }

  for (const [action, list] of [['block', 'blockedUsers'], ['mute', 'mutedUsers']] as const) {
    router.post(`/api/users/:id/${action}`, (request, response) => {
      const user = requireUser(request)
      const other = otherUser(request)
      if (other === user) return refuse(400, 'This is your own account.')
      // The set keeps a repeated block or mute from listing the id twice.
      user[list] = [...new Set([...user[list], other.id])]
      // A block also ends follows and requests in both directions; a mute leaves them.
      if (action === 'block') part(world, user.id, other.id)
      response.json({ success: true })
    })

    router.delete(`/api/users/:id/${action}`, (request, response) => {
      const user = requireUser(request)
      // Lifting a block does not bring back the follows that it ended.
      user[list] = user[list].filter((id) => id !== request.params.id)
      response.json({ success: true })
    })
  }
}
