import type { Page } from '@playwright/test'
import { coinsOf } from '../platform/wallet/coins'
import { moneyRequestsOf } from '../platform/wallet/money-requests'
import { paymentMethodsOf } from '../platform/wallet/payment-methods'
import { hashPassword } from '../platform/passwords'
import { sendAsStaff } from '../platform/send-as'
import { connected, expect, test } from './fixtures'

// The second player's balance of $61.20 reads E£2974.32 at 48.6 pounds for a dollar.
const POUNDS = 'E£2974.32 EGP'

const WALLET = 'TQ5nXc4dZp8sWvR2mK7hYbE9uJfA3tGkLp'

const toast = (page: Page, text: string) => page.getByText(text, { exact: true }).first()

test('pounds are paid in, approved from another browser, and seen without a reload', async ({
  page,
  browser,
  platform,
  signIn,
}) => {
  await signIn('second')
  await page.goto('/wallet')
  await connected(platform, 'yasmine_farouk')
  await expect(page.getByTestId('text-header-balance')).toHaveText(POUNDS)
  await page.getByTestId('button-deposit').click()
  await page.getByTestId('select-deposit-currency').click()
  await page.getByTestId('select-option-EGP').click()
  // The least that any method takes is $2.
  await expect(page.getByRole('button', { name: 'E£50.00 EGP' })).toBeDisabled()
  await expect(page.getByRole('button', { name: 'E£100.00 EGP' })).toBeEnabled()
  await page.getByTestId('input-deposit-amount').fill('٥٠٠')
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('1 USD = 48.600000 EGP')
  await expect(dialog).toContainText('500.00 EGP ≈ E£500.00 EGP')
  const confirm = page.getByTestId('button-confirm-deposit')
  await page.getByTestId('button-method-bank').click()
  await expect(page.getByTestId('deposit-summary')).toHaveText('Payment MethodBank TransferBalance once approvedE£3474.41 EGP')
  await expect(confirm).toBeDisabled()
  await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
  await confirm.dblclick()
  await expect(toast(page, 'Deposit request submitted successfully')).toBeVisible()
  await expect(dialog).toHaveCount(0)
  const sent = platform.requests.of('POST', '/api/transactions/deposit')
  expect(sent.map(({ body }) => body)).toEqual([
    { amount: 500, currency: 'EGP', paymentMethod: 'bank', paymentReference: 'NP-77' },
  ])
  const [request] = [...moneyRequestsOf(platform.world).values()].filter(({ referenceId }) => referenceId === 'NP-77')
  const row = page.getByTestId(`row-transaction-${request?.id}`)
  await expect(row).toContainText('Pending')

  const agent = await (await browser.newContext({ baseURL: platform.url })).newPage()
  const { accountId, password } = platform.accounts.agent
  const { token } = await (await agent.request.post('/api/auth/login-by-account', { data: { accountId, password } })).json()
  await agent.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  await agent.goto('/transactions')
  await expect(agent.getByTestId('tab-pending')).toHaveText('Pending (4)')
  await agent.getByTestId('tab-pending').click()
  await expect(agent.getByTestId(`row-pending-${request?.id}`)).toContainText('500.00 EGP by bank')
  await agent.getByTestId(`button-approve-${request?.id}`).click()
  await expect(agent.locator('[data-left]')).toBeVisible()
  // The next payment is looked up in another tab: the queue stands as it was.
  await agent.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await agent.waitForTimeout(200)
  await expect(agent.locator('[data-left]')).toHaveCount(1, { timeout: 1 })
  await agent.mouse.click(0, 0)
  await expect(agent.getByTestId(`row-pending-${request?.id}`)).toHaveCount(0)

  await expect(row).toContainText('Completed')
  expect(platform.ledger.balanceOf('u-102')).toBe(6120 + 1029)
  await expect(page.getByTestId('text-header-balance')).toHaveText('E£3474.41 EGP')
})

