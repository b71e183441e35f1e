/*
 * Notes which device uses each session and who tried to sign in, and serves both lists to the user
 * they belong to. A middleware on /api records the user agent, address and time of requests with a
 * live session, and takes the first sight of a session for a successful sign-in. Failed sign-ins
 * are noted by handlers on the login routes, which wait for the status of the answer. The
 * middleware and these handlers pass the request on, so they have to be registered before the
 * routes that answer it.
 */
import { randomUUID } from 'node:crypto'
import type { Request, Router } from 'express'
import { type PlatformContext, readSession } from '../context'
import { findByIdentifier, identifierFields } from '../identifiers'
import { bodyText } from '../request-fields'
import type { World } from '../world'
import { worldPart } from '../world-part'

interface Device {
  userAgent: string
  ipAddress: string
  lastActiveAt: number
}

/**
 * An attempt happens once, so it carries a fixed createdAt in place of the lastActiveAt that moves
 * on with each request.
 */
interface SignInAttempt extends Omit<Device, 'lastActiveAt'> {
  id: string
  userId: string
  status: 'success' | 'failed'
  createdAt: number
}

const HOUR = 3_600_000
const PHONE = 'Mozilla/5.0 (Linux; Android 15; Pixel 8) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/141.0 Mobile Safari/537.36'
const LAPTOP = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 15_6) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.6 Safari/605.1.15'

/** What the player did before the platform started: hours ago, from where, how it ended. */
const earlier = [
  [3, PHONE, '94.249.16.203', 'success'],
  [26, LAPTOP, '94.249.16.203', 'success'],
  [27, LAPTOP, '94.249.16.203', 'failed'],
  [75, PHONE, '176.29.80.11', 'success'],
  [190, '', '', 'failed'],
] as const

/** From where each session was last used, and who tried to sign in, newest first. */
const devicesOf = worldPart((world) => ({
  devices: new Map<string, Device>(),
  attempts: earlier.map(([hours, userAgent, ipAddress, status], index): SignInAttempt => {
    // The hours count back from the world's clock: 26 hours are 26 × 3 600 000 = 93 600 000 ms
    // ago. The rows run from newest to oldest already, which is the order addAttempt keeps by
    // putting new ones in front.
    return { id: `attempt-${index + 1}`, userId: 'u-101', userAgent, ipAddress, status, createdAt: world.clock.now() - hours * HOUR }
  }),
  /** Whose other devices are there already. */
  joined: new Set<string>(),
}))

/**
 * The first match wins, so the order matters: an Android user agent also says Linux, and an iPhone
 * one also says Mac.
 */
const systems = [/Android/, /iPhone/, /iPad/, /Windows/, /Mac/, /Linux/]
/**
 * Edge also names Chrome, and Chrome also names Safari, so the more special name stands first.
 * PHONE becomes "Chrome on Android" and LAPTOP "Safari on Mac".
 */
const browsers = [/Firefox/, /Edg/, /Chrome/, /Safari/]
const firstIn = (text: string, names: RegExp[]) => names.find((name) => name.test(text))?.source
/**
 * A part that matches nothing is dropped together with the "on", and an empty user agent gives an
 * empty text.
 */
const deviceInfo = (userAgent: string) =>
  [firstIn(userAgent, browsers), firstIn(userAgent, systems)].filter(Boolean).join(' on ').replace('Edg ', 'Edge ')

/** The player's phone and laptop are signed in too, from the first look at the list on. */
function addOtherDevices(world: World, userId: string): void {
  const { devices, joined } = devicesOf(world)
  if (userId !== 'u-101' || joined.has(userId)) return
  // Without this mark each look at the list would start two more sessions, and those the player
  // has ended would seem to come back.
  joined.add(userId)
  for (const [hours, userAgent, ipAddress] of earlier.slice(0, 2)) {
    const session = world.sessions.read(world.sessions.start(userId))
    // Devices go by session id, which is why the session just started is read back first.
    if (session !== null) devices.set(session.id, { userAgent, ipAddress, lastActiveAt: world.clock.now() - hours * HOUR })
  }
}

export function devices(router: Router, { world, clock, requireUser, refuse }: PlatformContext): void {
  const known = devicesOf(world)
  const origin = (request: Request) => ({ userAgent: request.get('User-Agent') ?? '', ipAddress: request.ip ?? '' })
  const addAttempt = (request: Request, userId: string, status: SignInAttempt['status']) => {
    known.attempts.unshift({ id: randomUUID(), userId, status, createdAt: clock.now(), ...origin(request) })
  }

  router.use('/api', (request, _response, next) => {
    const session = readSession(world, request, false)
    const user = world.users.get(session?.userId ?? '')
    if (session !== null && user !== undefined) {
      user.isOnline = true
      // This check has to come before the set below, or no session would ever look new.
      if (!known.devices.has(session.id)) addAttempt(request, user.id, 'success')
      known.devices.set(session.id, { ...origin(request), lastActiveAt: clock.now() })
    }
    next()
  })

  for (const { type, field } of identifierFields) {
    router.post(`/api/auth/login-by-${type}`, (request, response, next) => {
      const user = findByIdentifier(world, field, bodyText(request, field))
      // The outcome is known only when a later handler has answered, so the attempt is noted on
      // finish. A name that matches no user is not noted, as there is nobody whose history could
      // show it.
      response.on('finish', () => {
        if (user !== undefined && response.statusCode === 401) addAttempt(request, user.id, 'failed')
      })
      next()
    })
  }

  router.get('/api/user/sessions', (request, response) => {
    const { id: userId } = requireUser(request)
    const current = readSession(world, request, true)?.id
    addOtherDevices(world, userId)
    const list = world.sessions.of(userId).map(({ id, createdAt }) => {
      // A session without a noted device shows empty texts, and its start as the last activity.
      const { userAgent = '', ipAddress = '', lastActiveAt = createdAt } = known.devices.get(id) ?? {}
      return { id, deviceInfo: deviceInfo(userAgent), ipAddress, lastActiveAt: new Date(lastActiveAt).toISOString(), isCurrent: id === current }
    })
    // Brings the current session to the front. The sort is stable, so the others keep their order.
    response.json(list.sort((one, other) => Number(other.isCurrent) - Number(one.isCurrent)))
  })

  router.post('/api/user/sessions/revoke-all', (request, response) => {
    const { id: userId } = requireUser(request)
    const current = readSession(world, request, false)?.id
    for (const { id } of world.sessions.of(userId)) if (id !== current) world.sessions.end(id)
    response.json({ success: true })
  })

  router.post('/api/user/sessions/:id/revoke', (request, response) => {
    const own = world.sessions.of(requireUser(request).id)
    // Only the user's own sessions are searched, so the id of somebody else's session gets the
    // same 404 as one that has ended.
    const session = own.find(({ id }) => id === request.params.id) ?? refuse(404, 'This session has ended already.')
    world.sessions.end(session.id)
    response.json({ success: true })
  })

  router.get('/api/user/login-history', (request, response) => {
    const { id: userId } = requireUser(request)
    const own = known.attempts.filter((attempt) => attempt.userId === userId)
    response.json(own.map(({ createdAt, ...attempt }) => ({ ...attempt, createdAt: new Date(createdAt).toISOString() })))
  })
}
