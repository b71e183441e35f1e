/*
 * Covers the console around its single pages: signing in and out, alerts, edits to accounts,
 * sessions that end in mid-work, and the overview of what waits. Much of it runs on two tracks,
 * with the browser acting as staff while the test changes the platform behind it, by ending
 * sessions, failing a path or pushing an alert. The page must then cope with what it didn't cause.
 * Sign-in tests fill the form themselves; the others start from the `signInStaff` fixture.
 */
import { sendAs } from '../platform/send-as'
import { twoFactorCode } from '../platform/totp'
import { coinsOf } from '../platform/wallet/coins'
import { expect, test } from './fixtures'

test('staff sign in with an authenticator, and the console stands until they sign out', async ({ page, platform }) => {
  const { username, password, twoFactorSecret = '' } = platform.accounts.staffWithCode
  await page.goto('/admin/users')
  await page.getByTestId('input-admin-username').fill(username)
  await page.getByTestId('input-admin-password').fill(password)
  await page.getByTestId('button-admin-login').click()
  // The code is worked out from the platform's clock, so that it fits the time by which the
  // platform runs.
  const code = twoFactorCode(twoFactorSecret, platform.world.clock.now())
  // Typed with a gap, as many authenticators show it: 123456 becomes "123 456", and the form has
  // to accept that.
  await page.getByTestId('input-admin-2fa-code').fill(`${code.slice(0, 3)} ${code.slice(3)}`)
  await page.getByTestId('button-admin-login').click()
  await expect(page).toHaveURL('/admin/dashboard')
  await page.getByTestId('admin-link-users').click()
  await expect(page.getByText('omar_nasser')).toBeVisible()

  await page.getByTestId('button-admin-logout').click()
  await expect(page).toHaveURL('/admin')
  await expect(page.getByTestId('input-admin-username')).toBeVisible()
  // With a new session planted but the list refused, going back can't fill the page from a fresh
  // answer. A name on the screen would be left over from before the sign-out.
  platform.fail('/api/admin/users', { status: 403 })
  await page.evaluate((token) => localStorage.setItem('adminToken', token), platform.world.staffSessions.start('s-1'))
  await page.goBack()
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  await expect(page.getByText('omar_nasser')).toHaveCount(0)
})

test('a wrong password is told in words, and the typed one stays', async ({ page }) => {
  await page.goto('/admin')
  await page.getByTestId('input-admin-username').fill('staff')
  await page.getByTestId('input-admin-password').fill('nothing')
  await page.getByTestId('button-admin-login').click()
  await expect(page.getByText('The user name or the password is wrong.')).toBeVisible()
  await expect(page.getByTestId('input-admin-password')).toHaveValue('nothing')
})

test('a sign-in for which the device has no room fails in words', async ({ page, platform }) => {
  await page.goto('/admin')
  await page.evaluate(() => {
    // Fills the storage greedily, from 8,388,608 characters down to 1 in halves. Sizes that don't
    // fit throw and are skipped, and smaller ones use up what is left, so the token finds no room.
    for (let size = 2 ** 23; size >= 1; size /= 2) {
      try {
        localStorage.setItem(`full-${size}`, 'x'.repeat(size))
      } catch {
        // The next smaller one may still fit.
      }
    }
  })
  await page.getByTestId('input-admin-username').fill(platform.accounts.staff.username)
  await page.getByTestId('input-admin-password').fill(platform.accounts.staff.password)
  await page.getByTestId('button-admin-login').click()
  // The name and the password are right here. What fails is keeping the session, so the form stays
  // and says so.
  await expect(page.getByText("This browser can't keep your sign-in")).toBeVisible()
  await expect(page.getByTestId('input-admin-password')).toBeVisible()
})

test('what a player asks for rings in the open console once, and leads to its page', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/dashboard')
  const bell = page.getByTestId('button-admin-alerts')
  await expect(bell).toContainText('1')
  const alert = {
    id: 'a-1',
    title: 'New deposit request',
    message: 'omar_nasser: $40.00',
    severity: 'warning',
    isRead: false,
    deepLink: 'https://elsewhere.example/admin/transactions?from=bell',
    createdAt: new Date().toISOString(),
    entityType: 'transaction',
    entityId: 't-1',
  }
  // The same alert twice in one batch: the bell may rise from 1 to 2, not to 3, and one toast
  // appears. The repeated id marks them as one.
  const frame = { type: 'batch', messages: [{ type: 'admin_alert', data: alert }, { type: 'admin_alert', data: alert }] }
  // Sent again until one console receives it, since the connection may open later than the page.
  await expect.poll(() => platform.pushStaff(frame)).toBe(1)
  await expect(bell).toContainText('2')
  await expect(page.getByText('New deposit request')).toBeVisible()
  await bell.click()
  // The title would match twice if the toast were still up beside the opened list, so a count of
  // one means that it has gone.
  await expect(page.getByText('New deposit request'), 'the toast leaves the list free').toHaveCount(1, { timeout: 1500 })
  await page.getByTestId('alert-item-a-1').click()
  // The link names another host, but just its path and query are followed, and the console stays
  // where it is.
  await expect(page).toHaveURL('/admin/transactions?from=bell')
})

