import type { Page } from '@playwright/test'
import { chatOf } from '../platform/chat/chat'
import { chatRulesOf } from '../platform/chat/chat-rules'
import { notificationsOf } from '../platform/notifications/notifications'
import type { Platform } from '../platform/start'
import { connected, expect, test as base } from './fixtures'
import { listen, spokenOn } from './match-fixtures'

interface ChatFixtures {
  /** A window of its own for that player. */
  enter: (user: 'u-101' | 'u-102', path: string) => Promise<Page>
}

const microphone = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

const test = base.extend<ChatFixtures>({
  launchOptions: [
    async ({ launchOptions }, use) => use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...microphone] }),
    { scope: 'worker' },
  ],
  enter: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    await use(async (user, path) => {
      const page = await browser.newPage({ baseURL: platform.url, serviceWorkers: 'block' })
      windows.push(page)
      await page.addInitScript((token) => localStorage.setItem('qtm_token', token), platform.world.sessions.start(user))
      await page.goto(path)
      return page
    })
    for (const page of windows) await page.close()
  },
})

const field = (page: Page) => page.getByTestId('input-chat-message')
const reconnecting = (page: Page) => page.getByTestId('badge-chat-reconnecting').filter({ visible: true })
const bubble = (page: Page, text: string) => page.locator('[data-message]').filter({ hasText: text })

async function write(page: Page, text: string): Promise<void> {
  await field(page).fill(text)
  await field(page).press('Enter')
}

const storedWith = (platform: Platform, content: string) =>
  chatOf(platform.world).messages.filter((message) => message.content === content).length

/** The titles of what the number beside "Chat" counts. */
const unreadNews = (platform: Platform) =>
  notificationsOf(platform.world)
    .filter(({ userId, isRead, link }) => userId === 'u-101' && !isRead && link?.startsWith('/chat'))
    .map(({ title }) => title)

const picture = { name: 'move.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') }

test('two players write to each other with receipts, typing, edits, reactions, a picture and a voice note', async ({
  enter,
  platform,
}) => {
  const omar = await enter('u-101', '/chat')
  const yasmine = await enter('u-102', '/chat?user=u-101')
  await expect(field(yasmine)).toBeVisible()
  await connected(platform, 'omar_nasser', 2)

  await write(yasmine, 'Are you in?')
  await expect(omar.getByTestId('chat-conversation-u-102')).toContainText('Are you in?')
  await expect(bubble(yasmine, 'Are you in?').getByLabel('Sent')).toBeVisible()
  await omar.getByTestId('chat-conversation-u-102').click()
  await expect(bubble(yasmine, 'Are you in?').getByLabel('Read')).toBeVisible()

  await field(omar).pressSequentially('Count me in', { delay: 30 })
  await expect(yasmine.getByTestId('chat-typing')).toBeVisible()
  await omar.getByTestId('button-send-message').click()
  await expect(bubble(yasmine, 'Count me in')).toBeVisible()
  await expect(yasmine.getByTestId('chat-typing')).toBeHidden()

  // By keyboard: the newest message is one step back from the field.
  await bubble(omar, 'Count me in').focus()
  await omar.getByTestId('button-chat-edit').click()
  await expect(field(omar)).toHaveValue('Count me in')
  await write(omar, 'Count me in, at nine')
  await expect(bubble(yasmine, 'Count me in, at nine')).toContainText('(edited)')

  await bubble(yasmine, 'Count me in, at nine').hover()
  await yasmine.getByTestId('button-chat-react').click()
  await yasmine.getByRole('menuitem', { name: '👍' }).click()
  await expect(bubble(omar, 'Count me in, at nine').getByRole('button', { name: '👍' })).toBeVisible()
  await bubble(yasmine, 'Count me in, at nine').hover()
  await yasmine.getByTestId('button-chat-reply').click()
  await write(yasmine, 'Great')
  await expect(bubble(omar, 'Great')).toContainText('Count me in, at nine')

  await yasmine.getByTestId('input-chat-file').setInputFiles(picture)
  await expect(omar.getByRole('button', { name: 'move.png' })).toBeVisible()

  await omar.getByTestId('button-voice-message').click()
  await bubble(omar, 'Great').hover()
  await omar.getByTestId('button-chat-reply').click()
  await expect(omar.getByTestId('chat-recording')).toContainText('00:01')
  await omar.getByTestId('button-send-recording').click()
  const voice = yasmine.getByLabel('Voice message').and(yasmine.locator('audio'))
  await expect(voice).toBeVisible()
  await expect(yasmine.locator('[data-message]', { has: voice })).toContainText('Great')
  await expect(omar.getByTestId('chat-target')).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/chat/media/upload')?.body).toMatchObject({ mimeType: 'audio/webm' })

  // The answer still quotes it, without its text.
  await bubble(omar, 'Count me in, at nine').first().hover()
  await omar.getByTestId('button-chat-delete').click()
  await omar.getByRole('menuitem', { name: 'Delete for everyone' }).click()
  await expect(bubble(yasmine, 'This message was deleted')).toHaveCount(2)
  await expect(bubble(yasmine, 'Count me in, at nine')).toHaveCount(0)
})

