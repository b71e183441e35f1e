import type { BrowserContext, Page } from '@playwright/test'
import type { Account } from '../platform/accounts'
import { queryText } from '../src/core/api/api-path'
import { playerRoutes } from '../src/routes'
import { expect, test } from './fixtures'

const me = '/api/auth/me'

async function enter(page: Page, { accountId, password }: Account): Promise<void> {
  await page.getByTestId('tab-account').click()
  await page.getByTestId('input-account-id').fill(accountId)
  await page.getByTestId('input-account-password').fill(password)
  await page.getByTestId('button-account-login').click()
  await expect(page.getByTestId('button-logout')).toBeVisible()
}

/** A second tab of the same browser, where somebody signs in by hand. */
async function signInBeside(context: BrowserContext, account: Account): Promise<Page> {
  const other = await context.newPage()
  await other.goto('/')
  await other.getByTestId('button-logout').click()
  await enter(other, account)
  return other
}

test('an answer that was under way at sign-out does not sign the player in again', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/')
  const signOut = page.getByTestId('button-logout')
  await expect(signOut).toBeVisible()
  platform.fail(me, { delay: 1500 })
  const asked = platform.requests.of('GET', me).length
  await page.clock.runFor(30_000)
  await expect.poll(() => platform.requests.of('GET', me).length).toBeGreaterThan(asked)
  const lateAnswer = page.waitForResponse((response) => response.url().endsWith(me))
  await signOut.click()
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await lateAnswer
  await page.clock.runFor(1000)
  await expect(page.getByTestId('tab-account')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('qtm_token'))).toBeNull()
})

test('a refused session ends at the next tick, with the address kept', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/wallet')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  platform.fail(me, { status: 401 })
  await page.clock.runFor(30_000)
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await expect(page).toHaveURL('/wallet')
})

test('a server error or a lost connection keeps the session', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  platform.fail(me, { status: 503, times: 1 })
  platform.fail(me, { drop: true, times: 1 })
  await page.clock.runFor(61_000)
  await expect(page.getByTestId('button-logout')).toBeVisible()
})

test('a returning player is shown at once and revalidated with the stored tag', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  platform.fail(me, { delay: 3000 })
  await page.reload()
  await expect(page.getByTestId('button-logout')).toBeVisible({ timeout: 2500 })
  await expect.poll(() => platform.requests.last('GET', me)?.headers['if-none-match']).toBeTruthy()
})

test('a server that fails at the start shows nobody the sign-in page', async ({ page, platform, signIn }) => {
  await signIn()
  const repair = platform.fail(me, { status: 503 })
  await page.goto('/wallet')
  await expect(page.getByTestId('button-reach-again')).toBeVisible()
  await expect(page.getByTestId('tab-account')).toHaveCount(0)
  repair()
  await page.getByTestId('button-reach-again').click()
  await expect(page.getByTestId('button-logout')).toBeVisible()

  // Known from an earlier visit, the player is shown without an answer too.
  await page.evaluate(() => {
    const known = JSON.parse(localStorage.getItem('qtm_user_cache') ?? '{}')
    localStorage.setItem('qtm_user_cache', JSON.stringify({ ...known, cachedAt: known.cachedAt - 3_600_000 }))
  })
  platform.fail(me, { drop: true })
  await page.reload()
  await expect(page.getByText(`@${platform.accounts.player.username}`)).toBeVisible()
})

test('after a session that the server ended, the same player finds place and message again, another one does not', async ({ page, platform, signIn }) => {
  const { player, agent } = platform.accounts
  const message = page.getByTestId('input-support-message')
  const endSession = async () => {
    platform.world.sessions.endAll(player.userId)
    await page.clock.runFor(30_000)
    await expect(page.getByText('Your session has ended.')).toBeVisible()
  }
  await page.clock.install()
  await signIn()
  await page.goto('/support?topic=money')
  await page.getByTestId('button-support-chat').click()
  await message.fill('My deposit is missing')
  await endSession()
  await enter(page, player)
  await expect(page).toHaveURL('/support?topic=money')
  await page.getByTestId('button-support-chat').click()
  await expect(message).toHaveValue('My deposit is missing')
  await endSession()
  await enter(page, agent)
  await page.getByTestId('button-support-chat').click()
  await expect(message).toHaveValue('')
})

test('a sign-out that the server cannot hear holds in every tab, and is repeated', async ({ page, platform, signIn, context }) => {
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  const other = await context.newPage()
  await other.goto('/')
  await expect(other.getByTestId('button-logout')).toBeVisible()
  await other.goto('about:blank')

  const reconnect = platform.fail('/api/auth/logout', { drop: true })
  await page.getByTestId('button-logout').click()
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await other.goBack()
  await expect(other.getByTestId('tab-account')).toBeVisible()
  await expect(page.getByTestId('tab-account')).toBeVisible()
  expect(platform.world.sessions.of(platform.accounts.player.userId)).not.toHaveLength(0)

  reconnect()
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect.poll(() => platform.world.sessions.of(platform.accounts.player.userId)).toHaveLength(0)
})

