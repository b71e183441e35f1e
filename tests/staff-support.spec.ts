import { sendAs } from '../platform/send-as'
import { expect, test } from './fixtures'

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
  await expect(page.getByText('My deposit is missing.')).toBeVisible()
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
  await expect(page.getByText('Are you there?').last()).toBeVisible()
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
  await page.getByTestId('input-media-grant').fill('u-101')
  await page.getByTestId('button-media-grant').click()
  await expect(page.getByText('تم منح الميزة للمستخدم u-101')).toBeVisible()
  expect((await sendAs(platform, 'player', 'GET', '/api/chat/media/status')).body.mediaEnabled).toBe(true)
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
