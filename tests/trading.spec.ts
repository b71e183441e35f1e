/*
 * Plays the market side of trading in a browser: taking offers, filtering them, publishing one and
 * deleting it. Each test signs in, works through locators, and checks the page against the
 * platform's ledger, offers, trades or recorded requests. The request bodies matter as much as the
 * display, since amounts have to leave the page as plain decimal strings however they were typed.
 * Some tests change settings or make a request fail while a dialog is open, and there the order of
 * the steps is part of the test. Ledger balances are in cents, and rates are units for one dollar.
 */
import type { Page } from '@playwright/test'
import { hashPassword } from '../platform/passwords'
import { tradingOf } from '../platform/trading/trading'
import { connected, expect, test } from './fixtures'

test.beforeEach(({ platform }) => {
  tradingOf(platform.world).isLively = false
})

const confirm = (page: Page) => page.getByTestId('button-confirm-create-trade')

/**
 * Options are looked up on the whole page, not inside the field, so one list at a time may be
 * open. Without the exact match a part of the name is enough: "USD" would fit "USDT" too.
 */
async function choose(page: Page, field: string, option: string) {
  await page.getByTestId(field).click()
  await page.getByRole('option', { name: option, exact: true }).click()
}

test('a bought amount waits in escrow, in dollars to the cent', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await expect(page.getByTestId('row-offer-o-7')).toHaveCount(0)
  await expect(page.getByTestId('text-price-o-6')).toHaveText('$0.02')
  await page.getByTestId('button-trade-o-6').click()
  await expect(page.getByTestId('input-trade-amount')).toHaveValue('100.00')

  // One pound under the lower limit: the dialog has to refuse this itself, without a request.
  await page.getByTestId('input-trade-amount').fill('99')
  await confirm(page).click()
  await expect(page.getByText('Limit: 100.00 - 1,200.00 EGP').first()).toBeVisible()
  expect(platform.requests.of('POST', '/api/p2p/trades')).toEqual([])

  // Arabic-Indic digits with the Arabic decimal separator, to be read as 250.50. At 0.02 each that
  // costs 5.01 dollars, and the request has to carry plain digits with a dot.
  await page.getByTestId('input-trade-amount').fill('٢٥٠٫٥٠')
  await expect(page.getByTestId('trade-amount-preview')).toContainText('$5.01')
  await expect(page.getByTestId('traded-sums')).toHaveText('You pay$5.01You receive250.5 EGP≈ $5.15')
  await expect(confirm(page)).toHaveText('Confirm $5.01')
  await confirm(page).dblclick()
  await expect(page.getByText('Trade started')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  const sent = platform.requests.of('POST', '/api/p2p/trades')
  expect(sent.map(({ body }) => body)).toEqual([{ offerId: 'o-6', amount: '250.50', paymentMethod: 'Nile Pay' }])
  // 250.50 EGP at 48.6 for a dollar.
  expect(platform.ledger.balanceOf('u-102')).toBe(6_120 - 515)
  await expect(page.getByTestId('text-amount-o-6')).toHaveText('949.5 EGP')
  await expect(page.getByTestId('tab-my-trades')).toHaveText('My Trades1')
  // The way into its room doesn't end with the market.
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('button-open-started-trade').click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveText('Pending')
})

