import type { Request, Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { friendRequestsOf, friendsOf } from '../matchmaking/friends'
import { publicUser } from './public-user'

export function users(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  const otherUser = (request: Request<{ id: string }>) =>
    world.users.get(request.params.id) ?? refuse(404, 'There is no such player.')

  for (const [action, list] of [['block', 'blockedUsers'], ['mute', 'mutedUsers']] as const) {
    router.post(`/api/users/:id/${action}`, (request, response) => {
      const user = requireUser(request)
      const other = otherUser(request)
      if (other === user) return refuse(400, 'This is your own account.')
      user[list] = [...new Set([...user[list], other.id])]
      response.json({ success: true })
    })

    router.delete(`/api/users/:id/${action}`, (request, response) => {
      const user = requireUser(request)
      user[list] = user[list].filter((id) => id !== request.params.id)
      response.json({ success: true })
    })
  }

  router.post('/api/users/friend-request/:id', (request, response) => {
    const user = requireUser(request)
    const other = otherUser(request)
    const asked = friendRequestsOf(world).get(user.id) ?? []
    if (other === user) refuse(400, 'This is your own account.')
    if (friendsOf(world).get(user.id)?.includes(other.id)) refuse(409, 'You are friends already.')
    if (asked.includes(other.id)) refuse(409, 'You have sent a request already.')
    friendRequestsOf(world).set(user.id, [...asked, other.id])
    response.json({ success: true })
  })

  router.post('/api/users/batch', (request, response) => {
    const viewer = requireUser(request)
    const body: unknown = request.body
    const ids: unknown[] = isRecord(body) && Array.isArray(body.userIds) ? body.userIds : []
    const found = ids.flatMap((id) => (typeof id === 'string' ? (world.users.get(id) ?? []) : []))
    response.json(found.map((user) => publicUser(user, viewer)))
  })

  router.get('/api/users/:id', (request, response) => {
    const viewer = requireUser(request)
    response.json(publicUser(otherUser(request), viewer))
  })
}
