import type { Page } from '@playwright/test'
import type { Platform } from '../platform/start'
import { twoFactorCode } from '../platform/totp'
import { expect, test } from './fixtures'

const signOut = (page: Page) => page.getByTestId('button-logout')
const settled = (page: Page) => expect(page.getByTestId('tab-one-click')).toBeVisible()

async function open(page: Page, address = '/'): Promise<void> {
  await page.goto(address)
  await settled(page)
}

async function enterAccount(page: Page, accountId: string, password: string): Promise<void> {
  await page.getByTestId('tab-account').click()
  await page.getByTestId('input-account-id').fill(accountId)
  await page.getByTestId('input-account-password').fill(password)
  await page.getByTestId('button-account-login').click()
}

async function enterEmail(page: Page, email: string, password: string): Promise<void> {
  await page.getByTestId('tab-email').click()
  await page.getByTestId('input-username').fill(email)
  await page.getByTestId('input-email-password').fill(password)
  await page.getByTestId('button-email-login').click()
}

function sentCode({ world }: Platform, to: string): string {
  return world.outbox.last(to)?.code ?? ''
}

/** The code as people copy it, with a gap in the middle. */
const spaced = (code: string) => `${code.slice(0, 3)} ${code.slice(3)}`

test('a password signs in by account, phone and e-mail', async ({ page, platform }) => {
  const { accountId, phone, email, password } = platform.accounts.player
  await open(page, '/login')
  await enterAccount(page, accountId, password)
  await expect(page).toHaveURL('/')
  expect(platform.requests.last('POST', '/api/auth/login-by-account')?.body).toEqual({ accountId, password })

  await signOut(page).click()
  await settled(page)
  await page.getByTestId('tab-phone').click()
  await page.getByTestId('input-phone').pressSequentially(`${phone.slice(0, 4)} ${phone.slice(4, 6)}-${phone.slice(6)}`)
  await page.getByTestId('input-phone-password').fill(password)
  await page.getByTestId('button-phone-login').click()
  await expect(signOut(page)).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/login-by-phone')?.body).toEqual({ phone, password })

  await signOut(page).click()
  await settled(page)
  await enterEmail(page, 'omar.nasser', password)
  await expect(page.getByRole('alert')).toContainText('@')
  expect(platform.requests.of('POST', '/api/auth/login-by-email')).toHaveLength(0)
  await enterEmail(page, ` ${email}`, password)
  await expect(signOut(page)).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/login-by-email')?.body).toEqual({ email: ` ${email}`, password })
  await expect(page.getByText('Enable notifications')).toHaveCount(0)
})

test('a one-time code signs in, over the channel that the player chooses', async ({ page, platform }) => {
  const { accountId, email, phone, password } = platform.accounts.codeByEmailOrPhone
  await open(page)
  await enterAccount(page, accountId, password)
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('ai•••@example.com')
  const byEmail = sentCode(platform, email)
  await dialog.getByRole('button', { name: 'Phone' }).click()
  await expect(dialog).toContainText('+234•••05')
  expect(platform.requests.last('POST', '/api/auth/login-otp/resend')?.body).toMatchObject({ method: 'phone' })

  const field = dialog.getByRole('textbox')
  await field.fill(byEmail)
  await field.press('Enter')
  await expect(page.getByRole('alert')).toContainText('Wrong code')
  await field.fill(spaced(sentCode(platform, phone)))
  await field.press('Enter')
  await expect(signOut(page)).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/login-otp/verify')?.body).toMatchObject({ code: sentCode(platform, phone) })
})

test('the authenticator is asked for after the one-time code', async ({ page, platform }) => {
  const { accountId, email, password, twoFactorSecret = '' } = platform.accounts.codeAndTwoFactor
  await open(page)
  await enterAccount(page, accountId, password)
  await page.locator('#identifier-otp-code').fill(sentCode(platform, email))
  await page.locator('#identifier-otp-code').press('Enter')
  const field = page.locator('#two-factor-code')
  await expect(field).toHaveValue('')
  await expect(field).toBeFocused()
  const code = twoFactorCode(twoFactorSecret, platform.world.clock.now())
  await field.fill(spaced(code))
  await field.press('Enter')
  await expect(signOut(page)).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/2fa/verify')?.body).toMatchObject({ code, isBackupCode: false })
})