test('who takes an offer to buy sells, and gives the withdrawal password for it', async ({ page, platform, signIn }) => {
  // Set before the sign-in, so that it is in place when the page first loads.
  platform.world.credentials.get('u-101')!.withdrawalPasswordHash = hashPassword('mint-7')
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('button-trade-o-2').click()
  await expect(confirm(page)).toBeDisabled()
  // A refusal costs nothing but another try at the password: the dialog keeps its amount, and the
  // balance stays whole.
  await page.getByTestId('input-withdrawal-password').fill('wrong')
  await confirm(page).click()
  await expect(page.getByText('The withdrawal password is wrong.')).toBeVisible()
  await expect(page.getByTestId('input-trade-amount')).toHaveValue('20.00')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
  await page.getByTestId('input-withdrawal-password').fill('mint-7')
  await expect(page.getByRole('dialog')).toContainText('Balance afterwards228.50 USD')
  await expect(confirm(page)).toHaveText('Confirm 20 USD')
  await confirm(page).click()
  await expect(page.getByText('Trade started')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(22_850)
})

test('a sale in another currency says what it takes from the balance, also at a new rate', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('button-trade-o-5').click()
  await page.getByTestId('input-trade-amount').fill('12.95')
  await expect(page.getByTestId('trade-amount-preview')).toContainText('625.49')
  await expect(page.getByRole('dialog')).toContainText('Balance afterwards235.55 USD')
  // No event tells the page of the new rate, so confirming has to bring it to light. At the old
  // rate 12.95 took 12.95 dollars (248.50 less 235.55). At 0.8 it takes 12.95 / 0.8 = 16.1875,
  // rounded to 16.19, which leaves 232.31.
  platform.world.settings.currencies.find(({ code }) => code === 'USDT')!.rate = 0.8
  await confirm(page).click()
  await expect(page.getByText('The rate has changed, and nothing was sent.')).toBeVisible()
  await expect(page.getByRole('dialog')).toContainText('Balance afterwards232.31 USD')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
  // Nobody reads a new rate faster: an earlier press doesn't count.
  await page.waitForTimeout(600)
  await confirm(page).click()
  await expect(page.getByText('Trade started')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(23_231)
  // The rate changes what leaves the balance, not the price agreed on: the total is still the
  // 625.49 of the preview, held in hundredths.
  expect([...tradingOf(platform.world).trades.values()].at(-1)?.total).toBe(625_49)
})

test('the market says when its offers are old, when a filter is unreadable, and goes by its buttons', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/p2p')
  await expect(page.getByTestId('row-offer-o-1')).toBeVisible()
  // The fault starts after a first successful reading, so there are old offers to keep. They have
  // to stay beside the notice instead of vanishing with the failed refresh.
  const repair = platform.fail('/api/p2p/offers', { method: 'GET', status: 503 })
  await page.getByTestId('button-refresh-offers').click()
  const notice = page.getByRole('main').getByRole('alert')
  await expect(notice).toBeVisible()
  await expect(page.getByTestId('row-offer-o-1')).toBeVisible()
  repair()
  await notice.getByRole('button').click()
  await expect(notice).toHaveCount(0)

  // Three digits after the dot can mean a thousand or one, so the field asks. "10,5" has one
  // reading, 10.5, and is taken; o-6, whose limits start at 100.00, drops out.
  await page.getByTestId('input-amount-filter').fill('1.000')
  await expect(page.getByTestId('input-amount-filter')).toHaveAccessibleDescription(/Write 1000 or 1\./)
  await page.getByTestId('input-amount-filter').fill('10,5')
  await expect(page.getByTestId('row-offer-o-6')).toHaveCount(0)
  await expect(page.getByTestId('input-amount-filter')).toHaveAttribute('aria-invalid', 'false')

  // In one drag, by somebody who has just looked at an offer.
  await page.getByTestId('row-offer-o-1').hover()
  await page.getByTestId('select-type-filter').hover()
  // Press, move and release instead of a click: the list has to open on the press and choose where
  // the button is let go.
  await page.mouse.down()
  await page.getByRole('option', { name: 'Buy' }).hover()
  await page.mouse.up()
  // The filter goes by what the reader would do, not by what the maker wants: "Buy" keeps o-1 and
  // drops o-2, an offer to buy that one would sell to.
  await expect(page.getByTestId('button-trade-o-1')).toHaveText('Buy')
  await expect(page.getByTestId('row-offer-o-1').getByText('Sell')).toHaveCount(0)
  await expect(page.getByTestId('row-offer-o-2')).toHaveCount(0)
  await expect(page.locator('[data-left]')).toHaveCount(0)
})

test('a request without an answer may have gone through', async ({ page, platform, signIn }) => {
  await page.setViewportSize({ width: 390, height: 844 })
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('button-trade-o-1').click()
  // The delay holds the request open long enough to see that Cancel is locked; then the connection
  // drops. The page cannot know whether the trade exists, so it closes the dialog, shows the
  // trades and reads the offers again.
  platform.fail('/api/p2p/trades', { method: 'POST', drop: true, delay: 1500 })
  const reads = platform.requests.of('GET', '/api/p2p/offers').length
  await confirm(page).click()
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeDisabled()
  await expect(page.getByText('No answer came. Look into "My Trades" before you try again.')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByTestId('tab-my-trades')).toHaveAttribute('aria-selected', 'true')
  // The newest trade stands at the top.
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(0)
  expect(platform.requests.of('GET', '/api/p2p/offers').length).toBeGreaterThan(reads)
})

