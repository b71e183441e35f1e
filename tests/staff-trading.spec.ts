/*
 * Checks the staff side of trading between players: disputes, market rules, freeze requests and
 * traders' limits, measured by the ledger and by what a player's own requests return. A dispute is
 * prepared in steps: `buy` takes a seeded sell offer, `disputedTrade` marks it paid and complains,
 * and `ruleForBuyer` fills in a ruling but leaves the last press to the test. That gap is where a
 * colleague's action can slip in. The money is followed as escrow held under the trade's id, which
 * drops to 0 once a ruling pays it out.
 */
import type { Page } from '@playwright/test'
import type { Platform } from '../platform/start'
import { sendAs, sendAsStaff } from '../platform/send-as'
import { tradingOf } from '../platform/trading/trading'
import { expect, test } from './fixtures'

const BUYER = 'u-101'

/** The player buys the least of a seeded offer in the currency. */
function buy(platform: Platform, currency: string) {
  const trading = tradingOf(platform.world)
  trading.isLively = false
  // Takes the first sell offer in that currency. The assertion means that a currency without a
  // seeded one breaks the test on the next line.
  const offer = [...trading.offers.values()].find((one) => one.type === 'sell' && one.currency === currency)!
  // The seller has to cover the escrow. Anyone below 1,000.00 gets a further 1,000.00, so a
  // balance of 200.00 becomes 1,200.00; the amounts are in hundredths.
  if (platform.ledger.balanceOf(offer.userId) < 1_000_00)
    platform.ledger.move(offer.userId, 1_000_00, { type: 'deposit', reference: 'test' })
  // The limit is stored in hundredths but the request takes whole units: a `minLimit` of 1000 asks
  // for 10.
  const wish = { offerId: offer.id, amount: offer.minLimit / 100, paymentMethod: offer.paymentMethods[0] }
  // The whole answer is returned, not just its body, because some callers expect a refusal and
  // read the status.
  return sendAs(platform, 'player', 'POST', '/api/p2p/trades', wish, 'p2p_trade_create')
}

/** A paid trade, and the dispute about it. */
async function disputedTrade(platform: Platform, currency: string) {
  // The order is fixed: the id comes from the purchase, and the trade is marked as paid before the
  // complaint is made.
  const { id } = (await buy(platform, currency)).body
  await sendAs(platform, 'player', 'POST', `/api/p2p/trades/${id}/pay`, {}, 'p2p_trade_pay')
  const complaint = { tradeId: id, reason: 'other', description: 'Nothing has arrived.' }
  const dispute = await sendAs(platform, 'player', 'POST', '/api/p2p/disputes', complaint)
  // This is the platform's own object rather than an answer to a request, so a test that keeps it
  // can read a later status from it.
  const trade = tradingOf(platform.world).trades.get(id)!
  expect(trade.status).toBe('disputed')
  // The escrow is taken as a number now, while it is still held. After a ruling the ledger reports
  // 0 for this trade and the sum could no longer be looked up.
  return { trade, disputeId: dispute.body.id as string, escrow: platform.ledger.heldFor(id) }
}

test('disputes are settled from both screens: each escrow goes to its winner, and both traders read the result', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { ledger } = platform
  const first = await disputedTrade(platform, 'USD')
  const second = await disputedTrade(platform, 'EGP')
  // Both balances are read after both trades exist, so the escrow has left the seller already and
  // a ruling shows up as a plain addition.
  const buyerHad = ledger.balanceOf(BUYER)
  const sellerHad = ledger.balanceOf(second.trade.sellerId)
  await signInStaff()

  await page.goto('/admin/disputes')
  await page.getByTestId(`button-view-dispute-${first.disputeId}`).click()
  await page.getByTestId('select-resolution-type').click()
  await page.getByRole('option', { name: 'Resolve dispute and settle trade' }).click()
  await page.getByTestId('input-resolution-notes').fill('The receipt is genuine.')
  // Notes and a type of resolution aren't enough: without a winner the ruling can't be sent.
  await expect(page.getByTestId('button-submit-resolution')).toBeDisabled()
  await page.getByTestId('select-dispute-winner').click()
  await page.getByRole('option', { name: 'buyer: gets' }).click()
  // The second click of the pair must be harmless. It may neither pay the escrow twice nor leave
  // the dialog saying that the dispute was decided before.
  await page.getByTestId('button-submit-resolution').dblclick()
  await expect(page.getByText('The dispute has been resolved')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByText('Decided already')).toHaveCount(0)
  expect(ledger.balanceOf(BUYER)).toBe(buyerHad + first.escrow)

  await page.goto('/admin/p2p')
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId(`button-resolve-${second.disputeId}`).click()
  await page.getByTestId('select-winner').click()
  // The pattern ends in "back" because the seller's option describes a return of the escrow, while
  // the buyer's says what the buyer gets.
  await page.getByRole('option', { name: /seller: gets .* back$/ }).click()
  await page.getByTestId('input-resolution-notes').fill('No payment was made.')
  await page.getByTestId('button-confirm-resolve').click()
  await expect(page.getByText('The dispute has been resolved')).toBeVisible()
  // The buyer's balance hasn't moved since the first ruling, so the second escrow went to the
  // seller alone.
  expect(ledger.balanceOf(BUYER)).toBe(buyerHad + first.escrow)
  expect(ledger.balanceOf(second.trade.sellerId)).toBe(sellerHad + second.escrow)
  // Asked for as the buyer, who lost this one: the notes that staff wrote are part of what the
  // trader gets to read.
  const read = await sendAs(platform, 'player', 'GET', `/api/p2p/disputes/${second.disputeId}`)
  expect(JSON.stringify(read.body)).toContain('No payment was made.')
})

