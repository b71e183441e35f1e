/*
 * Exercises the support chat in a real browser, on the player's side and on the staff's reply
 * page, against a platform whose state the tests read and change directly. A test first arranges
 * the stored conversation or makes an address fail, then acts on the page, and finally compares
 * what the page shows with the requests the platform has recorded. Order matters: faults, routes
 * and dialog listeners have to be in place before the press that needs them. Recorded requests add
 * up over a whole test, so expected counts are running totals.
 */
import type { Page } from '@playwright/test'
import type { Platform } from '../platform/start'
import { currentTicket, setTicketStatus, supportOf } from '../platform/support/support'
import { tradingOf } from '../platform/trading/trading'
import { chooseLargeFile, connected, expect, test } from './fixtures'

const me = 'u-101'
/**
 * Serves as the exact address of a sent message and as the prefix of the addresses from which the
 * conversation is read again.
 */
const sent = '/api/support-chat/messages'
/**
 * 10 × 1024 × 1024 bytes, so a megabyte is counted in steps of 1024 here, not of 1000.
 */
const LARGEST_FILE = 10_485_760

const openButton = (page: Page) => page.getByTestId('button-support-chat')
const panel = (page: Page) => page.getByTestId('support-panel')
const field = (page: Page) => page.getByTestId('input-support-message')
const badge = (page: Page) => page.getByTestId('badge-support-unread')
/**
 * The bytes are plain text, not a PNG, so the tests rest on the file's name and type and not on
 * its being drawn.
 */
const picture = { name: 'receipt.png', mimeType: 'image/png', buffer: Buffer.from('a picture') }

/**
 * Goes straight to the platform without touching the page's interface. The new message then
 * reaches the page as it would from outside, which is why several tests wait for the connection
 * first.
 */
const staffWrites = (page: Page) => page.request.post('/live', { form: { user: me, event: 'Support message' } })
/**
 * Counts from the start of the test, failed attempts included, so a later expectation has to add
 * to the earlier ones.
 */
const translations = ({ requests }: Platform) => requests.of('POST', '/api/chat/translate')

/** The browser's alert box, closed at once; answers with what it said. */
const nextAlert = async (page: Page) => {
  // Playwright listens only from this call on. Callers therefore start it before the press that
  // raises the box and await it afterwards; the box blocks the page until it is accepted.
  const dialog = await page.waitForEvent('dialog')
  await dialog.accept()
  return dialog.message()
}

async function openChat(page: Page): Promise<void> {
  await page.goto('/')
  await openButton(page).click()
  // The panel opens before its conversation has necessarily arrived. Waiting for a line that is
  // already stored keeps later steps from acting on a half-loaded chat.
  await expect(panel(page)).toContainText('Perfect, thanks!')
}

