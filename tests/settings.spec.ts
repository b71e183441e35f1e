import type { Page } from '@playwright/test'
import { preferencesOf } from '../platform/account-settings/preferences'
import { isPassword } from '../platform/passwords'
import { twoFactorCode } from '../platform/totp'
import { chooseLargeFile, expect, test } from './fixtures'

const toast = (page: Page, text: string) => page.getByText(text, { exact: true }).first()

test('a new address needs a code from the old one, and nothing half typed goes along', async ({ page, platform, signIn }) => {
  const user = platform.world.userNamed('omar_nasser')
  await signIn()
  await page.goto('/settings')
  await expect(page.getByTestId('masked-email-display')).toHaveText('om***@example.com')
  await page.getByTestId('button-change-phone').click()
  await page.getByTestId('input-phone').fill('+96279')
  await page.getByTestId('button-change-email').click()
  await page.getByTestId('input-email').fill('omar@')
  await page.getByTestId('input-firstname').fill('')
  await page.getByTestId('button-save-profile').click()
  await expect(page.getByText('First name is required')).toBeVisible()
  await expect(page.getByText('Invalid email address')).toBeVisible()
  expect(platform.requests.of('PATCH', '/api/user/profile')).toHaveLength(0)

  await page.getByTestId('input-firstname').fill('Omar K.')
  await page.getByTestId('input-email').fill('omar.new@example.com')
  await page.getByTestId('button-save-profile').dblclick()
  const check = page.getByTestId('profile-security-challenge')
  await expect(check).toContainText('Press "Resend Code" to get one at om***@example.com')
  await page.getByTestId('button-send-profile-security-otp').click()
  await expect.poll(() => platform.world.outbox.last('omar.nasser@example.com')?.code).toBeDefined()
  const { code = '' } = platform.world.outbox.last('omar.nasser@example.com') ?? {}

  // What is typed meanwhile isn't part of the save that waits.
  await page.getByTestId('input-firstname').fill('Somebody else')
  await page.getByTestId('input-profile-security-code').fill(code === '1111' ? '2222' : '1111')
  await page.getByTestId('button-confirm-profile-security').click()
  await expect(toast(page, 'This code is wrong.')).toBeVisible()
  await expect(check).toBeVisible()
  await page.getByTestId('input-profile-security-code').fill(` ${code} `)
  await page.getByTestId('button-confirm-profile-security').click()
  await expect(check).toHaveCount(0)
  expect(platform.requests.of('PATCH', '/api/user/profile').map(({ body }) => body)).toEqual([
    { firstName: 'Omar K.', lastName: 'Nasser', email: 'omar.new@example.com', phone: '+962790005501' },
    expect.objectContaining({ securityMethod: 'email' }),
    {
      firstName: 'Omar K.',
      lastName: 'Nasser',
      email: 'omar.new@example.com',
      phone: '+962790005501',
      securityMethod: 'email',
      securityCode: code,
    },
  ])
  await expect(page.getByTestId('masked-email-display')).toHaveText('om***@example.com')
  await expect(page.getByTestId('input-firstname')).toHaveValue('Omar K.')

  await page.getByTestId('button-verify-email').click()
  const entry = page.getByTestId('input-otp-code')
  await expect(page.getByTestId('button-resend-otp')).toBeDisabled()
  // The wait outlives "Cancel": the server refuses a second code, and the first one still serves.
  await page.getByTestId('button-cancel-verify').click()
  await page.getByTestId('button-verify-email').click()
  await expect(toast(page, 'A code was sent a moment ago.')).toBeVisible()
  await entry.fill(`code ${platform.world.outbox.last('omar.new@example.com')?.code}`)
  await page.getByTestId('button-verify-otp').click()
  await expect(entry).toHaveCount(0)
  expect(user?.emailVerified).toBe(true)
  await expect(page.getByText('Contact Verification')).toHaveCount(0)

  // The entry belonged to the last code, not to the next contact.
  if (user) user.emailVerified = false
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await page.getByTestId('button-verify-email').click()
  await expect(entry).toBeVisible()
  if (user) user.email = 'omar.newest@example.com'
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(entry).toHaveCount(0)
  await expect(page.getByText('omar.newest@example.com')).toBeVisible()
  await page.getByTestId('button-verify-email').click()
  await expect.poll(() => platform.world.outbox.last('omar.newest@example.com')?.code).toBeDefined()
})