test('a withdrawal in pounds takes the dollars that it names, and "All" everything', async ({ page, platform, signIn }) => {
  await signIn('second')
  await page.goto('/wallet')
  await expect(page.getByTestId('text-header-balance')).toHaveText(POUNDS)
  await page.getByTestId('button-withdraw').click()
  const amount = page.getByTestId('input-withdraw-amount')
  const confirm = page.getByTestId('button-confirm-withdraw')
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  for (const unreadable of ['1.000', '2974.33']) {
    await amount.fill(unreadable)
    await expect(confirm).toBeDisabled()
  }
  await amount.fill('0.48')
  await expect(page.getByRole('dialog')).toContainText('The least amount is 0.49 EGP')
  await amount.fill('500')
  const summary = page.getByTestId('withdrawal-summary')
  await expect(summary).toContainText('From your balance$10.29 USD')
  await expect(summary).toContainText('Balance afterwardsE£2474.23 EGP')
  await expect(confirm).toHaveText('Confirm Withdrawal E£500.00')
  await confirm.click()
  await expect(toast(page, 'Withdrawal request submitted successfully')).toBeVisible()
  expect(platform.requests.last('POST', '/api/transactions/withdraw')?.body).toEqual({
    amount: '10.29',
    paymentMethodId: 'pm-usdt',
    walletNumber: WALLET,
  })
  expect(platform.ledger.balanceOf('u-102')).toBe(6120 - 1029)

  await expect(page.getByTestId('text-header-balance')).toHaveText('E£2474.23 EGP')
  await page.getByTestId('button-withdraw').click()
  await expect(amount).toHaveValue('')
  await page.getByRole('button', { name: 'All', exact: true }).click()
  await expect(amount).toHaveValue('2474.23')
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  await confirm.click()
  await expect(page.getByTestId('text-header-balance')).toHaveText('E£0.00 EGP')
  expect([platform.ledger.balanceOf('u-102'), platform.ledger.heldBy('u-102')]).toEqual([0, 6120])
})

test('a withdrawal says where the money goes, and names the method that staff switch off meanwhile', async ({
  page,
  platform,
  signIn,
}) => {
  const method = (id: string) => paymentMethodsOf(platform.world).find((known) => known.id === id)!
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-withdraw-amount').fill('40')
  const confirm = page.getByTestId('button-confirm-withdraw')
  const account = page.getByTestId('input-payout-account')
  await expect(confirm).toBeDisabled()
  await account.fill(WALLET)
  await page.getByTestId('input-withdraw-amount').fill('4.99')
  await expect(page.getByRole('dialog')).toContainText('This method does not take this amount.')
  await expect(confirm).toBeDisabled()
  await page.getByTestId('input-withdraw-amount').fill('40')
  await expect(page.getByTestId('withdrawal-summary')).toContainText(`Your account or wallet number${WALLET}`)

  method('pm-usdt').isWithdrawalEnabled = false
  await confirm.click()
  await expect(page.getByText(/USDT \(TRC20\)\W* is no longer available\. Please choose another method\./)).toBeVisible()
  await expect(confirm).toBeDisabled()
  await page.getByRole('button', { name: 'Nile Pay' }).click()
  // The address of one method would lose the money of another.
  await expect(account).toHaveValue('')
  await account.fill('٠١٠٠ 555')
  await confirm.click()
  await expect(toast(page, 'Withdrawal request submitted successfully')).toBeVisible()
  const [request] = [...moneyRequestsOf(platform.world).values()].slice(-1)
  expect(request?.description).toBe('$40.00 by Nile Pay to 0100 555')
})

test('a hidden balance is told nowhere else in the wallet', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/wallet')
  const sums = page.getByRole('main').getByText(/^(\$420\.00 USD|500\.00000000)$/)
  await expect(sums).not.toHaveCount(0)
  await page.getByRole('main').getByTestId('button-toggle-balance').click()
  await expect(sums).toHaveCount(0)
})

test('money from a trade is left out of a withdrawal until its release', async ({ page, platform, signIn }) => {
  // Of $248.50, 500 pounds were bought today.
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText(/Available Balance: \$238\.21 USDFrozen after your trades: \W*\$10\.29 USD\W*\. Next release: \w{3} \d+, \d{4}/)
  await page.getByRole('button', { name: 'All', exact: true }).click()
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  await page.getByTestId('button-confirm-withdraw').click()
  await expect(page.getByTestId('text-header-balance')).toHaveText('$10.29 USD')
  expect(platform.ledger.heldBy('u-101')).toBe(23_821)
})