test.describe('on a phone', () => {
  // Playwright refuses tap() in a context without touch, so hasTouch is needed as well as the
  // narrow viewport.
  test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true })

  test('a player hears from support, answers with a picture and reads it in another language', async ({
    page,
    platform,
    signIn,
  }) => {
    // An init script runs before the page's own scripts on every load, so no sound can start ahead
    // of the wrapper. It leaves a mark on the html element, seen below as data-heard, and then
    // plays the sound as before.
    await page.addInitScript(() => {
      const { start } = AudioScheduledSourceNode.prototype
      AudioScheduledSourceNode.prototype.start = function (...when) {
        document.documentElement.dataset.heard = 'yes'
        start.apply(this, when)
      }
    })
    await signIn()
    await page.goto('/')
    // A press in an empty corner would be enough; what counts is that it comes before the message
    // that is to be heard.
    await connected(platform)
    // Browsers keep a page silent until its first press.
    await page.touchscreen.tap(4, 90)
    await staffWrites(page)
    await expect(badge(page)).toHaveText('1')
    await expect(page.locator('html')).toHaveAttribute('data-heard', 'yes')

    await openButton(page).tap()
    await expect(panel(page)).toContainText('We have looked into it')
    await expect(field(page)).toBeFocused()
    await page.getByTestId('input-support-file').setInputFiles(picture)
    await expect(page.getByTestId('support-pending-attachment')).toContainText('receipt.png')
    await page.getByTestId('button-support-send').tap()
    await expect(panel(page).getByRole('img', { name: 'receipt.png' })).toBeVisible()
    await expect(page.getByTestId('support-pending-attachment')).toHaveCount(0)
    const mediaUrl = expect.stringContaining('/uploads/')
    // Nothing was typed, so the picture goes out with this fixed text as its content. The address
    // comes from the upload, and only its folder is known beforehand.
    const message = { content: '📷 Image', mediaType: 'image', mediaName: 'receipt.png', mediaUrl }
    expect(platform.requests.last('POST', sent)?.body).toMatchObject(message)

    await page.getByTestId('button-translation-language').tap()
    // The search finds a language by more than its displayed name: "ger" leads to "Deutsch".
    await page.getByTestId('input-translation-language').fill('ger')
    await page.getByRole('option', { name: 'Deutsch' }).tap()
    await page.getByTestId('button-auto-translate').tap()
    await expect(panel(page)).toContainText('[de] Hello! We have looked into it')
    await expect(panel(page)).toContainText('[de] Thank you, that helps.')
    // Checked after two translations have appeared, so this line is missing its mark because it is
    // left as written, not because the answer is still on its way.
    await expect(panel(page)).not.toContainText('[de] Perfect, thanks!')

    await panel(page).getByRole('button', { name: 'Close' }).tap()
    await expect(badge(page)).toHaveCount(0)
  })
})

test('an answer that comes into the open chat is told there alone', async ({ page, platform, signIn }) => {
  await signIn()
  await openChat(page)
  await connected(platform)
  await staffWrites(page)
  await expect(panel(page).getByRole('log')).toContainText('We have looked into it')
  // A count of zero also holds before anything has happened. The message in the log shows that the
  // news has arrived, and the second half of the test shows that the same text does appear once
  // the panel is closed.
  await expect(page.getByText('Support Reply')).toHaveCount(0)
  await panel(page).getByRole('button', { name: 'Close' }).click()
  await staffWrites(page)
  await expect(page.getByText('Support Reply')).toBeVisible()
})

test('what was not sent stays for another try', async ({ page, platform, signIn }) => {
  await signIn()
  await openChat(page)
  await field(page).fill('Where is my prize?')
  // Only the first attempt is refused; a later message in this test goes through.
  platform.fail(sent, { status: 500, times: 1 })
  await field(page).press('Enter')
  // The field holds the text before the press has had any effect too, so the request has to be
  // seen before the value proves anything.
  await expect.poll(() => platform.requests.of('POST', sent)).toHaveLength(1)
  await expect(field(page)).toBeEditable()
  await expect(field(page)).toHaveValue('Where is my prize?')

  const attachment = page.getByTestId('support-pending-attachment')
  await page.getByTestId('input-support-file').setInputFiles(picture)
  await expect(attachment).toBeVisible()
  // Three ways for an upload to fail: a refusal whose own words are shown, a success that lacks an
  // address, and a connection that breaks, which gets a general text.
  for (const [fault, text] of [
    [{ status: 415, body: { error: 'No such files here.' } }, 'No such files here.'],
    [{ status: 200, body: {} }, 'No URL returned from upload'],
    [{ drop: true }, 'File upload failed'],
  ] as const) {
    // Without a number of times the fault lasts until repair() is called, so each round ends its
    // own before the next begins.
    const repair = platform.fail('/api/upload', fault)
    const alert = nextAlert(page)
    await field(page).press('Enter')
    expect(await alert).toBe(text)
    repair()
    await expect(field(page)).toBeEditable()
  }
  // Still the one refused message from above: when the upload fails, the message itself isn't
  // posted.
  expect(platform.requests.of('POST', sent)).toHaveLength(1)
  await panel(page).getByRole('button', { name: 'Close' }).click()
  await openButton(page).click()
  await expect(attachment).toContainText('receipt.png')

  // This upload succeeds with a chosen address. The message below has to carry exactly that
  // address, along with the text typed at the very beginning.
  platform.fail('/api/upload', { body: { fileUrl: '/uploads/elsewhere' }, times: 1 })
  await field(page).press('Enter')
  await expect(field(page)).toHaveValue('')
  const message = { content: 'Where is my prize?', mediaUrl: '/uploads/elsewhere' }
  await expect.poll(() => platform.requests.last('POST', sent)?.body).toMatchObject(message)
})