test('a saved backup code stands in for the authenticator, once', async ({ page, platform }) => {
  const { accountId, password, backupCodes = [] } = platform.accounts.twoFactor
  await open(page)
  for (const isFirstUse of [true, false]) {
    await enterAccount(page, accountId, password)
    await page.locator('#two-factor-code').fill(backupCodes[0] ?? '')
    await page.locator('#two-factor-code').press('Enter')
    if (!isFirstUse) break
    await signOut(page).click()
    await settled(page)
  }
  await expect(page.getByRole('alert')).toContainText('Wrong code')
  await expect(page.getByRole('dialog')).toBeVisible()
})

test('an unknown account id is offered an account, and signs in with it', async ({ page, platform }) => {
  await open(page)
  await enterAccount(page, ' newcomer77 ', 'a long password')
  await expect(page.getByRole('dialog')).toContainText('newcomer77')
  await page.getByTestId('button-confirm-create').click()
  await expect(signOut(page)).toBeVisible()
  await expect(page.getByText('Enable notifications')).toBeVisible()
  const sent = platform.requests.last('POST', '/api/auth/create-from-identifier')
  expect(sent?.body).toEqual({ identifier: 'newcomer77', type: 'account', password: 'a long password' })
  expect(sent?.headers['x-jebo-client-id']).toMatch(/^[\w-]{16,128}$/)
})

test('a new account by e-mail confirms its address first', async ({ page, platform }) => {
  await open(page)
  await enterEmail(page, 'new.player@example.com', 'a long password')
  await page.getByTestId('button-confirm-create').click()
  await expect(page.getByText('Your account has been created. Please verify your credentials.')).toBeVisible()
  await page.locator('#identifier-otp-code').fill(sentCode(platform, 'new.player@example.com'))
  await page.locator('#identifier-otp-code').press('Enter')
  await expect(signOut(page)).toBeVisible()
  await expect(page.getByText('Enable notifications')).toBeVisible()
})

test('a blocked creation turns to quick registration and ends the offers on this device', async ({ page, platform }) => {
  await open(page)
  await enterAccount(page, 'blocked-7', 'a long password')
  await page.getByTestId('button-confirm-create').click()
  await expect(page.getByTestId('button-close-account-not-found')).toBeVisible()
  await page.getByTestId('button-go-to-quick').click()
  await expect(page.getByTestId('button-one-click-register')).toBeVisible()

  await enterEmail(page, 'nobody@example.com', 'a long password')
  await expect(page.getByTestId('button-one-click-register')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.requests.of('POST', '/api/auth/create-from-identifier')).toHaveLength(1)
})

test('quick registration shows the credentials, takes a nickname and signs in', async ({ page, platform, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await open(page, '/?ref=FRIEND7')
  const register = page.getByTestId('button-one-click-register')
  await expect(register).toBeDisabled()
  await register.click({ force: true })
  await expect(page.getByTestId('terms-strong-visual-hint')).toBeVisible()
  await page.getByTestId('checkbox-terms').check()
  await register.click()

  const password = await page.getByTestId('text-generated-password').innerText()
  await page.keyboard.press('Escape')
  await page.mouse.click(5, 400)
  await page.getByTestId('button-copy-password').click()
  await expect(page.getByText('Copied to clipboard')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(password)
  expect(platform.requests.last('POST', '/api/auth/one-click-register')?.body).toEqual({ referralCode: 'FRIEND7' })
  expect(await page.evaluate(() => localStorage.getItem('qtm_token'))).toBeNull()

  await page.getByTestId('button-credentials-saved').click()
  const nickname = page.getByTestId('input-nickname')
  await nickname.fill('Omar')
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByText('Nickname is already taken')).toBeVisible()
  await nickname.fill('Night Owl')
  await page.getByTestId('button-set-nickname').click()
  await expect(signOut(page)).toBeVisible()
  await expect(page.getByText('Enable notifications')).toBeVisible()
  expect(platform.requests.last('POST', '/api/user/nickname')?.body).toEqual({ nickname: 'Night Owl' })
})

test('credentials that the clipboard refused are not called copied', async ({ page }) => {
  await page.addInitScript(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'))
  })
  await open(page)
  await page.getByTestId('checkbox-terms').check()
  await page.getByTestId('button-one-click-register').click()
  await page.getByTestId('button-copy-all').click()
  await expect(page.getByRole('alert')).toBeVisible()
  await expect(page.getByText('Copied!')).toHaveCount(0)
})