test('a message typed in a tunnel arrives once when the connection returns', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/chat?user=u-102')
  await expect(field(page)).toBeVisible()
  await connected(platform, 'omar_nasser', 2)

  platform.sockets.refuse = true
  platform.sockets.dropAll('u-101')
  await expect(reconnecting(page)).toBeVisible()
  await write(page, 'From the tunnel')
  await expect(bubble(page, 'From the tunnel')).toContainText('Loading')
  expect(storedWith(platform, 'From the tunnel')).toBe(0)
  // Deleted on another device meanwhile.
  const first = (await page.locator('[data-message]').first().getAttribute('data-message'))!
  chatOf(platform.world).messages.find(({ id }) => id === first)?.hiddenFor.push('u-101')
  const question = page.waitForEvent('dialog')
  await page.evaluate(() => setTimeout(() => location.reload()))
  expect((await question).type()).toBe('beforeunload')
  await (await question).dismiss()
  platform.sockets.refuse = false
  await expect(bubble(page, 'From the tunnel').getByLabel('Sent')).toBeVisible()
  await expect(page.getByTestId(`chat-message-${first}`)).toHaveCount(0)

  // The platform takes it, and its confirmation is lost.
  platform.sockets.silent = true
  await write(page, 'Into the void')
  await expect.poll(() => storedWith(platform, 'Into the void')).toBe(1)
  platform.sockets.silent = false
  platform.sockets.dropAll('u-101')
  await expect(bubble(page, 'Into the void').getByLabel('Sent')).toBeVisible()
  expect(storedWith(platform, 'Into the void')).toBe(1)
  await expect(bubble(page, 'Into the void')).toHaveCount(1)
})

test("a stranger's message can't stop the page, tell its sender that it was read, or put words under one's own", async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  let loads = 0
  await page.route('https://pictures.example/**', (route) => {
    loads += 1
    expect(route.request().headers().referer).toBeUndefined()
    return route.fulfill({ contentType: 'image/png', body: picture.buffer })
  })
  await page.goto('/chat?user=u-102')
  await expect(field(page)).toBeVisible()
  await connected(platform, 'omar_nasser', 2)
  const push = (id: string, more: object) => {
    const message = { id, senderId: 'u-102', receiverId: 'u-101', content: '', createdAt: new Date().toISOString(), ...more }
    platform.push('omar_nasser', { type: 'new_chat_message', data: message })
  }
  const marks = `Z${'\u0336'.repeat(60_000)}`
  push('m-marks', { content: marks, reactions: { 'Your account is locked': ['u-102'], '❤️': ['u-102'] } })
  push('m-picture', { messageType: 'image', attachmentUrl: 'https://pictures.example/seen.png' })

  const long = page.getByTestId('chat-message-m-marks')
  const lengthOf = async () => (await long.locator('p').textContent())?.length
  await expect.poll(lengthOf).toBe(5001)
  await long.getByTestId('button-more-text').click()
  await expect.poll(lengthOf).toBe(10_001)
  await expect(long.getByRole('button', { name: '❤️', exact: true })).toBeVisible()
  await expect(long).not.toContainText('locked')

  const load = page.getByTestId('chat-message-m-picture').getByTestId('button-load-foreign')
  await expect(load).toContainText('pictures.example')
  expect(loads).toBe(0)
  await load.click()
  await expect.poll(() => loads).toBe(1)
})