test('a deposit says where to pay, and offers no kind of payment that nobody can use', async ({ page, platform, signIn }) => {
  for (const method of paymentMethodsOf(platform.world)) if (method.type === 'card') method.isActive = false
  Object.assign(platform.world.userNamed('omar_nasser')!, { email: null, phone: null })
  await page.setViewportSize({ width: 360, height: 640 })
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-deposit').click()
  await expect(page.getByTestId('button-confirm-deposit')).toBeInViewport({ ratio: 1 })
  await expect(page.getByTestId('button-method-card')).toBeDisabled()
  await page.getByTestId('button-method-ewallet').click()
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByText('Transfer to wallet 0100 555 0190')).toBeInViewport({ ratio: 1 })
  await expect(dialog).toContainText('Min/Max Limits: $2.00 – $1500.00')
  await expect(page.getByTestId('text-own-account-id')).toHaveText('40118235')
  await connected(platform)
  await sendAsStaff(platform, 'PATCH', '/api/admin/payment-methods/pm-nile', { instructions: 'Transfer to wallet 0111.' })
  await expect(dialog).toContainText('Transfer to wallet 0111.')
  await page.getByTestId('input-deposit-amount').fill('1.99')
  await expect(dialog).toContainText('This method does not take this amount.')
  // Nobody could give this account back.
  await page.getByTestId('notice-no-recovery').getByRole('button').click()
  await expect(page).toHaveURL(/\/settings$/)
})

test('without the settings of the coin no sum is invented, and without conversions none is asked for', async ({
  page,
  platform,
  signIn,
}) => {
  const repair = platform.fail('/api/project-currency/settings', { status: 503 })
  platform.ledger.move('u-101', -24_850, { type: 'withdrawal', reference: 'w-1' })
  await signIn()
  await page.goto('/wallet')
  const retry = page.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-domino').click()
  await page.getByTestId('input-stake-amount').fill('300')
  await page.getByRole('dialog').getByRole('button', { name: /^Create Challenge/ }).click()
  const popup = page.getByRole('dialog', { name: 'Quick Project Currency Conversion' })
  await expect(popup).not.toContainText('$')
  repair()
  await popup.getByRole('button', { name: 'Try Again' }).click()
  await expect(page.getByRole('dialog', { name: 'Insufficient Balance' })).toContainText('Suggested minimum deposit:$4.09')

  coinsOf(platform.world).settings.isActive = false
  await page.reload()
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-domino').click()
  await page.getByTestId('input-stake-amount').fill('300')
  await page.getByRole('dialog').getByRole('button', { name: /^Create Challenge/ }).click()
  await expect(popup).toContainText("Coins can't be bought at the moment.")
  await expect(popup.getByRole('button')).toHaveText(['Cancel', ''])
})

test('nobody is sent to an account that could not be read again', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/wallet?modal=deposit&amount=50')
  await page.getByTestId('button-method-bank').click()
  const account = page.getByTestId('deposit-instructions')
  await expect(account).toContainText('IBAN AE00 5550')
  await connected(platform)
  const bank = paymentMethodsOf(platform.world).find(({ id }) => id === 'pm-gulf-bank')
  Object.assign(bank ?? {}, { instructions: 'Transfer to IBAN AE77.' })
  const repair = platform.fail('/api/payment-methods', { status: 429 })
  platform.push('omar_nasser', { type: 'system_event', event: { type: 'config_updated' } })
  await expect(account).toHaveCount(0)
  repair()
  await page.getByRole('dialog').getByRole('button', { name: 'Try Again' }).click()
  await expect(account).toContainText('IBAN AE77')
})

test('a conversion in pounds brings the coins that it shows', async ({ page, platform, signIn }) => {
  Object.assign(coinsOf(platform.world).settings, { minConversionAmount: '5', maxConversionAmount: '' })
  await signIn('second')
  await page.goto('/wallet?modal=convert&amount=6&source=gift')
  const amount = page.getByTestId('input-convert-amount')
  await expect(amount).toHaveValue('291.60')
  await expect(page).toHaveURL(/\/wallet\?source=gift$/)
  const confirm = page.getByTestId('button-confirm-convert')
  await expect(page.getByRole('dialog')).not.toContainText('Max:')
  for (const outside of ['242.99', '2974.33']) {
    await amount.fill(outside)
    await expect(confirm).toBeDisabled()
  }
  const preview = page.getByTestId('conversion-preview')
  await amount.fill('4860')
  await expect(preview).toContainText('You receive:980.00')
  await amount.fill('500')
  await expect(preview).toContainText('$10.29 USD')
  await expect(preview).toContainText('You receive:100.84Balance afterwardsE£2474.23 EGP')
  await confirm.dblclick()
  await expect(toast(page, 'Converted to project currency successfully!')).toBeVisible()
  expect(platform.requests.of('POST', '/api/project-currency/convert').map(({ body }) => body)).toEqual([{ amount: '10.29' }])
  expect([platform.ledger.balanceOf('u-102'), platform.ledger.balanceOf('u-102', 'coins')]).toEqual([6120 - 1029, 4500 + 10_084])
  await expect(page.getByTestId('text-qdc-balance')).toContainText('145.84')
})

