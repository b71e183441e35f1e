import { expect, test } from './fixtures'

const me = '/api/auth/me'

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
  expect(platform.requests.last('GET', me)?.headers['if-none-match']).toBeTruthy()
})

test('a token near its end is renewed', async ({ page, platform, signIn }) => {
  await page.clock.install()
  platform.world.sessions.tokenLifetime = 3600
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-logout')).toBeVisible()
  const before = await page.evaluate(() => localStorage.getItem('qtm_token'))
  platform.world.sessions.tokenLifetime = 7 * 86_400
  await page.clock.runFor(30_000)
  await expect.poll(() => page.evaluate(() => localStorage.getItem('qtm_token'))).not.toBe(before)
  await page.clock.runFor(60_000)
  expect(platform.requests.of('POST', '/api/auth/refresh-token')).toHaveLength(1)
})

test('tabs follow each other: another player takes over, signing out ends both', async ({ page, platform, signIn, context }) => {
  await signIn()
  await page.goto('/')
  await expect(page.getByText(`@${platform.accounts.player.username}`)).toBeVisible()
  const other = await context.newPage()
  await other.goto('/')
  const { accountId, password } = platform.accounts.second
  const answer = await other.request.post('/api/auth/login-by-account', { data: { accountId, password } })
  const { token } = await answer.json()
  await other.evaluate((value) => localStorage.setItem('qtm_token', value), token)
  await expect(page.getByText(`@${platform.accounts.second.username}`)).toBeVisible()
  await other.evaluate(() => localStorage.removeItem('qtm_token'))
  await expect(page.getByTestId('tab-account')).toBeVisible()
})