test('a cover of ten megabytes is taken, and one byte more is not', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/settings')
  await chooseLargeFile(page.getByTestId('input-cover-photo'), 10_485_761)
  await expect(toast(page, 'File size must be less than 10MB')).toBeVisible()
  await chooseLargeFile(page.getByTestId('input-profile-picture'), 5_242_881)
  await expect(toast(page, 'File size must be less than 5MB')).toBeVisible()
  expect(platform.requests.of('POST', '/api/user/*')).toHaveLength(0)

  await chooseLargeFile(page.getByTestId('input-cover-photo'), 10_485_760)
  await expect(toast(page, 'Cover photo updated')).toBeVisible()
  await expect(page.getByRole('img', { name: 'Cover' })).toHaveAttribute('src', /^\/uploads\//)
  platform.fail('/api/user/profile-picture', { status: 500 })
  await chooseLargeFile(page.getByTestId('input-profile-picture'), 10)
  await expect(toast(page, 'Failed to upload profile picture')).toBeVisible()
})

test('preferences are saved one by one, and a new currency is seen at once', async ({ page, platform, signIn }) => {
  preferencesOf(platform.world).set('u-101', { countryCode: ' jo ', regionCode: 'jo-2', city: 'Amman' })
  await signIn()
  await page.goto('/settings')
  const undo = platform.fail('/api/user/preferences', { status: 500 })
  await page.getByTestId('tab-preferences').click()
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  await expect(page.getByTestId('switch-notify-promotions')).toHaveCount(0)
  undo()
  await page.getByRole('button', { name: 'Try Again' }).click()

  await expect(page.getByTestId('select-location-region')).toHaveText('Amman')
  await page.getByTestId('select-currency').click()
  await page.getByTestId('select-option-EUR').click()
  await expect(page.getByText('228.62 EUR')).toBeVisible()
  await page.getByTestId('select-location-country').click()
  await page.getByTestId('select-option-EG').click()
  await expect(page.getByTestId('select-location-region')).toHaveText('All')
  const city = page.getByTestId('input-location-city')
  await city.focus()
  await city.blur()
  await city.fill('  ')
  await city.blur()
  await page.getByTestId('switch-notify-promotions').click()
  await expect(page.getByTestId('switch-notify-promotions')).not.toBeChecked()
  await page.getByTestId('select-language').click()
  await page.getByTestId('option-language-ar').click()
  await expect(page.getByRole('heading', { name: 'الإعدادات' })).toBeVisible()
  expect(platform.requests.of('PATCH', '/api/user/preferences').map(({ body }) => body)).toEqual([
    { currency: 'EUR' },
    { countryCode: 'EG', regionCode: null, regionName: null },
    { city: null },
    { notifyPromotions: false },
    { language: 'ar' },
  ])
})

test('stealth mode is on everywhere at once, and who is let go leaves the list', async ({ page, platform, signIn }) => {
  const user = platform.world.userNamed('omar_nasser')
  if (user) user.blockedUsers = ['u-205', 'u-209', 'somebody who left']
  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-privacy').click()
  await expect(page.getByTestId('badge-status-online')).toBeVisible()
  await page.getByTestId('switch-stealth-mode').click()
  await expect(page.getByTestId('badge-status-hidden')).toBeVisible()
  expect(platform.requests.last('PATCH', '/api/user/status')?.body).toEqual({ stealthMode: true })

  await expect(page.getByTestId('tab-blocked-users')).toContainText('3')
  await page.getByTestId('button-action-u-205').click({ trial: true })
  const { x, y } = (await page.getByTestId('button-action-u-205').boundingBox())!
  await page.mouse.dblclick(x + 5, y + 5)
  const lifted = page.getByTestId('user-card-u-205')
  await expect(lifted).toHaveAttribute('data-left')
  // Nobody else has moved up under the pointer, until it goes elsewhere.
  await page.mouse.click(x + 5, y + 5)
  await page.mouse.click(0, 0)
  await expect(lifted).toHaveCount(0)
  await expect(page.getByTestId('user-card-u-209')).toBeVisible()
  await expect(page.getByTestId('tab-blocked-users')).toContainText('2')
  expect(user?.blockedUsers).toEqual(['u-209', 'somebody who left'])
  expect(platform.requests.of('DELETE', '/api/users/u-205/block')).toHaveLength(1)
})

