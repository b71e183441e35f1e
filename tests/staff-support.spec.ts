import { sendAs, sendAsStaff } from '../platform/send-as'
import { chatOf } from '../platform/chat/chat'
import type { Platform } from '../platform/start'
import { supportOf } from '../platform/support/support'
import { expect, test } from './fixtures'

/** A player writes to support, and staff's consoles ring; answers with the ticket. */
async function write(platform: Platform, userId: string, content: string): Promise<string> {
  const headers = { Authorization: `Bearer ${platform.world.sessions.start(userId)}`, 'Content-Type': 'application/json' }
  const { id: ticketId } = await (await fetch(`${platform.url}/api/support-chat/ticket`, { headers })).json()
  const body = JSON.stringify({ ticketId, content })
  await fetch(`${platform.url}/api/support-chat/messages`, { method: 'POST', headers, body })
  return ticketId
}

test('staff answer in the ticket that is open; another ticket’s draft stays its own', async ({ page, platform, signInStaff }) => {
  const write = async (account: 'player' | 'agent', content: string) => {
    const { id } = (await sendAs(platform, account, 'GET', '/api/support-chat/ticket')).body
    await sendAs(platform, account, 'POST', '/api/support-chat/messages', { ticketId: id, content })
    return id as string
  }
  const first = await write('player', 'My deposit is missing.')
  const second = await write('agent', 'How do I change my name?')
  await signInStaff()
  await page.goto('/admin/chat-management')
  await page.getByTestId('tab-support').click()
  await page.getByTestId(`ticket-${first}`).click()
  await expect(page.getByRole('log').getByText('My deposit is missing.')).toBeVisible()
  await expect(page.getByTestId('tab-support')).toContainText('1')
  await page.getByTestId('input-reply').fill('Meant for the first one')
  await page.getByTestId(`ticket-${second}`).click()
  await expect(page.getByTestId('input-reply')).toHaveValue('')
  await page.getByTestId('input-reply').fill('In your settings.')
  await page.getByTestId('button-send-reply').click()
  await expect(page.getByText('تم إرسال الرد')).toBeVisible()
  await page.getByTestId(`ticket-${first}`).click()
  await page.getByTestId('tab-features').click()
  await page.getByTestId('tab-support').click()
  await expect(page.getByTestId('input-reply')).toHaveValue('Meant for the first one')
  await write('player', 'Are you there?')
  await expect(page.getByRole('log').getByText('Are you there?')).toBeVisible()
  await page.getByTestId('button-move-ticket').click()
  await expect(page.getByTestId('button-move-ticket')).toHaveText('إعادة فتح')
  const told = async (account: 'player' | 'agent', ticket: string) =>
    JSON.stringify((await sendAs(platform, account, 'GET', `/api/support-chat/messages/${ticket}`)).body)
  expect(await told('agent', second)).toContain('In your settings.')
  expect(await told('player', first)).not.toContain('Meant for the first one')
})

test('who has answered writes on while the lists are still read anew; of two replies deleted in a row both go', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { id } = (await sendAs(platform, 'player', 'GET', '/api/support-chat/ticket')).body
  await signInStaff()
  await page.goto('/admin/chat-management')
  await page.getByTestId('tab-support').click()
  await page.getByTestId(`ticket-${id}`).click()
  const field = page.getByTestId('input-reply')
  await field.fill('Welcome back.')
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/api/admin/support-chat/stats', async (route) => {
    await held
    await route.continue()
  })
  await field.press('Enter')
  await expect(page.getByText('تم إرسال الرد')).toBeVisible()
  await field.pressSequentially('One more thing')
  await expect(field).toHaveValue('One more thing')

  await page.route('**/api/admin/support-chat/auto-replies/*', async (route) => {
    await held
    await route.continue()
  })
  for (const trigger of ['withdraw', 'bonus']) {
    await page.getByRole('button', { name: `حذف ${trigger}` }).click()
    await page.getByRole('alertdialog').getByRole('button', { name: 'حذف' }).click()
  }
  answer()
  for (const trigger of ['withdraw', 'bonus']) await expect(page.getByRole('button', { name: `حذف ${trigger}` })).toHaveCount(0)
})