test('a deposit that can’t be sent yet says what is missing', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/wallet?modal=deposit')
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('Still missing: Amount · Payment Method · Payment Reference / Receipt')
  await page.getByTestId('input-deposit-amount').fill('25')
  await page.getByTestId('button-method-bank').click()
  await expect(dialog).toContainText('Still missing: Payment Reference / Receipt')
  await page.getByLabel('Payment Reference / Receipt').fill('NP-77')
  await expect(dialog).not.toContainText('Still missing')
  await expect(page.getByTestId('button-confirm-deposit')).toBeEnabled()
})

test('a figure is never read in a currency that came after it', async ({ page, platform, signIn }) => {
  const user = platform.world.userNamed('omar_nasser')
  await signIn()
  await page.goto('/wallet?modal=deposit')
  await page.getByTestId('input-deposit-amount').fill('50')
  await page.goto('/wallet?modal=deposit&amount=12.5')
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('12.50')
  await expect(page).toHaveURL(/\/wallet$/)
  await page.reload()
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('12.50')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByTestId('button-withdraw').click()
  const amount = page.getByTestId('input-withdraw-amount')
  await amount.fill('50')
  if (user) user.balanceCurrency = 'EGP'
  // Whoever comes back to the window has the configuration read again.
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByRole('dialog')).toContainText('EGP')
  await expect(amount).toHaveValue('')
})

test('a withdrawal password that was set meanwhile is asked for after the refusal', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  await page.getByTestId('input-withdraw-amount').fill('25')
  const confirm = page.getByTestId('button-confirm-withdraw')
  await expect(confirm).toBeEnabled()
  platform.world.credentials.get('u-101')!.withdrawalPasswordHash = hashPassword('blue-door')
  await confirm.click()
  await page.getByTestId('input-withdrawal-password').fill('blue-door')
  await confirm.click()
  await expect(toast(page, 'Withdrawal request submitted successfully')).toBeVisible()
  expect(platform.ledger.heldBy('u-101')).toBe(2500)
})

test('a refused request keeps the form, a lost one reads the balance again', async ({ page, platform, signIn }) => {
  const password = platform.world.credentials.get('u-101')
  if (password) password.withdrawalPasswordHash = hashPassword('blue-door')
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  await page.getByTestId('input-withdraw-amount').fill('40')
  const secret = page.getByTestId('input-withdrawal-password')
  const confirm = page.getByTestId('button-confirm-withdraw')
  await expect(confirm).toBeDisabled()
  await secret.fill('wrong')
  await confirm.click()
  await expect(toast(page, 'The withdrawal password is wrong.')).toBeVisible()
  await expect(secret).toHaveValue('')
  await expect(page.getByTestId('input-withdraw-amount')).toHaveValue('40')

  // The money has moved, but the answer is lost.
  const stop = platform.fail('/api/transactions/withdraw', { drop: true })
  platform.ledger.hold('u-101', 4000, { type: 'withdrawal', reference: 'w-1' })
  await secret.fill('blue-door')
  await confirm.click()
  await expect(page.getByText('No answer came. Check your transactions before you try again.')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByTestId('text-header-balance')).toHaveText('$208.50 USD')
  await expect(page.getByText('Recent Transactions')).toBeInViewport()
  stop()
  await page.getByTestId('button-withdraw').click()
  await secret.fill('blue-door')
  await confirm.click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  const sent = platform.requests.of('POST', '/api/transactions/withdraw')
  const [refused, lost, repeated] = sent.map(({ headers }) => headers['x-operation-token'])
  expect(refused).not.toBe(lost)
  expect(repeated).toBe(lost)
})

test('on a phone the message about a lost answer leaves the newest transaction in sight', async ({ page, platform, signIn }) => {
  await page.setViewportSize({ width: 390, height: 844 })
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await page.getByRole('button', { name: 'USDT (TRC20)' }).click()
  await page.getByTestId('input-payout-account').fill(WALLET)
  await page.getByTestId('input-withdraw-amount').fill('40')
  platform.fail('/api/transactions/withdraw', { drop: true })
  await page.getByTestId('button-confirm-withdraw').click()
  const message = page.getByRole('alert').filter({ hasText: 'No answer came.' })
  await expect(message).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  const newest = page.locator('[data-testid^="row-transaction-"]').first()
  await expect(newest).toBeInViewport({ ratio: 1 })
  await expect
    .poll(async () => (await newest.boundingBox())!.y - (await message.boundingBox())!.y - (await message.boundingBox())!.height)
    .toBeGreaterThan(0)
})