test('Enter that ends a composition sends nothing, and neither do blanks', async ({ page, platform, signIn }) => {
  await signIn()
  await openChat(page)
  await field(page).fill('   ')
  await expect(page.getByTestId('button-support-send')).toBeDisabled()
  await field(page).press('Enter')
  await field(page).fill('ありがとう')
  // While an input method composes text, Enter only confirms the characters. The browser marks
  // such a key with isComposing, and the chat must not take it for sending.
  await field(page).dispatchEvent('keydown', { key: 'Enter', isComposing: true })
  await field(page).press('Shift+Enter')
  await field(page).press('Enter')
  await expect(field(page)).toHaveValue('')
  // An array has to match in length too, so this one entry also proves that the blanks, the
  // composing Enter and Shift+Enter sent nothing. The content is compared whole, so a line break
  // left at its end would fail.
  await expect.poll(() => platform.requests.of('POST', sent).map(({ body }) => body)).toMatchObject([{ content: 'ありがとう' }])
})

test('a file may have 10 MB and not a byte more', async ({ page, signIn }) => {
  await signIn()
  await openChat(page)
  const chooser = page.getByTestId('input-support-file')
  const alert = nextAlert(page)
  await chooseLargeFile(chooser, LARGEST_FILE + 1)
  expect(await alert).toBe('File too large (max 10 MB)')
  await expect(page.getByTestId('support-pending-attachment')).toHaveCount(0)
  // Exactly the limit is accepted, while one byte more was refused above. An archive passes as
  // well, so the choice isn't confined to pictures.
  await chooseLargeFile(chooser, LARGEST_FILE, 'log.zip', 'application/zip')
  await expect(page.getByTestId('support-pending-attachment')).toContainText('log.zip')
})

test('a long conversation begins with its newest messages, and older ones come on scrolling', async ({
  page,
  platform,
  signIn,
}) => {
  // This is the platform's own list, so pushing to it before the page loads makes the notes part
  // of the first reading.
  const { messages } = supportOf(platform.world)
  const ticketId = currentTicket(platform.world, me).id
  // All 250 notes share one moment, so time alone can't put "Note 250" last.
  const createdAt = new Date(platform.world.clock.now()).toISOString()
  for (let number = 1; number <= 250; number++) {
    messages.push({ id: `m-${number}`, ticketId, senderType: 'admin', content: `Note ${number}`, createdAt, isRead: true })
  }
  await signIn()
  await page.goto('/')
  await openButton(page).click()
  const drawn = panel(page).getByTestId(/^support-message-/)
  await expect(drawn.last()).toContainText('Note 250')
  await expect(drawn.last()).toBeInViewport()
  // The conversation holds more than 250 messages, but only the newest 100 are drawn at first.
  await expect(drawn).toHaveCount(100)

  const list = panel(page).getByRole('log')
  // The wheel acts on whatever lies under the pointer, so the pointer has to be over the list.
  await list.hover()
  // Older messages are added as the top is reached, so one turn of the wheel isn't enough. Each
  // round scrolls again and looks for the oldest message for only 100 ms before the next.
  await expect(async () => {
    await page.mouse.wheel(0, -5000)
    await expect(drawn.filter({ hasText: 'Hi, my withdrawal' })).toBeInViewport({ timeout: 100 })
  }).toPass()
  // Sent while the list stands at its top, so the view has to return to the end by itself.
  await field(page).fill('Thank you')
  await field(page).press('Enter')
  await expect(drawn.last()).toContainText('Thank you')
  await expect(drawn.last()).toBeInViewport()
})

