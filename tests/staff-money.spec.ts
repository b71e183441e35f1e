import { sendAs, sendAsStaff } from '../platform/send-as'
import { expect, test } from './fixtures'

test('a coin setting is saved alone, when it has changed; a typed one outlives other saves', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/currency')
  const fee = page.getByTestId('input-commission-rate')
  const rate = page.getByTestId('input-deposit-fx-rate-EUR')
  await expect(fee).toHaveValue('2.0')
  await rate.click()
  await fee.click()
  await page.getByTestId('input-max-conversion').click()
  expect(platform.requests.of('PUT', '/api/admin/project-currency*')).toEqual([])
  await fee.fill('0.7')
  await fee.press('Enter')
  await expect(page.getByText('Settings updated successfully')).toBeVisible()
  await expect(fee).toHaveValue('0.7')
  expect(platform.requests.of('PUT', '/api/admin/project-currency/settings').map(({ body }) => body)).toEqual([
    { conversionCommissionRate: '0.007' },
  ])
  await page.getByTestId('input-min-conversion').fill('')
  await page.getByTestId('input-currency-name').click()
  await expect(page.getByText('Enter a number')).toBeVisible()
  expect(platform.requests.of('PUT', '/api/admin/project-currency/settings')).toHaveLength(1)
})

test('what is typed while a setting is being saved is saved after it; the field shows what was taken', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { coinsOf } = await import('../platform/wallet/coins')
  const sent = () => platform.requests.of('PUT', '/api/admin/project-currency/settings').map(({ body }) => body)
  await signInStaff()
  await page.goto('/admin/currency')
  const rate = page.getByTestId('input-exchange-rate')
  platform.fail('/api/admin/project-currency/settings', { method: 'PUT', delay: 500, times: 1 })
  await rate.fill('110')
  await rate.press('Enter')
  await rate.fill('12')
  await page.getByTestId('input-currency-name').click()
  expect(sent()).toEqual([{ exchangeRate: '110' }])
  await expect.poll(() => coinsOf(platform.world).settings.exchangeRate).toBe('12')
  await expect(rate).toHaveValue('12')

  await rate.fill('10.000')
  await rate.press('Enter')
  await expect(page.getByText('10.000 can be read in two ways. Write 10000 or 10.')).toBeVisible()
  await expect(rate).toHaveValue('10.000')
  await rate.fill('')
  await rate.pressSequentially('12,5')
  await rate.press('Tab')
  await expect(rate).toHaveValue('12.5')
  await expect.poll(sent).toEqual(['110', '12', '12.5'].map((exchangeRate) => ({ exchangeRate })))

  await page.goto('/admin/p2p')
  await page.getByTestId('tab-settings').click()
  const fee = page.getByTestId('input-fee-percentage')
  await fee.fill('1.23456')
  await fee.press('Enter')
  await expect(fee).toHaveValue('1.23')
  await fee.fill('2.125')
  await fee.press('Enter')
  await expect.poll(() => platform.requests.last('PUT', '/api/admin/p2p/settings')?.body).toMatchObject({
    platformFeePercentage: '0.0213',
  })

  const traded = page.getByTestId('input-test-amount')
  await traded.fill('10.000')
  await traded.press('Enter')
  await expect(traded).toHaveAccessibleDescription('10.000 can be read in two ways. Write 10000 or 10.')
  await traded.fill('10,000')
  await traded.press('Enter')
  await expect(page.getByText('for $10000')).toBeVisible()
  expect(platform.requests.of('POST', '/api/admin/p2p/calculate-fee').map(({ body }) => body)).toEqual([{ amount: '10000' }])
})

test('a setting that wasn’t taken says so at its field; one whose answer alone was lost is stored', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/currency')
  const least = page.getByTestId('input-min-conversion')
  const notSaved = page.getByText('Not saved')
  await least.fill('2000')
  await least.press('Enter')
  await expect(notSaved).toHaveText('Not saved: The smallest value is above the largest one.')
  await page.route('**/project-currency/settings', async (route) => {
    if (route.request().method() === 'GET') return route.continue()
    await route.fetch()
    return route.abort()
  })
  await least.fill('20')
  await expect(notSaved).toHaveCount(0)
  await least.press('Enter')
  await expect(page.getByText('No answer came')).toBeVisible()
  await expect(notSaved).toHaveCount(0)
  await expect(least).toHaveValue('20')
  const { coinsOf } = await import('../platform/wallet/coins')
  expect(coinsOf(platform.world).settings.minConversionAmount).toBe('20')
})

