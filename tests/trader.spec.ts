import type { Page } from '@playwright/test'
import { sendAs } from '../platform/send-as'
import { ownMethodsOf } from '../platform/trading/own-methods'
import { traderSettingsOf } from '../platform/trading-settings/trader-settings'
import { paymentMethodsOf } from '../platform/wallet/payment-methods'
import { chooseLargeFile, connected, expect, test } from './fixtures'

const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click()

async function choose(page: Page, field: string, option: string) {
  await page.getByTestId(field).click()
  await page.getByRole('option', { name: option, exact: true }).click()
}

const photo = (size: number, mimeType = 'image/png') => ({ name: 'id.png', mimeType, buffer: Buffer.alloc(size, 1) })

test('the own profile leads to the settings, a stranger’s keeps their account private', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/p2p/profile')
  await expect(page.getByTestId('text-trader-name')).toBeVisible()
  await expect(page.getByText('Manage your P2P trading preferences')).toBeVisible()
  await openTab(page, 'Recent Trades')
  await expect(page.getByTestId('trade-2d96e3b7-with-huda')).toContainText('EGP')
  await page.getByTestId('button-edit-profile').click()
  await expect(page).toHaveURL('/p2p/settings')

  await page.goto('/p2p/profile/u-201')
  await expect(page.getByTestId('badge-merchant')).toBeVisible()
  await expect(page.getByTestId('button-edit-profile')).toHaveCount(0)
  await expect(page.getByText('Manage your P2P trading preferences')).toHaveCount(0)
})

test('only a missing trader is "not found"', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/profile/nobody')
  await expect(page.getByText('Trader profile not found')).toBeVisible()
  platform.fail('/api/p2p/profile/u-201', { status: 500, times: 2 })
  await page.goto('/p2p/profile/u-201')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByTestId('text-trader-name')).toBeVisible()
})

test('the one change of the username, typed through other saves', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'General')
  const name = page.getByTestId('input-p2p-username')
  const save = page.getByTestId('button-save-p2p-username')
  await name.fill('abc')
  await expect(page.getByText('Invalid username format.')).toBeVisible()
  await expect(save).toBeDisabled()
  await name.fill(' Huda_Exchange ')
  await page.getByTestId('switch-auto-reply').click()
  await expect(page.getByTestId('switch-auto-reply')).not.toBeChecked()
  await expect(name).toHaveValue(' Huda_Exchange ')

  await save.click()
  await expect(page.getByText('Somebody else has this username.')).toBeVisible()
  await expect(name).toHaveValue(' Huda_Exchange ')
  // A buyer called so could ask for the release.
  await name.fill('jebo_support')
  await save.click()
  await expect(page.getByText('This name is kept for the platform.')).toBeVisible()
  await name.fill('Omar_Trades')
  // The page takes a moment to read that the change is spent.
  platform.fail('/api/p2p/settings', { method: 'GET', delay: 1500 })
  await save.click()
  await expect(page.getByText('Settings saved').first()).toBeVisible()
  await expect(save).toBeDisabled()
  await expect(page.getByText('Change already used')).toBeVisible()
  await expect(name).toHaveValue('omar_trades')
  await expect(save).toBeDisabled()
  const offers = await sendAs(platform, 'second', 'GET', '/api/p2p/offers')
  expect(offers.body).toContainEqual(expect.objectContaining({ id: 'o-7', username: 'omar_trades' }))
  const bodies = platform.requests.of('PATCH', '/api/p2p/settings').map(({ body }) => body)
  expect(bodies).toEqual([{ autoReplyEnabled: false }, ...['huda_exchange', 'jebo_support', 'omar_trades'].map((p2pUsername) => ({ p2pUsername }))])
})

test('the automatic reply is saved by its button alone', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'General')
  await page.getByTestId('input-auto-reply-message').fill('Back at nine.')
  await page.getByTestId('input-min-buy').fill('25')
  await page.getByTestId('badge-currency-EUR').click()
  expect(platform.requests.of('PATCH', '/api/p2p/settings')).toEqual([])
  await page.getByTestId('button-save-auto-reply').click()
  await expect(page.getByText('Settings saved successfully')).toBeVisible()
  expect(traderSettingsOf(platform.world, 'u-101').autoReplyMessage).toBe('Back at nine.')
  expect(platform.requests.last('PATCH', '/api/p2p/settings')?.body).toEqual({ autoReplyMessage: 'Back at nine.' })
})

