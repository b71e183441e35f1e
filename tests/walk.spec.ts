import AxeBuilder from '@axe-core/playwright'
import type { Page } from '@playwright/test'
import { guestRoutes, playerRoutes, publicRoutes, staffRoutes } from '../src/routes'
import { expect, test } from './fixtures'

/** What stands in an address for its parameters; match screens open their demo match. */
function addressOf(path: string): string {
  const game = /^\/game\/(\w+)\//.exec(path)?.[1]
  return path.replace(':sessionId', `${game}-demo`).replace(/\/:\w+\?/, '').replace(/:\w+/g, '1')
}

const addresses = (routes: readonly { path: string }[]) => routes.map(({ path }) => addressOf(path))

const visits = {
  guest: ['/', '/challenges', ...addresses(publicRoutes), ...addresses(guestRoutes)],
  player: ['/', '/nowhere', ...addresses(playerRoutes)],
  staff: ['/admin/nowhere', ...addresses(staffRoutes)],
}

const views = [
  { language: 'en', theme: 'dark', width: 360 },
  { language: 'ar', theme: 'light', width: 360 },
  { language: 'en', theme: 'light', width: 1280 },
  { language: 'ar', theme: 'dark', width: 1280 },
]

async function findings(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page }).analyze()
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`)
}

for (const [visitor, paths] of Object.entries(visits)) {
  for (const { language, theme, width } of views) {
    test(`${visitor}, ${language}, ${theme}, ${width} pixels`, async ({ page, platform, signIn }) => {
      test.setTimeout(20_000 + paths.length * 10_000)
      const troubles: string[] = []
      page.on('pageerror', ({ message }) => troubles.push(message))
      page.on('console', (message) => message.type() === 'error' && troubles.push(message.text()))
      await page.setViewportSize({ width, height: 800 })
      await page.emulateMedia({ reducedMotion: 'reduce' })
      const staffToken = visitor === 'staff' ? platform.world.staffSessions.start('s-1') : ''
      await page.addInitScript(
        (settings) => {
          for (const [key, value] of Object.entries(settings)) if (value) localStorage.setItem(key, value)
        },
        { jebo_language: language, theme, adminToken: staffToken },
      )
      if (visitor === 'player') await signIn()

      for (const path of new Set(paths)) {
        await page.goto(path)
        await page.waitForLoadState('networkidle')
        await expect(page.locator('#app-skeleton')).toHaveCount(0)
        expect.soft(await findings(page), `accessibility of ${path}`).toEqual([])
        const overhang = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth)
        expect.soft(overhang, `${path} scrolls sideways`).toBeLessThanOrEqual(0)
        expect.soft(troubles.splice(0), `errors of ${path}`).toEqual([])
      }
    })
  }
}