/** All but the press that sends it. */
async function ruleForBuyer(page: Page, disputeId: string) {
  // Staff must be signed in before this is called. It loads the page anew, so anything open on it
  // is lost, and it ends with the dialog open and complete.
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId(`button-resolve-${disputeId}`).click()
  await page.getByTestId('select-winner').click()
  await page.getByRole('option', { name: 'buyer: gets' }).click()
  await page.getByTestId('input-resolution-notes').fill('The receipt is genuine.')
}

test('a ruling that comes after a colleague’s is refused in words, and its dialog closes', async ({ page, platform, signInStaff }) => {
  const { trade, disputeId } = await disputedTrade(platform, 'USD')
  const resolve = `/api/admin/p2p/disputes/${disputeId}/resolve`
  await signInStaff()
  await ruleForBuyer(page, disputeId)
  // The colleague rules for the seller while this dialog holds the opposite ruling. The late press
  // has to be refused, and the notes field goes with the dialog.
  await sendAsStaff(platform, 'POST', resolve, { winnerId: trade.sellerId, resolution: 'No payment' }, 'staffWithCode')
  await page.getByTestId('button-confirm-resolve').click()
  await expect(page.getByText('This dispute is settled.')).toBeVisible()
  await expect(page.getByTestId('input-resolution-notes')).toHaveCount(0)
})

test('a ruling pays nobody once a colleague has escalated the dispute, until that was read', async ({ page, platform, signInStaff }) => {
  const { disputeId, trade, escrow } = await disputedTrade(platform, 'USD')
  await signInStaff()
  await ruleForBuyer(page, disputeId)
  await sendAsStaff(platform, 'POST', `/api/admin/p2p/disputes/${disputeId}/escalate`, { reason: 'Forged?' }, 'staffWithCode')
  // The page hears of it while the notes are being written.
  platform.pushStaff({ type: 'admin_alert', data: { id: 'a-1', title: 'News', entityType: 'p2p_dispute', entityId: disputeId } })
  // The missing escalate button shows that the page has taken in the news. Without this wait the
  // press below might come before the page knew of the change.
  await expect(page.getByTestId(`button-escalate-${disputeId}`)).toHaveCount(0)
  const confirm = page.getByTestId('button-confirm-resolve')
  await confirm.click()
  await expect(page.getByText('has changed since you opened it')).toBeVisible()
  // The refused press left the escrow whole. The ruling was written about a dispute that has since
  // been escalated, and staff have to see that first.
  expect(platform.ledger.heldFor(trade.id)).toBe(escrow)
  // A second press in the same moment has read nothing either.
  const pressAgain = async () => {
    // A press that finds no usable button gives up after a second, and its error is dropped so
    // that the ledger is still read. Polling repeats the press until one is accepted and the
    // escrow falls to 0.
    await confirm.click({ timeout: 1000 }).catch(() => undefined)
    return platform.ledger.heldFor(trade.id)
  }
  await expect.poll(pressAgain).toBe(0)
})

test('a dispute whose evidence can’t be read can be settled all the same', async ({ page, platform, signInStaff }) => {
  const { disputeId, trade } = await disputedTrade(platform, 'USD')
  // Set before the page opens, so the dialog never gets its details. It offers another try for
  // them, and the form beside that offer still works.
  platform.fail(`/api/admin/p2p/disputes/${disputeId}/details`, { status: 500 })
  await signInStaff()
  await ruleForBuyer(page, disputeId)
  await expect(page.getByRole('alertdialog').getByRole('button', { name: 'Try Again' })).toBeVisible()
  await page.getByTestId('button-confirm-resolve').click()
  await expect(page.getByText('The dispute has been resolved')).toBeVisible()
  expect(platform.ledger.heldFor(trade.id)).toBe(0)
})