test('offers that cannot be read are no empty market', async ({ page, platform, signIn }) => {
  await signIn()
  const stop = platform.fail('/api/p2p/offers', { status: 500 })
  await page.goto('/p2p')
  await expect(page.getByRole('alert')).toBeVisible()
  await expect(page.getByText('No offers available')).toHaveCount(0)
  stop()
  await page.getByRole('alert').getByRole('button').click()
  await expect(page.getByTestId('row-offer-o-1')).toBeVisible()
  // The counterpart: this list was read and really is empty, so now the words have to appear.
  await choose(page, 'select-currency-filter', 'GBP')
  await expect(page.getByText('No offers available')).toBeVisible()
})

test('an offer is published in three steps, with a payment method added on the way, and deleted', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('tab-my-offers').click()
  await page.getByTestId('button-create-offer').click()
  const next = page.getByRole('button', { name: 'Next' })
  const amount = page.getByTestId('input-offer-amount')
  // One cent too much. The pounds bought count as 500 / 48.6 = 10.29 dollars, and 248.50 less
  // 10.29 leaves 238.21.
  await amount.fill('238.22')
  await next.click()
  // Of $248.50, 500 pounds were bought today.
  await expect(page.getByText('Available Balance: 238.21 USD').first()).toBeVisible()
  await amount.fill('238.20')
  // Enter must not lead to the next step; that is left to the button.
  await amount.press('Enter')
  await expect(amount).toBeVisible()
  await next.click()

  await page.getByTestId('button-open-inline-add-payment').click()
  await choose(page, 'select-inline-payment-method', 'Nile Pay')
  await page.getByTestId('input-inline-account-number').fill('0100 555 0199')
  // Enter in this inner form must not publish the half-written offer, which the empty list of
  // requests below checks.
  await page.getByTestId('input-inline-account-number').press('Enter')
  await page.getByTestId('button-inline-save-payment-method').click()
  const methods = page.getByTestId('input-offer-payment-methods').getByRole('checkbox')
  await expect(methods).toHaveCount(3)
  expect(platform.requests.of('POST', '/api/p2p/offers')).toEqual([])

  await choose(page, 'select-offer-fiat-currency', 'EGP')
  await page.getByTestId('input-offer-price').fill('49.5')
  await expect(page.getByTestId('text-offer-total')).toHaveText('238.20 USD for 11,790.90 EGP')
  await page.getByTestId('input-offer-min').fill('20')
  const most = page.getByTestId('input-offer-max')
  await most.fill('19')
  await next.click()
  await expect(page.getByText('This is less than the minimum.')).toBeVisible()
  await most.fill('238.20')
  // The order of ticking is kept: the added method, last in the list, is ticked first and leads
  // the ids in the request.
  await methods.last().check()
  await methods.first().check()
  // Staff change settings while somebody types.
  platform.push('omar_nasser', { type: 'system_event', event: { type: 'p2p_settings_changed' } })
  await next.click()
  await page.getByTestId('input-offer-terms').fill('Own account only.')
  await page.getByTestId('input-offer-auto-reply').fill('Hello!')

  // What was typed outlives a closed dialog and a refusal.
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByTestId('button-create-offer').click()
  await expect(amount).toHaveValue('238.20')
  // The dialog reopens at its first step with its values kept, so two presses lead to the last one
  // without typing.
  await next.click()
  await next.click()
  await expect(page.getByTestId('offer-summary')).toHaveText('Sell238.20 USDPrice49.50 EGPTotal Price11,790.90 EGPLimit20.00 USD - 238.20 USD')
  await expect(page.getByTestId('button-submit-offer')).toHaveText('Submit')
  // The platform's own words have to be shown, and after stop() the same dialog is sent again as
  // it stands.
  const stop = platform.fail('/api/p2p/offers', { method: 'POST', status: 409, body: { error: 'Five offers are the most.' } })
  await page.getByTestId('button-submit-offer').click()
  await expect(page.getByText('Five offers are the most.')).toBeVisible()
  stop()
  await page.getByTestId('button-submit-offer').click()
  await expect(page.getByText('Offer created successfully')).toBeVisible()
  const offer = [...tradingOf(platform.world).offers.values()].at(-1)
  expect(platform.requests.last('POST', '/api/p2p/offers')?.body).toMatchObject({
    type: 'sell',
    amount: '238.20',
    currency: 'USD',
    fiatCurrency: 'EGP',
    paymentMethodIds: [expect.any(String), 'om-1'],
    paymentTimeLimit: 15,
  })

  // Two clicks may cause only one request to delete.
  await page.getByTestId(`button-delete-offer-${offer?.id}`).dblclick()
  await page.mouse.click(0, 0)
  await expect(page.getByTestId(`row-my-offer-${offer?.id}`)).toHaveCount(0)
  expect(platform.requests.of('DELETE', '/api/p2p/offers/*')).toHaveLength(1)
})