test('banned words, limits and grants are what players meet', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/chat-management')
  await page.getByTestId('tab-filter').click()
  await page.getByTestId('input-banned-word').fill(' scam ')
  await page.getByTestId('button-add-word').click()
  await expect(page.getByText('تمت إضافة الكلمة')).toBeVisible()
  const { id } = (await sendAs(platform, 'player', 'GET', '/api/support-chat/ticket')).body
  const { body } = await sendAs(platform, 'player', 'POST', '/api/support-chat/messages', {
    ticketId: id,
    content: 'A SCAM, no scampi',
  })
  expect(body.message.content).toBe('A ***, no scampi')

  await page.getByTestId('tab-features').click()
  await page.getByTestId('input-media-price').fill('4.50')
  await page.getByTestId('select-media-grant').click()
  await page.getByTestId('input-search-user').fill(platform.accounts.player.accountId)
  await page.getByTestId('option-user-u-101').click()
  await page.getByTestId('tab-filter').click()
  await page.getByTestId('tab-features').click()
  await expect(page.getByTestId('input-media-price')).toHaveValue('')
  await page.getByTestId('button-media-grant').click()
  await expect(page.getByText('تم منح الميزة للمستخدم omar_nasser')).toBeVisible()
  const owns = async () => (await sendAs(platform, 'player', 'GET', '/api/chat/media/status')).body.mediaEnabled
  expect(await owns()).toBe(true)

  chatOf(platform.world).mediaOwners.add('u-202')
  await page.reload()
  await page.getByRole('button', { name: 'سحب الميزة من diego_ramos' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'إلغاء' }).click()
  await page.getByRole('button', { name: 'سحب الميزة من omar_nasser' }).click()
  await expect.poll(owns).toBe(false)
  expect(chatOf(platform.world).mediaOwners.has('u-202')).toBe(true)
  await page.getByTestId('tab-settings').click()
  await page.getByTestId('input-max_message_length').fill('100')
  await page.getByTestId('input-max_message_length').press('Enter')
  await expect(page.getByText('تم تحديث الإعداد')).toBeVisible()
})

test('a stopped agent takes no new matches, and answers staff all the same', async ({ page, platform, signInStaff }) => {
  const challenge = () =>
    sendAs(platform, 'player', 'POST', '/api/challenges', {
      gameType: 'domino',
      opponentType: 'zep9',
      betAmount: 1,
      currencyType: 'usd',
    })
  await signInStaff()
  await page.goto('/admin/zep9')
  await expect(page.getByTestId('agent-state')).toHaveText('RUNNING')
  await page.getByTestId('input-agent-reason').fill('Maintenance')
  await page.getByTestId('button-stop-agent').click()
  await expect(page.getByText('تم إيقاف ZEP9')).toBeVisible()
  await expect(page.getByText('last reason: Maintenance')).toBeVisible()
  expect(await challenge()).toMatchObject({ status: 409 })
  await page.getByTestId('button-start-agent').click()
  await expect(page.getByTestId('agent-state')).toHaveText('RUNNING')
  expect((await challenge()).status).toBe(200)
  await page.getByTestId('button-agent-search').click()
  await expect(page.getByRole('cell', { name: 'domino' })).toBeVisible()
  await page.getByTestId('input-agent-question').fill('How is it going?')
  await page.getByTestId('input-agent-question').press('Enter')
  await expect(page.getByText('ZEP9 is running.')).toBeVisible()
})

test('of two queries the later one counts, and seven days end on the day of the press', async ({ page, signInStaff }) => {
  const queries = '**/api/admin/ai-agent/data-query'
  let answerFirst = () => {}
  const held = new Promise<void>((resolve) => {
    answerFirst = resolve
  })
  await page.route(queries, async (route) => {
    if (route.request().postDataJSON().groupBy === 'game') await held
    await route.continue()
  })
  await signInStaff()
  await page.goto('/admin/chat-management')
  await page.getByTestId('tab-ai-agent').click()
  await page.clock.setSystemTime('2031-05-07T01:00:00Z')
  await page.getByRole('button', { name: 'Daily Trends (7d)' }).click()
  const answered = page.getByText('"from":"2031-05-01","to":"2031-05-07"')
  await expect(answered).toBeVisible()
  const late = page.waitForResponse(queries)
  answerFirst()
  await (await late).finished()
  await page.getByTestId('input-agent-game').fill('chess')
  await expect(answered).toBeVisible()
})