test('a half-written ruling outlasts the other side’s answer, a filter and a reload of the list', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { trade, disputeId } = await disputedTrade(platform, 'USD')
  await signInStaff()
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-disputes').click()
  // The tab isn't pressed again after this reload, so the page has to come back on the disputes by
  // itself.
  await page.reload()
  await page.getByTestId('select-dispute-status').click()
  await page.getByRole('option', { name: 'Open' }).click()
  await page.getByTestId(`button-resolve-${disputeId}`).click()
  await page.getByTestId('input-resolution-notes').fill('The receipt')
  // Each call takes a new alert id, so that the second piece of news isn't mistaken for a repeat
  // of the first.
  const tell = (id: string) =>
    platform.pushStaff({ type: 'admin_alert', data: { id, title: 'News', entityType: 'p2p_dispute', entityId: disputeId } })
  // The new status no longer matches the Open filter. The row leaves the list, but the dialog that
  // was opened from it must stay, with its half-written notes.
  tradingOf(platform.world).disputes.get(disputeId)!.status = 'investigating'
  tell('a-1')
  await expect(page.getByTestId(`button-resolve-${disputeId}`)).toHaveCount(0)
  await expect(page.getByTestId('input-resolution-notes')).toHaveValue('The receipt')
  const resolve = `/api/admin/p2p/disputes/${disputeId}/resolve`
  await sendAsStaff(platform, 'POST', resolve, { winnerId: trade.sellerId, resolution: 'No payment' }, 'staffWithCode')
  tell('a-2')
  // A settled dispute is different from one that merely moved on: there is nothing left to rule,
  // so here the form does give way to the decision.
  await expect(page.getByText('Decided already')).toBeVisible()
  await expect(page.getByTestId('input-resolution-notes')).toHaveCount(0)
})

test('a new dispute is told once, and the page shows it at once', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/p2p')
  await expect(page.getByTestId('tab-disputes')).toBeVisible()
  // Repeated until one open console receives the push. A dispute made before that connection
  // stands could go by without a toast.
  await expect.poll(() => platform.pushStaff({ type: 'hello' })).toBe(1)
  await disputedTrade(platform, 'USD')
  const toasts = page.getByText('New P2P dispute')
  await expect(toasts).toHaveCount(1)
  // The new count shows that the list has been loaded again. The toast is counted once more after
  // it, because that reload must not announce the same dispute a second time.
  await expect(page.getByTestId('tab-disputes')).toHaveText('Disputes 2')
  await expect(toasts).toHaveCount(1)
})

test('a closed dispute gives the escrow to nobody: the trade goes on where it stood', async ({ page, platform, signInStaff }) => {
  const { trade, disputeId, escrow } = await disputedTrade(platform, 'USD')
  await signInStaff()
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId(`button-close-${disputeId}`).click()
  await expect(page.getByTestId('button-confirm-close')).toBeDisabled()
  await page.getByTestId('input-close-reason').fill('Both have agreed.')
  await page.getByTestId('button-confirm-close').click()
  await expect(page.getByText('The dispute has been closed')).toBeVisible()
  // Unlike a ruling, closing pays out nothing: the same sum is still held, and the trade returns
  // from disputed to paid, its state before the complaint.
  expect(platform.ledger.heldFor(trade.id)).toBe(escrow)
  expect(trade.status).toBe('paid')
})

test('rules are saved when their field is left, and players meet them', async ({ page, platform, signInStaff }) => {
  const eligibility = async () => (await sendAs(platform, 'player', 'GET', '/api/p2p/offer-eligibility')).body
  await signInStaff()
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-settings').click()
  const currencies = page.getByTestId('textarea-p2p-buy-currencies')
  // Untidy on purpose: lower case, a double space, a comma and a repeated currency. It should be
  // saved as USD and EUR.
  await currencies.fill('usd  eur, usd')
  const timeout = page.getByTestId('input-payment-timeout')
  // Enter saves this field alone, with 20.7 cut down to 20. The currencies typed above stay as
  // they are, unsaved, until their own button is pressed.
  await timeout.fill('20.7')
  await timeout.press('Enter')
  await expect(page.getByText('P2P settings have been saved').first()).toBeVisible()
  await expect(currencies).toHaveValue('usd  eur, usd')
  await page.getByTestId('button-save-buy-currencies').click()
  // Polled because the save may still be under way. With a timeout of 20 minutes, 15 is the one
  // time limit left for offers.
  await expect.poll(eligibility).toMatchObject({ allowedBuyCurrencies: ['USD', 'EUR'], allowedPaymentTimeLimits: [15] })
  await page.getByTestId('input-fee-percentage').fill('1.45')
  // Pressing another field takes the focus away from the fee, and that is what saves it.
  await page.getByTestId('input-test-amount').click()
  await expect(page.getByText('1.45% per trade')).toBeVisible()
  // Each save sends its own setting and no other, so it can't overwrite the rest with old values.
  // The fee travels as a fraction: 1.45% is 0.0145.
  expect(platform.requests.of('PUT', '/api/admin/p2p/settings').map(({ body }) => body)).toEqual([
    { paymentTimeoutMinutes: 20 },
    { p2pBuyCurrencies: ['USD', 'EUR'] },
    { platformFeePercentage: '0.0145' },
  ])
  // 200 × 0.0145 = 2.90.
  await page.getByTestId('input-test-amount').fill('200')
  await page.getByTestId('button-calculate-fee').click()
  await expect(page.getByText('Fee: $2.90')).toBeVisible()
  await page.getByTestId('switch-p2p-enabled').click()
  await expect.poll(eligibility).toMatchObject({ canCreateOffer: false, reasons: ['P2P trading is closed at the moment.'] })
})

