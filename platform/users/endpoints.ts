/*
 * Looks up players for other signed-in players, many at once or one by id. Both routes pass the
 * record through publicUser with the viewer, so the raw record never leaves here.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyField } from '../request-fields'
import { publicUser } from './public-user'

export function users(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  router.post('/api/users/batch', (request, response) => {
    const viewer = requireUser(request)
    const userIds = bodyField(request, 'userIds')
    const ids: unknown[] = Array.isArray(userIds) ? userIds : []
    // An id that is unknown or not a string adds an empty list and so vanishes from the answer,
    // which can be shorter than the request.
    const found = ids.flatMap((id) => (typeof id === 'string' ? (world.users.get(id) ?? []) : []))
    response.json(found.map((user) => publicUser(user, viewer)))
  })

  router.get('/api/users/:id', (request, response) => {
    const viewer = requireUser(request)
    const user = world.users.get(request.params.id) ?? refuse(404, 'There is no such player.')
    response.json(publicUser(user, viewer))
  })
}
