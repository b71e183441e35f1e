/*
 * Opens external games for players and moves money on behalf of those games. A start stores a
 * session under a fresh token; debit, credit and end find it again by that token and accept it
 * only from the signed-in player who owns it. A debit takes the stake from the ledger and lists
 * the bet as unpaid, and a credit uses up one listed bet before it pays. The sessions belong to
 * the world, so the staff endpoints read the same ones and call for refunds when a game is deleted
 * or loses its currency.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { readNumber } from '../../src/core/records/read-values'
import { externalGamesOf, openGames, playersView } from '../catalogue/external-games'
import type { PlatformContext } from '../context'
import { centsText, toCents } from '../ledger'
import { bodyCents, bodyField, bodyText } from '../request-fields'
import { type GameSession, isUnderWay, sessionsOf } from './game-sessions'
import { gameHost, gamesBesideClient } from './game-host'
import { isUploaded, uploadedPath } from './packages'

/** For a game that can't pay any more. */
export function giveBetsBack({ world, ledger }: PlatformContext, gameId: string): void {
  for (const session of sessionsOf(world).values()) {
    const sum = session.unpaid.reduce((total, bet) => total + bet, 0)
    // A session that was closed, or has been silent too long, is passed over: its bets count as
    // lost and are not refunded.
    if (session.gameId !== gameId || sum === 0 || !isUnderWay(world, session)) continue
    // Emptying the list makes a second call find a sum of 0, so nothing is refunded twice. With
    // bets of 1000 and 700 cents of which one win used up the 700, 1000 goes back and the
    // session's bets fall from 1700 to 700.
    session.unpaid = []
    session.bets -= sum
    ledger.move(session.userId, sum, { type: 'refund', reference: session.id })
  }
}

export function externalGames(router: Router, { world, ledger, requireUser, refuse }: PlatformContext): void {
  const sessions = sessionsOf(world)
  const newBalance = (userId: string) => ({ newBalance: centsText(ledger.balanceOf(userId)) })
  /** Only a game with a currency of its own moves money. A bet keeps to its limits, and needs a game that is still offered. */
  const requireCurrency = ({ gameId }: GameSession, bet?: number): void => {
    // Looked up anew for each call, so a game deleted in the meantime is undefined here and gets
    // the same 403 as one without a currency.
    const game = externalGamesOf(world).find(({ id }) => id === gameId)
    if (game?.hasInGameCurrency !== true) return refuse(403, 'This game does not move money.')
    // A credit passes no bet and stops here, which lets a game that was switched off still pay for
    // bets it took earlier.
    if (bet === undefined) return
    if (game.status !== 'active') refuse(403, 'This game takes no more bets.')
    const { minBet, maxBet } = game
    // The limits are stored as texts in whole currency, such as "0.50", while the bet is in cents;
    // both limits are themselves allowed.
    if (bet < toCents(Number(minBet)) || bet > toCents(Number(maxBet))) refuse(400, `A bet is between ${minBet} and ${maxBet}.`)
  }
  const openSession = (request: Request): GameSession => {
    const { id } = requireUser(request)
    const session = sessions.get(bodyText(request, 'sessionToken'))
    // Another player's token gets the same answer as an unknown one.
    if (session?.userId !== id) return refuse(404, 'There is no such game session.')
    if (!isUnderWay(world, session)) refuse(409, 'This game session has ended.', 'SESSION_CLOSED')
    // Restarts the allowed silence, even if the call is refused further on.
    session.calledAt = world.clock.now()
    return session
  }

  router.use('/hosted-games', gamesBesideClient)

  router.post('/api/external-games/session/debit', (request, response) => {
    const session = openSession(request)
    const { id, userId } = session
    const bet = bodyCents(request, 'amount')
    requireCurrency(session, bet)
    // Comes before the two lines below: should the move throw, no bet is listed that a win could
    // use up.
    ledger.move(userId, -bet, { type: 'stake', reference: id })
    session.bets += bet
    session.unpaid.push(bet)
    response.json(newBalance(userId))
  })

  router.post('/api/external-games/session/credit', (request, response) => {
    const session = openSession(request)
    const { id, userId } = session
    const win = bodyCents(request, 'amount')
    requireCurrency(session)
    // Anybody can send this request. Whether the bet was really won can't be judged here.
    if (session.unpaid.pop() === undefined) refuse(409, 'There is no bet that this win belongs to.')
    // By now the newest unpaid bet has left the list, so a second win for a single bet is refused
    // with 409.
    ledger.move(userId, win, { type: 'win', reference: id })
    session.wins += win
    response.json(newBalance(userId))
  })

  router.post('/api/external-games/session/end', (request, response) => {
    const session = openSession(request)
    session.isOpen = false
    session.unpaid = []
    // A score that can't be read as a number becomes null, which the staff's average leaves out.
    session.score = readNumber(bodyField(request, 'score')) ?? null
    response.json(newBalance(session.userId))
  })

  router.post('/api/external-games/:slug/start', async (request, response) => {
    const { id, username, profilePicture } = requireUser(request)
    const game =
      openGames(externalGamesOf(world)).find(({ slug }) => slug === request.params.slug) ??
      refuse(404, 'This game is not available.')
    const hosted = async (path: string) => `${await gameHost(world, `http://${request.get('host')}`)}${path}`
    // An uploaded ZIP with the id "eg-1" opens at /uploaded/eg-1/index.html on the game host.
    // Other games open at their own address, or at the workshop when they have none.
    const gameUrl = isUploaded(game) ? await hosted(uploadedPath(game)) : game.externalUrl || (await hosted('/workshop/'))
    // One open session for each player and game: unpaid bets of the earlier one are lost. Nothing
    // is awaited from here until the new session is stored, so two starts at once can't both stay
    // open.
    for (const earlier of sessions.values()) if (earlier.userId === id && earlier.gameId === game.id) earlier.isOpen = false
    const sessionToken = randomUUID()
    const calledAt = world.clock.now()
    const counts = { bets: 0, wins: 0, unpaid: [], score: null }
    const opened = { id: randomUUID(), userId: id, gameId: game.id, gameName: game.nameEn, isOpen: true }
    sessions.set(sessionToken, { ...opened, startedAt: calledAt, calledAt, ...counts })
    game.playCount += 1
    const player = { id, username, balance: centsText(ledger.balanceOf(id)), language: 'en', avatarUrl: profilePicture ?? '' }
    response.json({ sessionToken, player, game: playersView(game), gameUrl })
  })
}
