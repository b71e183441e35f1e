import { afterEach, beforeEach, expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'

let platform: Platform
beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

const set = (method: string, change: object) => sendAsStaff(platform, 'PUT', `/api/admin/login-configs/${method}`, change)

async function ask(path: string, body?: object) {
  const options = body && { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) }
  const answer = await fetch(platform.url + path, options)
  return { status: answer.status, body: await answer.json() }
}
const register = (type: string, identifier: string) =>
  ask('/api/auth/create-from-identifier', { type, identifier, password: 'four words in a row' })

test('a way that staff have switched off signs nobody in and makes no accounts', async () => {
  const { email, phone, password } = platform.accounts.player
  for (const method of ['email', 'phone', 'google']) await set(method, { isEnabled: false })
  expect((await ask('/api/auth/login-by-email', { email, password })).status).toBe(403)
  expect((await ask('/api/auth/login-by-phone', { phone, password })).status).toBe(403)
  expect((await register('email', 'somebody@example.com')).status).toBe(403)
  expect((await ask('/api/auth/social/google')).status).toBe(404)
  expect((await ask('/api/auth/social/google/native/exchange', { idToken: `stand-in:${email}` })).status).toBe(403)
  await set('email', { isEnabled: true })
  expect((await ask('/api/auth/login-by-email', { email, password })).body.token).toEqual(expect.any(String))
})

test('a provider is on for players where it is on for staff, and has its credentials', async () => {
  const { email } = platform.accounts.player
  const list = async (path: string) => (await sendAsStaff(platform, 'GET', path)).body as { [field: string]: unknown }[]
  const states = async () => {
    const google = (one: { name?: unknown; method?: unknown }) => [one.name, one.method].includes('google')
    return {
      provider: (await list('/api/admin/social-platforms')).find(google)?.isEnabled,
      method: (await list('/api/admin/login-configs')).find(google)?.isEnabled,
      isOffered: (await list('/api/social-platforms')).find(google)?.runtime,
      web: (await ask('/api/auth/social/google')).status,
      app: (await ask('/api/auth/social/google/native/exchange', { idToken: `stand-in:${email}` })).status,
    }
  }
  const open = { provider: true, method: true, isOffered: { oauthLoginEnabled: true }, web: 200, app: 200 }
  const off = { provider: false, method: false, isOffered: undefined, web: 404, app: 403 }
  const toggle = () => sendAsStaff(platform, 'POST', '/api/admin/social-platforms/platform-google/toggle')
  await set('google', { isEnabled: false })
  expect(await states()).toEqual(off)
  await toggle()
  expect(await states()).toEqual(open)
  await toggle()
  expect(await states()).toEqual(off)
  await set('google', { isEnabled: true })
  await sendAsStaff(platform, 'PATCH', '/api/admin/social-platforms/platform-google', { clientSecret: '' })
  expect(await states()).toEqual({ ...open, isOffered: { oauthLoginEnabled: false }, web: 404, app: 403 })
})

test.each([
  ['email', 'somebody@example.com'],
  ['phone', '+962790009999'],
])('with codes by %s a new address is confirmed, without them it signs in at once', async (method, address) => {
  await set(method, { otpLength: 4 })
  const { challengeToken } = (await register(method, address)).body
  expect(platform.world.outbox.last(address)?.code).toMatch(/^\d{4}$/)
  await set(method, { otpEnabled: false })
  const { token } = (await ask(`/api/auth/login-by-${method}`, { [method]: address, password: 'four words in a row' })).body
  expect([challengeToken, token]).toEqual([expect.any(String), expect.any(String)])
})

test('a code that confirms a contact is as long as staff wish', async () => {
  await set('email', { otpLength: 8 })
  const { email } = platform.accounts.player
  const answer = await sendAs(platform, 'player', 'POST', '/api/auth/otp/send', { contactType: 'email', contactValue: email })
  expect(answer.body.otpLength).toBe(8)
  expect(platform.world.outbox.last(email)?.code).toMatch(/^\d{8}$/)
})

test('codes can follow a provider’s word', async () => {
  const { email } = platform.accounts.player
  const enter = async () => (await ask('/api/auth/social/google/native/exchange', { idToken: `stand-in:${email}` })).body
  expect((await enter()).token).toEqual(expect.any(String))
  await set('google', { otpEnabled: true })
  expect(await enter()).toMatchObject({ requiresIdentifierOtp: true, availableMethods: ['email'] })
})