test('an answer for a nickname that has changed since is dropped', async ({ page, platform }) => {
  await open(page)
  await page.getByTestId('checkbox-terms').check()
  await page.getByTestId('button-one-click-register').click()
  await page.getByTestId('button-credentials-saved').click()
  const nickname = page.getByTestId('input-nickname')
  platform.fail('/api/user/check-nickname/Omar', { delay: 600 })
  await nickname.fill('Omar')
  const late = page.waitForResponse('**/check-nickname/Omar')
  await nickname.blur()
  await nickname.fill('Night Owl')
  await late
  await expect(page.getByText('Nickname is already taken')).toHaveCount(0)
  await expect(page.getByTestId('button-set-nickname')).toBeEnabled()
})

test('a forgotten password is reset with the code that was sent', async ({ page, platform }) => {
  const { accountId, email } = platform.accounts.player
  await open(page)
  await page.getByTestId('button-forgot-password').click()
  await page.getByTestId('input-forgot-identifier').fill(accountId)
  await page.getByTestId('button-request-reset').click()
  await expect(page.getByText('om•••@example.com')).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/forgot-password')?.body).toEqual({ accountId, phone: accountId })

  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.getByTestId('button-forgot-password').click()
  const code = sentCode(platform, email)
  await page.getByTestId('input-reset-code').fill(` ${code} `)
  await page.getByTestId('input-new-password').fill('a new password')
  await page.getByTestId('input-confirm-password').fill('another one')
  await page.getByTestId('button-reset-password').click()
  await expect(page.getByText('Passwords do not match')).toBeVisible()
  expect(platform.requests.of('POST', '/api/auth/reset-password')).toHaveLength(0)
  await page.getByTestId('input-confirm-password').fill('a new password')
  await page.getByTestId('button-reset-password').click()
  await expect(page.getByText('Password reset successfully')).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/reset-password')?.body).toEqual({ token: code, newPassword: 'a new password' })
  await page.getByTestId('button-forgot-password').click()
  await expect(page.getByTestId('input-forgot-identifier')).toHaveValue('')
  await page.keyboard.press('Escape')
  await enterAccount(page, accountId, 'a new password')
  await expect(signOut(page)).toBeVisible()
})

test('a refusal without JSON, a lost connection and a wrong password each say so and keep the form', async ({ page, platform }) => {
  const { accountId, password } = platform.accounts.player
  const signInPath = '/api/auth/login-by-account'
  await open(page)
  platform.fail(signInPath, { status: 502, body: '<h1>Bad gateway</h1>', times: 1 })
  await enterAccount(page, accountId, password)
  await expect(page.getByRole('alert').filter({ hasText: 'Login failed' })).toBeVisible()
  const reconnect = platform.fail(signInPath, { drop: true })
  await page.getByTestId('button-account-login').click()
  await expect(page.getByRole('alert').filter({ hasText: 'Failed to fetch' })).toBeVisible()
  reconnect()
  await enterAccount(page, accountId, 'wrong')
  await expect(page.getByRole('alert').filter({ hasText: 'The password is wrong.' })).toBeVisible()
  await expect(page.getByTestId('input-account-id')).toHaveValue(accountId)
  await enterAccount(page, accountId, password)
  await expect(signOut(page)).toBeVisible()
})

test('the offered methods follow the operator, and a form in use stays', async ({ page, platform }) => {
  const { signIn } = platform.world.settings
  signIn.phoneLoginEnabled = false
  let answerSettings = () => {}
  const mayAnswer = new Promise<void>((resolve) => {
    answerSettings = resolve
  })
  await page.route('**/api/auth/settings', async (route) => {
    await mayAnswer
    await route.continue()
  })
  await page.goto('/?error=access_denied&ref=FRIEND7')
  await expect(page.getByRole('alert')).toContainText('access_denied')
  await expect(page).toHaveURL('/?ref=FRIEND7')
  await expect(page.getByRole('tab')).toHaveCount(1)
  await page.getByTestId('input-account-id').click()
  answerSettings()
  await settled(page)
  await expect(page.getByTestId('tab-phone')).toHaveCount(0)
  await expect(page.getByTestId('input-account-id')).toBeFocused()
})
