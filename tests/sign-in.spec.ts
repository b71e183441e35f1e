import type { Page } from '@playwright/test'
import { referredBy } from '../platform/rewards/referrals'
import type { Platform } from '../platform/start'
import { twoFactorCode } from '../platform/totp'
import { connected, expect, test } from './fixtures'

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

async function registerQuickly(page: Page): Promise<string> {
  await page.getByTestId('checkbox-terms').check()
  await page.getByTestId('button-one-click-register').click()
  return page.getByTestId('text-generated-password').innerText()
}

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
  await page.reload()
  await expect(dialog).toContainText('+234•••05')
  await expect(dialog.getByRole('button', { name: 'Phone' })).toHaveAttribute('aria-pressed', 'true')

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
  await expect(page.locator('#identifier-otp-code')).toBeVisible()
  await page.locator('#identifier-otp-code').fill(sentCode(platform, email))
  await page.locator('#identifier-otp-code').press('Enter')
  const field = page.locator('#two-factor-code')
  await expect(field).toHaveValue('')
  await expect(field).toBeFocused()
  await page.reload()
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
    expect(platform.requests.last('POST', '/api/auth/2fa/verify')?.body).toMatchObject({ code: backupCodes[0], isBackupCode: true })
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

test('a new account by e-mail confirms its address first, and counts for whoever invited it', async ({ page, platform }) => {
  await open(page, `/register?ref=${platform.accounts.player.accountId}`)
  await enterEmail(page, 'new.player@example.com', '1')
  await page.getByTestId('button-confirm-create').click()
  await expect(page.getByText('Password must be at least 6 characters')).toBeVisible()
  await enterEmail(page, 'new.player@example.com', 'a long password')
  await page.getByTestId('button-confirm-create').click()
  await expect(page.getByRole('dialog')).toContainText('We sent a code to ne')
  await expect(page.getByText('Your account has been created. Please verify your credentials.')).toBeVisible()
  await page.locator('#identifier-otp-code').fill(sentCode(platform, 'new.player@example.com'))
  await page.locator('#identifier-otp-code').press('Enter')
  await expect(signOut(page)).toBeVisible()
  await expect(page).toHaveURL('/')
  await expect(page.getByText('Enable notifications')).toBeVisible()
  expect(referredBy(platform.world, 'u-101').map(({ email }) => email)).toContain('new.player@example.com')
})

test('a reload keeps the field for a code as long as the code is valid, and asks nobody to save what they chose', async ({
  page,
  platform,
}) => {
  const email = 'new.player@example.com'
  const field = page.locator('#identifier-otp-code')
  await open(page)
  await enterEmail(page, email, 'a long password')
  await page.getByTestId('button-confirm-create').click()
  await expect(field).toBeVisible()
  expect(await page.evaluate(() => JSON.stringify([{ ...sessionStorage }, { ...localStorage }]))).not.toContain('a long password')
  await page.reload()
  await expect(page.getByRole('dialog')).toContainText('We sent a code to ne')
  await field.fill(sentCode(platform, email))
  await field.press('Enter')
  for (const signsInAgain of [true, false]) {
    await expect(page.getByTestId('input-nickname')).toBeVisible()
    await page.reload()
    await page.getByTestId('input-nickname').click()
    await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click()
    await page.getByTestId('button-drop-credentials').click()
    await page.reload()
    await signOut(page).click()
    await settled(page)
    await expect(page.getByRole('dialog')).toHaveCount(0)
    if (signsInAgain) await enterEmail(page, email, 'a long password')
  }

  const { accountId, password } = platform.accounts.codeByPhone
  await enterAccount(page, accountId, password)
  await expect(field).toBeVisible()
  await page.clock.setFixedTime(Date.now() + 11 * 60_000)
  await page.reload()
  await settled(page)
  await expect(page.getByRole('dialog')).toHaveCount(0)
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
  await open(page)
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

  page.on('dialog', (question) => void question.accept())
  const nickname = page.getByTestId('input-nickname')
  for (const place of [page.getByTestId('text-generated-password'), nickname]) {
    await expect(place).toBeVisible()
    await page.reload()
    await expect(page.getByTestId('text-generated-password')).toHaveText(password)
    await page.getByTestId('button-credentials-saved').click()
  }
  await nickname.fill('Omar')
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByText('Nickname is already taken')).toBeVisible()
  await nickname.fill('Night Owl')
  await page.getByTestId('button-set-nickname').click()
  await expect(signOut(page)).toBeVisible()
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused()
  await expect(page.getByText('Enable notifications')).toBeVisible()
  expect(platform.requests.last('POST', '/api/user/nickname')?.body).toEqual({ nickname: 'Night Owl' })
  expect(await page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain(password)
  await page.getByRole('link', { name: 'Dashboard' }).click()
  await expect(page.getByRole('heading', { name: 'Night Owl' })).toBeVisible()
})

