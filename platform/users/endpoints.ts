import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { publicUser } from './public-user'

export function users(router: Router, { world, requireUser, refuse }: PlatformContext): void {
  router.post('/api/users/batch', (request, response) => {
    const viewer = requireUser(request)
    const body: unknown = request.body
    const ids: unknown[] = isRecord(body) && Array.isArray(body.userIds) ? body.userIds : []
    const found = ids.flatMap((id) => (typeof id === 'string' ? (world.users.get(id) ?? []) : []))
    response.json(found.map((user) => publicUser(user, viewer)))
  })

  router.get('/api/users/:id', (request, response) => {
    const viewer = requireUser(request)
    const user = world.users.get(request.params.id) ?? refuse(404, 'There is no such player.')
    response.json(publicUser(user, viewer))
  })
}
