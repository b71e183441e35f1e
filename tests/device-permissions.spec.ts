/*
 * Follows the question about notifications in three surroundings: the app's native shell with
 * scripted plugin answers, a browser that hasn't decided, and one that blocks them. The
 * surroundings are faked before the first navigation, because the page's scripts must meet them
 * from the start. The tests then press the buttons as a player would and check what was asked,
 * stored or opened.
 */
import type { Page } from '@playwright/test'
import { expect, test } from './fixtures'
import { playShell } from './native-shell'

/**
 * The login form also creates accounts: an unknown id leads to the confirm button, so the login
 * press has to come first.
 */
async function signUp(page: Page): Promise<void> {
  await page.goto('/')
  await page.getByTestId('tab-account').click()
  await page.getByTestId('input-account-id').fill('newcomer77')
  await page.getByTestId('input-account-password').fill('a long password')
  await page.getByTestId('button-account-login').click()
  await page.getByTestId('button-confirm-create').click()
}

test('a new player in the app allows push, and the device is registered', async ({ page }) => {
  const shell = await playShell(page, {
    answers: {
      'PushNotifications.checkPermissions': { receive: 'prompt' },
      'PushNotifications.requestPermissions': { receive: 'granted' },
      'PushNotifications.register': null,
      'LocalNotifications.checkPermissions': { display: 'granted' },
    },
  })
  await signUp(page)
  await page.getByRole('button', { name: 'Allow' }).click()
  await expect(page.getByText('Notifications are enabled')).toBeVisible()
  expect(await shell.calls('PushNotifications.register')).toHaveLength(1)
  const summary = await page.evaluate(() => localStorage.getItem('jebo_startup_permission_summary_v1'))
  // A missing summary becomes an empty text, which `JSON.parse` rejects, so the test fails in that
  // case too.
  expect(JSON.parse(summary ?? '')).toMatchObject({ nativePush: 'granted', nativeLocalNotifications: 'granted' })
})

test('the browser asks about notifications after a press, and only once', async ({ page, signIn }) => {
  await page.addInitScript(() => {
    // Each call leaves one more "asked" in the page, so the calls can be counted from its text.
    // The answer "default" decides nothing, so a second press could still lead to another
    // question.
    Notification.requestPermission = async () => {
      document.body.append(' asked')
      return 'default'
    }
  })
  await signIn()
  await page.goto('/')
  await expect(page.getByTestId('button-notification-bell')).toBeVisible()
  // Longer than the client waits before it registers for push messages.
  await page.waitForTimeout(2500)
  await expect(page.getByText('asked')).toHaveCount(0)
  await page.getByTestId('button-notification-bell').click()
  await page.keyboard.press('Escape')
  await page.getByTestId('button-notification-bell').click()
  await expect(page.locator('body')).toContainText(/asked/)
  await expect(page.locator('body')).not.toContainText(/asked.*asked/)
})

test('where the browser blocks notifications, its help page shows the way', async ({ page, context }) => {
  // Set on the context, because the help opens in a new page that a route on `page` would not
  // cover.
  await context.route('https://support.google.com/**', (route) => route.fulfill({ body: 'How to allow notifications' }))
  await page.addInitScript(() => {
    // `Notification.permission` is read-only, so a plain assignment would not change it.
    Object.defineProperty(Notification, 'permission', { get: () => 'denied' })
  })
  await signUp(page)
  await page.getByRole('button', { name: 'Allow' }).click()
  // Waiting starts before the click, or the new page could open unnoticed.
  const help = context.waitForEvent('page')
  await page.getByRole('button', { name: 'Open App Settings' }).click()
  await expect((await help).getByText('How to allow notifications')).toBeVisible()
})
