import { randomUUID } from 'node:crypto'
import type { Request, Response, Router } from 'express'
import { type PlatformContext, setSessionCookie } from '../context'
import { escapeHtml, plainPage } from '../html'
import { findByIdentifier } from '../identifiers'
import { makePassword } from '../passwords'
import { registerUser } from '../register'
import { bodyText, queryText, readCookie } from '../request-fields'
import { countReferral } from '../rewards/referrals'
import { needsCodeAfter } from '../settings/code-rules'
import { isOffered } from '../settings/social-providers'
import type { UserRecord } from '../user-record'
import { requireGoodStanding } from '../users/standing'
import { worldPart } from '../world-part'
import { answerCodeNeeded } from './challenges'

const BROWSER_COOKIE = 'jebo_oauth'

/** The stand-in for Google's identity token is this text, followed by an e-mail address. */
const NATIVE_TOKEN = /^stand-in:(\S+@\S+)$/

interface Attempt {
  platform: string
  redirect: string
  isPopup: boolean
  /** Whose invitation the player follows. */
  referralCode: string
  /** The browser that began it, and the only one that may end it. */
  browser: string
}

const socialOf = worldPart(() => ({
  /** By the state that the provider hands back. */
  attempts: new Map<string, Attempt>(),
  /** By the code that the client exchanges. */
  grants: new Map<string, Attempt & { email: string }>(),
}))

function providerPage(platform: string, state: string, asksAgain: boolean): string {
  const name = escapeHtml(platform)
  return plainPage(
    `Sign in with ${platform}`,
    `<p>This page stands in for the provider's own.${asksAgain ? ' It asks for your consent again.' : ''}</p>
<form action="/provider/answer">
<input type="hidden" name="state" value="${escapeHtml(state)}">
<label for="email">Your e-mail address at ${name}</label>
<input id="email" name="email" type="email" value="rana.${name}@example.com" required>
<button name="answer" value="allow">Allow</button>
<button name="answer" value="access_denied" formnovalidate>Deny</button>
<button name="answer" value="invalid_scope" formnovalidate>Fail with a scope error</button>
</form>`,
  )
}

function browserOf(request: Request, response: Response): string {
  const browser = readCookie(request, BROWSER_COOKIE) ?? randomUUID()
  response.cookie(BROWSER_COOKIE, browser, { httpOnly: true, sameSite: 'lax' })
  return browser
}

export function social(router: Router, context: PlatformContext): void {
  const { world, refuse } = context
  const { attempts, grants } = socialOf(world)

  function enter(email: string, referralCode: string): { user: UserRecord; isNew: boolean } {
    const known = findByIdentifier(world, 'email', email)
    if (known !== undefined) return { user: known, isNew: false }
    const user = registerUser(world, makePassword(), { email, emailVerified: true }, referralCode || undefined)
    countReferral(world, user, referralCode)
    return { user, isNew: true }
  }

  function signIn(response: Response, provider: string, email: string, redirect: string, referralCode: string): void {
    // Staff may have switched it off while the player was there.
    if (!isOffered(world, provider)) refuse(403, 'This way to sign in is switched off.')
    const { user, isNew } = enter(email, referralCode)
    if (needsCodeAfter(world, provider)) return answerCodeNeeded(context, response, user, ['email'], { redirect, isNew })
    requireGoodStanding(world, user)
    const token = world.sessions.start(user.id)
    setSessionCookie(response, token)
    response.json({ token, redirect, isNew })
  }

  router.get('/api/auth/social/:name', (request, response) => {
    const platform = request.params.name
    if (!isOffered(world, platform)) return refuse(404, 'This provider is not offered.')
    const state = randomUUID()
    attempts.set(state, {
      platform,
      redirect: queryText(request, 'redirect') || '/',
      isPopup: queryText(request, 'popup') === '1',
      referralCode: queryText(request, 'referralCode'),
      browser: browserOf(request, response),
    })
    const consent = queryText(request, 'force_consent') === '1' ? '&consent=again' : ''
    response.json({ url: `${request.protocol}://${request.get('host')}/provider?state=${state}${consent}` })
  })

  router.get('/provider', (request, response) => {
    const state = queryText(request, 'state')
    const attempt = attempts.get(state) ?? refuse(404, 'This sign-in has ended.')
    response.send(providerPage(attempt.platform, state, queryText(request, 'consent') === 'again'))
  })

  router.get('/provider/answer', (request, response) => {
    const state = queryText(request, 'state')
    const attempt = attempts.get(state) ?? refuse(404, 'This sign-in has ended.')
    attempts.delete(state)
    const answer = queryText(request, 'answer')
    const outcome = new URLSearchParams({ platform: attempt.platform })
    if (attempt.isPopup) outcome.set('popup', '1')
    if (answer === 'allow') {
      const code = randomUUID()
      grants.set(code, { ...attempt, email: queryText(request, 'email') })
      outcome.set('code', code)
    } else {
      outcome.set('error', answer)
    }
    response.redirect(`/auth/callback?${outcome}`)
  })

  router.post('/api/auth/social/exchange', (request, response) => {
    const code = bodyText(request, 'code')
    const grant = grants.get(code)
    if (grant === undefined || grant.browser !== readCookie(request, BROWSER_COOKIE)) {
      return refuse(400, 'This code is not valid here.')
    }
    grants.delete(code)
    signIn(response, grant.platform, grant.email, grant.redirect, grant.referralCode)
  })

  router.get('/api/auth/social/google/native/config', (_request, response) => {
    response.json({ clientId: 'stand-in-client', loginMode: 'sdk-only' })
  })

  router.post('/api/auth/social/google/native/exchange', (request, response) => {
    const email = NATIVE_TOKEN.exec(bodyText(request, 'idToken'))?.[1]
    if (email === undefined) return refuse(400, 'Google does not know this token.')
    signIn(response, 'google', email, '/', bodyText(request, 'referralCode'))
  })
}