test('a switch that the server refuses stays where it was', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'Notifications')
  platform.fail('/api/p2p/settings', { method: 'PATCH', body: { error: 'Not now.' }, status: 503, times: 1 })
  await page.getByTestId('switch-notify-dispute').click()
  await expect(page.getByText('Not now.')).toBeVisible()
  await expect(page.getByTestId('switch-notify-dispute')).toBeChecked()
  expect(platform.requests.last('PATCH', '/api/p2p/settings')?.body).toEqual({ notifyOnDispute: false })
})

test('failed settings are told as such, and nothing can be switched', async ({ page, platform, signIn }) => {
  platform.fail('/api/p2p/settings', { status: 500 })
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'Notifications')
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible()
  await expect(page.getByTestId('switch-notify-trade')).toHaveCount(0)
})

test('a chosen photo stays while failed settings are read again', async ({ page, platform, signIn }) => {
  const repair = platform.fail('/api/p2p/settings', { status: 500 })
  await signIn('agent')
  await page.goto('/p2p/settings')
  await expect.poll(() => platform.requests.of('GET', '/api/p2p/settings').length, { timeout: 30_000 }).toBe(2)
  await page.getByTestId('input-id-front').setInputFiles(photo(10))
  await expect(page.getByAltText('Front ID')).toBeAttached()
  repair()
  await connected(platform, 'karim_benali')
  const read = page.waitForResponse('**/api/p2p/settings')
  platform.push('karim_benali', { type: 'system_event', event: { type: 'p2p_settings_changed' } })
  await read
  await expect(page.getByAltText('Front ID')).toBeAttached()

  // Nothing else than trading lies behind its settings.
  await page.goto('/')
  await page.goto('/p2p/settings')
  await page.getByTestId('button-back').click()
  await expect(page).toHaveURL(/\/p2p$/)
})

test('identity photos after a refusal', async ({ page, platform, signIn }) => {
  await signIn('agent')
  await page.goto('/p2p/settings')
  await expect(page.getByText('The back of the card is blurred.')).toBeVisible()
  const front = page.getByTestId('input-id-front')
  const submit = page.getByTestId('button-submit-verification')
  await chooseLargeFile(front, 10_485_761, 'id.pdf', 'application/pdf')
  await expect(page.getByText('File size must be less than 10MB')).toBeVisible()
  await front.setInputFiles(photo(10, 'application/pdf'))
  await expect(page.getByText('Please upload an image file only')).toBeVisible()
  await chooseLargeFile(front, 10_485_760)
  await expect(page.getByAltText('Front ID')).toBeAttached()
  await expect(submit).toBeDisabled()
  await page.getByTestId('input-id-back').setInputFiles(photo(10))
  await submit.click()
  await expect(page.getByText('Your documents are being reviewed by our team')).toBeVisible()
  await expect(submit).toHaveCount(0)
  platform.world.clock.advance(20_000)
  await page.reload()
  await expect(page.getByText('Verified', { exact: true })).toBeVisible()
})

