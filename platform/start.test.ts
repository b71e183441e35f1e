/*
 * Tests a running platform from outside, over HTTP and a WebSocket, and reaches inside for what a
 * client cannot do: read sent codes, move the clock or the ledger, cause faults. Each test starts
 * with its own platform and a small client folder on disk, and both are gone afterwards. Most
 * sign-in tests chain requests: the token, cookie or challenge from one answer goes into the next,
 * so their order matters.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { type Platform, startPlatform } from './start'
import { twoFactorCode } from './totp'

const client = mkdtempSync(join(tmpdir(), 'client-'))
let platform: Platform

beforeEach(async () => {
  // Recursive also because the client folder itself is missing from the second test on:
  // `afterEach` removes it.
  mkdirSync(join(client, 'icons'), { recursive: true })
  writeFileSync(join(client, 'index.html'), 'the entry page')
  writeFileSync(join(client, 'icons', 'logo.svg'), '<svg/>')
  mkdirSync(join(client, 'downloads'), { recursive: true })
  writeFileSync(join(client, 'downloads', 'index.html'), 'the download page')
  platform = await startPlatform({ client })
})

afterEach(async () => {
  await platform.close()
  rmSync(client, { recursive: true })
})

function get(path: string, headers: Record<string, string> = {}): Promise<Response> {
  // Redirects are not followed, so that a test can read the Location header itself.
  return fetch(platform.url + path, { headers, redirect: 'manual' })
}

async function post(path: string, body: object, headers: Record<string, string> = {}) {
  const response = await fetch(platform.url + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  })
  // Parses any answer as JSON, so a route that answers with an empty body or HTML makes this
  // throw.
  return { status: response.status, headers: response.headers, body: JSON.parse(await response.text()) }
}

/**
 * The first step only: accounts that need a code get a `challengeToken` here instead of a `token`.
 */
function signIn(name: keyof Platform['accounts']) {
  const { accountId, password } = platform.accounts[name]
  return post('/api/auth/login-by-account', { accountId, password })
}

const bearer = (token: string) => ({ Authorization: `Bearer ${token}` })
/**
 * Keeps the name and value and drops the attributes: "sid=abc; Path=/; HttpOnly" becomes
 * "sid=abc".
 */
const cookie = (headers: Headers) => ({ Cookie: (headers.get('set-cookie') ?? '').split(';')[0] ?? '' })

test('an unchanged user is answered with 304, also when the browser asks for no cached answer', async () => {
  const { token } = (await signIn('player')).body
  const first = await get('/api/auth/me', bearer(token))
  expect(await first.json()).toMatchObject({ username: 'omar_nasser', balance: 248.5 })
  // Express's usual freshness check answers in full when a request says no-cache; this pins that
  // the route still answers 304.
  const headers = { ...bearer(token), 'If-None-Match': first.headers.get('ETag') ?? '', 'Cache-Control': 'no-cache' }
  expect((await get('/api/auth/me', headers)).status).toBe(304)
  // The balance is part of the answer, so the old ETag must no longer match.
  platform.ledger.move(platform.accounts.player.userId, -100, { type: 'stake', reference: 'match-1' })
  expect((await get('/api/auth/me', headers)).status).toBe(200)
})

test('the cookie alone reads, but does not write', async () => {
  const signedIn = await signIn('player')
  const withCookie = cookie(signedIn.headers)
  expect((await get('/api/auth/me', withCookie)).status).toBe(200)
  expect((await post('/api/user/nickname', { nickname: 'Falcon' }, withCookie)).status).toBe(401)
  // The same change with the token succeeds, which shows that the 401 above was about the cookie
  // and not the nickname.
  expect((await post('/api/user/nickname', { nickname: 'Falcon' }, bearer(signedIn.body.token))).status).toBe(200)
})

test('a renewed token leaves the old one valid until its end, and signing out ends both', async () => {
  // In seconds, while the clock below advances in milliseconds: 61_000 is one second past the end.
  // Set before signing in, so that the first token gets it.
  platform.world.sessions.tokenLifetime = 60
  const { token } = (await signIn('player')).body
  const renewed = (await post('/api/auth/refresh-token', {}, bearer(token))).body.token
  expect(renewed).not.toBe(token)
  expect((await get('/api/auth/me', bearer(token))).status).toBe(200)
  platform.world.clock.advance(61_000)
  expect((await get('/api/auth/me', bearer(token))).status).toBe(401)
  // The token has expired, yet it still renews: its end is not the end of the session. Only
  // signing out is.
  const latest = (await post('/api/auth/refresh-token', {}, bearer(token))).body.token
  await post('/api/auth/logout', {}, bearer(latest))
  expect((await get('/api/auth/me', bearer(latest))).status).toBe(401)
})

