import type { Page } from '@playwright/test'
import { expect, test as base } from './fixtures'

interface MatchFixtures {
  /** A window of its own, signed in and at the table; an introduction is tapped away. */
  openTable: (account: 'player' | 'second' | 'agent', path: string) => Promise<Page>
}

export const test = base.extend<MatchFixtures>({
  openTable: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    await use(async (account, path) => {
      const page = await browser.newPage({ baseURL: platform.url })
      windows.push(page)
      const token = platform.world.sessions.start(platform.accounts[account].userId)
      await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
      await page.goto(path)
      const introduction = page.getByRole('dialog', { name: 'Game starting' })
      await introduction.or(page.getByTestId('button-share')).first().waitFor()
      // Only a match without a move is introduced, and the first move ends it.
      if (await introduction.isVisible()) await introduction.click({ timeout: 2000 }).catch(() => undefined)
      return page
    })
    for (const page of windows) await page.close()
  },
})

export { expect }