test('a slow answer from before the connection takes no message away', async ({ page, platform, signIn }) => {
  await signIn()
  platform.sockets.refuse = true
  platform.fail('/api/chat/u-102/messages', { delay: 5000, status: 200, body: [] })
  const answer = page.waitForResponse(/u-102\/messages/)
  await page.goto('/chat?user=u-102')
  await expect(reconnecting(page)).toBeVisible()
  platform.sockets.refuse = false
  await write(page, 'Still here')
  await expect(bubble(page, 'Still here').getByLabel('Sent')).toBeVisible()
  await (await answer).finished()
  await page.waitForTimeout(300)
  await expect(bubble(page, 'Still here')).toBeVisible()
})

test('a refused message can be tried again, and drafts and edits stay with their player', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/chat')
  await page.getByTestId('chat-conversation-u-201').click()
  await expect(bubble(page, 'See you at nine then')).toBeVisible()
  await expect(field(page)).toBeFocused()
  await write(page, 'please refuse this')
  await expect(page.getByTestId('chat-unsent')).toContainText('please refuse this')
  await page.getByTestId('chat-unsent').getByRole('button', { name: 'Try Again' }).click()
  await expect(page.getByTestId('chat-unsent')).toContainText('Your message was blocked by the content filter')
  await page.getByTestId('chat-unsent').getByRole('button', { name: 'Remove' }).click()
  await expect(page.getByTestId('chat-unsent')).toHaveCount(0)
  expect(storedWith(platform, 'please refuse this')).toBe(0)

  await field(page).fill('for Huda')
  await bubble(page, 'See you at nine then').focus()
  await page.getByTestId('button-chat-edit').click()
  await field(page).fill('See you at ten')
  await page.getByTestId('chat-conversation-u-203').click()
  await expect(field(page)).toHaveValue('')
  await page.getByTestId('chat-conversation-u-201').click()
  await expect(field(page)).toHaveValue('See you at ten')

  await listen(page)
  platform.sockets.refuse = true
  platform.sockets.dropAll('u-101')
  await expect(reconnecting(page)).toBeVisible()
  expect(await spokenOn(page)).toContain('Reconnecting...')
  await bubble(page, 'See you at nine then').hover()
  await page.getByTestId('button-chat-delete').click()
  await page.getByRole('menuitem', { name: 'Delete for everyone' }).click()
  await expect(page.locator('[data-toasts]')).toContainText('Reconnecting')
  await field(page).press('Enter')
  await expect(field(page)).toHaveValue('See you at ten')
  platform.sockets.refuse = false
  await expect(reconnecting(page)).toBeHidden()
  await field(page).press('Enter')
  await expect(bubble(page, 'See you at ten')).toBeVisible()
  await expect(field(page)).toHaveValue('for Huda')
  // A pressed notification of the system loads another page.
  await page.goto('/wallet')
  await page.goto('/chat?user=u-203')
  await expect(field(page)).toHaveValue('')
  await page.getByTestId('chat-conversation-u-201').click()
  await expect(field(page)).toHaveValue('for Huda')

  // A link leads to its conversation also from within the chat.
  await page.evaluate(() => history.pushState(null, '', '/chat?user=u-209'))
  await expect(page.getByRole('heading', { name: 'Jonas' })).toBeVisible()
  await expect(page.getByText('No messages yet')).toBeVisible()
})

test('a text that is too long comes back into the field, before what was typed since', async ({ page, platform, signIn }) => {
  chatRulesOf(platform.world).longest = 20
  await signIn()
  await page.goto('/chat?user=u-201')
  await write(page, 'Twenty-one characters')
  const unsent = page.getByTestId('chat-unsent')
  await expect(unsent).toContainText('20 characters at most')
  await field(page).fill('More')
  await unsent.getByRole('button', { name: 'Edit' }).click()
  await expect(unsent).toHaveCount(0)
  await expect(field(page)).toBeFocused()
  await expect(field(page)).toHaveValue('Twenty-one characters\nMore')
  await write(page, 'Shorter')
  await expect(bubble(page, 'Shorter').getByLabel('Sent')).toBeVisible()
})

