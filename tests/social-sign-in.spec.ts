import type { Page, Route } from '@playwright/test'
import { referredBy } from '../platform/rewards/referrals'
import { codeRulesOf } from '../platform/settings/code-rules'
import { expect, test } from './fixtures'
import { playShell } from './native-shell'

const google = 'button-google-login'
const start = '/api/auth/social/google'
const exchange = '/api/auth/social/exchange'

async function press(page: Page, button = google): Promise<void> {
  await page.getByTestId('checkbox-terms').click()
  await page.getByTestId(button).click()
}

async function pressForPopup(page: Page, button = google): Promise<Page> {
  const popup = page.waitForEvent('popup')
  await press(page, button)
  return popup
}

test('allowed by the provider, a player is signed in and stands where he wanted to go', async ({ page, platform }) => {
  await page.goto('/wallet?tab=history')
  const popup = await pressForPopup(page)
  await expect(page.getByTestId(google)).toBeDisabled()
  await popup.getByLabel(/e-mail/).fill(platform.accounts.player.email)
  const closed = popup.waitForEvent('close')
  await popup.getByRole('button', { name: 'Allow' }).click()
  await closed
  await expect(page.getByTestId('button-logout')).toBeVisible()
  await expect(page).toHaveURL('/wallet?tab=history')
  expect(platform.requests.last('GET', start)?.query).toMatchObject({ redirect: '/wallet?tab=history', popup: '1' })
  expect(platform.requests.of('POST', exchange)).toHaveLength(1)
})

test('a new account goes to its profile first, also when the session is there before the result', async ({ page }) => {
  // The result reaches the page by no event, but the new token does.
  await page.addInitScript(() => {
    window.addEventListener('message', (event) => event.stopImmediatePropagation())
    window.addEventListener('storage', (event) => {
      if (event.key === 'jebo_oauth_event') event.stopImmediatePropagation()
    })
  })
  await page.goto('/wallet')
  const popup = await pressForPopup(page, 'button-facebook-login')
  await popup.getByRole('button', { name: 'Allow' }).click()
  await expect(page.getByTestId('button-logout')).toBeVisible()
  await expect(page).toHaveURL('/profile?setup=true')
})

test('whoever follows an invitation to a provider counts for the friend, and is asked for a name that a lost answer leaves free', async ({
  page,
  platform,
}) => {
  await page.goto(`/register?ref=${platform.accounts.player.accountId}`)
  await expect(page.getByTestId(google)).toBeVisible()
  await page.goto('/')
  const popup = await pressForPopup(page)
  await popup.getByRole('button', { name: 'Allow' }).click()
  const nickname = page.getByTestId('input-nickname')
  await nickname.fill('Rana')
  expect(referredBy(platform.world, 'u-101').map(({ email }) => email)).toContain('rana.google@example.com')

  const loseAnswer = async (route: Route) => {
    await route.fetch()
    await route.abort()
  }
  await page.route('**/api/user/nickname', loseAnswer, { times: 1 })
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByRole('alert')).toBeVisible()
  await nickname.blur()
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page).toHaveURL('/profile?setup=true')
  await expect(page.getByRole('heading', { name: 'Rana' })).toBeVisible()
})

test('with codes switched on for it, a provider’s word is followed by one', async ({ page, platform }) => {
  codeRulesOf(platform.world).google.otpEnabled = true
  const { email } = platform.accounts.player
  await page.goto('/')
  const popup = await pressForPopup(page)
  await popup.getByLabel(/e-mail/).fill(email)
  await popup.getByRole('button', { name: 'Allow' }).click()
  const field = page.locator('#identifier-otp-code')
  await expect(field).toBeVisible()
  await expect(page.getByTestId('button-logout')).toHaveCount(0)
  await field.fill(platform.world.outbox.last(email)?.code ?? '')
  await field.press('Enter')
  await expect(page.getByTestId('button-logout')).toBeVisible()
})

test('who needs more than 90 seconds at the provider goes on all the same', async ({ page, platform }) => {
  codeRulesOf(platform.world).google.otpEnabled = true
  await page.clock.install()
  await page.goto('/')
  const popup = await pressForPopup(page)
  await popup.getByLabel(/e-mail/).fill(platform.accounts.player.email)
  await page.clock.runFor(91_000)
  await expect(page.getByText('Login attempt timed out.')).toBeVisible()
  await expect(page.getByTestId(google)).toBeEnabled()
  await popup.getByRole('button', { name: 'Allow' }).click()
  await expect(page.locator('#identifier-otp-code')).toBeVisible()
})

test('denied by the provider, the attempt ends with a word', async ({ page }) => {
  await page.goto('/')
  const popup = await pressForPopup(page, 'button-facebook-login')
  await popup.getByRole('button', { name: 'Deny' }).click()
  await expect(page.getByRole('alert').filter({ hasText: 'You did not allow the sign-in.' })).toBeVisible()
  await expect(page.getByTestId(google)).toBeEnabled()
})