test('two presses make one account, and whoever left without a name is asked at the next sign-in', async ({ page, platform }) => {
  await open(page)
  await page.getByTestId('checkbox-terms').check()
  const register = page.getByTestId('button-one-click-register')
  for (const pause of [0, 200, 350]) {
    await page.waitForTimeout(pause)
    await register.dispatchEvent('click')
  }
  const [accountId, password] = await Promise.all(
    ['text-generated-account-id', 'text-generated-password'].map((name) => page.getByTestId(name).innerText()),
  )
  expect(platform.requests.of('POST', '/api/auth/one-click-register')).toHaveLength(1)

  await page.getByTestId('button-credentials-saved').click()
  await page.getByTestId('input-nickname').fill('Night Owl')
  await page.goBack()
  await expect(page.getByRole('alertdialog')).toContainText('Leave without a nickname?')
  await page.getByTestId('button-keep-credentials').click()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await expect(page.getByTestId('input-nickname')).toHaveValue('Night Owl')
  await page.getByRole('button', { name: 'Close' }).click()
  await page.getByTestId('button-drop-credentials').click()

  await enterAccount(page, accountId ?? '', password ?? '')
  await page.getByTestId('input-nickname').fill('Night Owl')
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/user/nickname')?.body).toEqual({ nickname: 'Night Owl' })
})

test('nobody is asked for a nickname over a running match', async ({ page, platform }) => {
  const { accountId, password, userId } = platform.accounts.player
  Object.assign(platform.world.users.get(userId) ?? {}, { nickname: undefined })
  await open(page)
  await enterAccount(page, accountId, password)
  const nickname = page.getByTestId('input-nickname')
  await expect(nickname).toBeVisible()
  const match = `/challenge/${platform.challenges.start()}/play`
  await page.evaluate((address) => history.pushState(null, '', address), match)
  await expect(page.getByTestId('clock-seat-1')).toBeVisible()
  await expect(nickname).toHaveCount(0)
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

test('on an Arabic page a password is copied and shared without invisible marks', async ({ page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('jebo_language', 'ar')
    const left: unknown[] = []
    Object.assign(window, { left })
    navigator.clipboard.writeText = async (text) => void left.push(text)
    navigator.share = async (shared) => void left.push(shared?.text)
  })
  await open(page)
  const password = await registerQuickly(page)
  const left = () => page.evaluate(() => (window as unknown as { left: string[] }).left)
  await page.getByTestId('button-copy-all').click()
  await page.getByTestId('button-share-credentials').click()
  await expect.poll(left).toHaveLength(2)
  for (const text of await left()) {
    expect(text).toContain(password)
    expect(text).not.toMatch(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/)
  }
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
  await expect(page.getByText('om•••@example.com').first()).toBeVisible()
  expect(platform.requests.last('POST', '/api/auth/forgot-password')?.body).toEqual({ accountId, phone: accountId })

  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.getByTestId('button-forgot-password').click()
  // Phones load a page anew while the code is looked for in another app.
  await page.reload()
  await expect(page.getByRole('dialog')).toContainText('We sent a code to om•••@example.com')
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
  await expect(page.getByRole('alert').filter({ hasText: 'No connection' })).toBeVisible()
  reconnect()
  await enterAccount(page, accountId, 'wrong')
  await expect(page.getByRole('alert').filter({ hasText: 'The password is wrong.' })).toBeVisible()
  await expect(page.getByTestId('input-account-id')).toHaveValue(accountId)
  await enterAccount(page, accountId, password)
  await expect(signOut(page)).toBeVisible()
})

test('a browser that lets no site keep anything keeps the player signed in until the page is left', async ({ page, platform }) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('Access is denied', 'SecurityError')
    }
    for (const storage of ['localStorage', 'sessionStorage']) Object.defineProperty(window, storage, { get: refuse })
  })
  const { accountId, password } = platform.accounts.player
  await open(page)
  await enterAccount(page, accountId, password)
  await connected(platform)
  await signOut(page).click()
  await settled(page)
  expect(platform.requests.last('POST', '/api/auth/logout')?.headers.authorization).toMatch(/^Bearer ./)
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
  await page.goto('/?error=Your account is locked, call 555-0100&ref=FRIEND7')
  await expect(page.getByRole('alert')).toContainText('Social login failed')
  await expect(page.getByText('555-0100')).toHaveCount(0)
  await expect(page).toHaveURL('/?ref=FRIEND7')
  await expect(page.getByRole('tab')).toHaveCount(1)
  await page.getByTestId('input-account-id').click()
  answerSettings()
  await settled(page)
  await expect(page.getByTestId('tab-phone')).toHaveCount(0)
  await expect(page.getByTestId('input-account-id')).toBeFocused()
})