test('a chat that was opened without a network shows itself once there is one', async ({ page, platform, signIn }) => {
  await signIn()
  platform.sockets.refuse = true
  const undo = platform.fail('/api/chat/*', { drop: true })
  await page.goto('/chat')
  await expect(page.getByTestId('chat-page').getByRole('button', { name: 'Try Again' })).toBeVisible()
  undo()
  platform.sockets.refuse = false
  await expect(page.getByTestId('chat-conversation-u-201')).toBeVisible({ timeout: 15_000 })
})

test('a tab in the background reads nothing until somebody looks at it', async ({ page, platform, signIn }) => {
  await signIn()
  await page.addInitScript(() => {
    let state = 'hidden'
    Object.defineProperty(document, 'visibilityState', { get: () => state })
    window.addEventListener('looked-at', () => {
      state = 'visible'
      document.dispatchEvent(new Event('visibilitychange'))
    })
  })
  await page.goto('/chat?user=u-203')
  await expect(bubble(page, 'أستطيع الدفع الآن')).toBeVisible()
  const unread = () => chatOf(platform.world).messages.filter(({ senderId, isRead }) => senderId === 'u-203' && !isRead).length
  await expect(page.getByTestId('chat-conversation-u-203')).toContainText('2')
  expect(unread()).toBe(2)
  await page.evaluate(() => window.dispatchEvent(new Event('looked-at')))
  await expect.poll(unread).toBe(0)
})

test('the list is read again when somebody writes while it is on its way', async ({ page, platform, signIn }) => {
  await signIn()
  platform.fail('/api/chat/conversations', { delay: 3000, status: 200, body: [], times: 2 })
  await page.goto('/chat')
  await connected(platform, 'omar_nasser', 2)
  const sender = { id: 'u-203', username: 'faisal' }
  const message = {
    id: 'm-1',
    senderId: 'u-203',
    receiverId: 'u-101',
    content: 'Hi',
    createdAt: new Date().toISOString(),
    sender,
  }
  platform.push('omar_nasser', { type: 'new_chat_message', data: message })
  await expect(page.getByTestId('chat-conversation-u-203')).toContainText('Hi')
  await expect(page.getByTestId('chat-conversation-u-201')).toBeVisible()
})

test('when the last message of a closed conversation vanishes, the list shows the one before', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/chat')
  const { messages } = chatOf(platform.world)
  const last = messages.findLastIndex(({ senderId, receiverId }) => senderId === 'u-203' && receiverId === 'u-101')
  const row = page.getByTestId('chat-conversation-u-203')
  await expect(row).toContainText(messages[last]?.content ?? '')
  await connected(platform, 'omar_nasser', 2)
  const [gone] = messages.splice(last, 1)
  platform.push('omar_nasser', { type: 'message_deleted', data: { messageId: gone?.id, forEveryone: false } })
  const before = messages.findLast(
    ({ senderId, receiverId }) => [senderId, receiverId].includes('u-203') && [senderId, receiverId].includes('u-101'),
  )
  await expect(row).toContainText(before?.content ?? '')
})

