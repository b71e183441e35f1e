import type { Page } from '@playwright/test'
import { connected, expect, pressAsItAppears, test } from './fixtures'

const phone = { width: 360, height: 740 }

async function swipeLeft(page: Page, up: number): Promise<void> {
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  const from = { x: 200, y: phone.height - 25 }
  await touch('touchStart', from)
  for (const part of [0.3, 0.6, 1]) await touch('touchMove', { x: from.x - 80 * part, y: from.y - up * part })
  await touch('touchEnd')
}

test('arrow keys go from tab to tab, but not from other pages and not out of a field', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('link-p2p').click()
  await page.keyboard.press('ArrowRight')
  await expect(page).toHaveURL('/')
  await page.keyboard.press('ArrowLeft')
  await page.keyboard.press('ArrowLeft')
  await expect(page).toHaveURL('/challenges')

  await page.getByTestId('button-language-switch').click()
  await page.getByTestId('input-language-search').fill('arab')
  await page.keyboard.press('ArrowLeft')
  await expect(page.getByTestId('input-language-search')).toBeVisible()
  await expect(page).toHaveURL('/challenges')
  await page.getByTestId('button-lang-ar').click()
  await expect(page.getByTestId('input-language-search')).toHaveCount(0)
  await page.keyboard.press('ArrowLeft')
  await expect(page).toHaveURL('/p2p')

  await page.getByTestId('link-wallet').click()
  await page.keyboard.press('ArrowRight')
  await expect(page.getByTestId('link-wallet')).toHaveAttribute('aria-current', 'page')
})

test('a page that arrives takes nobody out of a field', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/')
  await page.getByTestId('button-support-chat').click()
  const field = page.getByTestId('input-support-message')
  await field.pressSequentially('My deposit ')
  await page.evaluate(() => history.pushState(null, '', '/wallet'))
  await expect(page.getByTestId('text-balance').first()).toBeVisible()
  await expect(page.getByRole('heading', { level: 1, name: 'Wallet' })).toBeVisible()
  await page.keyboard.type('is missing')
  await expect(field).toHaveValue('My deposit is missing')
})

test.describe('on a phone', () => {
  test.use({ viewport: phone, hasTouch: true, isMobile: true })

  test('what lies over a page goes with it, and the bar is swiped', async ({ page, signIn }) => {
    await signIn()
    await page.goto('/')
    await expect(page.getByTestId('nav-main')).toHaveAttribute('aria-current', 'page')
    await page.getByTestId('button-sidebar-toggle').tap()
    await page.getByTestId('link-friends').tap()
    await expect(page).toHaveURL('/friends')
    await expect(page.getByTestId('link-friends')).toHaveCount(0)
    await page.getByTestId('nav-chat').tap()
    const backdrop = page.getByTestId('chat-overlay-backdrop')
    await backdrop.tap({ position: { x: 180, y: 90 } })
    await expect(backdrop).toHaveCount(0)
    // Its entry in the history goes a moment later than itself.
    await page.waitForFunction(() => !history.state?.layers)
    await page.goBack()
    await expect(page).toHaveURL('/')

    await swipeLeft(page, 70)
    await swipeLeft(page, 60)
    await expect(page).toHaveURL('/games')
  })

  test('new messages are counted at their tab until they are read', async ({ page, platform, signIn }) => {
    await signIn()
    await page.goto('/')
    await connected(platform)
    const metadata = { event: 'chat_message', senderId: 'u-102' }
    platform.notify('omar_nasser', { type: 'chat', title: 'Huda', message: 'Hello', link: '/chat?user=u-102', metadata })
    const chat = page.getByTestId('nav-chat')
    await expect(chat).toContainText('1')
    await chat.tap()
    await page.getByTestId('chat-conversation-u-102').tap()
    await expect(page.getByTestId('input-chat-message')).toBeVisible()
    await expect(chat).not.toContainText('1')
  })

  test('the count of answers from support stands on the screen in both directions', async ({ page, platform, signIn }) => {
    platform.fail('/api/support-chat/unread', { body: { unread: 3 } })
    await signIn()
    for (const language of ['en', 'ar']) {
      await page.goto('/')
      await page.evaluate((code) => localStorage.setItem('jebo_language', code), language)
      await page.reload()
      await expect(page.locator(`html[lang=${language}]`)).toBeVisible()
      await expect(page.getByTestId('badge-support-unread')).toBeInViewport({ ratio: 1 })
    }
  })

  test('the balance stands in the header, also beside the way back to a match, and hides with the others', async ({ page, signIn }) => {
    await signIn()
    await page.goto('/wallet')
    const balance = page.getByTestId('text-brief-balance')
    await expect(page.getByTestId('link-running-match')).toBeInViewport({ ratio: 1 })
    await expect(page.getByTestId('button-language-switch')).toBeInViewport({ ratio: 1 })
    await expect(balance).toHaveText('$248.50')
    await expect(balance).toBeInViewport({ ratio: 1 })
    await page.getByTestId('button-toggle-balance').tap()
    await expect(balance).toHaveText('******')
  })
})

