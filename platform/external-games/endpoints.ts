import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { externalGamesOf } from '../catalogue/external-games'
import type { PlatformContext } from '../context'
import { centsText } from '../ledger'
import { bodyCents, bodyText } from '../request-fields'
import { worldPart } from '../world-part'
import { gameHost, gamesBesideClient } from './game-host'

interface GameSession {
  id: string
  userId: string
  isOpen: boolean
}

/** By their tokens. */
const sessionsOf = worldPart(() => new Map<string, GameSession>())

export function externalGames(router: Router, { world, ledger, requireUser, refuse }: PlatformContext): void {
  const sessions = sessionsOf(world)
  const newBalance = (userId: string) => ({ newBalance: centsText(ledger.balanceOf(userId)) })
  const openSession = (request: Request): GameSession => {
    const { id } = requireUser(request)
    const session = sessions.get(bodyText(request, 'sessionToken'))
    if (session?.userId !== id) return refuse(404, 'There is no such game session.')
    return session.isOpen ? session : refuse(409, 'This game session has ended.', 'SESSION_CLOSED')
  }

  router.use('/hosted-games', gamesBesideClient)

  router.post('/api/external-games/session/debit', (request, response) => {
    const { id, userId } = openSession(request)
    ledger.move(userId, -bodyCents(request, 'amount'), { type: 'stake', reference: id })
    response.json(newBalance(userId))
  })

  router.post('/api/external-games/session/credit', (request, response) => {
    const { id, userId } = openSession(request)
    ledger.move(userId, bodyCents(request, 'amount'), { type: 'win', reference: id })
    response.json(newBalance(userId))
  })

  router.post('/api/external-games/session/end', (request, response) => {
    const session = openSession(request)
    session.isOpen = false
    response.json(newBalance(session.userId))
  })

  router.post('/api/external-games/:slug/start', async (request, response) => {
    const { id, username, profilePicture } = requireUser(request)
    const game = externalGamesOf(world).find(({ slug }) => slug === request.params.slug) ?? refuse(404, 'This game is not available.')
    const gameUrl = game.externalUrl || `${await gameHost(world, `http://${request.get('host')}`)}/workshop/`
    const sessionToken = randomUUID()
    sessions.set(sessionToken, { id: randomUUID(), userId: id, isOpen: true })
    game.playCount += 1
    const player = { id, username, balance: centsText(ledger.balanceOf(id)), language: 'en', avatarUrl: profilePicture ?? '' }
    response.json({ sessionToken, player, game, gameUrl })
  })
}