test('both passwords are changed, and the one for withdrawals stays required', async ({ page, platform, signIn }) => {
  const { password } = platform.accounts.player
  const credentials = () => platform.world.credentials.get('u-101')
  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-security').click()
  await page.getByTestId('button-change-password').click()
  await expect(page.getByText('Current password is required')).toBeVisible()
  await page.getByTestId('input-current-password').fill('wrong')
  await page.getByTestId('input-new-password').fill('brand new')
  await page.getByTestId('input-confirm-password').fill('brand new')
  await page.getByTestId('button-change-password').click()
  await expect(toast(page, 'Your current password is wrong.')).toBeVisible()
  await page.getByTestId('input-current-password').fill(password)
  await page.getByTestId('button-change-password').click()
  await expect(page.getByTestId('input-new-password')).toHaveValue('')
  expect(isPassword('brand new', credentials()?.passwordHash ?? '')).toBe(true)

  const required = page.getByTestId('switch-withdrawal-password')
  await required.click()
  await page.getByTestId('input-withdrawal-new-password').fill('1234')
  await page.getByTestId('input-withdrawal-confirm-password').fill('1234')
  await page.getByTestId('button-set-withdrawal-password').click()
  await expect(toast(page, 'Please fill in all fields')).toBeVisible()
  await page.getByTestId('input-withdrawal-login-password').fill('brand new')
  // It is on, whether or not the preferences can be read.
  platform.fail('/api/user/preferences', { status: 500 })
  await page.getByTestId('button-set-withdrawal-password').click()
  await expect(page.getByTestId('button-reset-withdrawal-password')).toBeVisible()
  expect(platform.requests.last('POST', '/api/user/withdrawal-password')?.body).toEqual({
    password: '1234',
    loginPassword: 'brand new',
  })
  await required.click()
  await expect(required).toBeChecked()
})

test('an authenticator is set up with its code, and its backup codes stay to be read', async ({ page, platform, signIn }) => {
  const user = platform.world.userNamed('omar_nasser')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-security').click()
  await page.getByTestId('button-two-factor-start-setup').click()
  await expect(page.getByTestId('img-two-factor-qr')).toHaveAttribute('src', /^data:image/)
  const secret = await page.getByTestId('input-two-factor-secret').inputValue()
  const code = twoFactorCode(secret, platform.world.clock.now())
  await page.getByTestId('input-two-factor-setup-code').fill(`${code.slice(0, 3)} ${code.slice(3)}`)
  // The status that can't be read after the change doesn't take the codes away.
  const undo = platform.fail('/api/auth/2fa/status', { status: 500 })
  platform.fail('/api/auth/2fa/verify-setup', { delay: 500 })
  await page.getByTestId('button-two-factor-verify-setup').click()
  await expect(page.getByTestId('button-two-factor-cancel-setup')).toBeDisabled()
  const codes = page.getByTestId('two-factor-backup-codes')
  await expect(codes.getByRole('listitem')).toHaveCount(8)
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  await expect(page.getByText('2FA Disabled')).toHaveCount(0)
  undo()
  await page.getByRole('button', { name: 'Try Again' }).click()
  await expect(page.getByText('Backup codes remaining: 8')).toBeVisible()

  // Until they are copied, neither another tab nor another page takes them away unasked.
  await page.getByTestId('tab-profile').click()
  await page.getByTestId('tab-security').click()
  await expect(codes).toBeInViewport({ ratio: 1 })
  const dashboard = page.getByRole('link', { name: 'Dashboard' })
  await dashboard.click()
  const question = page.getByRole('alertdialog')
  await expect(question).toContainText('Leave without your backup codes?')
  await question.getByRole('button', { name: 'Cancel' }).click()
  await expect(question).toHaveCount(0)
  await expect(page).toHaveURL('/settings')
  await page.getByTestId('button-copy-backup-codes').click()
  await expect(toast(page, 'Backup codes copied to clipboard')).toBeVisible()
  const saved = platform.world.credentials.get('u-101')?.twoFactor?.backupCodes
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(saved?.join('\n'))

  await expect(page.getByTestId('text-gmail-required-warning')).toBeVisible()
  if (user) user.email = 'Omar.Nasser@gmail.com'
  await page.reload()
  await page.getByTestId('tab-security').click()
  await expect(codes).toHaveCount(0)
  await page.getByTestId('input-gmail-backup-password').fill(platform.accounts.player.password)
  await page.getByTestId('button-send-gmail-backup').click()
  await expect(toast(page, 'Backup codes sent to Omar.Nasser@gmail.com')).toBeVisible()
  await page.getByTestId('input-disable-two-factor-password').fill(platform.accounts.player.password)
  await page.getByTestId('button-disable-two-factor').click()
  await expect(page.getByTestId('button-two-factor-start-setup')).toBeVisible()
})