test('two members of staff edit one account, and both changes stand', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/users')
  await page.getByRole('button', { name: /omar_nasser/ }).first().click()
  await page.getByTestId('button-edit-user').click()
  await page.getByTestId('input-edit-phone').fill('+962790000000')
  const omar = platform.world.userNamed('omar_nasser')!
  // The colleague's change is made after the form was filled from the old data. Saving the phone
  // must not write the old last name back over it.
  omar.lastName = 'Al-Nasser'
  await page.getByTestId('button-save-user').click()
  await expect(page.getByText('User has been updated successfully')).toHaveCount(0)
  await expect(page.getByText('User profile has been updated successfully')).toBeVisible()
  expect(omar).toMatchObject({ phone: '+962790000000', lastName: 'Al-Nasser' })
})

test('a double press adjusts a balance once; a banned player is signed out and reads why', async ({ page, platform, signInStaff, browser }) => {
  // A page made straight from the browser has storage of its own, so the player and staff don't
  // share a sign-in. The test has to close it itself.
  const player = await browser.newPage({ baseURL: platform.url, serviceWorkers: 'block' })
  const { userId, accountId, password } = platform.accounts.player
  await player.addInitScript((token) => {
    // This script runs on each load of the page. The mark in the session storage lets it plant the
    // token once; otherwise a reload after the ban would put the ended session back.
    if (!sessionStorage.getItem('in')) localStorage.setItem('qtm_token', token)
    sessionStorage.setItem('in', 'yes')
  }, platform.world.sessions.start(userId))
  await player.goto('/')
  await expect(player.getByTestId('button-logout')).toBeVisible()

  await signInStaff()
  await page.goto('/admin/users')
  const act = async (entry: string, reason: string, amount?: string) => {
    await page.getByTestId(`button-user-actions-${userId}`).click()
    await page.getByRole('menuitem', { name: entry }).click()
    if (amount) await page.getByTestId('input-action-amount').fill(amount)
    await page.getByTestId('input-action-reason').fill(reason)
    await page.getByTestId('button-confirm-action').dblclick()
    // Waits for the dialog to go before returning, so that the balance is read after the action
    // has been carried out.
    await expect(page.getByTestId('input-action-reason')).toHaveCount(0)
  }
  const before = platform.ledger.balanceOf(userId)
  await act('Adjust Balance', 'Lost bonus', '12.5')
  // 12.5 becomes 1250 hundredths. Had both clicks counted, it would be 2500.
  expect(platform.ledger.balanceOf(userId)).toBe(before + 1250)
  await act('Ban User', 'Two accounts')
  // The player's page is left alone after the ban and has to reach the sign-in form by itself. A
  // correct password is then answered with the reason that staff typed.
  await expect(player.getByTestId('tab-account')).toBeVisible()
  await player.getByTestId('tab-account').click()
  await player.getByTestId('input-account-id').fill(accountId)
  await player.getByTestId('input-account-password').fill(password)
  await player.getByTestId('button-account-login').click()
  await expect(player.getByText('Two accounts')).toBeVisible()
  await player.close()
})

test('after an ended session every page asks for a sign-in, which leads back to it', async ({ page, platform, signInStaff }) => {
  const { userId, username, password } = platform.accounts.staff
  await signInStaff()
  for (const path of ['/admin/transactions?q=NP', '/admin/disputes', '/admin/social-platforms']) {
    await page.goto(path)
    // The page has to stand under a valid session first, so that what follows is a session that
    // ended and not one that never began. Each round starts from the sign-in of the round before.
    await expect(page.getByTestId('button-admin-alerts')).toBeVisible()
    platform.world.staffSessions.endAll(userId)
    await page.reload()
    await expect(page.getByText('Your session has ended')).toBeVisible()
    await page.getByTestId('input-admin-username').fill(username)
    // A failed try comes first: it must not make the form forget where to return to, including the
    // query in the first path.
    await page.getByTestId('input-admin-password').fill('wrong')
    await page.getByTestId('button-admin-login').click()
    await expect(page.getByText('The user name or the password is wrong.')).toBeVisible()
    await page.getByTestId('input-admin-password').fill(password)
    await page.getByTestId('button-admin-login').click()
    await expect(page.getByTestId('button-admin-alerts')).toBeVisible()
    await expect(page).toHaveURL(path)
  }
})