test('a code, then the authenticator or a backup code, which serves once', async () => {
  const { codeAndTwoFactor: account } = platform.accounts
  // Walks through the password and the sent code up to the authenticator step. Each try needs its
  // own challenge, so that the last refusal below is due to the code and not to a used challenge.
  async function reachAuthenticator(): Promise<string> {
    const { challengeToken } = (await signIn('codeAndTwoFactor')).body
    const code = platform.world.outbox.last(account.email)?.code
    return (await post('/api/auth/login-otp/verify', { challengeToken, code })).body.challengeToken
  }
  // `isBackupCode` stays false for backup codes too, so the platform must recognise them by
  // itself.
  const enter = async (code: string) =>
    (await post('/api/auth/2fa/verify', { challengeToken: await reachAuthenticator(), code, isBackupCode: false })).status

  // Made from real time, so the platform's clock must agree with it; this test does not advance
  // it.
  expect(await enter(twoFactorCode(account.twoFactorSecret ?? '', Date.now()))).toBe(200)
  const [backupCode = ''] = account.backupCodes ?? []
  expect(await enter(backupCode)).toBe(200)
  expect(await enter(backupCode)).toBe(401)
})

test('five wrong codes end the sign-in, even for the right one', async () => {
  const { challengeToken } = (await signIn('codeByPhone')).body
  const messages: string[] = []
  for (let attempt = 0; attempt < 5; attempt += 1) {
    messages.push((await post('/api/auth/login-otp/verify', { challengeToken, code: 'wrong' })).body.error)
  }
  // The first message says how many tries are left: 4 of 5.
  expect(messages[0]).toContain('4')
  // The code that was really sent, so the refusal can only come from the used-up tries.
  const code = platform.world.outbox.last(platform.accounts.codeByPhone.phone)?.code
  expect((await post('/api/auth/login-otp/verify', { challengeToken, code })).status).toBe(401)
})

test('an unknown address gets an account, which its first code confirms', async () => {
  const [email, password] = ['new.player@example.com', 'four words in a row']
  // The address is refused at first, and the same pair signs in at the end; in between, the
  // account is created and confirmed.
  expect((await post('/api/auth/login-by-email', { email, password })).body.errorCode).toBe('INVALID_CREDENTIALS')
  const created = await post('/api/auth/create-from-identifier', { identifier: email, type: 'email', password })
  expect(created.body).toMatchObject({ requiresIdentifierOtp: true, availableMethods: ['email'] })
  const { challengeToken } = created.body
  const code = platform.world.outbox.last(email)?.code
  expect((await post('/api/auth/login-otp/verify', { challengeToken, code })).body.user.email).toBe(email)
  expect((await post('/api/auth/login-by-email', { email, password })).body.token).toEqual(expect.any(String))

  // Type and password are those accepted above, so the address alone causes the refusal.
  const blocked = { identifier: 'blocked@example.com', type: 'email', password }
  expect((await post('/api/auth/create-from-identifier', blocked)).body.errorCode).toBe('AUTO_CREATE_BLOCKED')
})

test('a reset code sets a new password once and ends the open sessions', async () => {
  const { accountId, email } = platform.accounts.player
  const { token } = (await signIn('player')).body
  const asked = await post('/api/auth/forgot-password', { accountId, phone: accountId })
  // The answer may hint at where the code went, but must not contain the full address.
  expect(JSON.stringify(asked.body)).not.toContain(email)
  // Built once and sent twice, so the second refusal is due to the used code.
  const reset = { token: platform.world.outbox.last(email)?.code, newPassword: 'a new password' }
  expect((await post('/api/auth/reset-password', reset)).status).toBe(200)
  expect((await post('/api/auth/reset-password', reset)).status).toBe(400)
  expect((await get('/api/auth/me', bearer(token))).status).toBe(401)
  // `signIn` still sends the old password, which must have stopped working.
  expect((await signIn('player')).status).toBe(401)
  expect((await post('/api/auth/login-by-account', { accountId, password: 'a new password' })).status).toBe(200)
})

test('a provider code works once, and only in the browser that asked for it', async () => {
  const start = await get('/api/auth/social/google?redirect=%2Fwallet&popup=1')
  // Stands for the browser that began the sign-in. The exchange must carry it along with the code.
  const browser = cookie(start.headers)
  const state = new URL((await start.json()).url).searchParams.get('state')
  const back = await get(`/provider/answer?state=${state}&answer=allow&email=rana@example.com`, browser)
  const returned = new URL(back.headers.get('Location') ?? '', platform.url)
  expect(returned.pathname).toBe('/auth/callback')
  expect(returned.searchParams.get('popup')).toBe('1')
  const code = returned.searchParams.get('code')

  // Refused without the cookie, but the code is not used up by that: the next exchange with the
  // same code succeeds, and only then is it spent.
  expect((await post('/api/auth/social/exchange', { code })).status).toBe(400)
  const exchanged = await post('/api/auth/social/exchange', { code }, browser)
  expect(exchanged.body).toMatchObject({ redirect: '/wallet', isNew: true, token: expect.any(String) })
  expect((await post('/api/auth/social/exchange', { code }, browser)).status).toBe(400)
})

