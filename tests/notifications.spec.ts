import type { Page } from '@playwright/test'
import { connected, expect, test } from './fixtures'

const me = 'omar_nasser'
const popups = (page: Page) => page.getByRole('region', { name: 'Notifications' }).getByRole('alert')

test('a notification is counted each time it arrives, and presented once', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  const badge = page.getByTestId('badge-unread-count')
  await expect(badge).toHaveText('3')
  await connected(platform)
  const notification = platform.notify(me, { title: 'Weekly cup', message: 'Your table is ready.' })
  await expect(popups(page)).toContainText('Your table is ready.')
  await expect(badge).toHaveText('4')

  platform.notify(me, { id: notification.id, title: 'Weekly cup', message: 'Your table is ready.' })
  await expect(badge).toHaveText('5')
  await expect(popups(page)).toHaveCount(1)
})

test('what happens elsewhere is announced', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  const challenge = { opponentType: 'friend', player1Name: 'Huda', player2Id: 'u-101', gameType: 'domino' }
  const announced: [object, string][] = [
    [{ type: 'challenge_update', eventType: 'created', data: challenge }, 'Huda challenged you to domino'],
    [{ type: 'system_event', event: { type: 'game_config_changed' } }, 'Latest game configuration has been applied'],
    [{ type: 'system_event', event: { type: 'p2p_settings_changed' } }, 'Trading settings have been updated'],
    [{ type: 'support_message', data: { content: '' } }, 'You have a new support message'],
  ]
  platform.push(me, { type: 'challenge_update', eventType: 'created', data: { ...challenge, player2Id: 'u-102' } })
  for (const [index, [frame, text]] of announced.entries()) {
    platform.push(me, frame)
    await expect(popups(page).first()).toContainText(text)
    if (index === 0) await expect(popups(page)).toHaveCount(1)
  }
  platform.ledger.move(platform.accounts.player.userId, 6425, { type: 'win', reference: 'match-1' })
  await expect(page.getByTestId('text-balance')).toContainText('$312.75')
})

test('an object where a text belongs leaves the client standing', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  const data = { id: 'n-1', title: { en: 'Cup' }, message: ['Tonight'] }
  platform.push(me, { type: 'new_notification', data })
  await expect(popups(page)).toContainText('Tonight')
  platform.fail('/api/notifications', { body: [data] })
  await page.getByTestId('button-notification-bell').click()
  await expect(page.getByTestId('notification-title-n-1')).toContainText('Cup')
})

test('a link that leaves the client is never followed', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/support')
  await connected(platform)
  const { id } = platform.notify(me, { title: 'Free coins', message: 'Here', link: '//elsewhere.example/coins' })
  await popups(page).click()
  await expect(popups(page)).toHaveCount(0)
  await page.getByTestId('button-notification-bell').click()
  await page.getByTestId(`notification-item-${id}`).click()
  await expect.poll(() => platform.requests.of('POST', `/api/notifications/${id}/read`)).toHaveLength(1)
  await expect(page.getByTestId('popover-notifications')).toBeVisible()
  await expect(page).toHaveURL('/support')
})

test('the bell opens a notification, marks it read, and all the others at once', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/')
  const bell = page.getByTestId('button-notification-bell')
  const badge = page.getByTestId('badge-unread-count')
  await bell.click()
  await page.getByRole('button', { name: 'Weekend tournament' }).click()
  await expect(page).toHaveURL('/tournaments')
  await expect(page.getByTestId('popover-notifications')).toBeHidden()
  await expect(badge).toHaveText('2')

  await bell.click()
  await page.getByTestId('button-mark-all-read').click()
  await expect(badge).toHaveCount(0)
  await expect(page.getByTestId('button-mark-all-read')).toHaveCount(0)
})

test('the bell tells a failed reading from an empty list', async ({ page, platform, signIn }) => {
  const repair = platform.fail('/api/notifications', { status: 403 })
  await signIn('agent')
  await page.goto('/')
  await page.getByTestId('button-notification-bell').click()
  const retry = page.getByTestId('popover-notifications').getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  await expect(page.getByTestId('text-no-notifications')).toHaveCount(0)
  repair()
  await retry.click()
  await expect(page.getByTestId('text-no-notifications')).toBeVisible()
})

