import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import { bearerToken, type PlatformContext } from '../context'
import { worldPart } from '../world-part'

/** What was answered, by member of staff and token. */
const answersOf = worldPart(() => new Map<string, unknown>())

/** What staff create or book carries a token: with the same one nothing happens twice, and the first answer is given again. */
export function staffOperations(router: Router, { world, requireUser }: PlatformContext): void {
  const answers = answersOf(world)
  router.use('/api/admin', (request, response, next) => {
    const token = request.get('x-operation-token')
    if (token === undefined || request.method === 'GET') return next()
    // Announcements come from players of role "admin", who have no staff session.
    const staff = world.staffSessions.read(request.get('x-admin-token') || bearerToken(request))
    const operation = `${staff?.userId ?? requireUser(request).id} ${token}`
    if (answers.has(operation)) {
      const answer = answers.get(operation)
      return response.json(isRecord(answer) ? { ...answer, isRepeated: true } : answer)
    }
    const answerWith = response.json.bind(response)
    response.json = (answer) => {
      if (response.statusCode < 400) answers.set(operation, answer)
      return answerWith(answer)
    }
    next()
  })
}