test('a refused conversion gives the dollars back, with a reason of its own', async ({ page, platform, signInStaff }) => {
  const { coinsOf } = await import('../platform/wallet/coins')
  coinsOf(platform.world).settings.approvalMode = 'manual'
  const before = platform.ledger.balanceOf('u-101')
  await signInStaff()
  await page.goto('/admin/currency')
  await page.getByTestId('tab-pending-conversions').click()
  await expect(page.getByText('No pending conversions')).toBeVisible()
  await expect.poll(() => platform.pushStaff({ type: 'hello' })).toBe(1)
  const { id } = (await sendAs(platform, 'player', 'POST', '/api/project-currency/convert', { amount: 20 }, 'convert')).body
  await expect(page.getByText('A conversion waits')).toBeVisible()
  const { body: listed } = await sendAs(platform, 'player', 'GET', '/api/transactions')
  expect(listed.data[0]).toMatchObject({ type: 'conversion', amount: '20.00', status: 'pending' })
  await page.getByTestId(`button-reject-${id}`).click()
  await expect(page.getByRole('alertdialog')).toContainText(/\$20\.00, \S*omar_nasser/)
  await page.getByTestId('textarea-reject-reason').fill('Unclear origin')
  await page.goto('/admin/users')
  await page.goto('/admin/currency')
  await page.getByTestId('tab-pending-conversions').click()
  await page.getByTestId(`button-reject-${id}`).click()
  await expect(page.getByTestId('textarea-reject-reason')).toHaveValue('Unclear origin')
  await page.getByTestId('button-confirm-reject').dblclick()
  await expect(page.getByText('No pending conversions')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(before)
  await page.getByTestId('tab-conversion-history').click()
  await expect(page.getByTestId(`row-history-${id}`)).toContainText('@staff')
})

test('a payment method that is switched off is gone for players; several are changed at once', async ({
  page,
  platform,
  signInStaff,
}) => {
  const offered = async () =>
    (await sendAs(platform, 'player', 'GET', '/api/payment-methods')).body.map(({ id }: { id: string }) => id)
  await signInStaff()
  await page.goto('/admin/payment-methods')
  // It shows each press at once, so that the next one counts before the list has been read again.
  const toggle = page.getByTestId('switch-toggle-pm-nile')
  await expect(toggle).toBeChecked()
  platform.fail('/api/admin/payment-methods', { method: 'GET', delay: 700, times: 1 })
  for (const isOn of [false, true, false]) {
    await toggle.click()
    await expect(toggle).toBeChecked({ checked: isOn })
  }
  const sent = () => platform.requests.of('PATCH', '/api/admin/payment-methods/pm-nile').map(({ body }) => body)
  await expect.poll(sent).toEqual([false, true, false].map((isActive) => ({ isActive })))
  await expect.poll(offered).not.toContain('pm-nile')
  await page.getByTestId('checkbox-select-payment-method-pm-card').check()
  await page.getByTestId('checkbox-select-payment-method-pm-usdt').check()
  await page.getByTestId('select-bulk-action').click()
  await page.getByRole('option', { name: 'Delete selected methods' }).click()
  await page.getByTestId('button-apply-bulk-action').click()
  await expect(page.getByText('delete 2 selected method(s)')).toBeVisible()
  await page.getByRole('button', { name: 'Delete selected', exact: true }).click()
  await expect(page.getByText('Bulk action completed on 2 method(s)')).toBeVisible()
  expect(await offered()).toEqual(['pm-gulf-bank'])
})

test('payments from a blocked address are refused in words until it is unblocked', async ({ page, platform, signInStaff }) => {
  const convert = () => sendAs(platform, 'player', 'POST', '/api/project-currency/convert', { amount: 5 }, 'convert')
  expect((await convert()).status).toBe(200)
  const { ipAddress } = (await import('../platform/payment-operations')).paymentSecurityOf(platform.world).operations.at(-1)!
  await signInStaff()
  await page.goto('/admin/payment-security')
  await page.getByTestId('input-manual-ip').fill(` ${ipAddress} `)
  await page.getByTestId('input-manual-ip').press('Enter')
  await expect(page.getByText('The IP is now blocked for payment operations.')).toBeVisible()
  expect(await convert()).toMatchObject({ status: 403, body: { error: expect.stringContaining('blocked') } })
  await page.getByTestId('button-investigate-203.0.113.18').click()
  await expect(page.getByText('- 4 accounts pay from this address')).toBeVisible()
  await page.keyboard.press('Escape')
  await page.getByRole('tab', { name: 'Global Block Control' }).click()
  await page.getByTestId(`button-unblock-${ipAddress}`).click()
  await expect(page.getByText('Payment operations are re-enabled for this IP.')).toBeVisible()
  expect((await convert()).status).toBe(200)
})

test('a failed refresh keeps the addresses that were read before', async ({ page, platform, signInStaff }) => {
  const path = '/api/admin/payment-security/ip-usage'
  await signInStaff()
  await page.goto('/admin/payment-security')
  await expect(page.getByTestId('button-investigate-203.0.113.18')).toBeVisible()
  platform.fail(path, { status: 400 })
  const refused = page.waitForResponse((response) => response.url().includes(path) && response.status() === 400)
  await page.getByTestId('button-refresh-ip-security').click()
  await refused
  await page.getByRole('tab', { name: 'Global Block Control' }).click()
  await page.getByRole('tab', { name: 'IP Risk Intelligence' }).click()
  await expect(page.getByTestId('button-investigate-203.0.113.18')).toBeVisible()
})

test('a page’s saves share one message, which leaves a refusal where it is', async ({ page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/currency')
  const told = page.getByText('Settings updated successfully')
  const save = async (field: string, text: string) => {
    await page.getByTestId(`input-${field}`).fill(text)
    await page.getByTestId(`input-${field}`).press('Enter')
  }
  await save('currency-name', 'Star')
  await expect(told).toHaveCount(1)
  await save('min-conversion', '20000')
  await expect(page.getByText('Failed to update settings')).toBeVisible()
  await save('currency-symbol', 's')
  await page.getByTestId('switch-use-in-p2p').click()
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
  await save('exchange-rate', '11')
  await expect(page.getByTestId('input-exchange-rate')).toHaveValue('11')
  await expect(told).toHaveCount(1)
  await expect(page.getByText('Failed to update settings')).toBeVisible()
})

test('a conversion of somebody whom a colleague has just banned isn’t approved unread', async ({ page, platform, signInStaff }) => {
  const { coinsOf } = await import('../platform/wallet/coins')
  coinsOf(platform.world).settings.approvalMode = 'manual'
  const { id } = (await sendAs(platform, 'player', 'POST', '/api/project-currency/convert', { amount: 12 }, 'convert')).body
  await signInStaff()
  await page.goto('/admin/currency?tab=pending')
  await expect(page.getByTestId(`row-conversion-${id}`)).toBeVisible()
  await expect.poll(() => platform.requests.of('GET', '/api/admin/search').length).toBe(1)
  await sendAsStaff(platform, 'POST', '/api/admin/users/u-101/ban', { reason: 'Cheating' }, 'staffWithCode')
  await page.getByTestId(`button-approve-${id}`).click()
  await expect(page.getByText('has just changed')).toBeVisible()
  await expect(page.getByTestId(`row-conversion-${id}`)).toContainText('Banned')
  await page.getByTestId('button-admin-alerts').click()
  await page.getByRole('button', { name: /^A conversion waits/ }).click()
  await expect(page.getByTestId(`row-conversion-${id}`)).toBeVisible()
  expect(coinsOf(platform.world).conversions[0]?.status).toBe('pending')
})

test('what a colleague wrote into the same field is read before it is replaced', async ({ page, platform, signInStaff }) => {
  const { paymentMethodsOf } = await import('../platform/wallet/payment-methods')
  const { tradingRulesOf } = await import('../platform/trading/trading-rules')
  const account = () => paymentMethodsOf(platform.world).find(({ id }) => id === 'pm-nile')?.instructions
  await signInStaff()
  await page.goto('/admin/payment-methods')
  await page.getByTestId('button-edit-pm-nile').click()
  const field = page.getByLabel('Instructions')
  await field.fill(`${await field.inputValue()} Thank you!`)
  await sendAsStaff(platform, 'PATCH', '/api/admin/payment-methods/pm-nile', { instructions: 'Pay to 0100 777 0042.' })
  const save = page.getByRole('button', { name: 'Update' })
  await save.click()
  await expect(page.getByText('“Pay to 0100 777 0042.”')).toBeVisible()
  expect(account()).toBe('Pay to 0100 777 0042.')
  await save.click()
  await expect.poll(account).toMatch(/Thank you!$/)

  // A single letter or digit of an account is a change too.
  for (const [typedOver, corrected] of [
    ['TD4kYw8n', 'TD4kyw8n'],
    ['380012345678901234567890', '380012345678901234567891'],
  ] as const) {
    await sendAsStaff(platform, 'PATCH', '/api/admin/payment-methods/pm-nile', { instructions: typedOver })
    await page.reload()
    await page.getByTestId('button-edit-pm-nile').click()
    await expect(field).toHaveValue(typedOver)
    await field.fill(`${typedOver} Thank you!`)
    await sendAsStaff(platform, 'PATCH', '/api/admin/payment-methods/pm-nile', { instructions: corrected })
    await save.click()
    await expect(page.getByText(`“${corrected}”`)).toBeVisible()
    expect(account()).toBe(corrected)
  }

  await page.goto('/admin/p2p?tab=settings')
  const list = page.getByTestId('textarea-p2p-buy-currencies')
  await list.fill(`${await list.inputValue()}, JOD`)
  await sendAsStaff(platform, 'PUT', '/api/admin/p2p/settings', { p2pBuyCurrencies: ['USD', 'EUR'] })
  await page.getByTestId('button-save-buy-currencies').click()
  await expect(page.getByText('“USD, EUR”')).toBeVisible()
  expect(tradingRulesOf(platform.world).p2pBuyCurrencies).toEqual(['USD', 'EUR'])
})

test('half a rate isn’t saved by a look into another tab', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/currency')
  const rate = page.getByTestId('input-deposit-fx-rate-EGP')
  await rate.fill('4')
  // The window loses the focus, and its field keeps it.
  await rate.evaluate((field) => field.dispatchEvent(new FocusEvent('focusout', { bubbles: true })))
  await rate.pressSequentially('8.95')
  await rate.press('Tab')
  await expect(page.getByText('Deposit FX currency updated')).toBeVisible()
  const saved = platform.requests.of('PUT', '/api/admin/project-currency/deposit-fx-currencies/EGP')
  expect(saved.map(({ body }) => body)).toEqual([{ exchangeRate: '48.95' }])
})