test('a scope error at Google is answered with one request for consent, in the same window', async ({ page, platform }) => {
  await page.goto('/')
  const popup = await pressForPopup(page)
  await popup.getByRole('button', { name: /scope/ }).click()
  await expect(popup.getByText('asks for your consent again')).toBeVisible()
  expect(platform.requests.last('GET', start)?.query).toMatchObject({ force_consent: '1' })
  await expect(page.getByTestId(google)).toBeDisabled()
  const closed = popup.waitForEvent('close')
  await popup.getByRole('button', { name: /scope/ }).click()
  await expect(page.getByRole('alert').filter({ hasText: 'Social login failed' })).toBeVisible()
  await closed
  await expect(page.getByTestId(google)).toBeEnabled()
  expect(platform.requests.of('GET', start)).toHaveLength(2)
})

test('a slow start still opens its window, and one that never comes closes it', async ({ page, platform }) => {
  await page.goto('/')
  const quicken = platform.fail(start, { delay: 6000 })
  const popup = await pressForPopup(page)
  await expect(popup.getByLabel(/e-mail/)).toBeVisible()
  await popup.close()
  await expect(page.getByTestId(google)).toBeEnabled()
  quicken()
  platform.fail(start, { status: 503, body: { error: 'Google is resting.' } })
  const second = page.waitForEvent('popup')
  await page.getByTestId(google).click()
  await expect(page.getByText('Google is resting.')).toBeVisible()
  const opened = await second
  await expect.poll(() => opened.isClosed()).toBe(true)
})

test('a closed popup frees the page without a word', async ({ page }) => {
  await page.goto('/')
  const popup = await pressForPopup(page)
  await expect(page.getByTestId(google)).toBeDisabled()
  await popup.close()
  await expect(page.getByTestId(google)).toBeEnabled()
  await expect(page.getByRole('alert')).toHaveCount(0)
})

test('a start that the server refuses shows its reason; one without a readable answer has a text too', async ({ page, platform }) => {
  await page.goto('/')
  platform.fail(start, { status: 503, body: { error: 'Google is resting.' }, times: 1 })
  await press(page)
  await expect(page.getByText('Google is resting.')).toBeVisible()
  platform.fail(start, { status: 502, body: '<h1>Bad gateway</h1>', times: 1 })
  await page.getByTestId(google).click()
  await expect(page.getByText('Social login failed')).toBeVisible()
})

test('in a window of its own the callback page ends at the sign-in page, with the reason said once', async ({ page }) => {
  await page.goto('/auth/callback?error=access_denied&platform=google')
  await expect(page.getByRole('alert').filter({ hasText: 'You did not allow the sign-in.' })).toBeVisible()
  await expect(page.getByTestId(google)).toBeVisible()
  await expect(page).toHaveURL('/')
})

test('an address puts no words of its own under the logo', async ({ page, platform }) => {
  platform.fail(exchange, { delay: 60_000 })
  for (const [name, shown] of [['Your account is locked, call 0900', 'OAuth'], ['google', 'Google']] as const) {
    await page.goto(`/auth/callback?code=${shown}&platform=${encodeURIComponent(name)}`)
    await expect(page.getByRole('main')).toContainText(`${shown}Sign In`)
  }
})

test('the exchange outlasts a server that stumbles, and a reload during it ends', async ({ page, platform }) => {
  await page.clock.install()
  platform.fail(exchange, { delay: 60_000 })
  platform.fail(exchange, { status: 502, times: 1 })
  await page.goto('/auth/callback?code=one')
  await expect(async () => {
    await page.clock.runFor(100)
    expect(platform.requests.of('POST', exchange)).toHaveLength(2)
  }).toPass()
  await page.reload()
  await expect(page.getByText('Loading')).toBeVisible()
  await page.clock.runFor(11_000)
  await expect(page.getByText('Social login failed')).toBeVisible()
  expect(platform.requests.of('POST', exchange)).toHaveLength(2)
})

test('inside the app Google signs in through the device', async ({ page, platform }) => {
  const idToken = `stand-in:${platform.accounts.player.email}`
  const shell = await playShell(page, {
    answers: {
      'SocialLogin.initialize': null,
      'SocialLogin.login': { provider: 'google', result: { responseType: 'online', accessToken: null, idToken } },
    },
  })
  await page.goto('/?ref=FRIEND7')
  await press(page)
  await expect(page.getByTestId('button-logout')).toBeVisible()
  expect(platform.requests.last('POST', `${start}/native/exchange`)?.body).toEqual({ idToken, referralCode: 'FRIEND7' })
  expect(await shell.calls('SocialLogin.initialize')).toMatchObject([
    { options: { google: { webClientId: 'stand-in-client', mode: 'online' } } },
  ])
})

test('inside the app another provider returns by a deep link', async ({ page, platform }) => {
  const shell = await playShell(page)
  await page.goto('/wallet')
  await press(page, 'button-facebook-login')
  await expect.poll(() => shell.calls('Browser.open')).toHaveLength(1)
  const [opened] = await shell.calls('Browser.open')
  const state = new URL(opened?.options?.url ?? '').searchParams.get('state') ?? ''
  const params = { state, answer: 'allow', email: platform.accounts.player.email }
  const answer = await page.request.get('/provider/answer', { params, maxRedirects: 0 })
  await shell.openAddress('jeboapp://auth/callback?code=ignored')
  expect(await shell.calls('Browser.close')).toHaveLength(0)
  await shell.openAddress(`jeboapp:${answer.headers().location}`)
  await expect(page.getByTestId('button-logout')).toBeVisible()
  await expect(page).toHaveURL('/wallet')
  expect(await shell.calls('Browser.close')).toHaveLength(1)
})