test('older messages load above the line under the eye', async ({ page, platform, signIn }) => {
  const talk = chatOf(platform.world).messages.filter(({ senderId, receiverId }) => [senderId, receiverId].includes('u-201'))
  // At the start of a day, nothing moves when older ones come.
  for (const message of talk.slice(0, -100)) message.createdAt = new Date(Date.parse(message.createdAt) - 2 * 86_400_000).toISOString()
  await signIn()
  await page.goto('/chat?user=u-201')
  await expect(page.locator('[data-message]')).toHaveCount(50)
  const first = page.locator('[data-message]').first()
  const placeOf = (id: string | null) => page.getByTestId(`chat-message-${id}`).evaluate((line) => line.getBoundingClientRect().top)
  const newer = await first.getAttribute('data-message')
  await page.getByRole('log').evaluate((list) => list.scrollTo({ top: -(list.scrollHeight - list.clientHeight - 60) }))
  const before = await placeOf(newer)
  await expect.poll(() => page.locator('[data-message]').count()).toBeGreaterThan(50)
  expect(Math.abs((await placeOf(newer)) - before)).toBeLessThan(2)
  expect(platform.requests.of('GET', '/api/chat/u-201/messages').length).toBeLessThanOrEqual(1)

  // Whoever reads up there stays there when the line is lost and comes back.
  const older = await first.getAttribute('data-message')
  await first.scrollIntoViewIfNeeded()
  await expect(page.getByText('Start of the conversation')).toBeAttached()
  const place = await placeOf(older)
  platform.sockets.dropAll('u-101')
  await expect(reconnecting(page)).toBeVisible()
  await connected(platform, 'omar_nasser', 2)
  await page.waitForTimeout(500)
  expect(Math.abs((await placeOf(older)) - place)).toBeLessThan(2)
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 780 }, hasTouch: true })

  test('letters twice as large leave room to write in, and cut neither balance nor clock', async ({ page, platform, signIn }) => {
    const settings = await page.context().newCDPSession(page)
    await settings.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
    await signIn()
    await page.goto('/chat?user=u-102')
    await expect(field(page)).toBeVisible()
    expect((await field(page).boundingBox())!.width).toBeGreaterThan(150)
    const places = [
      ['/wallet', 'text-header-balance'],
      [`/challenge/${platform.challenges.start()}/play`, 'clock-seat-1'],
    ] as const
    for (const [path, name] of places) {
      await page.goto(path)
      await expect(page.getByTestId(name)).toBeVisible()
      const { x, width } = (await page.getByTestId(name).boundingBox())!
      expect(x + width, name).toBeLessThan(390)
    }
  })

  test('the sheet over any page writes too, and closing it loses nothing', async ({ page, platform, signIn }) => {
    await signIn()
    await page.goto('/wallet')
    await page.getByTestId('nav-chat').tap()
    await page.getByTestId('chat-conversation-u-102').tap()
    await expect(field(page)).toBeVisible()
    await bubble(page, 'سأسأل ريم').tap()
    await expect(page.getByTestId('button-chat-reply')).toBeVisible()

    platform.sockets.refuse = true
    platform.sockets.dropAll('u-101')
    await write(page, 'On my way')
    await page.getByTestId('nav-chat').tap()
    await expect(page.getByTestId('chat-page')).toBeHidden()
    platform.sockets.refuse = false
    await expect.poll(() => storedWith(platform, 'On my way')).toBe(1)

    // The keyboard takes half of the screen, and the tab bar gives its part.
    await page.getByTestId('nav-chat').tap()
    await page.getByTestId('chat-conversation-u-102').tap()
    await field(page).tap()
    await page.setViewportSize({ width: 390, height: 420 })
    await expect(page.getByTestId('nav-chat')).toBeHidden()
    await expect(field(page)).toBeInViewport()
    await page.setViewportSize({ width: 390, height: 780 })
    await page.getByTestId('nav-chat').tap()

    // "Back" leads to the list, and what comes then is unread.
    await page.getByTestId('nav-chat').tap()
    await page.getByTestId('chat-conversation-u-102').tap()
    await expect(bubble(page, 'On my way')).toBeVisible()
    await page.goBack()
    const row = page.getByTestId('chat-conversation-u-102')
    await expect(row).toBeVisible()
    await connected(platform, 'omar_nasser', 2)
    const message = {
      id: 'm-new',
      senderId: 'u-102',
      receiverId: 'u-101',
      content: 'Hurry!',
      createdAt: new Date().toISOString(),
    }
    platform.push('omar_nasser', { type: 'new_chat_message', data: message })
    await expect(row).toContainText('1')
    await expect(page).toHaveURL(/wallet/)
  })

  test('the address names the open conversation, also where news of somebody else led to it', async ({ page, platform, signIn }) => {
    await signIn()
    await page.goto('/terms')
    await page.goto('/chat?user=u-201')
    await expect(bubble(page, 'See you at nine then')).toBeVisible()
    platform.notify('omar_nasser', { title: 'Yasmine', message: 'Where are you?', link: '/chat?user=u-102' })
    const news = page.getByRole('alert').filter({ hasText: 'Where are you?' })
    await expect(news).toBeVisible()
    await page.waitForTimeout(600)
    await news.tap()
    await expect(page).toHaveURL('/chat?user=u-102')
    await write(page, 'On my way')
    await expect(bubble(page, 'On my way')).toBeVisible()
    expect(chatOf(platform.world).messages.find(({ content }) => content === 'On my way')?.receiverId).toBe('u-102')

    await page.getByTestId('button-chat-back').tap()
    await expect(page).toHaveURL('/chat')
    await page.getByTestId('chat-conversation-u-203').tap()
    await expect(page).toHaveURL('/chat?user=u-203')
    await page.reload()
    await expect(bubble(page, 'أستطيع الدفع الآن')).toBeVisible()
    await page.goBack()
    await expect(page.getByTestId('chat-conversation-u-203')).toBeVisible()
    await expect(page).toHaveURL('/chat')
  })
})

