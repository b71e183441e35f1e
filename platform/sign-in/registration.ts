import type { Router } from 'express'
import { bearerToken, type PlatformContext, setSessionCookie } from '../context'
import { findByIdentifier, identifierFields, plainIdentifier } from '../identifiers'
import { makePassword, SHORTEST_PASSWORD, TOO_SHORT } from '../passwords'
import { registerUser } from '../register'
import { bodyText } from '../request-fields'
import { countReferral } from '../rewards/referrals'
import { isOpenWay, withCodes } from '../settings/code-rules'
import { answerCodeNeeded, answerSignedIn } from './challenges'
import type { UserRecord } from '../user-record'
import type { World } from '../world'

const SHORTEST_NICKNAME = 3
const LONGEST_NICKNAME = 24

/** Stands for whatever makes a real platform refuse: try "blocked@example.com" or a number that begins with 999. */
const BLOCKED = /^(blocked|\+?999)/i

/** Whoever goes by one of these could ask others for money in the platform's name. */
export const OFFICIAL = /admin|support|jebo/i

/** Why nobody could have that nickname. */
function nicknameProblem(nickname: string): string | undefined {
  const { length } = nickname.trim()
  if (OFFICIAL.test(nickname)) return 'This name is kept for the platform.'
  if (length < SHORTEST_NICKNAME) return `A nickname needs at least ${SHORTEST_NICKNAME} characters.`
  return length > LONGEST_NICKNAME ? `A nickname has at most ${LONGEST_NICKNAME} characters.` : undefined
}

/** Nobody can go by a name that others know somebody else by. */
function isTaken(world: World, nickname: string, ownId?: string): boolean {
  const wanted = nickname.trim().toLowerCase()
  const isKnownSo = ({ id, ...user }: UserRecord) =>
    id !== ownId && [user.nickname, user.username].some((name) => name?.toLowerCase() === wanted)
  return world.findUser(isKnownSo) !== undefined
}

export function registration(router: Router, context: PlatformContext): void {
  const { world, requireUser, refuse } = context

  // The new account is signed in by the client once its credentials are saved, so no cookie is set here.
  router.post('/api/auth/one-click-register', (request, response) => {
    if (!world.settings.signIn.oneClickEnabled) return refuse(403, 'Quick registration is switched off.')
    const password = makePassword()
    const referralCode = bodyText(request, 'referralCode')
    const user = registerUser(world, password, {}, referralCode || undefined)
    countReferral(world, user, referralCode)
    const credentials = { accountId: user.accountId, password }
    response.json({ user, token: world.sessions.start(user.id), credentials })
  })

  router.post('/api/auth/create-from-identifier', (request, response) => {
    const identifier = bodyText(request, 'identifier').trim()
    const password = bodyText(request, 'password')
    const field = identifierFields.find(({ type }) => type === bodyText(request, 'type'))?.field
    if (field === undefined || identifier === '') return refuse(400, 'Something is missing.')
    if (password.length < SHORTEST_PASSWORD) return refuse(400, TOO_SHORT)
    if (!isOpenWay(world, bodyText(request, 'type'))) return refuse(403, 'This way to register is switched off.')
    if (BLOCKED.test(identifier)) return refuse(403, 'No account can be created from here.', 'AUTO_CREATE_BLOCKED')
    if (findByIdentifier(world, field, identifier)) return refuse(409, 'This account exists already.')
    const referralCode = bodyText(request, 'referralCode')
    const user = registerUser(world, password, { [field]: plainIdentifier(field, identifier) }, referralCode || undefined)
    countReferral(world, user, referralCode)
    const [channel] = withCodes(world, field === 'accountId' ? [] : [field])
    if (channel === undefined) answerSignedIn(context, response, user)
    else answerCodeNeeded(context, response, user, [channel])
  })

  router.get('/api/user/check-nickname/:nickname', (request, response) => {
    const { nickname } = request.params
    const error = nicknameProblem(nickname)
    response.json({ available: error === undefined && !isTaken(world, nickname), error })
  })

  router.post('/api/user/nickname', (request, response) => {
    const user = requireUser(request)
    const nickname = bodyText(request, 'nickname').trim()
    const problem = nicknameProblem(nickname)
    if (problem !== undefined) return refuse(400, problem)
    if (isTaken(world, nickname, user.id)) return refuse(409, 'This nickname is not available.')
    user.nickname = nickname
    setSessionCookie(response, bearerToken(request))
    response.json(user)
  })
}