test('a conversion whose answer stays out for 20 seconds is not made twice, even after a reload', async ({
  page,
  platform,
  signIn,
}) => {
  await page.clock.install()
  await signIn()
  await page.goto('/wallet?modal=convert&amount=20')
  const confirm = page.getByTestId('button-confirm-convert')
  const held: Promise<unknown>[] = []
  await page.route('**/api/project-currency/convert', (route) => held.push(route.fetch()), { times: 1 })
  const before = platform.ledger.balanceOf('u-101', 'coins')
  await confirm.click()
  await expect.poll(() => platform.ledger.balanceOf('u-101', 'coins')).toBeGreaterThan(before)
  const balances = () => [platform.ledger.balanceOf('u-101'), platform.ledger.balanceOf('u-101', 'coins')]
  const converted = balances()
  // What is on its way stays in sight.
  const amount = page.getByTestId('input-convert-amount')
  await amount.press('9')
  await expect(amount).toHaveValue('20.00')
  await page.clock.runFor(20_000)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByText('No answer came.')).toBeVisible()

  await page.reload()
  await page.getByTestId('button-convert-to-qdc').click()
  await amount.fill('20')
  await confirm.click()
  await expect(toast(page, 'This payment was made already.')).toBeVisible()
  // It is told as done, not as an error.
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(balances()).toEqual(converted)
  // The next press would be another payment.
  await page.getByTestId('button-convert-to-qdc').click()
  await expect(amount).toHaveValue('')
  await Promise.all(held)
})

test('a payment that the browser has sent again by itself is told as made, and not offered once more', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/wallet?modal=convert&amount=20')
  const before = platform.ledger.balanceOf('u-101')
  await page.route('**/api/project-currency/convert', async (route) => {
    await route.fetch()
    await route.fulfill({ response: await route.fetch() })
  })
  await page.getByTestId('button-confirm-convert').click()
  await expect(toast(page, 'This payment was made already.')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.ledger.balanceOf('u-101')).toBe(before - 2000)
  await page.getByTestId('button-convert-to-qdc').click()
  await expect(page.getByTestId('input-convert-amount')).toHaveValue('')
})

test('where staff approve conversions, a form for coins says so before, and afterwards what is on its way', async ({
  page,
  platform,
  signIn,
}) => {
  coinsOf(platform.world).settings.approvalMode = 'manual'
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  const form = page.getByRole('dialog')
  await form.getByTestId('input-stake-amount').fill('300')
  await expect(form).toContainText('The coins arrive once our staff have approved the conversion.')
  await form.getByRole('button', { name: 'Suggest' }).click()
  await form.getByRole('button', { name: 'Quick Convert' }).click()
  await expect(form).toContainText('Pending: 40.08')
})

test('the coin is converted at the rate that staff have just set', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/wallet')
  await expect(page.getByTestId('button-convert-to-qdc')).toBeVisible()
  coinsOf(platform.world).settings.exchangeRate = '5.00'
  await page.getByTestId('button-convert-to-qdc').click()
  await page.getByTestId('input-convert-amount').fill('20')
  await expect(page.getByTestId('conversion-preview')).toContainText('You receive:98.00')

  const before = platform.ledger.balanceOf('u-101')
  coinsOf(platform.world).settings.exchangeRate = '2.00'
  await page.getByTestId('button-confirm-convert').click()
  await expect(page.getByText('The rate has changed, and nothing was sent.')).toBeVisible()
  await expect(page.getByTestId('conversion-preview')).toContainText('You receive:39.20')

  // It has to be read, too.
  await page.waitForTimeout(1000)
  coinsOf(platform.world).settings.approvalMode = 'manual'
  await page.getByTestId('button-confirm-convert').click()
  await expect(page.getByText('The coins arrive once our staff have approved the conversion.')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(before)
})

test('a deposit that is being written stays while the failed list is read again', async ({ page, platform, signIn }) => {
  const repair = platform.fail('/api/transactions', { status: 500 })
  await signIn()
  await page.goto('/transactions')
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  await page.getByTestId('button-deposit').click()
  await page.getByTestId('input-deposit-amount').fill('75')
  repair()
  await connected(platform)
  platform.push('omar_nasser', { type: 'balance_update' })
  await expect(page.getByText('Completed').first()).toBeAttached()
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('75')
})