test('a section that is switched off leaves the side navigation alone', async ({ page, platform, signIn }) => {
  platform.fail('/api/settings/public', { body: { sections: { wallet: false, chat: 'false' } } })
  await signIn()
  await page.goto('/wallet')
  await expect(page.getByTestId('link-wallet')).toHaveCount(0)
  await expect(page.getByTestId('link-chat')).toBeVisible()
  await expect(page.getByTestId('button-header-wallet')).toBeVisible()
  await expect(page).toHaveURL('/wallet')
})

test('signing out keeps the address and forgets what was read for that player', async ({ page, platform, signIn }) => {
  const config = '/api/transactions/deposit-config'
  const answerAgain = platform.fail(config, { body: { balanceCurrency: 'EGP', usdRateByCurrency: { EGP: 50 } } })
  await signIn()
  await page.goto('/friends')
  await expect(page.getByTestId('text-balance')).toContainText('EGP')
  await page.getByTestId('button-logout').click()
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await expect(page).toHaveURL('/friends')

  answerAgain()
  platform.fail(config, { delay: 60_000 })
  const { accountId, password, username } = platform.accounts.second
  await page.getByTestId('tab-account').click()
  await page.getByTestId('input-account-id').fill(accountId)
  await page.getByTestId('input-account-password').fill(password)
  await page.getByTestId('button-account-login').click()
  await expect(page.getByText(`@${username}`)).toBeVisible()
  await expect(page.getByTestId('text-balance')).toHaveText(/^\$.* USD$/)
})

test('a page opens at its top, and going back finds the old one where it was left', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/terms')
  await expect(page.getByRole('heading').first()).toBeVisible()
  await page.evaluate(() => scrollTo(0, 600))
  await page.getByTestId('link-friends').click()
  await expect(page).toHaveURL('/friends')
  await page.goBack()
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(600)
  await page.evaluate(() => history.pushState(null, '', '/privacy'))
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(0)
})

test('the second half of a double press leaves alone what the first has opened', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/')
  const link = page.getByTestId('card-quick-link-challenges')
  await Promise.all([pressAsItAppears(page, '[data-testid=button-create-challenge]'), link.click()])
  const [create, dialog] = [page.getByTestId('button-create-challenge'), page.getByRole('dialog')]
  await expect(create).toBeVisible()
  await page.waitForTimeout(300)
  await expect(dialog).toHaveCount(0)

  await Promise.all([pressAsItAppears(page, '[role=dialog]', true), create.click()])
  await page.waitForTimeout(300)
  await expect(dialog).toBeVisible()
  // Once it takes presses, one beside it closes it.
  await page.getByTestId('button-game-chess').click()
  await page.mouse.click(5, 5)
  await expect(dialog).toHaveCount(0)
})

test("the tab is named after the page, in the reader's language", async ({ page, signIn }) => {
  await page.goto('/')
  await expect(page.getByTestId('tab-one-click')).toBeVisible()
  await expect(page).toHaveTitle('JEBO | ألعاب اونلاين وتداول P2P آمن')
  await signIn()
  await page.goto('/p2p')
  await expect(page).toHaveTitle('P2P Trading | JEBO')
  await page.getByTestId('link-wallet').click()
  await expect(page).toHaveTitle('Wallet | JEBO')
  await page.getByTestId('button-language-switch').click()
  await page.getByTestId('button-lang-ar').click()
  await expect(page).toHaveTitle('المحفظة | JEBO')
})

