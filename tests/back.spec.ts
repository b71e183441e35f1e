import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

test.use({ viewport: { width: 390, height: 780 } })

const navigation = (page: Page) => page.getByRole('dialog')

async function openNavigation(page: Page) {
  await page.getByTestId('button-sidebar-toggle').click()
  // The entry that "Back" takes first comes a moment after the click.
  await expect.poll(() => page.evaluate(() => history.state?.layers)).toBe(1)
}

test('"Back" closes what lies above the page, and only then leaves it', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/terms')
  await page.goto('/wallet')
  await openNavigation(page)
  await expect(navigation(page)).toBeVisible()
  await page.goBack()
  await expect(navigation(page)).toHaveCount(0)
  await expect(page).toHaveURL('/wallet')

  // Closed by hand, it leaves nothing to go back through.
  await openNavigation(page)
  await page.keyboard.press('Escape')
  await expect(navigation(page)).toHaveCount(0)
  await page.waitForTimeout(100)
  await page.goBack()
  await expect(page).toHaveURL('/terms')
})

test('a page that is reached from a dialog takes its place in the history', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/terms')
  await openNavigation(page)
  await page.getByTestId('link-wallet').click()
  await expect(page).toHaveURL('/wallet')
  await openNavigation(page)
  await page.getByTestId('link-support').click()
  await expect(page).toHaveURL('/support')
  await expect(navigation(page)).toHaveCount(0)
  await page.goBack()
  await expect(page).toHaveURL('/wallet')
  await page.goBack()
  await expect(page).toHaveURL('/terms')
})

test('a reload with something open costs no second "Back"', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/terms')
  await page.goto('/wallet')
  await openNavigation(page)
  await expect(navigation(page)).toBeVisible()
  await page.waitForTimeout(100)
  await page.reload()
  await expect(page.getByTestId('button-sidebar-toggle')).toBeVisible()
  await expect.poll(() => page.evaluate(() => history.state)).toBeNull()
  await page.goBack()
  await expect(page).toHaveURL('/terms')
})

test('the page below the navigation keeps its place', async ({ page, signIn }) => {
  const place = () => page.evaluate(() => Math.round(scrollY))
  const height = () => page.evaluate(() => document.documentElement.scrollHeight)
  // A press by the test itself would scroll the page first.
  const press = (id: string) => page.getByTestId(id).evaluate((part: HTMLElement) => part.click())
  const closed = () => expect.poll(() => page.evaluate(() => history.state?.layers)).toBeUndefined()
  await signIn()
  await page.goto('/wallet')
  await expect.poll(height).toBeGreaterThan(1300)
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, 400)
  await expect.poll(place).toBe(400)

  await press('button-sidebar-toggle')
  await press('link-support')
  await expect(page).toHaveURL('/support')
  await page.goBack()
  await expect.poll(place).toBe(400)

  // A reload leads to the top, but browsers remember the old place.
  await page.reload()
  await expect.poll(height).toBeGreaterThan(1300)
  const top = await place()
  for (const close of [() => page.keyboard.press('Escape'), () => page.goBack()]) {
    await press('button-sidebar-toggle')
    await expect.poll(() => page.evaluate(() => history.state?.layers)).toBe(1)
    await close()
    await closed()
    await page.waitForTimeout(100)
    expect(await place()).toBe(top)
  }
})
