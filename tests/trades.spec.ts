/*
 * Drives trade rooms and disputes in real browsers, from taking an offer to the release or return
 * of the escrow. The tests act through page locators, or through sendAs where the other side needs
 * no browser, and then compare the page with the platform's own trades, disputes, ledger and
 * recorded requests. take and openRoom do much of the setup: the first leaves a new trade and
 * gives its id, the second opens the room of such an id. Where platform.fail returns a function
 * that is called later, the order of fault, check and repair is what the test rests on. Ledger
 * balances are in cents.
 */
import type { Browser, Page } from '@playwright/test'
import { sendAs } from '../platform/send-as'
import type { Platform } from '../platform/start'
import { tradingOf } from '../platform/trading/trading'
import { connected, expect, test } from './fixtures'

// The other side hears of a step with the next poll.
const POLLED = { timeout: 9_000 }

test.beforeEach(({ platform }) => {
  tradingOf(platform.world).isLively = false
})

/**
 * Gives a page in a context of its own, so that two accounts can be signed in side by side without
 * sharing storage. The init script writes the token before the page's own scripts run; after a
 * goto it would come too late for the first load. The page is still blank on return, and the
 * caller closes its context.
 */
async function signedIn(browser: Browser, platform: Platform): Promise<Page> {
  const page = await (await browser.newContext({ baseURL: platform.url })).newPage()
  const token = platform.world.sessions.start(platform.accounts.second.userId)
  await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  return page
}

/** Takes 20 of the dollars on offer for 978 EGP. */
async function take(page: Page, platform: Platform): Promise<string> {
  await page.goto('/p2p')
  await page.getByTestId('button-trade-o-7').click()
  await page.getByTestId('input-trade-amount').fill('20')
  await page.getByTestId('button-confirm-create-trade').click()
  // The id comes from the platform's data, so the trade must be stored by then; that is why the
  // dialog has to be gone first. A Map keeps the order of insertion, which makes the last value
  // the newest trade.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  return [...tradingOf(platform.world).trades.values()].at(-1)!.id
}

async function openRoom(page: Page, id: string) {
  // No new load if the page is on the market already, as that would drop what it holds in memory.
  // A blank page from signedIn is sent there.
  if (!page.url().endsWith('/p2p')) await page.goto('/p2p')
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId(`button-open-trade-room-${id}`).click()
  await expect(page.getByTestId('input-trade-room-message')).toBeVisible()
}

/**
 * Nothing is pressed here: the result is a locator, looked up anew at each use, so the same call
 * serves for a click, a text or the absence of the button.
 */
const press = (page: Page, action: string) => page.getByTestId(`button-trade-action-${action}`)
const confirmation = (page: Page) => page.getByTestId('button-confirm-escrow')
/**
 * The content is one repeated byte; name and size are what the tests vary. 10_485_761 is one byte
 * more than 10 MiB (10 × 1024 × 1024).
 */
const image = (name: string, size = 68) => ({ name, mimeType: 'image/png', buffer: Buffer.alloc(size, 1) })