test('a message to a closed conversation begins the next one', async ({ page, platform, signIn }) => {
  // Kept from before the message, because afterwards currentTicket answers with the new
  // conversation and the two ids are compared.
  const closed = currentTicket(platform.world, me)
  setTicketStatus(platform.world, closed, 'closed')
  await signIn()
  await openChat(page)
  await expect(panel(page)).toContainText('This conversation is closed.')
  await field(page).fill('One more thing')
  await field(page).press('Enter')
  await expect(panel(page)).not.toContainText('This conversation is closed.')
  await expect(panel(page).getByRole('log')).toContainText('One more thing')
  expect(currentTicket(platform.world, me).id).not.toBe(closed.id)
})

test('a message whose answer is lost is seen in the conversation', async ({ page, signIn }) => {
  await signIn()
  await openChat(page)
  // route.fetch() delivers the message to the platform, and abort() then withholds the answer. The
  // page sees a failure although the message has been stored.
  await page.route(`**${sent}`, async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await field(page).fill('Did this arrive?')
  await field(page).press('Enter')
  // The notice may stand in more than one place at once, and Playwright rejects a locator that
  // matches several elements.
  await expect(page.getByText('No answer came. Everything stays here for another try.').first()).toBeVisible()
  await expect(panel(page).getByRole('log')).toContainText('Did this arrive?')
})

test('a failing translation is asked for once, and a new language never shows the old one', async ({
  page,
  platform,
  signIn,
}) => {
  // Has no limit of times: every translation fails until repair() is called.
  const repair = platform.fail('/api/chat/translate', { status: 503 })
  // Installed before the page loads, so that the page's timers obey runFor() below.
  await page.clock.install()
  await signIn()
  await openChat(page)
  const automatic = page.getByTestId('button-auto-translate')
  await automatic.click()
  await expect.poll(() => translations(platform)).toHaveLength(2)
  const polls = () => platform.requests.of('GET', `${sent}/*`)
  const before = polls().length
  // Lets the page read the conversation again. The growing number of polls proves that it did, and
  // the unchanged two translations prove that a failed text isn't asked for at every reading.
  await page.clock.runFor(61_000)
  await expect.poll(() => polls().length).toBeGreaterThan(before)
  expect(translations(platform)).toHaveLength(2)
  repair()

  // The next two answers come a second late, so they are still under way when the language
  // changes.
  platform.fail('/api/chat/translate', { delay: 1000, times: 2 })
  // Off and on again, which asks anew for both texts: 2 + 2 = 4.
  await automatic.click()
  await automatic.click()
  await expect.poll(() => translations(platform)).toHaveLength(4)
  await page.getByTestId('button-translation-language').click()
  await page.getByTestId('input-translation-language').fill('ARA')
  await page.keyboard.press('Enter')
  await expect(panel(page)).toContainText('[ar] Hello Omar')
  // Real time, longer than the delay of 1000 ms. The late answers in the old language have come by
  // now and must not have replaced the Arabic ones.
  await page.waitForTimeout(1200)
  await expect(panel(page)).toContainText('[ar] Hello Omar')

  await panel(page).getByRole('button', { name: 'Show original' }).last().click()
  await expect(panel(page).getByRole('button', { name: 'Show translation' })).toHaveCount(1)
  // Two more for Arabic make six. Going back to the original costs no request.
  expect(translations(platform)).toHaveLength(6)
})

test('what could not be translated is tried again with the next message', async ({ page, platform, signIn }) => {
  // Uses up exactly the first two requests, so the attempt that follows the next message succeeds.
  platform.fail('/api/chat/translate', { status: 503, times: 2 })
  await signIn()
  await openChat(page)
  await page.getByTestId('button-auto-translate').click()
  await expect.poll(() => translations(platform)).toHaveLength(2)
  await expect(panel(page)).not.toContainText('[en]')
  await staffWrites(page)
  await expect(panel(page)).toContainText('[en] Hello! We have looked into it')
  // This text was there before the new message, so it has been asked for a second time.
  await expect(panel(page)).toContainText('[en] Hello Omar')
})

test('an attachment with a script for an address is only a name', async ({ page, platform, signIn }) => {
  // Changes the stored message itself before the page reads it. Were the list empty, the change
  // would go nowhere and the wait for the file's name would fail.
  const [message] = supportOf(platform.world).messages
  Object.assign(message ?? {}, { mediaUrl: 'javascript:alert(1)', mediaType: 'file', mediaName: 'invoice.pdf' })
  await signIn()
  await openChat(page)
  await expect(panel(page)).toContainText('invoice.pdf')
  await expect(panel(page).getByRole('link')).toHaveCount(0)
})

test('a file shows where a press leads, and how it ends', async ({ page, platform, signIn }) => {
  const [first, second] = supportOf(platform.world).messages
  // The name promises a bank's document, but the address leads to another host, so the link has to
  // name the host instead.
  Object.assign(first ?? {}, { mediaUrl: 'https://bank.example/sign-in', mediaType: 'file', mediaName: 'bank-statement.pdf' })
  // U+202E turns the direction of what follows, so "fdp.exe" would be read as "exe.pdf". The
  // character has to be gone from the shown name, which leaves the true ending visible.
  Object.assign(second ?? {}, { mediaUrl: '/uploads/1', mediaType: 'file', mediaName: 'invoice\u202Efdp.exe' })
  await signIn()
  await openChat(page)
  // The optional \W on either side allows for an invisible direction mark around the host. An
  // array demands exactly these two links in this order.
  await expect(panel(page).getByRole('link')).toHaveText([/^Open the file at \W?bank\.example\W?$/, 'invoicefdp.exe'])
})

// One digit is shown as it is; 12 no longer fits and is cut to "9+".
for (const [unread, shown] of [
  [9, '9'],
  [12, '9+'],
] as const) {
  test(`${unread} unread messages show as ${shown}`, async ({ page, platform, signIn }) => {
    platform.fail('/api/support-chat/unread', { body: { unread } })
    await signIn()
    await page.goto('/')
    await expect(badge(page)).toHaveText(shown)
  })
}

test('a visitor finds the ways to reach support, and is told when there are none', async ({ page, platform }) => {
  await page.goto('/login')
  const button = page.getByTestId('button-support-contacts')
  const contacts = page.getByTestId('link-support-contact')
  await button.click()
  await expect(contacts).toHaveCount(9)
  await expect(contacts.filter({ hasText: '@jebo_demo_desk' })).toHaveAttribute('href', 'https://t.me/jebo_demo_desk')
  await page.keyboard.press('Escape')
  await expect(contacts).toHaveCount(0)

  platform.fail('/api/support/contacts', { status: 404 })
  // A new load makes the page ask for the contacts again and meet the fault.
  await page.reload()
  await button.click()
  await expect(page.getByText('No contact method is available at the moment')).toBeVisible()
  // Nobody is signed in, so there is no conversation whose unread messages could be counted.
  expect(platform.requests.of('GET', '/api/support-chat/unread')).toHaveLength(0)
})

const trade = '5e0c71d4-with-diego'
// Each row gives the page, the buttons to press on the way, the field to write in and the address
// whose requests are held back. The staff's row needs no presses, because the ticket's id is added
// to its address.
for (const [name, address, way, place, path] of [
  ['to support', '/', ['button-support-chat'], 'input-support-message', sent],
  ['in a trade', '/p2p', ['tab-my-trades', `button-open-trade-room-${trade}`], 'input-trade-room-message', '/api/p2p/trades/*'],
  ['in a complaint', '/complaints', ['row-complaint-complaint-open'], 'input-message', '/api/complaints/*'],
  ['of staff', '/admin/chat-management?ticket=', [], 'input-reply', '/api/admin/support-chat/tickets/*'],
] as const) {
  test(`a line ${name} stands in the list once from the press on; a refused one in its field alone`, async ({
    page,
    platform,
    signIn,
    signInStaff,
  }) => {
    const isStaffs = name === 'of staff'
    const ticket = currentTicket(platform.world, me)
    // Emptied in place, since the platform keeps using the same array. The lines written below are
    // then the only ones to count.
    supportOf(platform.world).messages.length = 0
    tradingOf(platform.world).trades.get(trade)!.messages.length = 0
    await (isStaffs ? signInStaff() : signIn())
    await page.goto(isStaffs ? address + ticket.id : address)
    // The first line to support is written before its ticket has been read.
    platform.fail('/api/support-chat/ticket', { delay: 1000, times: 1 })
    for (const step of way) await page.getByTestId(step).click()

    // Each held POST leaves its release here, in order of arrival; calling one lets that request
    // go on.
    const answers: (() => void)[] = []
    let reading: Promise<void> | undefined
    await page.route(`**${path}*`, async (route) => {
      // Writing waits for its own release, reading for whatever promise `reading` holds at that
      // moment. While it is undefined, reading isn't held at all.
      await (route.request().method() === 'POST' ? new Promise<void>((resolve) => answers.push(resolve)) : reading)
      await route.continue()
    })
    const line = page.getByTestId(place)
    const list = page.getByRole('log')
    const waiting = list.getByText(/^(Loading|جاري التحميل)/)
    for (const [index, text] of ['Any news?', 'Hello?'].entries()) {
      await line.fill(text)
      await line.press('Enter')
      await expect(line).toHaveValue('')
      await expect(list.getByText(text)).toHaveCount(1)
      // Every unanswered line carries its own sign of waiting: one after the first line, two after
      // the second.
      await expect(waiting).toHaveCount(index + 1)
    }
    // Collects every number of times the first line has stood in the list, even for an instant.
    // Splitting at the text yields one part more than its occurrences, so one occurrence gives 2 −
    // 1 = 1.
    const counts = await page.evaluateHandle(() => {
      const seen = new Set<number>()
      const count = () => seen.add(document.querySelector('[role=log]')!.textContent.split('Any news?').length - 1)
      new MutationObserver(count).observe(document.body, { subtree: true, childList: true })
      return seen
    })
    // Two lines were written, but only one request is out: the second waits until the first is
    // answered.
    await expect.poll(() => answers.length).toBe(1)
    let readAgain = () => {}
    // Set before the first answer is released, so the reading that follows is held. The sign of
    // waiting must then go because of the answer itself, not because of a fresh list.
    reading = new Promise((resolve) => (readAgain = resolve))
    answers[0]?.()
    await expect(waiting, 'before the list is read again').toHaveCount(1)
    readAgain()

    await expect.poll(() => answers.length).toBe(2)
    // The first POST has already passed, so this single refusal meets the second. Naming the
    // method leaves readings of the same address alone.
    platform.fail(path, { method: 'POST', status: 400, times: 1 })
    answers[1]?.()
    await expect(line).toHaveValue('Hello?')
    await expect(list.getByText('Hello?')).toHaveCount(0)
    // A 2 would mean that the line was drawn beside its stored copy, a 0 that it vanished between
    // the two.
    expect(await counts.evaluate((seen) => [...seen])).toEqual([1])
  })
}