test('after a press that came too late for its session, nothing asks for a sign-in once somebody has signed in', async ({
  page,
  platform,
  signIn,
  signInStaff,
}) => {
  const { username, password } = platform.accounts.staff
  // The player signs in on the same browser page, so both sign-ins lie side by side when the staff
  // request is refused.
  await signIn()
  await signInStaff()
  await page.goto('/admin/transactions')
  const approve = page.getByRole('button', { name: /^Approve \$25\.00, \S+/ })
  platform.fail('/api/admin/transactions/tx-7/process', { status: 401, body: { error: 'Please sign in to the console.' } })
  await approve.click()
  await expect(page.getByText('Please sign in to the console.')).toBeVisible()
  // The player who is signed in on the same device has no part in it.
  expect(platform.requests.last('POST', '/api/admin/transactions/*')?.headers.authorization).toBeUndefined()
  await page.getByTestId('input-admin-username').fill(username)
  await page.getByTestId('input-admin-password').fill(password)
  await page.getByTestId('button-admin-login').click()
  await expect(approve).toBeVisible()
  // The message about the refused press belongs to the old session and must be gone after the new
  // sign-in. The deposit is still there to approve.
  await expect(page.getByText('Please sign in')).toHaveCount(0)
})

// Each row gives the request to hold back, the thing about to be pressed, and a sign that the held
// figures have arrived. For the dashboard that sign excludes the "..." shown in the meantime.
for (const { path, late, pressed, shown } of [
  {
    path: '/admin/dashboard',
    late: '**/api/*/stats',
    pressed: '[href="/admin/users"]',
    shown: '[data-testid="stat-total-users"]:not(:text("..."))',
  },
  { path: '/admin/free-play', late: '**/free-play/stats', pressed: '[data-testid="tab-ads"]', shown: 'text=/\\d active referrers/' },
  {
    path: '/admin/app-settings',
    late: '**/api/admin/app-settings',
    pressed: '[data-testid="switch-login-phone"]',
    shown: '[data-testid="input-app-name"]',
  },
])
  test(`figures that come late on ${path} push nothing away that is about to be pressed`, async ({ page, signInStaff }) => {
    await signInStaff()
    let answer: () => void = () => undefined
    // The promise hands over its resolver at once, so `answer` is the real one before any request
    // is held.
    const answered = new Promise<void>((resolve) => (answer = resolve))
    // Matching requests wait on one promise. Once it is resolved it stays so, and later ones pass
    // straight through.
    await page.route(late, async (route) => (await answered, route.continue()))
    await page.goto(path)
    const main = page.getByRole('main')
    const place = async () => (await main.locator(pressed).boundingBox())!.y
    await main.locator(pressed).waitFor()
    // Measured while the figures are still held back, which also shows that the page can be used
    // without them.
    const before = await place()
    answer()
    // Measuring again before the figures are drawn would compare the old layout with itself.
    await main.locator(shown).waitFor()
    expect(Math.abs((await place()) - before)).toBeLessThan(8)
  })

test('the console shows what waits, and a search opens the request that it finds', async ({ page, platform, signInStaff }) => {
  // With manual approval the conversion waits for staff instead of going through, which gives the
  // menu something to count.
  coinsOf(platform.world).settings.approvalMode = 'manual'
  await sendAs(platform, 'player', 'POST', '/api/project-currency/convert', { amount: 12 }, 'convert')
  const { body: ticket } = await sendAs(platform, 'player', 'GET', '/api/support-chat/ticket')
  await sendAs(platform, 'player', 'POST', '/api/support-chat/messages', { ticketId: ticket.id, content: 'Where is it?' })
  await signInStaff()
  await page.goto('/admin/dashboard')
  // The count stands before the label in the text, hence the 1 with no space after it.
  await expect(page.getByTestId('admin-link-project-currency')).toHaveText('1Project Currency')
  await expect(page.getByTestId('admin-link-chat-management')).toHaveText('1Chat Management')
  await expect(page.getByTestId('stat-waiting-requests')).toHaveText('3')
  await page.getByTestId('input-admin-search').fill('tx-6')
  await page.getByRole('button', { name: /^withdrawal - \$85\.50/ }).click()
  // The search result leads to a list narrowed to that one request, not to the full list.
  await expect(page.getByTestId(/^admin-transaction-/)).toHaveCount(1)
  await expect(page.getByTestId('admin-transaction-tx-6')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('input-admin-search')).toHaveValue('tx-6')
  await page.goForward()
  // Emptying the field has to lift the filter and also clear the address, or a reload would narrow
  // the list again.
  await page.getByTestId('admin-transactions-smart-search').fill('')
  await expect(page.getByTestId('admin-transaction-tx-1')).toBeVisible()
  await expect(page).toHaveURL('/admin/transactions')
})
