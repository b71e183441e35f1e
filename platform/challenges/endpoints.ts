/*
 * Connects the challenge routes with the world's challenges, supports and rooms, and starts the
 * services that work alongside them. Reading routes mostly accept visitors, whose user id is
 * empty, while routes that change something call requireUser first. The handlers read the request
 * and check who may see what; the rules on seats, stakes and status stay in Challenges, whose
 * refusals become the answer. Challenges leave through listed in the lists and through whole when
 * a single one is sent.
 */
import type { Request, Router } from 'express'
import { numberOf } from '../../src/core/records/read-values'
import { takesChallenges } from '../catalogue/games'
import { type PlatformContext, readSession } from '../context'
import { followsOf } from '../friends/relations'
import { bodyCents, bodyField, bodyText, queryText } from '../request-fields'
import { announceChallenges } from './announce'
import { type Challenge, isSeated, ratingOf } from './challenge'
import { challengeSettingsOf, settingsFor } from './challenge-settings'
import { readWish } from './challenge-wish'
import { challengesOf } from './challenges'
import { keepCompany } from './company'
import { keepMatchesLively, turnLobby } from './lively'
import { notifyAbsentPlayers } from './match-news'
import { challengeReportsOf } from './reports'
import { openRooms } from './room-actions'
import { roomsOf } from './rooms'
import { seedChallenges } from './seeds'
import { supportsOf } from './supports'
import { relayVoice } from './voice'

