/*
 * Puts the world's matchmaking behind HTTP routes for searching, inviting, answering and asking
 * for the status. Whoever calls gets the outcome in the response, while the hub carries frames to
 * the players concerned. Apart from the list of games, the routes act for the user that
 * requireUser finds.
 */
import type { Router } from 'express'
import type { PlatformContext } from '../context'
import { bodyText } from '../request-fields'
import { matchmakingOf } from './matchmaking'

export function matchmaking(router: Router, { world, hub, requireUser }: PlatformContext): void {
  const pairing = matchmakingOf(world)
  // Has to come before the first request: until then the frames of the pairing go nowhere.
  pairing.open((userId, frame) => hub.send(userId, frame))

  router.get('/api/games/available', (_request, response) => {
    response.json(pairing.available().map(({ id, name }) => ({ id, name })))
  })

  router.get('/api/games/matchmaking/status', (request, response) => {
    response.json(pairing.statusOf(requireUser(request).id))
  })

  router.delete('/api/games/matchmaking/cancel', (request, response) => {
    // Succeeds for somebody who wasn't queued too; then no frame is sent.
    pairing.cancel(requireUser(request).id)
    response.json({ success: true })
  })

  router.post('/api/games/:gameId/matchmaking/random', (request, response) => {
    // Null means queued: the match follows later as a "match_found" frame.
    const match = pairing.search(requireUser(request).id, request.params.gameId)
    response.json(match === null ? { matched: false } : { matched: true, match })
  })

  router.post('/api/games/:gameId/matchmaking/friend', (request, response) => {
    pairing.invite(requireUser(request).id, request.params.gameId, bodyText(request, 'friendAccountId').trim())
    response.json({ success: true })
  })

  // Both answers share one handler, and the last word of the path decides which is given.
  for (const [action, accepted] of [['accept', true], ['decline', false]] as const) {
    router.post(`/api/games/matches/:id/${action}`, (request, response) => {
      pairing.answer(requireUser(request).id, request.params.id, accepted)
      response.json({ success: true })
    })
  }
}