test('on a wide screen every title starts at the same place, with or without a way back', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 1600, height: 900 })
  await signIn()
  const starts: Record<string, number | undefined> = {}
  for (const path of ['/friends', '/challenges', '/settings', '/daily-rewards', '/notifications']) {
    await page.goto(path)
    // Some have an icon before their words.
    starts[path] = (await page.locator('main h1').locator('xpath=../..').boundingBox())?.x
  }
  expect(new Set(Object.values(starts)).size, JSON.stringify(starts)).toBe(1)
})

test("whatever the installed app's menu opens is a page", async ({ page, signIn }) => {
  await signIn()
  const manifest = await (await page.request.get('/manifest.json')).json()
  const shortcuts: { url: string }[] = manifest.shortcuts
  for (const address of [...shortcuts.map(({ url }) => url), manifest.share_target.action, manifest.note_taking.new_note_url]) {
    await page.goto(address)
    await expect(page.locator('nav a[aria-current=page]'), address).not.toHaveCount(0)
  }
})

test('a page that failed to load can be tried again', async ({ page }) => {
  const module = /assets\/terms-page/
  await page.route(module, (route) => route.abort())
  await page.goto('/terms')
  const retry = page.getByTestId('button-retry')
  await retry.click()
  await expect(retry).toBeVisible()
  await page.unroute(module)
  await retry.click()
  await expect(page.getByRole('heading', { name: 'Terms & Conditions' })).toBeVisible()
})

test('a page that is opened without a connection says so, and comes by itself with the connection', async ({
  page,
  context,
  signIn,
}) => {
  await signIn()
  await page.goto('/')
  const link = page.getByRole('main').locator('a[href="/tournaments"]').first()
  await expect(link).toBeVisible()
  await context.setOffline(true)
  await link.click()
  const main = page.getByRole('main')
  await expect(main).toContainText('No connection. Check your network and try again.')
  await expect(main).not.toContainText('http')
  await page.getByTestId('button-retry').click()
  await expect(main).toContainText('No connection.')
  await context.setOffline(false)
  await expect(page.getByRole('heading', { name: 'Tournaments', level: 1 })).toBeVisible()
})

test('a connection that broke off once leaves the sign-in page whole', async ({ page }) => {
  // Some browsers remember a module that failed to load, until the page is loaded anew.
  let visits = 0
  await page.route('/', (route) => ((visits += 1), route.continue()))
  await page.route(/assets\/sign-in-/, (route) =>
    visits === 1 && route.request().method() === 'GET' ? route.abort() : route.continue(),
  )
  await page.goto('/')
  await page.getByTestId('tab-account').click()
  await page.getByTestId('input-account-id').fill('newcomer77')
  await page.getByTestId('input-account-password').fill('a long password')
  await page.getByTestId('button-account-login').click()
  await expect(page.getByTestId('button-confirm-create')).toBeVisible()
})

test('once somebody has pressed something, the client is loaded anew by a press alone', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/')
  const loads: string[] = []
  page.on('load', () => loads.push(page.url()))
  const module = /assets\/tournaments-page/
  await page.route(module, (route) => (route.request().method() === 'GET' ? route.abort() : route.continue()))
  await page.getByRole('main').locator('a[href="/tournaments"]').first().click()
  const retry = page.getByTestId('button-retry')
  await expect(retry).toBeVisible()
  await page.waitForTimeout(500)
  expect(loads).toEqual([])
  await page.unroute(module)
  await retry.click()
  await expect(page.getByRole('heading', { name: 'Tournaments', level: 1 })).toBeVisible()
})

test('whoever waits for a file that never comes can begin anew', async ({ page, signIn }) => {
  await signIn()
  await page.clock.install()
  let isStuck = true
  await page.route(/assets\/frame-/, (route) => (isStuck ? undefined : route.continue()))
  await page.goto('/', { waitUntil: 'commit' })
  await expect(async () => {
    await page.clock.runFor(5000)
    await expect(page.getByRole('alert')).toContainText('No connection.', { timeout: 200 })
  }).toPass()
  isStuck = false
  await page.getByRole('button', { name: 'Try Again' }).click()
  await expect(page.getByTestId('button-logout')).toBeVisible()
})
