import type { BrowserContext, Page } from '@playwright/test'
import { expect, test } from './fixtures'
import { shownAfter } from './shown-notifications'

test.use({ serviceWorkers: 'allow', permissions: ['notifications'] })

async function openWithWorker(page: Page, path = '/'): Promise<void> {
  await page.goto(path)
  await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated')
}

/** Where the browser's own events for the worker go. */
async function reachWorker(page: Page) {
  const session = await page.context().newCDPSession(page)
  const registered = new Promise<string>((resolve) => {
    session.on('ServiceWorker.workerRegistrationUpdated', ({ registrations: [first] }) => first && resolve(first.registrationId))
  })
  await session.send('ServiceWorker.enable')
  return { session, worker: { origin: new URL(page.url()).origin, registrationId: await registered } }
}

/** Answers with what the system shows then. */
async function push(page: Page, data: string) {
  const { session, worker } = await reachWorker(page)
  return shownAfter(page, () => session.send('ServiceWorker.deliverPushMessage', { ...worker, data }))
}

async function pressNotification(context: BrowserContext): Promise<void> {
  await context.serviceWorkers()[0]?.evaluate(`registration.getNotifications().then(([notification]) => {
    dispatchEvent(new NotificationEvent('notificationclick', { notification }))
  })`)
}

test('a second visit opens without a network, and a page never visited says why it does not', async ({ page, context }) => {
  await openWithWorker(page)
  await expect(page.getByTestId('tab-account')).toBeVisible()
  const missing = () =>
    page.evaluate(async () => {
      const loaded = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/assets/'))
      const copies = await Promise.all(loaded.map(({ name }) => caches.match(name)))
      return copies.filter((copy) => copy === undefined).length
    })
  await expect.poll(missing).toBe(0)
  const session = await context.newCDPSession(page)
  await session.send('Network.clearBrowserCache')
  await context.setOffline(true)

  await page.goto('/?source=pwa')
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await page.goto('/leaderboard')
  await expect(page.getByRole('heading')).toHaveText('أنت غير متصل بالإنترنت')
  const reloaded = page.waitForEvent('load')
  await page.getByRole('button').click()
  await reloaded
  await expect(page.getByRole('heading')).toHaveText('أنت غير متصل بالإنترنت')
  await context.setOffline(false)
  await expect(page.getByTestId('tab-account')).toBeVisible()
})

test('the copies for a visit without a network lose the bundles of older releases', async ({ page }) => {
  const bundles = () =>
    page.evaluate(async () => {
      const kept = await (await caches.open('jebo-static-v9')).keys()
      return kept.map(({ url }) => new URL(url).pathname).filter((path) => path.startsWith('/assets/'))
    })
  await openWithWorker(page)
  const current = await bundles()
  expect(current).not.toEqual([])
  const { session, worker } = await reachWorker(page)
  const refreshes = {
    visit: () => page.reload(),
    'periodic sync': () => session.send('ServiceWorker.dispatchPeriodicSyncEvent', { ...worker, tag: 'jebo-cache-refresh' }),
  }
  for (const [occasion, refresh] of Object.entries(refreshes)) {
    await page.evaluate(async () => {
      const kept = await caches.open('jebo-static-v9')
      await kept.put('/', new Response('The entry page of an older release'))
      await kept.put('/assets/index-old.js', new Response(''))
    })
    await refresh()
    await expect.poll(async () => (await bundles()).toSorted(), occasion).toEqual(current.toSorted())
  }
})

test('a player finds the frame without a network; what only that player saw leaves with the sign-out', async ({
  page,
  context,
  platform,
  signIn,
}) => {
  const kept = () =>
    page.evaluate(async () => {
      const all = await Promise.all((await caches.keys()).map(async (name) => (await caches.open(name)).keys()))
      return all.flat().map(({ url }) => new URL(url).pathname)
    })
  await signIn()
  await openWithWorker(page, '/terms')
  await page.reload()
  await expect.poll(kept).toContain('/.visited/terms')
  await context.setOffline(true)
  await page.reload()
  await expect(page.getByTestId('button-sidebar-toggle')).toBeVisible()

  // The page is left first, or it would hear of the end by itself.
  await page.goto('about:blank')
  await context.setOffline(false)
  platform.world.sessions.endAll(platform.accounts.player.userId)
  await page.goto('/privacy')
  await expect(page.getByTestId('button-sidebar-toggle')).toHaveCount(0)
  await expect.poll(kept).not.toContain('/.visited/terms')
  expect((await kept()).filter((path) => path.startsWith('/uploads/') || path.startsWith('/api/'))).toEqual([])
})

for (const { data, shown } of [
  { data: '', shown: { title: 'JEBO', body: 'You have a new notification', tag: 'jebo-system', requireInteraction: false } },
  { data: 'Good evening', shown: { title: 'JEBO', body: 'Good evening' } },
  {
    data: '{"title":"Cup","notificationType":"challenge","priority":"high","url":"/challenges"}',
    shown: { title: 'Cup', tag: 'jebo-challenge', requireInteraction: true, url: '/challenges' },
  },
]) {
  test(`a pushed message is shown: ${data || 'an empty one'}`, async ({ page }) => {
    await openWithWorker(page)
    expect(await push(page, data)).toMatchObject([shown])
  })
}

for (const { url, leadsTo } of [
  { url: '/privacy?from=push', leadsTo: '/privacy?from=push' },
  { url: 'https://elsewhere.example/terms', leadsTo: '/' },
  { url: '//elsewhere.example', leadsTo: '/' },
  { url: 'javascript:alert(1)', leadsTo: '/' },
]) {
  test(`a press on a notification for ${url} leads to ${leadsTo}`, async ({ page, context }) => {
    await openWithWorker(page, '/terms')
    expect(await push(page, JSON.stringify({ url }))).toHaveLength(1)
    await pressNotification(context)
    await expect(page).toHaveURL(leadsTo)
  })
}