test('a sign-out that nobody heard is repeated at the next start, and spares whoever signs in meanwhile', async ({ page, platform, signIn, context }) => {
  const { player, second } = platform.accounts
  const logout = '/api/auth/logout'
  const reader = async () => (await context.request.get(me)).status()
  await signIn()
  await page.goto('/')
  const signOut = page.getByTestId('button-logout')
  await expect(signOut).toBeVisible()
  const reconnect = platform.fail(logout, { drop: true })
  await signOut.click()
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await expect.poll(() => platform.requests.of('POST', logout).length).toBeGreaterThan(0)
  await page.close()
  expect(await reader()).toBe(200)

  reconnect()
  platform.fail(logout, { delay: 2000 })
  const next = await context.newPage()
  await next.goto('/')
  await enter(next, second)
  expect(platform.world.sessions.of(player.userId)).toHaveLength(0)
  expect(platform.world.sessions.of(second.userId)).toHaveLength(1)
  expect(await reader()).toBe(200)
  await next.reload()
  await expect(next.getByText(`@${second.username}`)).toBeVisible()
})

test('while the server cannot say who it is, no tab shows one player and acts as another', async ({ page, platform, signIn, context }) => {
  const { player, second } = platform.accounts
  await signIn()
  await page.goto('/')
  await expect(page.getByText(`@${player.username}`)).toBeVisible()
  const repair = platform.fail(me, { status: 503 })
  await page.evaluate(() => document.body.setAttribute('data-same-page', ''))
  await signInBeside(context, second)
  await expect(page.getByText(`@${player.username}`)).toHaveCount(0)
  await expect(page.getByTestId('button-reach-again')).toBeVisible()
  repair()
  await page.getByTestId('button-reach-again').click()
  await expect(page.getByText(`@${second.username}`)).toBeVisible()
})

test('a token near its end is renewed, but a short-lived one not at every tick', async ({ page, platform, signIn }) => {
  await page.clock.install()
  platform.world.sessions.tokenLifetime = 3600
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  const before = await page.evaluate(() => localStorage.getItem('qtm_token'))
  const renewals = () => platform.requests.of('POST', '/api/auth/refresh-token').length
  await page.clock.runFor(30_000)
  await expect.poll(() => page.evaluate(() => localStorage.getItem('qtm_token'))).not.toBe(before)
  await page.clock.runFor(300_000)
  expect(renewals()).toBe(1)
  await page.clock.runFor(90_000)
  await expect.poll(renewals).toBe(2)
})

test('tabs follow each other: another player takes over, signing out ends both', async ({ page, platform, signIn, context }) => {
  await signIn()
  await page.goto('/')
  await expect(page.getByText(`@${platform.accounts.player.username}`)).toBeVisible()
  const other = await context.newPage()
  await other.goto('/')
  await expect(other.getByTestId('button-logout')).toBeVisible()
  const { accountId, password } = platform.accounts.second
  const answer = await other.request.post('/api/auth/login-by-account', { data: { accountId, password } })
  const { token } = await answer.json()
  await other.evaluate((value) => localStorage.setItem('qtm_token', value), token)
  await expect(page.getByText(`@${platform.accounts.second.username}`)).toBeVisible()
  await other.evaluate(() => localStorage.removeItem('qtm_token'))
  await expect(page.getByTestId('tab-account')).toBeVisible()
})

test('what a start has asked for is not asked again by its page', async ({ page, platform, signIn }) => {
  const timesAsked = (...paths: string[]) => paths.map((path) => platform.requests.of('GET', path).length)
  await page.goto('/', { waitUntil: 'networkidle' })
  expect(timesAsked('/api/settings/public', '/api/auth/settings', '/api/social-platforms')).toEqual([1, 1, 1])
  await signIn()
  platform.requests.all.length = 0
  await page.goto('/wallet', { waitUntil: 'networkidle' })
  expect(timesAsked('/api/settings/public', me, '/api/project-currency/wallet')).toEqual([1, 1, 1])
})

test('a start asks ahead for nothing that its page does not read', async ({ page, platform, signIn }) => {
  await signIn()
  for (const { path, firstReads = [] } of playerRoutes) {
    if (firstReads.length === 0) continue
    await page.goto('/install-app')
    await expect(page.getByTestId('button-sidebar-toggle')).toBeVisible()
    platform.requests.all.length = 0
    await page.evaluate((address) => history.pushState(null, '', address), path)
    const reads = () => platform.requests.all.map((request) => request.path + queryText(request.query))
    await expect.poll(reads, path).toEqual(expect.arrayContaining([...firstReads]))
  }
})