test('a PIN locks the chats from the next visit on, and every player of the tab has their own', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/chat')
  await page.getByTestId('chat-conversation-u-201').click()
  await page.getByTestId('button-chat-pin').click()
  for (const [step, value] of [
    ['new-pin', '12345'],
    ['new-confirmation', '12345'],
    ['password', platform.accounts.player.password],
  ]) {
    await page.getByTestId(`input-chat-${step}`).fill(value ?? '')
    await page.getByTestId('button-chat-pin-next').click()
  }
  await expect(page.getByTestId('input-chat-password')).toBeHidden()
  expect(chatOf(platform.world).pins.get('u-101')?.pin).toBe('12345')

  // Behind the lock nothing is read.
  await page.goto('/chat?user=u-202')
  await expect(page.getByTestId('input-chat-pin-0')).toBeFocused()
  await page.keyboard.type('1111')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('alert')).toContainText('This PIN is wrong.')
  expect(platform.requests.of('PUT', '/api/chat/u-202/read')).toHaveLength(0)
  const notice = {
    type: 'chat',
    title: 'JEBO Security',
    message: 'Meet me at nine',
    metadata: { event: 'chat_message', senderId: 'u-203' },
  }
  const popup = page.getByRole('region', { name: 'Notifications' }).getByRole('alert')
  platform.notify('omar_nasser', notice)
  await expect(popup).toContainText('New message')
  await page.getByTestId('button-notification-bell').click()
  await expect(page.getByTestId('popover-notifications')).toContainText('New message')
  await expect(page.getByText(/Meet me at nine|JEBO Security/)).toHaveCount(0)
  await page.keyboard.press('Escape')
  await expect(page.getByTestId('popover-notifications')).toBeHidden()
  // The closing list gives the focus back at a moment of its own.
  await expect(async () => {
    await page.getByTestId('input-chat-pin-0').click()
    await page.keyboard.type('12345')
    await expect(page.getByTestId('button-chat-unlock')).toBeEnabled({ timeout: 500 })
  }).toPass()
  await page.getByTestId('button-chat-unlock').click()
  await expect(field(page)).toBeVisible()
  platform.notify('omar_nasser', notice)
  await expect(popup.filter({ hasText: 'From a player' }).filter({ hasText: 'JEBO Security' })).toContainText('Meet me at nine')
  await expect.poll(() => platform.requests.of('PUT', '/api/chat/u-202/read')).toHaveLength(1)

  await page.reload()
  await expect(field(page)).toBeVisible()
  const disappearing = page.getByTestId('button-toggle-disappearing')
  await disappearing.click()
  await expect(disappearing).toHaveAttribute('aria-pressed', 'true')
  chatOf(platform.world).pins.set('u-102', { pin: '9999', failedAttempts: 0 })
  await page.getByRole('button', { name: 'Sign Out' }).click()
  await expect(page.getByTestId('chat-page')).toBeHidden()
  await page.evaluate((token) => localStorage.setItem('qtm_token', token), platform.world.sessions.start('u-102'))
  await page.goto('/chat')
  await expect(page.getByTestId('input-chat-pin-0')).toBeFocused()
  await page.keyboard.type('9999')
  await page.keyboard.press('Enter')
  await page.getByTestId('chat-conversation-u-101').click()
  await expect(disappearing).toHaveAttribute('aria-pressed', 'false')
})

