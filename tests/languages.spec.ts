/*
 * Checks the switching of languages when their files come late, fail or bring long words. Requests
 * for a language file are intercepted by address, so a test can hold back or cut off one language
 * and let the others through. What counts is the visible text along with the lang or dir attribute
 * of the document.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

/**
 * Matches the built file of one language, such as /assets/de-Ab3_x.js for 'de'. The backslashes
 * are doubled because the pattern is written as a string.
 */
const catalogueOf = (code: string) => new RegExp(`/assets/${code}-[\\w-]+\\.js`)

async function choose(page: Page, code: string): Promise<void> {
  // The menu of an earlier choice has to be gone first, or the next press could meet it while it
  // is still closing.
  await expect(page.getByTestId('input-language-search')).toHaveCount(0)
  await page.getByTestId('button-language-switch').click()
  await page.getByTestId(`button-lang-${code}`).click()
}

test('of languages chosen in a row the last one holds, however late the others arrive', async ({ page }) => {
  await page.route(catalogueOf('de'), async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await page.goto('/')
  await choose(page, 'de')
  await choose(page, 'ar')
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl')
  await expect(page.getByTestId('tab-account')).toHaveText('الحساب')
  // German is held back for 1500 ms, so after 1800 ms it has had time to arrive, and the second
  // look shows whether it displaced Arabic.
  await page.waitForTimeout(1800)
  await expect(page.getByTestId('tab-account')).toHaveText('الحساب')
  await page.reload()
  await expect(page.getByTestId('tab-account')).toHaveText('الحساب')
})

test('a catalogue that failed once is there at the next try', async ({ page }) => {
  let isOnline = false
  // The flag is read at each request, so setting it later lets the same route through without
  // registering another.
  await page.route(catalogueOf('ja'), (route) => (isOnline ? route.continue() : route.abort()))
  await page.goto('/')
  const english = await page.getByTestId('tab-account').innerText()
  await choose(page, 'ja')
  await expect(page.locator('html')).toHaveAttribute('lang', 'ja')
  await expect(page.getByTestId('tab-account')).toHaveText(english)
  isOnline = true
  await page.reload()
  await expect(page.getByTestId('tab-account')).not.toHaveText(english)
})

test('on a narrow phone wordy languages cut neither the buttons that cost money nor their sums', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 740 })
  await signIn()
  // Runs in the browser and returns the labels of buttons that are cut, so a failure names them. A
  // button counts if its content is wider than itself or it leaves its row by more than one pixel:
  // in a row ending at 344, an edge at 345 passes and one at 345.5 does not.
  const cut = (buttons: Element[]) =>
    buttons
      .filter((button) => {
        const row = button.parentElement!.getBoundingClientRect()
        const { left, right } = button.getBoundingClientRect()
        return button.scrollWidth > button.clientWidth || left < row.left - 1 || right > row.right + 1
      })
      .map((button) => button.textContent)
  for (const language of ['hu', 'mi', 'tg']) {
    await page.addInitScript((code) => localStorage.setItem('jebo_language', code), language)
    await page.goto('/challenges')
    await expect(page.locator('html')).toHaveAttribute('lang', language)
    await page.getByTestId('tab-available').click()
    const join = page.getByTestId(/^button-join-/)
    // evaluateAll does not wait, so the translated label has to be there first; otherwise the
    // shorter English one might be measured.
    await expect(join.first()).not.toContainText('Join')
    expect(await join.evaluateAll(cut)).toEqual([])

    await page.goto('/lobby')
    const quick = page.getByTestId(/^button-quickmatch-/)
    await expect(quick.first()).not.toContainText('Quick')
    expect(await quick.evaluateAll(cut)).toEqual([])
  }
})