for (const taker of ['buyer', 'seller']) {
  test(`a whole trade between two browsers, opened by its ${taker}`, async ({ page, platform, signIn, browser }) => {
    const buyer = await signedIn(browser, platform)
    await signIn()
    // In both runs u-101 is the seller. For the second one, o-7 is handed to u-102 as an offer to
    // buy, so that u-101 can be the one who takes it. This must happen before take loads the
    // market; the steps and sums below then hold for both runs.
    if (taker === 'seller') Object.assign(tradingOf(platform.world).offers.get('o-7')!, { userId: 'u-102', type: 'buy' })
    const id = await take(taker === 'buyer' ? buyer : page, platform)
    // Seller first, read anew at each call. 20 dollars are 2,000: the seller falls from 24,850 to
    // 22,850 when the trade opens, and the buyer rises from 6,120 to 8,120 only with the release.
    const balances = () => ['u-101', 'u-102'].map((user) => platform.ledger.balanceOf(user))
    await openRoom(page, id)
    await openRoom(buyer, id)

    // The platform says where to pay, from the seller's own book.
    await expect(buyer.getByRole('log')).toContainText('Nile Pay · 0100 555 0123 · Omar Nasser')
    await expect(press(page, 'confirm')).toHaveCount(0)
    await buyer.getByTestId('input-payment-reference').fill('  NP-77 ')
    await expect(press(buyer, 'pay')).toHaveText('I have paid: 978.00 EGP')
    // The second click must not pay twice: the requests below are compared as a whole list, so
    // another one would fail the test. The same comparison shows that the reference is sent
    // without the spaces typed around it.
    await press(buyer, 'pay').dblclick()
    await expect(press(buyer, 'pay')).toHaveCount(0)
    await expect(press(buyer, 'cancel')).toHaveCount(0)
    const paid = platform.requests.of('POST', `/api/p2p/trades/${id}/pay`)
    expect(paid.map(({ body }) => body)).toEqual([{ paymentReference: 'NP-77' }])

    await buyer.getByTestId('input-trade-room-message').fill('Sent!')
    await buyer.getByTestId('input-trade-room-message').press('Enter')
    await expect(page.getByRole('log')).toContainText('Sent!', POLLED)

    // Taking the escrow back from who has paid asks first, and is refused.
    await expect(press(page, 'confirm')).toBeVisible(POLLED)
    // The seller's page hears of the payment with a poll, so the wait for the confirm button has
    // to come first; an earlier click could open the question without the warning.
    await press(page, 'cancel').click()
    await expect(page.getByRole('alertdialog')).toContainText('yasmine_farouk has marked this trade as paid')
    await confirmation(page).click()
    await expect(page.getByText('Open a dispute if something is wrong.')).toBeVisible()
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
    await expect(press(page, 'cancel')).toHaveCount(0)

    await press(page, 'confirm').click()
    await expect(press(page, 'complete')).toHaveText('Release: 20.00 USD')
    await press(page, 'complete').click()
    await expect(page.getByTestId('text-escrow-receiver')).toHaveText('yasmine_farouk')
    // The question alone moves no money: the buyer's balance stays at 6,120 until it is answered.
    expect(balances()).toEqual([22_850, 6_120])
    await expect(confirmation(page)).toHaveText('Release: 20.00 USD')
    await confirmation(page).dblclick()
    await expect(page.getByTestId('badge-trade-room-status')).toHaveText('Completed')
    await expect(buyer.getByTestId('badge-trade-room-status')).toHaveText('Completed', POLLED)
    expect(platform.requests.of('POST', `/api/p2p/trades/${id}/complete`)).toHaveLength(1)
    expect(balances()).toEqual([22_850, 8_120])
    await buyer.context().close()
  })
}

test('the notification of a trade opens its room, once', async ({ page, platform, signIn, browser }) => {
  await signIn()
  await page.goto('/wallet')
  // The notice is expected without a reload, so this wait comes before the buyer acts; a trade
  // made too early could pass the page by.
  await connected(platform)
  const buyer = await signedIn(browser, platform)
  await take(buyer, platform)
  await page.getByText('A new trade on your offer').first().click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveText('Pending')
  // A string is compared with the whole address, so no query that names the room may stay behind
  // in it.
  await expect(page).toHaveURL('/p2p')
  await page.getByRole('button', { name: 'Close' }).last().click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveCount(0)
  await expect(page.getByTestId('tab-my-trades')).toHaveAttribute('aria-selected', 'true')

  // The bell's list closes meanwhile, and may not take the focus behind the room.
  await page.getByTestId('button-notification-bell').click()
  await page.getByTestId('popover-notifications').getByText('A new trade on your offer').click()
  await expect(page.getByTestId('badge-trade-room-status')).toBeVisible()
  await expect(page.getByTestId('popover-notifications')).toHaveCount(0)
  // Read once, without the retries of the locator checks, so the list has to be gone before. A
  // focused element inside a dialog then means that the room has kept the focus.
  expect(await page.evaluate(() => document.activeElement?.closest('[role=dialog]') != null)).toBe(true)
  await buyer.context().close()
})