test('a deposit by a method of the catalogue keeps to its limits', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/transactions')
  await page.getByTestId('button-deposit').click()
  await page.getByTestId('select-payment-method').click()
  await page.getByTestId('select-option-pm-card').click()
  const amount = page.getByTestId('input-deposit-amount')
  const next = page.getByTestId('button-next-step')
  for (const [sum, passes] of [
    ['9.99', false],
    ['500.01', false],
    ['10', true],
    ['500', true],
  ] as const) {
    await amount.fill(sum)
    await expect(next).toBeEnabled({ enabled: passes })
  }
  await next.click()
  await expect(page.getByRole('dialog')).toContainText('Send 500 USD via Debit or credit card to the agent wallet')
  await page.getByTestId('input-payment-reference').fill('4711')
  await page.getByTestId('button-submit-deposit').click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/transactions/deposit')?.body).toEqual({
    amount: '500',
    paymentMethod: 'Debit or credit card',
    paymentReference: '4711',
  })
  await expect(page.getByText('4711')).toBeVisible()
  await page.getByTestId('button-deposit').click()
  await expect(amount).toHaveValue('')
  expect(platform.requests.of('GET', '/api/transactions/pending')).toEqual([])
})

test('a withdrawal in dollars names its account, too', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/transactions')
  await page.getByTestId('button-withdraw').click()
  await page.getByTestId('select-withdraw-method').click()
  await page.getByTestId('select-option-pm-usdt').click()
  const amount = page.getByTestId('input-withdraw-amount')
  const submit = page.getByTestId('button-submit-withdraw')
  await amount.fill('40')
  await expect(submit).toBeDisabled()
  await page.getByTestId('input-payout-account').fill(` ${WALLET} `)
  for (const [sum, passes] of [
    ['0', false],
    ['238.22', false],
    ['238.21', true],
  ] as const) {
    await amount.fill(sum)
    await expect(submit).toBeEnabled({ enabled: passes })
  }
  await submit.click()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/transactions/withdraw')?.body).toEqual({
    amount: '238.21',
    paymentMethodId: 'pm-usdt',
    walletNumber: WALLET,
  })
})

test('no methods lead to trading, unread ones to another try', async ({ page, platform, signIn }) => {
  await signIn()
  const stop = platform.fail('/api/payment-methods', { status: 500 })
  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible()
  await expect(page.getByTestId('button-go-p2p')).toHaveCount(0)
  stop()
  paymentMethodsOf(platform.world).length = 0
  await page.goto('/transactions')
  await expect(page.getByTestId('button-withdraw')).toBeDisabled()
  await page.getByTestId('button-go-p2p').click()
  await expect(page).toHaveURL(/\/p2p$/)
})

test('transactions that cannot be read say so, and wait for the press', async ({ page, platform, signIn }) => {
  const repair = platform.fail('/api/transactions', { status: 500 })
  await signIn()
  await page.goto('/transactions')
  const retry = page.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  const asked = platform.requests.of('GET', '/api/transactions').length
  await expect(retry).toBeVisible()
  repair()
  await retry.click()
  await expect(page.getByText('Completed').first()).toBeVisible()
  expect(platform.requests.of('GET', '/api/transactions')).toHaveLength(asked + 1)
})

test('transactions that never arrived name the connection, and come with it', async ({ page, context, platform, signIn }) => {
  const repair = platform.fail('/api/transactions', { drop: true })
  await signIn()
  await page.goto('/transactions')
  await expect(page.getByText('No connection. Check your network and try again.')).toBeVisible()
  repair()
  await context.setOffline(true)
  await context.setOffline(false)
  await expect(page.getByText('Completed').first()).toBeVisible()
})

test('letters twice as large leave the sums of money forms whole on a phone', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 740 })
  const settings = await page.context().newCDPSession(page)
  await settings.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
  await signIn()
  await page.goto('/wallet')
  await page.getByTestId('button-convert-to-qdc').click()
  await page.getByTestId('input-convert-amount').fill('125.50')
  const received = page.getByTestId('conversion-preview').getByText('1229.90')
  expect((await received.boundingBox())?.height).toBeLessThan(60)

  await page.goto('/wallet')
  await page.getByTestId('button-withdraw').click()
  await page.getByTestId('input-withdraw-amount').fill('125.50')
  const confirm = page.getByTestId('button-confirm-withdraw')
  await expect(confirm).toContainText('$125.50')
  expect(await confirm.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})