export function challenges(router: Router, context: PlatformContext): void {
  const { world, hub, requireUser, refuse } = context
  const tables = challengesOf(world)
  const supports = supportsOf(world)
  const rooms = roomsOf(world)
  const { listed, whole } = challengeReportsOf(world)
  seedChallenges(world)
  openRooms(world, hub)
  announceChallenges(context)
  notifyAbsentPlayers(context)
  // Listens for events from here on, so it does not react to challenges created before this call.
  keepCompany(world)
  keepMatchesLively(world)
  relayVoice(world, hub)
  supports.listen((challenge) => rooms.tell(challenge, { type: 'support_added' }))

  /** Empty for a visitor: the lists are there for everybody. */
  const viewer = (request: Request): string => readSession(world, request, true)?.userId ?? ''
  // Filters first and turns only the remaining challenges into their listed form, the latest
  // createdAt on top.
  const newestFirst = (isMeant: (challenge: Challenge) => boolean) =>
    [...tables.all.values()]
      .filter(isMeant)
      .toSorted((one, other) => other.createdAt - one.createdAt)
      .map(listed)
  // An unknown id is refused with 404 by find. For a private challenge a visitor gets 401, since
  // signing in may help, and a signed-in user who is not involved gets 403.
  const findVisible = (request: Request<{ id: string }>): Challenge => {
    const challenge = tables.find(request.params.id)
    if (tables.isVisible(challenge, viewer(request))) return challenge
    return viewer(request) === '' ? refuse(401, 'Please sign in.') : refuse(403, 'This challenge is private.')
  }

  router.get('/api/challenges', (request, response) => {
    const user = requireUser(request)
    const status = queryText(request, 'status')
    // The status "pending" is no status of a challenge but a question of its own: it finds
    // invitations, where the user has no seat yet. Other values select among the challenges in
    // which the user is seated, and an empty one takes them all.
    const isAsked = (challenge: Challenge) => {
      // Those that wait for the user's answer.
      if (status === 'pending')
        return challenge.status === 'waiting' && challenge.invited === user.id && !isSeated(challenge, user.id)
      return isSeated(challenge, user.id) && (status === '' || challenge.status === status)
    }
    response.json(newestFirst(isAsked))
  })

  // This route and the other fixed paths below must be registered before /api/challenges/:id,
  // because Express tries routes in order and would take "my" for an id.
  router.get('/api/challenges/my', (request, response) => {
    const userId = viewer(request)
    response.json(newestFirst((challenge) => isSeated(challenge, userId)))
  })

  router.get('/api/challenges/available', (request, response) => {
    const userId = viewer(request)
    // Runs before the list is put together, so that what it changes already shows in this answer.
    turnLobby(world)
    // Players still find their own waiting challenge here when its game takes no new ones, and so
    // can withdraw from it.
    const isOffered = (challenge: Challenge) => isSeated(challenge, userId) || takesChallenges(world, challenge.gameType)
    response.json(
      newestFirst((challenge) => challenge.status === 'waiting' && tables.isOpenTo(challenge, userId) && isOffered(challenge)),
    )
  })

  router.get('/api/challenges/public', (_request, response) => {
    response.json(newestFirst(({ status, visibility }) => status === 'active' && visibility === 'public'))
  })

  router.get('/api/challenges/zep9-solo-config', (_request, response) => {
    response.json(challengeSettingsOf(world).solo)
  })

  router.get('/api/challenge-config/:gameType', (request, response) => {
    response.json(settingsFor(world, request.params.gameType))
  })

  router.get('/api/challenges/:id', (request, response) => {
    response.json(whole(findVisible(request)))
  })

  router.post('/api/challenges', (request, response) => {
    const { id } = requireUser(request)
    // The wish is read before create runs, so a body that is refused neither takes a seat nor
    // holds a stake.
    response.json(whole(tables.create(id, readWish(world, id, request.body))))
  })

  router.post('/api/challenges/:id/join', (request, response) => {
    const { id } = requireUser(request)
    // Checked here and not in join itself, so it binds requests only: the platform's own people
    // join through Challenges directly and can still fill a table.
    if (!takesChallenges(world, tables.find(request.params.id).gameType)) refuse(409, 'This game is closed at the moment.')
    response.json(whole(tables.join(id, request.params.id)))
  })

  router.post('/api/challenges/:id/withdraw', (request, response) => {
    // What this does depends on the state: the creator of a waiting challenge cancels it, another
    // player frees a seat, and in a running match it means giving up.
    tables.withdraw(requireUser(request).id, request.params.id)
    response.json({ success: true })
  })

  router.get('/api/challenges/:id/odds', (request, response) => {
    response.json(supports.odds(findVisible(request)))
  })

  router.get('/api/challenges/:id/supports', (request, response) => {
    response.json(supports.listed(findVisible(request)))
  })

  router.post('/api/challenges/:id/support', (request, response) => {
    const user = requireUser(request)
    // A missing or unknown mode counts as instant.
    const mode = bodyText(request, 'mode') === 'wait_for_match' ? 'wait_for_match' : 'instant'
    // findVisible comes first among the arguments, so a private challenge is refused to outsiders
    // before any bet is placed. The amount is passed on in cents.
    supports.add(findVisible(request), user.id, bodyText(request, 'playerId'), bodyCents(request, 'amount'), mode)
    response.json({ success: true })
  })

  router.get('/api/user/rating', (request, response) => {
    const user = world.users.get(viewer(request))
    // A visitor gets null and not an error, so the client can ask before anybody has signed in.
    response.json(user ? ratingOf(user) : null)
  })

  router.get('/api/challenger-follows', (request, response) => {
    response.json([...followsOf(world, viewer(request))].map((followedId) => ({ followedId })))
  })

  router.post('/api/challenger-follows', (request, response) => {
    const { id } = requireUser(request)
    const followedId = bodyText(request, 'followedId')
    // An unknown id is turned away before it can get into the user's follows.
    if (!world.users.has(followedId)) refuse(404, 'There is no such player.')
    if (followedId === id) refuse(400, 'You cannot follow yourself.')
    followsOf(world, id).add(followedId)
    response.json({ success: true })
  })

  router.delete('/api/challenger-follows/:id', (request, response) => {
    followsOf(world, requireUser(request).id).delete(request.params.id)
    response.json({ success: true })
  })

  router.post('/api/challenge-points', (request, response) => {
    requireUser(request)
    const challenge = tables.find(bodyText(request, 'challengeId'))
    const points = numberOf(bodyField(request, 'pointsAmount'))
    if (!isSeated(challenge, bodyText(request, 'targetPlayerId'))) refuse(400, 'Points go to players of this match.')
    // Both ends are allowed: 1 and 1000 pass, while 0, 1.5 and 1001 are refused.
    if (!Number.isInteger(points) || points < 1 || points > 1000) refuse(400, 'Add 1 to 1000 points.')
    response.json({ success: true })
  })
}