test('a trade that could not be read again says so above what it asks for', async ({ page, platform, signIn }) => {
  await signIn('second')
  const id = await take(page, platform)
  await openRoom(page, id)
  await expect(press(page, 'pay')).toBeVisible()
  // Readings of this trade fail from here on, and the open room notices with its next poll. The
  // trade is then cancelled past the page and before the repair, so "Cancelled" can only come from
  // a reading that succeeded afterwards.
  const repair = platform.fail(`/api/p2p/trades/${id}`, { method: 'GET', status: 503 })
  const notice = page.getByRole('alert').filter({ hasText: 'could not be read again' })
  await expect(notice).toBeVisible(POLLED)
  expect((await sendAs(platform, 'second', 'POST', `/api/p2p/trades/${id}/cancel`, {})).status).toBe(200)
  repair()
  await notice.getByRole('button').click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveText('Cancelled')
  await expect(notice).toHaveCount(0)
})

test('cancelling returns the escrow to the seller and ends the talk', async ({ page, platform, signIn }) => {
  await signIn('second')
  const id = await take(page, platform)
  await openRoom(page, id)
  await press(page, 'cancel').click()
  await expect(page.getByTestId('text-escrow-receiver')).toHaveText('omar_nasser')
  // Going back closes the question and nothing else: the room is still open, and its cancel button
  // is pressed again below.
  await page.goBack()
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await page.getByTestId('input-trade-cancel-reason').fill('Too late')
  await press(page, 'cancel').click()
  await confirmation(page).click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveText('Cancelled')
  await expect(page.getByTestId('input-trade-room-message')).toHaveCount(0)
  expect(platform.requests.last('POST', `/api/p2p/trades/${id}/cancel`)?.body).toEqual({ reason: 'Too late' })
  // The buyer may have paid in another app meanwhile.
  await page.getByTestId('button-paid-already').click()
  await expect(page.getByTestId('badge-trade-room-status')).toHaveCount(0)
  await expect(page.getByTestId('support-panel')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
})

test('a sale in pounds says what it takes from a balance that is kept in dollars', async ({ page, platform, signIn }) => {
  await signIn('second')
  const wish = { offerId: 'o-6', amount: '250.50', paymentMethod: 'Nile Pay' }
  await sendAs(platform, 'player', 'POST', '/api/p2p/trades', wish, 'p2p_trade_create')
  await openRoom(page, [...tradingOf(platform.world).trades.values()].at(-1)!.id)
  // Two sums for one sale. At a price of 0.02, 250.50 pounds bring 5.01 dollars. The balance is
  // kept in whole cents: 250.50 / 48.6 gives 5.15 dollars, and 5.15 × 48.6 is 250.29 pounds, which
  // is what leaves the balance and what the wallet shows.
  await expect(page.getByTestId('traded-sums')).toHaveText('You pay250.50 EGP≈ E£250.29You receive$5.01')
  await page.goto('/wallet')
  await expect(page.getByText('E£250.29 EGP')).toBeVisible()
})

test('who is about to cancel is asked anew when the buyer pays meanwhile', async ({ page, platform, signIn }) => {
  await signIn()
  const wish = { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay' }
  await sendAs(platform, 'second', 'POST', '/api/p2p/trades', wish, 'p2p_trade_create')
  const { id } = [...tradingOf(platform.world).trades.values()].at(-1)!
  await openRoom(page, id)
  await press(page, 'cancel').click()
  await expect(confirmation(page)).toBeVisible()
  // The open question was asked about an unpaid trade. It has to close once the poll brings the
  // payment, so that an answer to the old wording cannot take back an escrow that was paid for;
  // the next click asks with the payment named.
  await sendAs(platform, 'second', 'POST', `/api/p2p/trades/${id}/pay`, {}, 'p2p_trade_pay')
  await expect(page.getByRole('alertdialog')).toHaveCount(0, POLLED)
  await press(page, 'cancel').click()
  await expect(page.getByRole('alertdialog')).toContainText('has marked this trade as paid')
})

test('the number to pay to reads in its own order inside an Arabic message', async ({ page, platform, signIn }) => {
  await signIn()
  const id = '5e0c71d4-with-diego'
  // The same number in European and in Arabic-Indic digits. In right-to-left text the groups
  // between the spaces are ordered one by one, so without isolation the last group would stand
  // leftmost.
  const messages = ['ادفع على 0100 555 0177 من فضلك', 'ادفع على ٠١٠٠ ٥٥٥ ٠١٧٧ من فضلك']
  for (const message of messages) await sendAs(platform, 'player', 'POST', `/api/p2p/trades/${id}/messages`, { message })
  await openRoom(page, id)
  for (const [message, groups] of [
    [messages[0], ['0100', '555', '0177']],
    [messages[1], ['٠١٠٠', '٥٥٥', '٠١٧٧']],
  ] as const) {
    // The order has to be measured, since the text content is the same either way. The function
    // runs in the page and sees nothing of this file, so the groups go in as an argument. The
    // message may consist of several text nodes, which the walker visits in turn; a range around a
    // group gives its left edge.
    const places = await page.getByRole('log').getByText(message!, { exact: true }).evaluate((element, words) => {
      const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
      const found = new Map<string, number>()
      while (texts.nextNode()) {
        for (const word of words) {
          const start = texts.currentNode.textContent!.indexOf(word)
          if (start < 0) continue
          const range = document.createRange()
          range.setStart(texts.currentNode, start)
          range.setEnd(texts.currentNode, start + word.length)
          found.set(word, range.getBoundingClientRect().left)
        }
      }
      return words.map((word) => found.get(word) ?? Number.NaN)
    }, groups)
    // The edges must be ascending already. Sorting leaves 40, 80, 110 as it is, but turns 110, 80,
    // 40 around, and the comparison fails. toSorted works on a copy, so places stays as measured.
    expect(places).toEqual(places.toSorted((one, other) => one - other))
    expect(places).not.toContain(Number.NaN)
  }
})

test('what is typed while a message goes out stays, and only deliberately does the room close', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await openRoom(page, '5e0c71d4-with-diego')
  const field = page.getByTestId('input-trade-room-message')
  const messages = '/api/p2p/trades/*'
  // The delay keeps the first message on its way while the next is typed. The field has to be
  // emptied when the message leaves, or it would hold both texts, and not again when the answer
  // comes, or "and then" would be lost.
  const stop = platform.fail(messages, { method: 'POST', delay: 1_000 })
  await field.fill('First')
  await field.press('Enter')
  await field.pressSequentially('and then')
  await expect(page.getByRole('log')).toContainText('First')
  await expect(field).toHaveValue('and then')
  stop()

  const pictures = page.getByTestId('input-trade-room-image')
  await pictures.setInputFiles({ name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.from('x') })
  await pictures.setInputFiles(image('large.png', 10_485_761))
  await expect(page.getByText('large.png')).toHaveCount(0)
  await pictures.setInputFiles(image('receipt.png'))
  // A refused upload shows the platform's words and keeps the picture chosen, so the second press
  // sends it without a new choice. The single image in the talk shows that the failed try left
  // none behind.
  const mend = platform.fail('/api/upload', { method: 'POST', status: 503, body: { error: 'The storage is full.' } })
  await page.getByTestId('button-send-trade-room-message').click()
  await expect(page.getByText('The storage is full.')).toBeVisible()
  await expect(page.getByText('receipt.png')).toBeVisible()
  mend()
  await page.getByTestId('button-send-trade-room-message').click()
  await expect(page.getByText('receipt.png')).toHaveCount(0)
  await expect(page.getByRole('log').getByRole('img')).toHaveCount(1)

  await field.fill('Only here')
  // Neither Escape nor a click beside the dialog may close the room, as the unsent text would go
  // with it.
  await page.keyboard.press('Escape')
  await page.mouse.click(3, 300)
  await expect(field).toHaveValue('Only here')
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).last().click()
  await page.getByTestId('button-open-trade-room-b81f4a90-with-mahmoud').click()
  // The unsent words belong to the room they were typed in; another room starts with an empty
  // field.
  await expect(field).toHaveValue('')
})