test('a reply whose answer is lost says so beside its field, until the same one is sent, once', async ({
  page,
  platform,
  signInStaff,
}) => {
  const ticket = await write(platform, 'u-201', 'Where is my prize?')
  await signInStaff()
  await page.goto(`/admin/chat-management?tab=support&ticket=${ticket}`)
  const field = page.getByTestId('input-reply')
  await expect(field).toBeFocused()
  await page.route('**/reply', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await field.fill('On its way.')
  await field.press('Enter')
  const failure = page.getByTestId('reply-unsent')
  await expect(failure).toContainText('لم يصل رد')
  await write(platform, 'u-202', 'Hello?')
  await expect(page.getByText('رسالة دعم جديدة')).toBeVisible()
  await page.getByTestId('button-retry-reply').click()
  await expect(failure).toHaveCount(0)
  await expect(field).toHaveValue('')
  const { messages } = supportOf(platform.world)
  expect(messages.filter(({ content }) => content === 'On its way.')).toHaveLength(1)
})

test('after a lost answer the same words meant once more are told from a repeat, and go out with the next press', async ({
  page,
  platform,
  signInStaff,
}) => {
  const ticket = await write(platform, 'u-201', 'Are you there?')
  await signInStaff()
  await page.goto(`/admin/chat-management?tab=support&ticket=${ticket}`)
  const field = page.getByTestId('input-reply')
  const say = async () => {
    await field.fill('One moment, please.')
    await field.press('Enter')
  }
  const sent = () => supportOf(platform.world).messages.filter(({ content }) => content === 'One moment, please.').length
  await page.route('**/reply', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await say()
  await expect(page.getByTestId('reply-unsent')).toBeVisible()
  await field.fill('')
  await page.reload()
  await say()
  await expect(page.getByText('كان الرد قد أُرسل')).toBeVisible()
  await expect(field).toHaveValue('')
  expect(sent()).toBe(1)
  await say()
  await expect(page.getByText('تم إرسال الرد')).toBeVisible()
  expect(sent()).toBe(2)
})

test('a colleague’s reply is pushed with its author’s name and leaves the reader in place; one’s own leads to the end', async ({
  page,
  platform,
  signInStaff,
}) => {
  const ticket = await write(platform, 'u-201', 'Line 0')
  for (let line = 1; line < 40; line += 1) await write(platform, 'u-201', `Line ${line}`)
  const pushed: string[] = []
  page.on('websocket', (socket) => socket.on('framereceived', ({ payload }) => pushed.push(String(payload))))
  await signInStaff()
  await page.addInitScript(() => localStorage.setItem('adminUser', '{"id":"s-1"}'))
  await page.goto(`/admin/chat-management?ticket=${ticket}`)
  await expect.poll(() => pushed.join()).toContain('admin_auth_success')
  const line = page.getByRole('log').getByText('Line 10', { exact: true })
  await line.scrollIntoViewIfNeeded()
  const before = await line.boundingBox()
  const path = `/api/admin/support-chat/tickets/${ticket}/reply`
  await sendAsStaff(platform, 'POST', path, { content: 'I take this one.' }, 'staffWithCode')
  await expect(page.getByRole('log').getByText('Tomás Vidal')).toBeAttached()
  expect(pushed.find((frame) => frame.includes('I take this one.'))).toContain('Tomás Vidal')
  expect(await line.boundingBox()).toEqual(before)
  await page.getByTestId('input-reply').fill('Thank you.')
  await page.getByTestId('input-reply').press('Enter')
  await expect(page.getByRole('log').getByText('Thank you.')).toBeInViewport()
  await expect(page.getByRole('log').getByText('Ingrid Solheim')).toHaveCount(0)
})

test('on other pages one system notice stands for all messages to support', async ({ page, platform, signInStaff }) => {
  await page.addInitScript(() => {
    const tags: string[] = []
    class Notice {
      static permission = 'granted'
      constructor(_title: string, { tag }: { tag: string }) {
        tags.push(tag)
      }
      close() {}
    }
    Object.assign(window, { tags, Notification: Notice })
  })
  await signInStaff()
  await page.goto('/admin/languages')
  await expect(page.getByTestId('button-admin-alerts')).toBeVisible()
  const tags = () => page.evaluate(() => (window as unknown as { tags: string[] }).tags)
  await expect.poll(async () => (await write(platform, 'u-201', 'Hello?'), (await tags()).length)).toBeGreaterThan(1)
  expect(new Set(await tags())).toEqual(new Set(['jebo-admin-support']))
})

test('two presses on "Close" close; one whose answer is lost has closed, too', async ({ page, platform, signInStaff }) => {
  const [first, second] = [await write(platform, 'u-201', 'One'), await write(platform, 'u-202', 'Two')]
  await signInStaff()
  await page.goto(`/admin/chat-management?tab=support&ticket=${first}`)
  const button = page.getByTestId('button-move-ticket')
  await button.click()
  await expect(button).toHaveText('إعادة فتح')
  await button.click({ force: true })
  await page.getByTestId(`ticket-${second}`).click()
  await expect(button).toHaveText('إغلاق')
  await page.route('**/close', async (route) => (await route.fetch(), route.abort()), { times: 1 })
  await button.click()
  await expect(button).toHaveText('إعادة فتح')
  await expect(page.getByText('تم إغلاق التذكرة')).toHaveCount(2)
  expect([first, second].map((id) => supportOf(platform.world).tickets.get(id)?.status)).toEqual(['closed', 'closed'])

  await page.getByTestId('button-move-ticket').click()
  await page.getByTestId('input-reply').fill('Half an answer')
  await sendAsStaff(platform, 'PUT', `/api/admin/support-chat/tickets/${second}/close`, {}, 'staffWithCode')
  await expect(page.getByText('لم يُرسل ردك')).toBeVisible()
  await button.click()
  await expect(page.getByTestId('input-reply')).toHaveValue('Half an answer')
})

test('thirty tickets: the longest wait stands first, nothing moves under the pointer, and each message is told once', async ({
  page,
  platform,
  signInStaff,
}) => {
  const [first = '', second = '', third = ''] = await Promise.all(
    ['u-201', 'u-202', 'u-203'].map((user) => write(platform, user, `From ${user}`)),
  )
  supportOf(platform.world).messages.find(({ ticketId }) => ticketId === third)!.createdAt = '2026-01-01T10:00:00Z'
  await signInStaff()
  await page.goto('/admin/chat-management?tab=support')
  const rows = page.getByTestId(/^ticket-/)
  await expect(rows.first()).toContainText('From u-203')
  // Browsers give a page's first move no distance, as if the pointer rested.
  await page.mouse.move(1, 1)
  await page.getByTestId(`ticket-${first}`).hover()
  await sendAsStaff(platform, 'POST', `/api/admin/support-chat/tickets/${third}/reply`, { content: 'Done.' })
  await write(platform, 'u-204', 'Another one')
  await expect(page.getByTestId(`ticket-${third}`)).toContainText('Done.')
  await expect(rows.first()).toHaveAttribute('data-testid', `ticket-${third}`)
  await page.getByTestId(`ticket-${first}`).click()
  const field = page.getByTestId('input-reply')
  await expect(field).toBeInViewport({ ratio: 1 })
  await field.pressSequentially('Hi')
  await expect(rows.first()).not.toHaveAttribute('data-testid', `ticket-${third}`)

  const bell = page.getByTestId('button-admin-alerts')
  const count = async () => Number(/\d+/.exec((await bell.getAttribute('aria-label')) ?? '')?.[0])
  const toasts = page.getByText('رسالة دعم جديدة')
  await expect(toasts).toHaveCount(0, { timeout: 15_000 })
  const before = await count()
  await write(platform, 'u-201', 'And this?')
  await expect(page.getByRole('log').getByText('And this?')).toBeVisible()
  await expect(toasts).toHaveCount(0)
  await write(platform, 'u-202', 'Me, too')
  await expect(toasts).toHaveCount(1)
  await expect(page.getByText('New support message')).toHaveCount(0)
  await expect.poll(count).toBe(before + 1)
  await bell.click()
  await page.getByTestId(/^alert-item-/).filter({ hasText: 'Me, too' }).click()
  await expect(page.getByTestId(`ticket-${second}`)).toHaveAttribute('aria-current', 'true')
  await expect.poll(count).toBeLessThan(before)
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true })

  test('a look elsewhere and a reload keep ticket and half an answer; "Back" leads to the list', async ({
    page,
    platform,
    signInStaff,
  }) => {
    const ticket = await write(platform, 'u-201', 'Where is my prize?')
    await signInStaff()
    await page.goto('/admin/chat-management')
    await page.getByTestId('tab-support').tap()
    await page.getByTestId(`ticket-${ticket}`).tap()
    const field = page.getByTestId('input-reply')
    await expect(field).toBeInViewport({ ratio: 1 })
    await field.fill('Half an ans')
    await page.getByTestId('button-admin-sidebar-toggle').tap()
    await page.getByTestId('admin-link-users').tap()
    await expect(page).toHaveURL(/users/)
    await page.goBack()
    await expect(field).toHaveValue('Half an ans')
    await page.reload()
    await expect(field).toHaveValue('Half an ans')
    await page.goBack()
    await expect(page.getByTestId(`ticket-${ticket}`)).toBeVisible()

    // A colleague signs in at the same device.
    await page.evaluate(() => localStorage.setItem('adminUser', '{"id":"s-2"}'))
    await page.getByTestId(`ticket-${ticket}`).tap()
    await expect(field).toHaveValue('')
  })

  test('the way back from a conversation finds the list where it was; a filter ends with the page', async ({
    page,
    platform,
    signInStaff,
  }) => {
    const users = [...platform.world.users.keys()].slice(0, 20)
    for (const user of users) await write(platform, user, `From ${user}`)
    await signInStaff()
    await page.goto('/admin/chat-management?tab=support')
    const row = page.getByTestId(/^ticket-/).nth(14)
    await row.tap()
    await page.getByTestId('button-close-conversation').tap()
    // Where the page itself was scrolled to is found by the browser, on a busy machine not to the pixel.
    await expect(row).toBeInViewport()

    const closed = page.getByRole('button', { name: 'مغلق', exact: true })
    await closed.tap()
    await expect(page.getByText('From u-')).toHaveCount(0)
    await page.reload()
    await expect(row).toBeAttached()
  })
})