test('a section that the player stays in is marked read', async ({ page, platform, signIn }) => {
  const readings = () => platform.requests.of('POST', '/api/notifications/read-section').map(({ body }) => body)
  await signIn()
  await page.goto('/wallet')
  const wallet = page.getByTestId('link-wallet')
  const challenges = page.getByTestId('link-challenges')
  await expect(challenges).toContainText('1')
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
  await challenges.click()
  await page.clock.runFor(400)
  await wallet.click()
  await page.clock.runFor(400)
  expect(readings()).toEqual([])
  await page.clock.runFor(200)
  await expect.poll(readings).toEqual([{ section: 'wallet' }])
})

test('a dropped connection comes back by itself', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/')
  await connected(platform)
  platform.sockets.refuse = true
  platform.sockets.dropAll()
  await page.clock.runFor(6000)
  expect(platform.push(me, { type: 'hello' })).toBe(0)
  platform.sockets.refuse = false
  await page.clock.runFor(5000)
  await connected(platform)
  platform.notify(me, { title: 'Back again', message: 'You missed nothing.' })
  await expect(popups(page)).toContainText('Back again')
})

test('a starting match takes its players along, and leaves those in peace who are there', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  const start = { type: 'game_start', payload: { redirectUrl: '/challenge/7/play', player2Id: 'u-101' } }
  platform.push(me, start)
  await page.waitForURL('/challenge/7/play')

  await connected(platform)
  await page.evaluate(() => document.body.setAttribute('data-same-page', ''))
  platform.push(me, start)
  await page.waitForTimeout(1200)
  await expect(page.locator('body[data-same-page]')).toHaveCount(1)
  await expect(popups(page)).toBeHidden()
})

test.describe('with a worker', () => {
  test.use({ serviceWorkers: 'allow', permissions: ['notifications'] })

  test('the system shows the notification too, and leads only into the client', async ({ page, platform, signIn }) => {
    await signIn()
    await page.goto('/')
    await page.waitForFunction(() => navigator.serviceWorker.controller !== null)
    await connected(platform)
    const message = { type: 'security', message: 'Five wrong passwords.', link: 'javascript:alert(1)' }
    const { id } = platform.notify(me, { ...message, title: 'Sign-in refused', priority: 'urgent' })
    const shown = () =>
      page.evaluate(async () => {
        const worker = await navigator.serviceWorker.ready
        return (await worker.getNotifications()).map(({ title, body, tag, data }) => ({ title, body, tag, url: data.url }))
      })
    await expect
      .poll(shown)
      .toEqual([{ title: 'Sign-in refused', body: 'Five wrong passwords.', tag: `jebo-security-${id}`, url: '/' }])
  })

  test('push messages follow the player: one subscription at sign-in, none once the session is over', async ({ page, platform, signIn }) => {
    // The push service of a browser's maker is out of reach; everything on this side of it is real.
    await page.addInitScript(() => {
      const subscription = {
        toJSON: () => ({ endpoint: 'https://push.example/1', keys: { p256dh: 'key', auth: 'secret' } }),
        unsubscribe: async () => {
          localStorage.removeItem('test-push')
          return true
        },
      } as unknown as PushSubscription
      PushManager.prototype.getSubscription = async () => (localStorage.getItem('test-push') ? subscription : null)
      PushManager.prototype.subscribe = async () => {
        localStorage.setItem('test-push', 'yes')
        return subscription
      }
    })
    const isSubscribed = () =>
      page.evaluate(async () => (await (await navigator.serviceWorker.ready).pushManager.getSubscription()) !== null)
    await signIn()
    await page.goto('/')
    await expect.poll(() => platform.requests.last('POST', '/api/notifications/push/subscribe')?.body).toMatchObject({
      endpoint: 'https://push.example/1',
    })
    expect(await isSubscribed()).toBe(true)
    await page.getByTestId('button-logout').click()
    await expect.poll(isSubscribed).toBe(false)

    // A session that ended elsewhere is noticed at the next visit.
    await page.evaluate(() => {
      localStorage.setItem('test-push', 'yes')
      localStorage.setItem('qtm_token', 'ended')
    })
    await page.reload()
    await expect(page.getByTestId('tab-account')).toBeVisible()
    await expect.poll(isSubscribed).toBe(false)
  })
})