test('trades that cannot be read are no empty list', async ({ page, platform, signIn }) => {
  await signIn()
  const stop = platform.fail('/api/p2p/my-trades', { status: 500 })
  await page.goto('/p2p')
  await page.getByTestId('tab-my-trades').click()
  await expect(page.getByRole('alert')).toBeVisible()
  // Checked once the alert is up: during loading the words would be missing too, and that would
  // prove nothing.
  await expect(page.getByText('No trades yet')).toHaveCount(0)
  stop()
  await page.getByRole('alert').getByRole('button').click()
  await expect(page.getByTestId('text-trade-total-b81f4a90-with-mahmoud')).toHaveText('$10.40')
})

test('a dispute is filed; evidence that was not sent is named and sent again', async ({ page, platform, signIn }) => {
  await signIn('second')
  const id = await take(page, platform)
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('button-file-dispute').click()
  await page.getByTestId(`select-trade-${id}`).click()
  await page.getByTestId('reason-unresponsive').click()
  await page.getByTestId('button-next-step').click()
  await page
    .getByTestId('input-evidence-files')
    .setInputFiles([image('one.png'), image('two.png'), image('large.png', 10_485_761)])
  await page.getByTestId('input-additional-details').fill(' He is silent. ')
  // Neither "Back" nor a look into another tab costs what is written.
  await page.goBack()
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('button-next-step').click()
  await expect(page.getByTestId('input-additional-details')).toHaveValue(' He is silent. ')
  // Phones reload the page while somebody looks for a picture: the words stay, the files are chosen again.
  await page.getByTestId('button-next-step-2').click()
  await page.reload()
  // The reload happens on the last step, yet the wizard comes back on the one before, where files
  // can be chosen again.
  await expect(page.getByTestId('input-additional-details')).toHaveValue(' He is silent. ')
  await page.getByTestId('button-next-step-2').click()
  await expect(page.getByText('No evidence uploaded')).toBeVisible()
  await page.goBack()
  await page.getByTestId('input-evidence-files').setInputFiles([image('one.png'), image('two.png')])
  await page.getByTestId('button-next-step-2').click()
  await page.getByTestId('checkbox-acknowledge').check()
  // Only the first upload fails, and the files go in the order chosen: one.png is lost, two.png
  // arrives. A failed file must neither hold up the next nor undo the dispute.
  platform.fail('/api/upload', { method: 'POST', status: 500, times: 1 })
  await page.getByTestId('button-submit-dispute').dblclick()

  const alert = page.getByRole('alert').filter({ hasText: 'The dispute is filed' })
  await expect(alert).toContainText('one.png')
  await expect(alert).not.toContainText('two.png')
  const dispute = [...tradingOf(platform.world).disputes.values()].at(-1)!
  // A double click that filed two disputes would fail here. The description goes out as typed,
  // spaces included, unlike the payment reference in the room.
  expect(platform.requests.of('POST', '/api/p2p/disputes').map(({ body }) => body)).toEqual([
    { tradeId: id, reason: 'unresponsive', description: ' He is silent. ' },
  ])
  expect(dispute.evidence.map(({ fileName }) => fileName)).toEqual(['two.png'])
  await expect(page.getByRole('button', { name: 'Try Again' })).toHaveCount(2)
  // The notice outlives the tab, and the toast works without it.
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId('tab-disputes').click()
  await expect(page.getByRole('button', { name: 'Try Again' })).toHaveCount(2)
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId('button-resend-evidence').click()
  await expect(page.getByText('Evidence uploaded')).toBeVisible()
  // The object was looked up before the second try and shows the new file all the same, as it is
  // the one the platform keeps. The resent file stands last.
  expect(dispute.evidence.map(({ fileName }) => fileName)).toEqual(['two.png', 'one.png'])
  await page.getByTestId('tab-disputes').click()
  await expect(page.getByTestId(`card-dispute-${dispute.id}`)).toBeVisible()
  await expect(page.getByText('some evidence was not sent')).toHaveCount(0)
  await page.getByTestId(`card-dispute-${dispute.id}`).getByRole('button').click()
  await expect(page.getByTestId('text-dispute-counterparty')).toHaveText('omar_nasser')
  await expect(page.getByTestId('button-accept-dispute')).toHaveCount(0)
})

