import AxeBuilder from '@axe-core/playwright'
import type { Page, Request } from '@playwright/test'
import type { PageRoute } from '../src/core/loading/page-route'
import { adminRoutes } from '../src/admin/admin-routes'
import { englishCatalogue } from '../src/core/translation/english'
import { guestRoutes, playerRoutes, publicRoutes } from '../src/routes'
import { expect, test } from './fixtures'

/** Optional parameters are left out; for others the route names an example. */
function addressOf({ path, example }: PageRoute): string {
  const address = example ?? path.replace(/\/:\w+\?/g, '')
  if (address.includes(':')) throw new Error(`The route ${path} needs an example.`)
  return address
}

const visits = {
  guest: ['/', '/challenges', ...publicRoutes.map(addressOf), ...guestRoutes.map(addressOf)],
  player: ['/', '/nowhere', ...playerRoutes.map(addressOf)],
  staff: ['/admin/nowhere', ...adminRoutes.map(addressOf)],
}

/** Only another language loads the page again; theme and width change on the spot, as they do for people. */
const loads = [
  {
    language: 'en',
    views: [
      { theme: 'dark', width: 360 },
      { theme: 'light', width: 1280 },
    ],
  },
  {
    language: 'ar',
    views: [
      { theme: 'light', width: 360 },
      { theme: 'dark', width: 1280 },
    ],
  },
]

async function findings(page: Page): Promise<string[]> {
  // In the page itself they run three times as fast, but miss what is in frames. There they stay for the next view.
  const hasFrames = page.frames().length > 1
  const isThere = !hasFrames && (await page.evaluate(() => 'axe' in window))
  const { violations } = await new AxeBuilder({ page, axeSource: isThere ? ';' : undefined })
    .setLegacyMode(!hasFrames)
    .options({ resultTypes: ['violations'] })
    .analyze()
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`)
}

/** Keys that stand where their texts belong. */
const bareKeys = async (page: Page): Promise<string[]> =>
  ((await page.locator('body').innerText()).match(/[\w.]+\.\w+/g) ?? []).filter((word) => word in englishCatalogue)

/** What can be pressed but reaches out of the page, over the navigation or off the screen. */
function strays(): string[] {
  const main = document.querySelector('main')
  if (main === null) return []
  const column = main.getBoundingClientRect()
  const isOut = (part: Element) => {
    const { left, right, width } = part.getBoundingClientRect()
    return width > 0 && (left < column.left - 1 || right > column.right + 1)
  }
  const isClipped = (part: Element): boolean => {
    const parent = part.parentElement
    return parent !== null && parent !== main && (getComputedStyle(parent).overflowX !== 'visible' || isClipped(parent))
  }
  return [...main.querySelectorAll('a, button, input')]
    .filter((part) => isOut(part) && !isClipped(part))
    .map(({ outerHTML }) => outerHTML.slice(0, 160))
}

/** Answers with a wait for what the page brings: after a change of its width too. */
function followRequests(page: Page) {
  const open = new Set<Request>()
  page.on('request', (request) => open.add(request))
  page.on('requestfinished', (request) => open.delete(request))
  page.on('requestfailed', (request) => open.delete(request))
  return async () => {
    await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, 50))))
    await expect.poll(() => open.size).toBe(0)
    // What came with the new width may still fade in.
    await page.waitForFunction(() => {
      const running = document.getAnimations().filter(({ playState }) => playState === 'running')
      return running.every(({ effect }) => effect?.getComputedTiming().endTime === Infinity)
    })
  }
}

for (const [visitor, paths] of Object.entries(visits)) {
  for (const path of new Set(paths)) {
    test(`${path} as ${visitor}`, async ({ page, platform, signIn }) => {
      test.setTimeout(90_000)
      const troubles: string[] = []
      page.on('pageerror', ({ message }) => troubles.push(message))
      page.on('console', (message) => message.type() === 'error' && troubles.push(message.text()))
      await page.emulateMedia({ reducedMotion: 'reduce' })
      if (visitor === 'player') await signIn()
      const adminToken = visitor === 'staff' ? platform.world.staffSessions.start('s-1') : ''
      const settled = followRequests(page)
      await page.goto('/manifest.json')

      for (const { language, views } of loads) {
        await page.setViewportSize({ width: 360, height: 800 })
        await page.evaluate(
          (settings) => {
            for (const [key, value] of Object.entries(settings)) if (value) localStorage.setItem(key, value)
          },
          { jebo_language: language, adminToken },
        )
        await page.goto(path)
        await page.waitForLoadState('networkidle')
        await expect(page.locator('#app-skeleton')).toHaveCount(0)
        // However short, they hand a new colour on from part to part, a frame each.
        await page.addStyleTag({ content: '*, ::before, ::after { transition: none !important }' })
        for (const { theme, width } of views) {
          const view = `${language}, ${theme}, ${width} pixels`
          await page.setViewportSize({ width, height: 800 })
          await page.evaluate((name) => {
            document.documentElement.classList.remove('dark', 'light')
            document.documentElement.classList.add(name)
          }, theme)
          await settled()
          expect.soft(await findings(page), `accessibility: ${view}`).toEqual([])
          const overhang = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth)
          expect.soft(overhang, `scrolls sideways: ${view}`).toBeLessThanOrEqual(0)
          expect.soft(await bareKeys(page), `keys: ${view}`).toEqual([])
          expect.soft(troubles.splice(0), `errors: ${view}`).toEqual([])
        }
      }
      for (const width of [1024, 768]) {
        await page.setViewportSize({ width, height: 1024 })
        // A table that no longer fits becomes a list a moment later.
        await settled()
        expect.soft(await page.evaluate(strays), `reaches out of the page: ${width} pixels`).toEqual([])
      }
    })
  }
}