test('a currency gets freeze terms of its own; a request is rejected only when that is confirmed', async ({
  page,
  platform,
  signInStaff,
}) => {
  const asked = {
    currencyCode: 'USD',
    countryPaymentMethodId: 'pm-usdt',
    amount: '50',
    payerName: 'Omar',
    paymentReference: 'R-1',
  }
  const { body } = await sendAs(platform, 'player', 'POST', '/api/p2p/freeze-program/requests', asked)
  await signInStaff()
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-settings').click()
  await page.getByTestId('select-freeze-currency').click()
  await page.getByRole('option', { name: 'EUR' }).click()
  await page.getByTestId('switch-freeze-program-enabled').click()
  // A reduction of 0 is a real value, not an empty field: it has to survive the save and reach
  // players as "0", while the maximum left blank reaches them as null.
  await page.getByTestId('input-freeze-base-reduction').fill('0')
  await page.getByTestId('freeze-method-pm-usdt').click()
  await page.getByTestId('button-save-freeze-program').click()
  await expect(page.getByText('Currency freeze program settings were updated')).toBeVisible()
  await expect(page.getByTestId('input-freeze-base-reduction')).toHaveValue('0')
  const options = await sendAs(platform, 'player', 'GET', '/api/p2p/freeze-program/options')
  expect(options.body).toContainEqual(
    expect.objectContaining({ currencyCode: 'EUR', baseReductionPercent: '0', maxAmount: null }),
  )

  await page.getByTestId(`button-reject-freeze-${body.id}`).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cancel' }).click()
  // The first press on reject only asks. After Cancel no request may have gone out, and the row is
  // still there to be pressed again.
  expect(platform.requests.of('POST', '/api/admin/p2p/freeze-program/requests/*')).toEqual([])
  await page.getByTestId(`button-reject-freeze-${body.id}`).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Reject' }).click()
  await expect(page.getByText('No freeze requests found.')).toBeVisible()
})

test('a trader whose rights or limit are used up reads why', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/p2p')
  await page.getByTestId('tab-ad-permissions').click()
  await page.getByTestId('input-search-p2p').fill('u-101')
  const save = page.getByTestId(`button-save-monthly-trade-limit-${BUYER}`)
  // There is nothing to save until the limit differs from the stored one.
  await expect(save).toBeDisabled()
  const limit = page.getByTestId(`input-monthly-trade-limit-${BUYER}`)
  await limit.fill('0')
  // A typed limit waits while somebody else is looked up and other tabs are read.
  await page.getByTestId('input-search-p2p').fill('nobody-at-all')
  await expect(page.getByText('No users found')).toBeVisible()
  await page.getByTestId('tab-trades').click()
  await page.getByTestId('input-search-p2p').fill('u-101')
  await page.getByTestId('tab-ad-permissions').click()
  await expect(limit).toHaveValue('0')
  await save.click()
  await expect(page.getByText('P2P permissions and limits have been updated')).toBeVisible()
  // A limit of 0 means that no trade is allowed, not that there is no limit.
  expect(await buy(platform, 'USD')).toMatchObject({ status: 403, body: { error: expect.stringContaining('monthly limit') } })
  await page.getByTestId(`button-toggle-trade-permission-${BUYER}`).click()
  await expect(page.getByText('Trading Disabled', { exact: true })).toBeVisible()
  // The limit is still 0, yet the error now names the switched-off right: that is looked at before
  // the limit.
  expect(await buy(platform, 'USD')).toMatchObject({
    status: 403,
    body: { error: expect.stringContaining('switched off trading') },
  })
})

test('in an Arabic console the sums of an English page keep its digits', async ({ page, signInStaff }) => {
  // Stored before the page's own scripts run, so the console already finds the language when it
  // first loads.
  await page.addInitScript(() => localStorage.setItem('jebo_language', 'ar'))
  await signInStaff()
  await page.goto('/admin/disputes')
  await expect(page.getByText('40 USD')).toBeVisible()
})