test('a dispute whose answer is lost is filed once, with its evidence', async ({ page, platform, signIn }) => {
  await signIn('second')
  const id = await take(page, platform)
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('button-file-dispute').click()
  await page.getByTestId(`select-trade-${id}`).click()
  await expect(page.getByText('There is a dispute about this trade already.')).toHaveCount(0)
  await page.getByTestId('reason-unresponsive').click()
  await page.getByTestId('button-next-step').click()
  await page.getByTestId('input-evidence-files').setInputFiles([image('one.png')])
  await page.getByTestId('button-next-step-2').click()
  await page.getByTestId('checkbox-acknowledge').check()

  // The dispute arrives, but neither its answer nor the list.
  const stop = platform.fail('/api/p2p/disputes', { method: 'GET', drop: true })
  // The request first reaches the platform and is then aborted for the page, so the dispute exists
  // although the page sees a failure. An abort without the fetch would be a request that never
  // arrived. With times: 1 this happens once, and the second try gets its answer.
  await page.route('**/api/p2p/disputes', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  const submit = page.getByTestId('button-submit-dispute')
  await submit.click()
  await expect(page.getByText('No answer came. Everything stays here for another try.')).toBeVisible()
  const reads = () => platform.requests.of('GET', '/api/p2p/disputes').length
  // Counted before the fault ends, so a higher number means a later reading. Only that can bring
  // the new dispute into the page's list, which is the case the second submit has to cope with.
  const readBefore = reads()
  stop()
  // Also for whoever looks at the trade first: the list then holds the new dispute.
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId('tab-disputes').click()
  await expect.poll(reads).toBeGreaterThan(readBefore)
  await submit.click()
  await expect(page.getByText('Dispute submitted')).toBeVisible()
  // One inner list means one dispute, and one name in it means one upload. The second submit has
  // to go on with the dispute already filed, not file another and not stop because there is one.
  const filed = [...tradingOf(platform.world).disputes.values()].filter(({ tradeId }) => tradeId === id)
  expect(filed.map(({ evidence }) => evidence.map(({ fileName }) => fileName))).toEqual([['one.png']])

  await page.getByTestId('button-file-dispute').click()
  await page.getByTestId(`select-trade-${id}`).click()
  await expect(page.getByText('There is a dispute about this trade already.')).toBeVisible()
})

test('"File Dispute" goes on with the dispute that is being written, and leads back to the one that was read', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('button-file-dispute').click()
  await page.getByTestId(/^select-trade-/).first().click()
  await page.getByTestId('reason-unresponsive').click()
  // The wizard is left half-way, with a trade and a reason chosen. Looking at another trade's
  // dispute must not clear it, and closing the wizard must lead back to that dispute, not to the
  // list.
  await openRoom(page, '5e0c71d4-with-diego')
  await page.getByTestId('button-open-trade-dispute').click()
  await expect(page.getByTestId('text-dispute-counterparty')).toHaveText('diego_ramos')
  await page.getByTestId('button-file-dispute').click()
  await expect(page.getByTestId('reason-unresponsive')).toHaveAttribute('aria-pressed', 'true')
  await page.getByTestId('button-close-dispute-wizard').click()
  await expect(page.getByTestId('text-dispute-counterparty')).toHaveText('diego_ramos')
})

