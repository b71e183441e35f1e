/*
 * Checks how the client is offered for installation: through the browser's own prompt, through
 * written steps, or through store links. The browser's offer is imitated by an event sent into the
 * open page, and each test chooses when it comes and how the user answers. Afterwards the tests
 * look at what the install page shows and, for an accepted offer, whether the prompt was really
 * called.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'

/** What a browser does that can install the client, early and on whatever page is open. */
async function offerInstallation(page: Page, outcome: 'accepted' | 'dismissed'): Promise<void> {
  // The callback runs inside the browser and cannot see variables of the test, so the outcome is
  // handed over as an argument.
  await page.evaluate((choice) => {
    // A plain Event has neither prompt nor userChoice, so both are attached by hand. Calling
    // prompt leaves a mark on the body, which the test can find later.
    const offer = Object.assign(new Event('beforeinstallprompt', { cancelable: true }), {
      prompt: async () => document.body.setAttribute('data-asked', ''),
      userChoice: Promise.resolve({ outcome: choice }),
    })
    window.dispatchEvent(offer)
  }, outcome)
}

test.describe('on a phone', () => {
  test.use({
    viewport: { width: 390, height: 800 },
    userAgent: 'Mozilla/5.0 (Linux; Android 15; Pixel 8) AppleWebKit/537.36 Chrome/141.0 Mobile Safari/537.36',
  })

  test('one press installs the client, however long ago the browser offered it', async ({ page, signIn }) => {
    await signIn()
    await page.goto('/settings')
    await expect(page.getByTestId('text-settings-title')).toBeVisible()
    await offerInstallation(page, 'accepted')
    // The way to the install page leads through links of the client, not page.goto, because a
    // fresh load would discard the event already received.
    await page.getByTestId('button-sidebar-toggle').click()
    await page.getByRole('link', { name: 'Install App' }).click()
    await expect(page.getByText('Install on Android')).toBeVisible()
    await page.getByTestId('button-install-pwa').click({ trial: true })
    // The whole card is the button.
    await page.getByTestId('card-install-pwa').click({ position: { x: 30, y: 30 } })
    await expect(page.getByText('Successfully Installed! ✓')).toBeVisible()
    // The success message alone would not prove that the browser was asked; the mark set by prompt
    // does.
    await expect(page.locator('body[data-asked]')).toHaveCount(1)
    await expect(page.getByText('PWA is already installed on this device')).toBeVisible()
    await expect(page.getByText('Install on Android')).toHaveCount(0)
    await expect(page.getByTestId('button-install-floating')).toHaveCount(0)
  })

  test('without an offer the steps are shown instead', async ({ page, signIn }) => {
    await signIn()
    await page.goto('/install-app')
    await expect(page.getByTestId('button-install-pwa')).toBeVisible()
    await offerInstallation(page, 'dismissed')
    // The floating button takes the offer, which is dismissed. With it used up, the press on the
    // install button below has to bring the steps into view.
    await page.getByTestId('button-install-floating').click()
    await expect(page.getByTestId('button-install-floating')).toHaveCount(0)
    await page.getByTestId('button-install-pwa').click()
    await expect(page.getByText('📱 Follow the steps')).toBeVisible()
    await expect(page.getByText('Install on Android')).toBeInViewport()
  })
})

test('a store has a link when its listing can be opened', async ({ page, platform, signIn }) => {
  // An address with the javascript: scheme would run as code when pressed, so Google Play has to
  // stay plain text without a link, while the https address becomes one.
  Object.assign(platform.world.settings.storeLinks, {
    store_google_play_url: 'javascript:alert(1)',
    store_apple_url: 'https://apps.apple.com/app/id1',
    store_show_pwa: 'false',
  })
  await signIn()
  await page.goto('/install-app')
  await expect(page.getByRole('link', { name: 'App Store' })).toHaveAttribute('href', 'https://apps.apple.com/app/id1')
  await expect(page.getByText('Google Play', { exact: true })).toBeVisible()
  await expect(page.getByRole('link', { name: 'Google Play' })).toHaveCount(0)
  await expect(page.getByText('PWA is already installed on this device')).toBeVisible()
  await expect(page.getByText('Install on Desktop')).toHaveCount(0)
})
