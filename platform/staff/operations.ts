import type { Router } from 'express'
import { isRecord } from '../../src/core/records/read-values'
import type { PlatformContext } from '../context'
import { worldPart } from '../world-part'

/** What was answered, by member of staff and token. */
const answersOf = worldPart(() => new Map<string, unknown>())

/** What staff create or book carries a token: with the same one nothing happens twice, and the first answer is given again. */
export function staffOperations(router: Router, { world, requireStaff }: PlatformContext): void {
  const answers = answersOf(world)
  router.use('/api/admin', (request, response, next) => {
    const token = request.get('x-operation-token')
    // Announcements are written by players.
    const isStaff = request.get('x-admin-token') !== undefined
    if (token === undefined || !isStaff || request.method === 'GET') return next()
    const operation = `${requireStaff(request).id} ${token}`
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
