import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

const PAGE = '/games/new-game.html'

/** The same chance everywhere puts all fruits and the first power-up above player 1's start, and the walls elsewhere. */
async function openArena(page: Page) {
  await page.addInitScript(() => {
    Math.random = () => 0.055
  })
  await page.clock.install({ time: 0 })
  await page.goto(PAGE)
  await page.clock.pauseAt(60_000)
}

const readSave = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('jebo_snake_v5') ?? '{}'))
const COUNTDOWN = 3300

test('by keys: a solo game is played, booked and kept, then an arena match fills the purse', async ({ page }) => {
  await openArena(page)
  await page.getByRole('button', { name: '🕹️ لعب فردي' }).click()
  await page.clock.runFor(COUNTDOWN)
  await page.keyboard.press('Escape')
  await expect(page.getByRole('heading', { name: '⏸️ إيقاف' })).toBeVisible()
  await page.clock.runFor(20_000)
  await page.getByRole('button', { name: '▶️ استمرار' }).click()
  await page.keyboard.press('w')
  await page.clock.runFor(8000)
  await expect(page.getByRole('heading', { name: '🏁 انتهت!' })).toBeVisible()
  const { hs, tw } = await readSave(page)
  expect([hs > 0, tw]).toEqual([true, 1])

  // Two snakes that nobody steers run into walls: one of them later.
  await page.getByRole('button', { name: '🔄 مباراة جديدة' }).click()
  await page.getByRole('button', { name: '1', exact: true }).click()
  await page.getByRole('button', { name: '🚀 ابدأ!' }).click()
  await page.clock.runFor(COUNTDOWN)
  await page.keyboard.press('ArrowUp')
  await page.clock.runFor(12_000)
  await expect(page.getByRole('heading', { name: '🏆 الفائز!' })).toBeVisible()
  await expect(page.getByRole('row')).toHaveCount(3)
  await page.getByRole('button', { name: '🏠 القائمة' }).click()

  await page.reload()
  const save = await readSave(page)
  expect(save.coins).toBeGreaterThanOrEqual(200)
  const digits = new Intl.NumberFormat('ar-EG-u-nu-arab')
  await expect(page.getByText(`${digits.format(save.coins)} JEBO`)).toBeVisible()
  await expect(page.getByText(`🏆 أعلى نتيجة: ${digits.format(save.hs)}`)).toBeVisible()
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true })

  const steerings = {
    'the pad': (page: Page) => page.getByRole('button', { name: '▲' }).tap(),
    'a swipe beside a finger on the pad': async (page: Page) => {
      const session = await page.context().newCDPSession(page)
      const pad = await page.getByRole('button', { name: '▶' }).boundingBox()
      const resting = { x: (pad?.x ?? 0) + 20, y: (pad?.y ?? 0) + 20, id: 1 }
      const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number; id: number }[]) =>
        session.send('Input.dispatchTouchEvent', { type, touchPoints })
      await touch('touchStart', [resting])
      await touch('touchStart', [resting, { x: 80, y: 500, id: 2 }])
      await touch('touchMove', [resting, { x: 80, y: 400, id: 2 }])
      await touch('touchEnd', [])
    },
  }

  for (const [name, steer] of Object.entries(steerings)) {
    test(`${name} leads the snake to its fruits`, async ({ page }) => {
      await openArena(page)
      await page.getByRole('button', { name: '🕹️ لعب فردي' }).tap()
      await page.clock.runFor(COUNTDOWN)
      await steer(page)
      await page.clock.runFor(8000)
      await expect(page.getByRole('heading', { name: '🏁 انتهت!' })).toBeVisible()
      expect((await readSave(page)).hs).toBeGreaterThan(0)
    })
  }
})

test.describe('with the worker', () => {
  test.use({ serviceWorkers: 'allow' })

  test('the page opens from its own address', async ({ page }) => {
    await page.goto('/')
    await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated')
    await page.goto(PAGE)
    await expect(page).toHaveTitle('🐍 JEBO Snake Arena v5')
    await expect(page.getByRole('button', { name: '🕹️ لعب فردي' })).toBeVisible()
  })
})