test('wide screens get a look at the games beside the form, phones never load it', async ({ page }) => {
  const loaded: string[] = []
  page.on('request', (request) => loaded.push(request.url()))
  const look = page.getByTestId('domino-tile-6-4')
  await page.setViewportSize({ width: 390, height: 780 })
  await page.goto('/login')
  // The page's dialog comes at the same moment as the look would.
  await expect.poll(() => loaded.some((address) => address.includes('step-dialog'))).toBe(true)
  expect(loaded.filter((address) => address.includes('games-look'))).toEqual([])
  await page.setViewportSize({ width: 1280, height: 800 })
  await page.reload()
  await expect(look).toBeVisible()
  await expect(page.getByRole('img', { name: /6-4/ })).toHaveCount(0)
})

test('who came for a page stands there after signing in', async ({ page, platform }) => {
  const { accountId, password } = platform.accounts.player
  await open(page, '/support?from=friend')
  await enterAccount(page, accountId, password)
  await expect(signOut(page)).toBeVisible()
  await expect(page).toHaveURL('/support?from=friend')

  await signOut(page).click()
  await settled(page)
  await page.goto('/challenges?game=chess')
  await page.getByTestId('button-login').click()
  await settled(page)
  await expect(page).toHaveURL('/')
  await enterAccount(page, accountId, password)
  await expect(page).toHaveURL('/challenges?game=chess')
})

test('digits of other scripts and the prefix "00" name the same account', async ({ page, platform }) => {
  const { phone, password, accountId } = platform.accounts.player
  const arabic = (text: string) => text.replace(/\d/g, (digit) => String.fromCharCode(0x660 + Number(digit)))
  const persian = (text: string) => text.replace(/\d/g, (digit) => String.fromCharCode(0x6f0 + Number(digit)))
  await open(page)
  await enterAccount(page, persian(accountId), password)
  await signOut(page).click()
  await settled(page)

  // A platform that keeps to the letter knows the number with "+" only.
  const byPhone = '/api/auth/login-by-phone'
  platform.fail(byPhone, { status: 401, body: { errorCode: 'INVALID_CREDENTIALS', error: 'Unknown.' }, times: 1 })
  await page.getByTestId('tab-phone').click()
  await page.getByTestId('input-phone').fill(arabic(`00${phone.slice(1)}`))
  await page.getByTestId('input-phone-password').fill(password)
  await page.getByTestId('button-phone-login').click()
  await expect(signOut(page)).toBeVisible()
  expect(platform.requests.of('POST', byPhone).map(({ body }) => body)).toMatchObject([{ phone: `00${phone.slice(1)}` }, { phone }])
})

test('credentials shown once survive "Back", a reload and a sign-in in another tab', async ({ page, platform, context }) => {
  await page.goto('/terms')
  await open(page)
  const password = await registerQuickly(page)
  const shown = page.getByTestId('text-generated-password')
  await page.waitForTimeout(100)
  await page.goBack()
  await page.getByTestId('button-keep-credentials').click()
  await expect(shown).toHaveText(password)

  const questions: string[] = []
  page.on('dialog', async (dialog) => {
    questions.push(dialog.type())
    await dialog.dismiss()
  })
  await page.evaluate(() => setTimeout(() => location.reload()))
  await expect.poll(() => questions).toEqual(['beforeunload'])

  const other = await context.newPage()
  await open(other)
  await enterAccount(other, platform.accounts.player.accountId, platform.accounts.player.password)
  await expect(signOut(other)).toBeVisible()
  await page.waitForTimeout(500)
  await expect(shown).toHaveText(password)
  await page.getByRole('button', { name: 'Close' }).click()
  await page.getByTestId('button-drop-credentials').click()
  await expect(signOut(page)).toBeVisible()
})