test('who reads further up stays there when a player writes on', async ({ page, platform, signInStaff }) => {
  const ticket = await write(platform, 'u-201', 'Line 0')
  for (let line = 1; line < 40; line += 1) await write(platform, 'u-201', `Line ${line}`)
  await signInStaff()
  await page.goto(`/admin/chat-management?ticket=${ticket}`)
  const line = page.getByRole('log').getByText('Line 10', { exact: true })
  await line.scrollIntoViewIfNeeded()
  const before = await line.boundingBox()
  await write(platform, 'u-201', 'And one more')
  await expect(page.getByRole('log').getByText('And one more')).toBeAttached()
  await expect(page.getByRole('button', { name: 'إلى أحدث رسالة' })).toBeVisible()
  expect(await line.boundingBox()).toEqual(before)
})

test('what players write while staff look elsewhere is unread until the return, and stands first then', async ({
  page,
  platform,
  signInStaff,
}) => {
  const look = (state: string) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  const open = await write(platform, 'u-201', 'Hello?')
  for (const user of ['u-202', 'u-203']) {
    const ticket = await write(platform, user, 'Thanks!')
    await sendAsStaff(platform, 'POST', `/api/admin/support-chat/tickets/${ticket}/reply`, { content: 'You’re welcome.' })
  }
  await signInStaff()
  await page.goto(`/admin/chat-management?tab=support&ticket=${open}`)
  await expect(page.getByRole('log').getByText('Hello?')).toBeVisible()
  const rows = page.getByTestId(/^ticket-/)
  await rows.last().hover()
  await look('hidden')
  await write(platform, 'u-201', 'Are you there?')
  const other = await write(platform, 'u-204', 'My deposit is missing.')
  await expect(page.getByTestId(`ticket-${other}`)).toBeAttached()
  const isRead = () => supportOf(platform.world).messages.find(({ content }) => content === 'Are you there?')?.isRead
  expect(isRead()).toBe(false)
  await look('visible')
  await expect(page.getByRole('log').getByText('Are you there?')).toBeVisible()
  expect(isRead()).toBe(true)
  await expect(rows.filter({ hasText: 'بانتظار' }).last()).toHaveAttribute('data-testid', `ticket-${other}`)
  await expect(rows.last()).not.toHaveAttribute('data-testid', `ticket-${other}`)
})
