import { connected, expect, test } from './fixtures'
import { shownAfter } from './shown-notifications'

test.use({ serviceWorkers: 'allow', permissions: ['notifications'] })

test('the system shows the notification too, and leads only into the client', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null)
  await connected(platform)
  const message = { type: 'security', message: 'Five wrong passwords.', link: 'javascript:alert(1)' }
  const notify = () =>
    platform.notify('omar_nasser', { ...message, id: 'n-refused', title: 'Sign-in refused', priority: 'urgent' })
  expect(await shownAfter(page, notify)).toMatchObject([
    { title: 'Sign-in refused', body: 'Five wrong passwords.', tag: 'jebo-security-n-refused', url: '/' },
  ])
})

test('who looks elsewhere hears from the system that their match begins', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  await signIn()
  const path = `/challenge/${id}/play`
  await page.goto(path)
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null)
  await connected(platform)
  await page.evaluate(() => Object.defineProperty(document, 'hidden', { value: true }))
  const begins = { type: 'game_start', payload: { redirectUrl: path, player2Id: 'u-101' } }
  expect(await shownAfter(page, () => platform.push('omar_nasser', begins))).toMatchObject([{ title: 'Game Started!', url: path }])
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