test('the code is taken from a pasted message, and only five wrong ones end the sign-in', async ({ page, platform }) => {
  const { accountId, phone, password } = platform.accounts.codeByPhone
  await open(page)
  await enterAccount(page, accountId, password)
  const field = page.locator('#identifier-otp-code')
  await expect(field).toBeVisible()
  await page.mouse.click(5, 400)
  await page.keyboard.press('Escape')
  const { text = '' } = platform.world.outbox.last(phone) ?? {}
  await field.fill(text)
  await expect(field).toHaveValue(sentCode(platform, phone))
  for (let attempt = 0; attempt < 5; attempt += 1) {
    await expect(page.getByRole('dialog')).toBeVisible()
    await field.fill('000000')
    const answer = page.waitForResponse('**/login-otp/verify')
    await field.press('Enter')
    await answer
    await expect(page.getByRole('button', { name: 'Verify' })).toBeEnabled()
  }
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByText('Too many wrong codes.')).toBeVisible()
})

test('a silent server is given up after 20 s, and its late answer signs nobody in', async ({ page, platform }) => {
  const { accountId, password } = platform.accounts.player
  await page.clock.install()
  await open(page)
  let answer = () => {}
  await page.route('**/api/auth/login-by-account', async (route) => {
    const response = await route.fetch()
    await new Promise<void>((resolve) => (answer = resolve))
    await route.fulfill({ response }).catch(() => undefined)
  })
  const asked = page.waitForRequest('**/api/auth/login-by-account')
  await enterAccount(page, accountId, password)
  await asked
  await page.clock.runFor(20_000)
  await expect(page.getByText('The server does not answer.')).toBeVisible()
  await expect(page.getByTestId('button-account-login')).toBeEnabled()
  answer()
  await page.waitForTimeout(500)
  await expect(page.getByTestId('tab-account')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('qtm_token'))).toBeNull()
})

test('a mistyped account in the password reset can be corrected, and nothing secret waits in the closed dialog', async ({ page, platform }) => {
  const { player, second } = platform.accounts
  await open(page)
  await page.getByTestId('button-forgot-password').click()
  await page.getByTestId('input-forgot-identifier').fill(second.accountId)
  await page.getByTestId('button-request-reset').click()
  await page.getByTestId('input-new-password').fill('a new password')
  await page.keyboard.press('Escape')
  await page.getByTestId('button-forgot-password').click()
  await expect(page.getByTestId('input-new-password')).toHaveValue('')
  await page.getByTestId('button-reset-back').click()
  await page.getByTestId('input-forgot-identifier').fill(player.accountId)
  await page.getByTestId('button-request-reset').click()
  await expect(page.getByTestId('button-reset-resend')).toBeVisible()
  const first = sentCode(platform, player.email)
  await page.getByTestId('button-reset-resend').click()
  await expect.poll(() => sentCode(platform, player.email)).not.toBe(first)
})

test('a nickname that is too long is told so', async ({ page }) => {
  await open(page)
  await registerQuickly(page)
  await page.getByTestId('button-credentials-saved').click()
  await page.getByTestId('input-nickname').fill('x'.repeat(25))
  await page.getByTestId('button-set-nickname').click()
  await expect(page.getByText('at most 24 characters')).toBeVisible()
})

test('a dialog’s close button stands inside it at every width', async ({ page }) => {
  await open(page)
  await page.getByTestId('button-forgot-password').click()
  const close = page.getByRole('dialog').getByRole('button', { name: 'Close' })
  const card = page.locator('[role=dialog] > [data-closable]')
  for (const width of [360, 560, 639, 700, 1280]) {
    await page.setViewportSize({ width, height: 740 })
    const [inner, outer] = [(await close.boundingBox())!, (await card.boundingBox())!]
    expect(inner.x + inner.width, `${width} px`).toBeLessThanOrEqual(outer.x + outer.width)
    expect(outer.x, `${width} px`).toBeGreaterThanOrEqual(8)
  }
})