test('a dispute that the other side files shows at once', async ({ page, platform, signIn }) => {
  await signIn()
  const wish = { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay' }
  await sendAs(platform, 'second', 'POST', '/api/p2p/trades', wish, 'p2p_trade_create')
  const { id } = [...tradingOf(platform.world).trades.values()].at(-1)!
  await page.goto('/p2p')
  await page.getByTestId('tab-disputes').click()
  const rows = page.getByTestId(/^card-dispute-/)
  // count() does not wait, so a row has to be visible before the number is taken as the base.
  await expect(rows.first()).toBeVisible()
  const before = await rows.count()
  await connected(platform)
  const claim = { tradeId: id, reason: 'payment_not_received', description: 'Nothing has arrived.' }
  expect((await sendAs(platform, 'second', 'POST', '/api/p2p/disputes', claim)).status).toBeLessThan(300)
  await expect(rows).toHaveCount(before + 1)
})

test('accepting a dispute gives the escrow to who filed it, after a question', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/p2p')
  await openRoom(page, '5e0c71d4-with-diego')
  await page.getByTestId('button-open-trade-dispute').click()
  await expect(page.getByTestId('text-dispute-counterparty')).toHaveText('diego_ramos')
  await expect(page.getByTestId('text-answer-due')).toHaveText(/^Your answer is due by /)
  await page.getByTestId('button-accept-dispute').click()
  await expect(page.getByTestId('text-escrow-receiver')).toHaveText('diego_ramos')
  // The question is open and nothing has been sent yet: the first click alone must not give the
  // escrow away.
  expect(platform.requests.of('POST', '/api/p2p/disputes/*')).toEqual([])
  // The delay leaves time to see that the other answer is locked while this one is on its way.
  platform.fail('/api/p2p/disputes/d-1/respond', { method: 'POST', delay: 400 })
  await confirmation(page).click()
  await expect(page.getByTestId('button-contest-dispute')).toBeDisabled()
  await expect(page.getByTestId('badge-dispute-status')).toHaveText('Resolved')
  await expect(page.getByTestId('button-accept-dispute')).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/p2p/disputes/*')?.body).toEqual({ action: 'accept' })
  expect(platform.ledger.heldFor('5e0c71d4-with-diego')).toBe(0)
  await expect(page.getByTestId('dispute-outcome')).toHaveText('40.00 USD went to diego_ramos')
  await page.getByTestId('tab-my-trades').click()
  await page.getByTestId('button-open-trade-room-5e0c71d4-with-diego').click()
  await expect(page.getByTestId('dispute-outcome')).toHaveText('40.00 USD went to diego_ramos')
})

test('who contests a dispute is asked for evidence, and what fails to arrive stays chosen', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/p2p')
  await page.getByTestId('tab-disputes').click()
  await page.getByTestId('card-dispute-d-1').getByRole('button').click()
  await page.getByTestId('button-contest-dispute').click()
  const question = page.getByRole('dialog', { name: 'Upload Evidence' })
  await question.getByTestId('input-evidence-files').setInputFiles([image('one.png'), image('two.png')])
  platform.fail('/api/upload', { method: 'POST', status: 500, times: 1 })
  const send = question.getByTestId('button-send-evidence')
  await send.click()
  await expect(page.getByText('Some files were not sent.')).toBeVisible()
  await expect(question.getByText('one.png')).toBeVisible()
  await expect(question.getByText('two.png')).toHaveCount(0)
  await send.click()
  await expect(question).toHaveCount(0)
  await expect(page.getByRole('list', { name: 'Evidence' })).toContainText('one.png')
  const { evidence } = tradingOf(platform.world).disputes.get('d-1')!
  // Only the last two entries are compared, as the dispute may hold older evidence. They stand in
  // order of arrival, so the file that failed at first comes second.
  expect(evidence.slice(-2).map(({ fileName }) => fileName)).toEqual(['two.png', 'one.png'])
})