test('a payment method comes and goes, its form outlives the dialog', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'Payment Methods')
  await page.getByTestId('button-add-payment').click()
  const save = page.getByRole('button', { name: 'Save' })
  await choose(page, 'select-payment-catalog-method', 'Nile Pay (E-Wallet)')
  await expect(page.getByTestId('input-payment-display-label')).toHaveValue('Nile Pay')
  await expect(page.getByRole('dialog')).toContainText('Limit: $2 - $1500')
  await page.getByTestId('input-account-number').fill('  ')
  await expect(save).toBeDisabled()
  await page.getByTestId('input-account-number').fill('٠١٠٠')
  await choose(page, 'select-payment-country', 'SA')
  await expect(page.getByTestId('input-payment-display-label')).toHaveValue('')
  await page.keyboard.press('Escape')
  await page.getByTestId('button-add-payment').click()
  await expect(page.getByTestId('input-account-number')).toHaveValue('0100')
  await choose(page, 'select-payment-catalog-method', 'Debit or credit card')
  await save.dblclick()
  await expect(page.getByText('Payment method added')).toBeVisible()
  const sent = platform.requests.of('POST', '/api/p2p/payment-methods').map(({ body }) => body)
  expect(sent).toEqual([
    {
      countryPaymentMethodId: 'pm-card',
      displayLabel: 'Debit or credit card',
      accountNumber: '0100',
      bankName: '',
      holderName: '',
    },
  ])

  // The second press of a double press falls where the next method would have moved to.
  await page.getByTestId('button-delete-payment-om-1').dblclick({ delay: 80 })
  await page.mouse.click(0, 0)
  await expect(page.getByTestId('payment-method-om-1')).toHaveCount(0)
  expect(platform.requests.of('DELETE', '/api/p2p/payment-methods/om-1')).toHaveLength(1)
  expect(ownMethodsOf(platform.world).map(({ id }) => id)).toContain('om-2')
})

test('a freeze request', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'Freeze Program')
  const submit = page.getByTestId('button-submit-freeze-request')
  const amount = page.getByTestId('input-freeze-request-amount')
  await expect(page.getByText('Maximum amount: 5000.00 USD')).toBeVisible()
  await choose(page, 'select-freeze-currency-user', 'EGP')
  await expect(page.getByTestId('select-freeze-method-user')).toContainText('Nile Pay (EG)')
  await expect(page.getByText('Maximum amount:')).toHaveCount(0)
  await amount.fill('0')
  await expect(submit).toBeDisabled()
  await amount.fill('0.00012345')
  await expect(submit).toBeEnabled()
  await amount.fill('20')
  await submit.click()
  await expect(page.getByText('The smallest amount is 500.00 EGP.')).toBeVisible()
  await openTab(page, 'General')
  await openTab(page, 'Freeze Program')
  await expect(amount).toHaveValue('20')
  await amount.fill('750.5')
  const reference = page.getByTestId('input-freeze-request-reference')
  await reference.fill('NP-77')
  await page.route('**/api/p2p/freeze-program/requests', (route) => route.abort(), { times: 1 })
  await submit.click()
  await expect(amount).toHaveValue('')
  await amount.fill('750.5')
  await submit.click()
  await expect(page.getByText('EGP • 750.50')).toBeVisible()
  await expect(reference).toHaveValue('')
  expect(platform.requests.last('POST', '/api/p2p/freeze-program/requests')?.body).toEqual({
    currencyCode: 'EGP',
    countryPaymentMethodId: 'pm-nile',
    amount: 750.5,
    paymentReference: 'NP-77',
  })
})

test('a freeze request says where to pay, and waits when staff have changed that', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p/settings')
  await openTab(page, 'Freeze Program')
  await expect(page.getByText('Send USDT on the TRON network')).toBeVisible()
  await choose(page, 'select-freeze-currency-user', 'EGP')
  await expect(page.getByText('Transfer to wallet 0100 555 0190')).toBeVisible()
  await page.getByTestId('input-freeze-request-amount').fill('750')
  const method = paymentMethodsOf(platform.world).find(({ id }) => id === 'pm-nile')
  Object.assign(method ?? {}, { instructions: 'Transfer to wallet 0111.' })
  const submit = page.getByTestId('button-submit-freeze-request')
  await submit.click()
  await expect(page.getByText('The account to pay into has changed').first()).toBeVisible()
  await expect(page.getByText('Transfer to wallet 0111.')).toBeVisible()
  expect(platform.requests.of('POST', '/api/p2p/freeze-program/requests')).toEqual([])
  // It has to be read: until then a press is kept back.
  await expect(async () => {
    await submit.click({ timeout: 1000 }).catch(() => undefined)
    await expect(page.getByText('EGP • 750.00')).toBeVisible({ timeout: 1000 })
  }).toPass()
  expect(platform.requests.of('POST', '/api/p2p/freeze-program/requests')).toHaveLength(1)
})