test('backup codes that were lost on their way are told, with the way to new ones', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-security').click()
  await page.getByTestId('button-two-factor-start-setup').click()
  const secret = await page.getByTestId('input-two-factor-secret').inputValue()
  await page.route('**/api/auth/2fa/verify-setup', async (route) => {
    await route.fetch()
    await route.abort()
  })
  await page.getByTestId('input-two-factor-setup-code').fill(twoFactorCode(secret, platform.world.clock.now()))
  await page.getByTestId('button-two-factor-verify-setup').click()
  const notice = page.getByTestId('two-factor-lost-codes')
  await expect(notice).toContainText('disable it below with your password and set it up again')
  await page.getByTestId('tab-profile').click()
  await page.getByTestId('tab-security').click()
  await expect(notice).toBeVisible()
  await page.getByTestId('input-disable-two-factor-password').fill(platform.accounts.player.password)
  await page.getByTestId('button-disable-two-factor').click()
  await expect(page.getByTestId('button-two-factor-start-setup')).toBeVisible()
  await expect(notice).toHaveCount(0)
})

test('what failed on a page that opened without a network is read once there is one', async ({ page, platform, signIn }) => {
  await signIn()
  await page.addInitScript(() => Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }))
  const undo = platform.fail('/api/user/sessions', { status: 503 })
  await page.goto('/settings')
  await page.getByTestId('tab-security').click()
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  undo()
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(page.getByTestId(/^session-item-/).first()).toBeVisible()
})

test('a browser whose session is revoked is out within thirty seconds', async ({ page, browser, platform, signIn }) => {
  const other = await (await browser.newContext({ baseURL: platform.url })).newPage()
  const token = platform.world.sessions.start('u-101')
  const session = platform.world.sessions.read(token)
  await other.clock.install()
  await other.addInitScript((value) => localStorage.getItem('qtm_token') ?? localStorage.setItem('qtm_token', value), token)
  await other.goto('/settings')
  await expect(other.getByTestId('text-settings-title')).toBeVisible()

  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-security').click()
  await page.getByTestId(`button-revoke-session-${session?.id}`).click()
  await expect(page.getByTestId(`session-item-${session?.id}`)).toHaveAttribute('data-left')
  // A jump: run through, the time would use up the page's patience for the answer too.
  await other.clock.fastForward(30_000)
  await expect(other.getByTestId('text-settings-title')).toHaveCount(0)
  await expect(other.getByText('Your session has ended.')).toBeVisible()

  // The ended session still stands in the list: the button below must not slide away from the press.
  await page.getByTestId('button-revoke-all-sessions').click()
  await expect(page.getByTestId('button-revoke-all-sessions')).toHaveCount(0)
  await expect(page.getByText('Current', { exact: true })).toBeVisible()
})

test('where the tabs stand in a column, the arrow keys go up and down', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/settings')
  await page.getByTestId('tab-profile').focus()
  await page.keyboard.press('ArrowDown')
  await expect(page.getByTestId('tab-preferences')).toBeFocused()
  await page.keyboard.press('ArrowUp')
  await expect(page.getByTestId('tab-profile')).toHaveAttribute('aria-selected', 'true')
})