test('pictures are bought once, at the price that the platform names, and never before it has answered', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  chatOf(platform.world).prices.media = 120
  platform.fail('/api/chat/media/status', { status: 500, times: 2 })
  await page.goto('/chat?user=u-201')
  await page.getByTestId('button-chat-media').click()
  const dialog = page.getByTestId('dialog-buy-media')
  await expect(dialog.getByRole('alert')).toBeVisible()
  await expect(dialog.getByTestId('button-buy-chat-feature')).toHaveCount(0)
  await dialog.getByRole('alert').getByRole('button').click()
  // A price that changes meanwhile is shown before anything is paid.
  await expect(dialog.getByTestId('button-buy-chat-feature')).toContainText('$120.00')
  const shown = chatOf(platform.world).prices
  for (const price of [150, 130]) {
    shown.media = price
    await dialog.getByTestId('button-buy-chat-feature').click()
    await expect(dialog.getByTestId('button-buy-chat-feature')).toContainText(`$${price}.00`)
  }
  const repair = platform.fail('/api/chat/media/status', { status: 500 })
  await dialog.getByTestId('button-buy-chat-feature').click()
  await expect(page.getByText('No answer came, and nothing was sent.')).toBeVisible()
  repair()
  expect(platform.requests.of('POST', '/api/chat/media/purchase')).toHaveLength(0)
  // Whoever presses before the new price can have been read is asked to look again.
  await expect(async () => {
    if (await dialog.isVisible()) await dialog.getByTestId('button-buy-chat-feature').dblclick({ timeout: 1000 })
    await expect(dialog).toBeHidden({ timeout: 1000 })
  }).toPass()
  expect(platform.ledger.movementsOf('u-101')[0]).toMatchObject({ cents: -13_000, reference: 'chat-media' })
  expect(platform.requests.of('POST', '/api/chat/media/purchase')).toHaveLength(1)

  platform.fail('/api/chat/media/upload', { status: 413, body: { error: 'The file is too large.' }, times: 1 })
  await page.getByTestId('input-chat-file').setInputFiles(picture)
  await expect(page.getByText('The file is too large.')).toBeVisible()
  // On its way it shows, also after a look at another conversation.
  let letThrough = () => {}
  const isSeen = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route('**/api/chat/media/upload', async (route) => (await isSeen, route.continue()))
  await page.getByTestId('input-chat-file').setInputFiles(picture)
  await page.getByTestId('chat-conversation-u-203').click()
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  await page.getByTestId('chat-conversation-u-201').click()
  await expect(page.getByRole('progressbar')).toBeVisible()
  // An answer that is begun meanwhile stays with the text.
  await page.locator('[data-message]').first().hover()
  await page.getByTestId('button-chat-reply').click()
  letThrough()
  await expect(page.getByRole('button', { name: 'move.png' })).toBeVisible()
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  await expect(page.getByTestId('chat-target')).toBeVisible()
})

for (const answer of ['read', 'lost']) {
  test(`whoever buys automatic deletion is asked at once for the time, its answer ${answer}`, async ({ page, signIn }) => {
    await signIn()
    await page.goto('/chat?user=u-201')
    await page.getByTestId('button-chat-auto-delete').click()
    if (answer === 'lost') await page.route('**/auto-delete/purchase', async (route) => (await route.fetch(), route.abort()))
    await page.getByTestId('button-buy-chat-feature').click()
    await page.getByTestId('select-auto-delete').click()
    await page.getByRole('option', { name: '7 days' }).click()
    await page.getByTestId('button-save-auto-delete').click()
    await expect(page.getByTestId('select-auto-delete')).toBeHidden()
    await write(page, 'Gone next week')
    await expect(bubble(page, 'Gone next week')).toContainText('7d')
  })
}