// Each row holds a language, 1200 as it is grouped there, and the same digits with the other mark.
// In English "1.200" could be 1200 or 1.2; in German that is so for "1,200".
for (const [language, typed, unclear] of [
  ['en', '1,200', '1.200'],
  ['de', '1.200', '1,200'],
] as const) {
  test(`"${typed}" is offered as 1200 where the page writes it so (${language}), "${unclear}" not at all`, async ({
    page,
    platform,
    signIn,
  }) => {
    await page.addInitScript((code) => localStorage.setItem('jebo_language', code), language)
    await signIn()
    await page.goto('/p2p')
    await page.getByTestId('tab-my-offers').click()
    await page.getByTestId('button-create-offer').click()
    await page.getByTestId('select-offer-type').click()
    // Chosen by position, since the names of the types change with the language; currency codes do
    // not.
    await page.getByRole('option').first().click()
    await choose(page, 'select-offer-currency', 'EGP')
    const next = page.getByRole('button', { name: /^(Next|Weiter)$/ })
    const amount = page.getByTestId('input-offer-amount')
    await amount.fill(unclear)
    await expect(amount).toHaveAccessibleDescription(/1200.+1\.2/)
    // An unclear amount holds the dialog at this step and stays as typed, not turned into a guess.
    await next.click()
    await expect(amount).toHaveValue(unclear)
    await amount.fill(typed)
    await next.click()
    // Four digits after the comma cannot be a group of thousands, so this is 0.0213 in both
    // languages.
    await page.getByTestId('input-offer-price').fill('0,0213')
    await expect(page.getByTestId('text-offer-total')).toContainText(typed)
    await page.getByTestId('input-offer-min').fill('100')
    await page.getByTestId('input-offer-max').fill(typed)
    await page.getByTestId('input-offer-payment-methods').getByRole('checkbox').first().check()
    await next.click()
    await page.getByTestId('input-offer-terms').fill('Own account only.')
    await page.getByTestId('input-offer-auto-reply').fill('Hello!')
    await page.getByTestId('button-submit-offer').click()
    // The click may return before the request is recorded, hence the poll. In both languages the
    // numbers leave in one form, ungrouped and with a dot.
    await expect
      .poll(() => platform.requests.last('POST', '/api/p2p/offers')?.body)
      .toMatchObject({ amount: '1200', price: '0.0213', maxLimit: '1200' })
  })
}

test('an offer whose currency staff take away while it is typed goes back to its amount, and asks for it anew', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('tab-my-offers').click()
  await page.getByTestId('button-create-offer').click()
  await choose(page, 'select-offer-type', 'Buy')
  await choose(page, 'select-offer-currency', 'EUR')
  await page.getByTestId('input-offer-amount').fill('300')
  await page.getByRole('button', { name: 'Next' }).click()
  await page.getByTestId('input-offer-price').fill('1.08')
  await connected(platform)
  // The list changes before the event is pushed, so that a page that reacts to the event finds the
  // new one. The dialog then falls back to USD and empties the amount, since 300 euros are not 300
  // dollars.
  platform.world.settings.currencies = platform.world.settings.currencies.filter(({ code }) => code !== 'EUR')
  platform.push('omar_nasser', { type: 'system_event', event: { type: 'p2p_settings_changed' } })
  await expect(page.getByTestId('select-offer-currency')).toHaveText('USD')
  await expect(page.getByTestId('input-offer-amount')).toHaveValue('')
  await expect(page.getByTestId('input-offer-amount')).toHaveAttribute('aria-invalid', 'true')
  await page.getByTestId('input-offer-amount').fill('30')
  await page.getByRole('button', { name: 'Next' }).click()
  // The price has to go as well: 1.08 was meant for a euro.
  await expect(page.getByTestId('input-offer-price')).toHaveValue('')
})
