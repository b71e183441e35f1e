import { expect, test } from './fixtures'
import { playShell } from './native-shell'

test.use({ serviceWorkers: 'allow' })

test('a first visit goes on while its worker takes over; the next worker waits for the press', async ({ page }) => {
  await page.goto('/')
  await page.getByTestId('tab-account').click()
  const typed = page.getByTestId('input-account-id')
  await typed.fill('12345')
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null)
  await page.waitForTimeout(300)
  await expect(typed).toHaveValue('12345')

  // Another address of the script counts as a new release of the worker.
  await page.evaluate(() => navigator.serviceWorker.register('/sw.js?next', { scope: '/' }))
  const banner = page.locator('#app-update-banner')
  await expect(banner).toBeVisible()
  await expect(typed).toHaveValue('12345')
  const loaded = page.waitForEvent('load')
  await banner.getByRole('button').click()
  await loaded
  expect(await page.evaluate(() => navigator.serviceWorker.controller?.scriptURL)).toContain('?next')
})

test('a raised release is announced once, and its button loads the page again', async ({ page, platform }) => {
  await page.clock.install()
  const readings = () => platform.requests.of('GET', '/api/release').length
  const readAgain = async () => {
    const before = readings()
    await page.clock.runFor(60_000)
    await expect.poll(readings).toBeGreaterThan(before)
  }
  const banner = page.locator('#app-update-banner')

  await page.goto('/')
  await expect.poll(readings).toBe(1)
  await readAgain()
  await expect(banner).toHaveCount(0)

  platform.world.settings.release.webVersion = '1.1.0'
  await readAgain()
  await expect(banner).toBeVisible()
  await readAgain()
  await expect(banner).toHaveCount(1)

  const loaded = page.waitForEvent('load')
  await banner.getByRole('button').click()
  await loaded
  await expect(page.getByTestId('button-google-login')).toBeVisible()
  await expect(banner).toHaveCount(0)
})

test('the notice of a new release waits for the end of a match, whose cards it would cover', async ({
  page,
  platform,
  signIn,
}) => {
  await page.clock.install()
  await signIn()
  await page.goto('/game/tarneeb/tarneeb-demo')
  await expect.poll(() => platform.requests.of('GET', '/api/release').length).toBe(1)
  platform.world.settings.release.webVersion = '1.1.0'
  await page.clock.runFor(60_000)
  const banner = page.locator('#app-update-banner')
  await expect(banner).toHaveCount(1)
  await expect(banner).toBeHidden()
  await page.getByTestId('button-header-wallet').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
  await expect(banner).toBeVisible()
})

test('a window with a running match stays when another one brings in the new worker', async ({ page, context, signIn }) => {
  await signIn()
  await page.goto('/game/chess/chess-demo')
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null)
  const other = await context.newPage()
  await other.addInitScript(() => {
    const workers = ServiceWorkerContainer.prototype
    const ask = workers.register
    workers.register = function (...worker) {
      document.documentElement.dataset.asked = 'yes'
      return ask.apply(this, worker)
    }
  })
  await other.goto('/terms')
  // Asked for later, the present worker would take the next one's place.
  await expect(other.locator('html[data-asked]')).toBeAttached()
  await other.evaluate(() => navigator.serviceWorker.register('/sw.js?next', { scope: '/' }))
  const reloads: string[] = []
  page.on('load', () => reloads.push(page.url()))
  await other.locator('#app-update-banner').getByRole('button').click()
  // A page behind another one draws nothing to wait for.
  await expect.poll(() => page.evaluate(() => navigator.serviceWorker.controller?.scriptURL)).toContain('?next')
  await page.waitForTimeout(500)
  expect(reloads).toEqual([])
})

test('an old app is told of the new one, and stopped when it no longer works', async ({ page, platform }) => {
  const store = 'https://store.example/app'
  Object.assign(platform.world.settings.release, { nativeLatestVersion: '1.0.1', nativeUpdateUrlAndroid: store })
  const shell = await playShell(page, { version: '1.0.0' })
  await page.goto('/')
  await page.locator('#app-update-banner').getByRole('button').click()
  await expect(page.locator('#app-update-banner')).toHaveCount(0)
  await expect.poll(() => shell.calls('Browser.open')).toMatchObject([{ options: { url: store } }])

  platform.world.settings.release.forceNativeUpdate = true
  await page.reload()
  const gate = page.getByRole('alertdialog')
  await expect(gate.getByRole('button')).toBeFocused()
  await page.keyboard.press('Tab')
  await page.keyboard.press('Escape')
  await gate.getByRole('button').click()
  await expect(gate).toBeVisible()
  await expect.poll(() => shell.calls('Browser.open')).toMatchObject([{ options: { url: store } }])
})

test('an app that is up to date hears nothing', async ({ page, platform }) => {
  const release = { nativeLatestVersion: '1.0.1', nativeUpdateUrlIos: 'https://store.example', forceNativeUpdate: true }
  Object.assign(platform.world.settings.release, release)
  const shell = await playShell(page, { platform: 'ios', version: '1.0.1' })
  await page.goto('/')
  await expect.poll(() => shell.calls('App.getInfo')).toHaveLength(1)
  await expect(page.getByTestId('button-google-login')).toBeVisible()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})