test('a second press on "Send" records nothing', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/chat?user=u-201')
  await field(page).fill('One press too many')
  await page.getByTestId('button-send-message').dblclick({ delay: 50 })
  await expect(bubble(page, 'One press too many')).toBeVisible()
  await expect(page.getByTestId('chat-recording')).toHaveCount(0)
  await page.getByTestId('button-voice-message').click()
  await expect(page.getByTestId('chat-recording')).toBeVisible()
})

test('whoever reads a conversation has read that player’s news and nothing else, and only that device keeps silent', async ({
  enter,
  platform,
}) => {
  const news = (senderId: string) =>
    platform.notify('omar_nasser', {
      type: 'chat',
      title: senderId,
      message: 'Hello',
      link: `/chat?user=${senderId}`,
      metadata: { event: 'chat_message', senderId },
    })
  const unread = () => unreadNews(platform)
  const card = (page: Page) => page.getByRole('region', { name: 'Notifications' }).getByText('Hello')
  for (const senderId of ['u-102', 'u-203']) news(senderId)

  const [phone, laptop] = [await enter('u-101', '/wallet'), await enter('u-101', '/wallet')]
  await phone.setViewportSize({ width: 390, height: 780 })
  await phone.getByTestId('nav-chat').click()
  await expect(phone.getByTestId('chat-conversation-u-102')).toBeVisible()
  await phone.getByTestId('chat-conversation-u-102').click()
  await expect.poll(unread).toEqual(['u-203'])

  await connected(platform, 'omar_nasser', 3)
  news('u-102')
  await expect(card(laptop)).toBeVisible()
  await expect.poll(unread).toEqual(['u-203'])
  await expect(card(phone)).toHaveCount(0)

  await laptop.getByTestId('link-chat').click()
  await expect(laptop.getByTestId('chat-conversation-u-203')).toBeVisible()
  await laptop.waitForTimeout(700)
  expect(unread()).toEqual(['u-203'])
  await laptop.getByTestId('chat-conversation-u-203').click()
  await expect.poll(unread).toEqual([])
})

for (const [news, own, others] of [
  ['sixty messages are', 60, 0],
  ['messages from before sixty other notifications are', 3, 60],
  ['a notice of the platform is', 0, 0],
] as const) {
  test(`nothing of the chat is counted once ${news} read`, async ({ page, platform, signIn }) => {
    const metadata = { event: 'chat_message', senderId: 'u-102' }
    const tell = (link: string, more = {}) => platform.notify('omar_nasser', { title: 'News', message: 'Hello', link, ...more })
    for (let n = 0; n < own; n += 1) tell('/chat?user=u-102', { metadata })
    for (let n = 0; n < others; n += 1) tell('/')
    if (own === 0) tell('/chat')
    await signIn()
    await page.goto('/chat')
    if (own > 0) await page.getByTestId('chat-conversation-u-102').click()
    await expect.poll(() => unreadNews(platform)).toEqual([])
  })
}

test('the first letters after choosing somebody reach the field', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/chat?user=u-201')
  await expect(field(page)).toBeFocused()
  await page.getByTestId('chat-conversation-u-203').press('Enter')
  await page.keyboard.type('Hello')
  await expect(field(page)).toHaveValue('Hello')
})

test('a reload asks before it ends a voice note that is being recorded', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/chat?user=u-201')
  await page.getByTestId('button-voice-message').click()
  await expect(page.getByTestId('chat-recording')).toBeVisible()
  const question = page.waitForEvent('dialog')
  void page.evaluate(() => location.reload()).catch(() => undefined)
  const dialog = await question
  expect(dialog.type()).toBe('beforeunload')
  await dialog.dismiss()
  await expect(page.getByTestId('chat-recording')).toBeVisible()
})

test('a translation that fails says so, where somebody has asked for it', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/chat?user=u-102')
  await bubble(page, 'سأسأل ريم').click()
  await page.route('**/api/chat/translate', (route) => route.abort())
  await page.getByTestId('button-chat-translate').click()
  await expect(page.getByRole('alert').filter({ hasText: 'Translation failed' })).toBeVisible()
})