// Unknown paths that look like pages get the entry page, and a folder with its own index gets that
// one. Missing files stay 404, under /icons even without an extension. The encoded slashes in the
// last row matter: `fetch` would resolve a plain "../" before sending.
test.each([
  ['/', 200, 'the entry page'],
  ['/player/u-102', 200, 'the entry page'],
  ['/games/history', 200, 'the entry page'],
  ['/downloads', 200, 'the download page'],
  ['/icons/logo.svg', 200, '<svg/>'],
  ['/icons/missing.png', 404, ''],
  ['/icons/missing', 404, ''],
  ['/assets/missing.js', 404, ''],
  ['/games/cards/missing.js', 404, ''],
  ['/api/missing', 404, ''],
  ['/..%2f..%2fpackage.json', 404, ''],
])('%s answers %i', async (path, status, text) => {
  const response = await get(path)
  expect(response.status).toBe(status)
  const answer = await response.text()
  if (status === 200) expect(answer).toBe(text)
  else expect(answer).not.toContain('the entry page')
})

test('pages carry the policy, the worker and other files do not', async () => {
  // Written here because `beforeEach` does not make it; it goes with the folder after the test.
  writeFileSync(join(client, 'sw.js'), '')
  const policyOf = async (path: string) => (await get(path)).headers.get('Content-Security-Policy')
  for (const page of ['/', '/wallet', '/downloads', '/downloads/index.html']) {
    // The semicolon belongs to the check: it shows that no further script source follows 'self'.
    // The path given to `expect` names the failing page.
    expect(await policyOf(page), page).toContain("script-src 'self';")
  }
  for (const file of ['/sw.js', '/icons/logo.svg']) expect(await policyOf(file), file).toBeNull()
})

test('answers fail on demand', async () => {
  // Returns the function that lifts this fault again.
  const repair = platform.fail('/api/auth/*', { status: 502, body: '<h1>Bad gateway</h1>' })
  const broken = await get('/api/auth/settings')
  expect([broken.status, await broken.text()]).toEqual([502, '<h1>Bad gateway</h1>'])
  // Laid over the wildcard fault, which is still in force: the newer one must win, and for one
  // request.
  platform.fail('/api/auth/settings', { drop: true, times: 1 })
  await expect(get('/api/auth/settings')).rejects.toThrow('fetch failed')
  repair()
  expect((await get('/api/auth/settings')).status).toBe(200)
  // Broken and dropped requests are recorded as well: one 502, one drop and one success make
  // three.
  expect(platform.requests.of('GET', '/api/auth/*')).toHaveLength(3)
})

test('a frame reaches the connections of its user, unless the platform keeps silent or cuts them', async () => {
  const { token } = (await signIn('player')).body
  const socket = new WebSocket(`${platform.url.replace('http', 'ws')}/ws`)
  const frames: { type: string }[] = []
  socket.on('message', (data) => frames.push(JSON.parse(data.toString())))
  // `ws` throws when something is sent before the connection is open.
  await new Promise((resolve) => socket.once('open', resolve))
  socket.send(JSON.stringify({ type: 'auth', token }))
  // Until the sign-in is answered, the connection may have no user yet, and a push could miss it.
  await new Promise((resolve) => socket.once('message', resolve))

  // `push` returns how many connections it reached; the other user has none.
  expect(platform.push('yasmine_farouk', { type: 'balance_update' })).toBe(0)
  expect(platform.push('omar_nasser', { type: 'balance_update' })).toBe(1)
  // A count of 1 means sent, not arrived, so the test waits before it looks at the frames.
  await new Promise((resolve) => socket.once('message', resolve))
  expect(frames.map(({ type }) => type)).toEqual(['auth_success', 'balance_update'])

  platform.sockets.silent = true
  // A silent platform keeps the connection open but sends nothing, so it does not count as
  // reached.
  expect(platform.push('omar_nasser', { type: 'balance_update' })).toBe(0)
  const closed = new Promise((resolve) => socket.once('close', resolve))
  platform.sockets.dropAll(platform.accounts.player.userId)
  // Without the cut this would never resolve, and the test would run into its time limit.
  await closed
})
