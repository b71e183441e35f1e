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

/** Tries to leave a running match by its arrow, by "Back" and by the header, and stays each time; then leaves for the wallet. */
export async function leaveAfterQuestions(page: Page, warning: string): Promise<void> {
  const match = page.url()
  const question = page.getByRole('alertdialog')
  const waysOut = [
    () => page.getByTestId('button-back').click(),
    () => page.evaluate(() => history.back()),
    () => page.getByTestId('button-header-wallet').click(),
  ]
  for (const leave of waysOut) {
    await page.waitForTimeout(100)
    await leave()
    await expect(question).toContainText(warning)
    await question.getByRole('button', { name: 'Cancel' }).click()
    await expect(question).toHaveCount(0)
    await expect(page).toHaveURL(match)
  }
  await page.getByTestId('button-header-wallet').click()
  await question.getByRole('button', { name: 'Confirm' }).click()
  await expect(page).toHaveURL('/wallet')
}

export { expect }
