import type { Page } from '@playwright/test'
import { expect, test as base } from './fixtures'

interface MatchFixtures {
  /** A window of its own, signed in and at the table; an introduction is tapped away. */
  openTable: (account: 'player' | 'second' | 'agent', path: string) => Promise<Page>
}

export const test = base.extend<MatchFixtures>({
  openTable: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    // A busy machine may need longer than a player has.
    platform.matches.longestMove = 600_000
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

/** For tests that move the page's clock alone: an answer that tells the server's time would give a turn new seconds. */
export async function hideServerTime(page: Page): Promise<void> {
  await page.route('/api/**', async (route) => {
    const response = await route.fetch()
    const { date: _, ...headers } = response.headers()
    await route.fulfill({ response, headers })
  })
}

function gatherSpeech(): void {
  const spoken: string[] = []
  Object.assign(window, { spoken })
  const textOf = (node: Node) => (node instanceof HTMLElement ? node.innerText : (node.textContent ?? '')).replace(/\s+/g, ' ').trim()
  new MutationObserver((changes) => {
    const added = new Set(changes.flatMap(({ addedNodes }) => [...addedNodes]))
    const isNew = (element: Element) => [...added].some((node) => node.contains(element))
    const said = changes.flatMap(({ type, target, addedNodes }) => (type === 'childList' ? [...addedNodes] : [target]))
    const lines = said.flatMap((node) => {
      const element = node instanceof Element ? node : node.parentElement
      const alerts = node instanceof Element ? [...node.querySelectorAll('[role=alert]')] : []
      const region = element?.closest('[role=status], [role=alert], [role=timer], [aria-live]')
      if (!region || region.matches('[role=timer], [aria-live=off]')) return alerts.map(textOf)
      // What a region brings along when it comes isn't said for certain, unless it is an alert.
      if (isNew(region) && !region.matches('[role=alert]')) return []
      const isWhole = region.matches('[role=status]:not([aria-atomic=false]), [role=alert], [aria-atomic=true]')
      return [textOf(isWhole ? region : node)]
    })
    spoken.push(...new Set(lines.filter(Boolean)))
  }).observe(document, { childList: true, characterData: true, subtree: true })
}

/** From now on, and after each load, gathers what the page's live regions make a screen reader say. */
export async function listen(page: Page): Promise<void> {
  await page.addInitScript(gatherSpeech)
  await page.evaluate(gatherSpeech)
}

export const spokenOn = (page: Page): Promise<string[]> => page.evaluate(() => Reflect.get(window, 'spoken') ?? [])

export { expect }
