import { sendAs, sendAsStaff } from '../platform/send-as'
import { expect, test } from './fixtures'

test('a withdrawal approved for less is right to the cent, and an agent who decides it too is refused', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const row = page.getByTestId('admin-transaction-tx-6')
  const amount = page.getByTestId('approved-amount-tx-6')
  const approve = page.getByTestId('approve-transaction-tx-6')
  await amount.fill('')
  const before = platform.ledger.balanceOf('u-201')
  await expect(approve).toBeDisabled()
  await amount.fill('٦٠.٢٥')
  await page.getByTestId('admin-note-tx-6').fill(' first part ')
  await approve.dblclick()
  await expect(page.getByText('Transaction approved: $60.25')).toBeVisible()
  await expect(row.getByText('first part')).toBeVisible()
  await expect(row.getByText('$60.25')).toBeVisible()
  expect(platform.requests.of('POST', '/api/admin/transactions/tx-6/process').map(({ body }) => body)).toEqual([
    { id: 'tx-6', status: 'completed', approvedAmount: 60.25, adminNote: 'first part' },
  ])
  expect(platform.ledger.balanceOf('u-201')).toBe(before + 8550 - 6025)
  expect(platform.ledger.heldFor('tx-6')).toBe(0)
  const late = await sendAs(platform, 'agent', 'PATCH', '/api/transactions/tx-6/process', { status: 'completed' })
  expect(late).toMatchObject({ status: 409, body: { error: 'This request has been decided already.' } })
})

test('a sum typed for one request is approved after a look at another page, and is gone with its author', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const amount = page.getByTestId('approved-amount-tx-6')
  await amount.fill('40')
  await page.getByTestId('admin-note-tx-6').fill('The rest follows')
  await page.goto('/admin/users')
  await page.goto('/admin/transactions')
  await expect(amount).toHaveValue('40')
  await expect(page.getByTestId('approved-amount-tx-1')).not.toHaveValue('40')
  let shown = ''
  await page.route('**/tx-6/process', async (route) => {
    await amount.press('9')
    shown = await amount.inputValue()
    await route.continue()
  })
  await page.getByTestId('approve-transaction-tx-6').click()
  await expect(page.getByText('Transaction approved: $40.00')).toBeVisible()
  expect(shown).toBe('40')
  expect(platform.requests.last('POST', '/api/admin/transactions/tx-6/process')?.body).toMatchObject({
    approvedAmount: 40,
    adminNote: 'The rest follows',
  })

  const other = page.getByTestId('approved-amount-tx-1')
  await other.fill('7')
  await page.getByTestId('button-admin-logout').filter({ visible: true }).click()
  await expect.poll(() => page.evaluate(() => sessionStorage.getItem('jebo_console_inputs'))).toBeNull()
})

test('what a colleague decides leaves the next request under the pointer that waits there', async ({ page, platform, signInStaff }) => {
  for (const account of ['player', 'second', 'agent'] as const) {
    const deposit = { amount: 30, paymentMethod: 'bank', paymentReference: `Of ${account}`, currency: 'USD' }
    await sendAs(platform, account, 'POST', '/api/transactions/deposit', deposit, 'deposit')
  }
  await page.clock.install()
  await signInStaff()
  await page.goto('/admin/transactions')
  const approvals = page.getByTestId(/^approve-transaction-/)
  const [first, last] = [approvals.first(), approvals.nth(2)]
  await first.hover()
  // Not at the same point of the screen: a resting pointer is at no list.
  await last.hover({ position: { x: 9, y: 9 } })
  const before = await last.boundingBox()
  const id = (await first.getAttribute('data-testid'))!.replace('approve-transaction-', '')
  await sendAsStaff(platform, 'POST', `/api/admin/transactions/${id}/process`, { id, status: 'completed', approvedAmount: 30 }, 'staffWithCode')
  const another = { amount: 9, paymentMethod: 'bank', paymentReference: 'New', currency: 'USD' }
  await sendAs(platform, 'codeByPhone', 'POST', '/api/transactions/deposit', another, 'deposit')
  await page.clock.runFor(16_000)
  await expect(page.getByTestId(`admin-transaction-${id}`)).toContainText('Final Status')
  expect(await last.boundingBox()).toEqual(before)
})

test('a withdrawal isn’t paid to somebody whom a colleague has just banned, until that was read', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const approve = page.getByTestId('approve-transaction-tx-6')
  const player = platform.world.users.get('u-201')!.username
  await approve.scrollIntoViewIfNeeded()
  const looks = () => platform.requests.of('GET', '/api/admin/search').filter(({ query }) => query.q === player).length
  await expect.poll(looks).toBe(1)
  expect((await sendAsStaff(platform, 'POST', '/api/admin/users/u-201/ban', { reason: 'Cheating' })).status).toBe(200)
  await approve.click()
  await expect(page.getByTestId('admin-transaction-tx-6').getByText('Banned')).toBeVisible()
  await expect(page.getByText('has just changed')).toBeVisible()
  expect(platform.requests.of('POST', '/api/admin/transactions/tx-6/process')).toEqual([])
  await expect(async () => {
    if (await approve.isVisible()) await approve.click({ timeout: 500 })
    await expect(page.getByTestId('admin-transaction-tx-6')).toContainText('Final Status', { timeout: 500 })
  }).toPass()
})

test('a withdrawal isn’t paid while nobody knows whether its player is banned', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  platform.fail('/api/admin/search', { body: { users: [] } })
  const repair = platform.fail('/api/admin/users', { status: 429 })
  await page.goto('/admin/transactions')
  const approve = page.getByTestId('approve-transaction-tx-6')
  await approve.click()
  await expect(page.getByText('Nobody knows whether this account is active')).toBeVisible()
  expect(platform.requests.of('POST', '/api/admin/transactions/tx-6/process')).toEqual([])
  repair()
  await approve.click()
  await expect(page.getByText('Transaction approved')).toBeVisible()
})

test('a player reads the approved sum and not the note', async ({ platform, page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  await page.getByTestId('approved-amount-tx-1').fill('38.5')
  await page.getByTestId('admin-note-tx-1').fill('Checked with the bank')
  await page.getByTestId('approve-transaction-tx-1').click()
  await expect(page.getByText('Transaction approved')).toBeVisible()
  const { body } = await sendAs(platform, 'player', 'GET', '/api/transactions')
  const request = body.data.find(({ id }: { id: string }) => id === 'tx-1')
  expect(request).toMatchObject({ status: 'completed', amount: '38.50' })
  expect(JSON.stringify(body)).not.toContain('Checked with')
})

test('a search that a link has brought goes with its address', async ({ page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/transactions?q=np-204')
  const rows = page.getByTestId(/^admin-transaction-/)
  await expect(rows).toHaveCount(2)
  await page.evaluate(() => history.pushState(null, '', '/admin/transactions'))
  await expect(page.getByTestId('admin-transactions-smart-search')).toHaveValue('')
  await expect.poll(() => rows.count()).toBeGreaterThan(2)
})

test('searching keeps the field, and a failed list never says that nothing waits', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const search = page.getByTestId('admin-transactions-smart-search')
  await search.pressSequentially(' np-204 ')
  await expect(page.getByTestId(/^admin-transaction-/)).toHaveCount(2)
  await expect(search).toBeFocused()
  expect(platform.requests.of('GET', '/api/admin/transactions').map(({ query }) => query.q)).toEqual([undefined, 'np-204'])

  const repair = platform.fail('/api/admin/transactions', { status: 503 })
  await search.fill('omar')
  await expect(page.getByRole('button', { name: 'Try Again' })).toBeVisible()
  await expect(page.getByTestId('admin-transactions-empty')).toHaveCount(0)
  repair()
  await page.getByRole('button', { name: 'Try Again' }).click()
  await expect(page.getByTestId('admin-transaction-tx-1')).toBeVisible()
})

test('an amount typed for one request is still there after a look at others', async ({ page, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const amount = page.getByTestId('approved-amount-tx-6')
  await amount.fill('60')
  await page.getByRole('button', { name: 'Deposits' }).click()
  await expect(amount).toHaveCount(0)
  await page.getByRole('button', { name: 'Withdrawals' }).click()
  await expect(amount).toHaveValue('60')
})

test('a second press decides nothing about the request that has moved under the pointer', async ({
  page,
  platform,
  signInStaff,
}) => {
  const decided = () => platform.requests.of('POST', '/api/admin/transactions/*').length
  await signInStaff()
  await page.goto('/admin/transactions')
  await page.getByRole('button', { name: 'Pending', exact: true }).click()
  const rows = page.locator('[data-testid^="admin-transaction-tx"]')
  const rejects = page.locator('[data-testid^="reject-transaction-"]')
  await expect.poll(async () => (await rows.count()) - (await rejects.count())).toBe(0)
  const count = await rows.count()
  expect(count).toBeGreaterThan(1)
  const reject = rejects.first()
  await reject.click({ trial: true })
  const { x, y, width, height } = (await reject.boundingBox())!
  await page.mouse.click(x + width / 2, y + height / 2)
  await expect(page.locator('[data-left=Rejected]')).toBeVisible()
  await page.mouse.click(x + width / 2, y + height / 2)
  await page.waitForTimeout(300)
  expect(decided()).toBe(1)
  // The list follows once somebody has gone elsewhere.
  await page.mouse.click(0, 0)
  await expect(rows).toHaveCount(count - 1)
  await reject.click()
  await page.mouse.click(0, 0)
  await expect(rows).toHaveCount(count - 2)
})

test('the alert of a new request shows it on the page that is open already', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  const rows = page.getByTestId(/^admin-transaction-/)
  await expect(page.getByTestId('admin-transaction-tx-1')).toBeVisible()
  const count = await rows.count()
  await expect.poll(() => platform.pushStaff({ type: 'hello' })).toBe(1)
  const deposit = { amount: 30, paymentMethod: 'bank', paymentReference: 'R-1' }
  await sendAs(platform, 'second', 'POST', '/api/transactions/deposit', deposit, 'deposit')
  await page.getByTestId('button-admin-alerts').click()
  await page.getByRole('button', { name: /^New deposit request/ }).click()
  await expect(rows).toHaveCount(count + 1)
})

test('the queue follows players and colleagues: new requests, a ban and a decision are seen without a press', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/transactions')
  await expect(page.getByTestId('admin-transaction-tx-1')).toBeVisible()
  await expect.poll(() => platform.pushStaff({ type: 'hello' })).toBe(1)
  const deposit = { amount: 30, paymentMethod: 'bank', paymentReference: 'R-1' }
  const { id } = (await sendAs(platform, 'second', 'POST', '/api/transactions/deposit', deposit, 'deposit')).body
  const row = page.getByTestId(`admin-transaction-${id}`)
  await expect(row).toBeVisible()

  await row.getByTestId(`approved-amount-${id}`).fill('3000')
  await row.getByTestId(`approve-transaction-${id}`).click()
  await expect(page.getByText('The player asked for $30.00. This is more.')).toBeVisible()
  await page.getByRole('button', { name: 'Cancel' }).click()
  expect(platform.requests.of('POST', '/api/admin/transactions/*')).toEqual([])

  await sendAsStaff(platform, 'POST', '/api/admin/users/u-102/suspend', { reason: 'Stolen card' })
  await page.reload()
  await row.scrollIntoViewIfNeeded()
  await expect(row).toContainText('Suspended')
  await row.getByTestId('button-player-yasmine_farouk').click()
  await expect(page.getByRole('dialog', { name: 'User Profile' })).toContainText('yasmine_farouk')
  await page.keyboard.press('Escape')

  const process = `/api/admin/transactions/${id}/process`
  await sendAsStaff(platform, 'POST', process, { id, status: 'rejected' }, 'staffWithCode')
  await expect(row).toContainText('Final Status', { timeout: 20_000 })
  // As the tags read, whatever the status is called behind them.
  await page.getByTestId('admin-transactions-smart-search').fill('approved')
  await expect(row).toHaveCount(0)
  await expect(page.getByTestId(/^admin-transaction-tx-/)).toHaveCount(3)
  const { body: count } = await sendAsStaff(platform, 'GET', '/api/admin/alerts/unread-entities?deepLink=/admin/transactions')
  expect(count.entityIds).not.toContain(id)
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 } })

  test('the longest wait stands on top and can be decided without scrolling, also where all accounts are slow to read', async ({
    page,
    platform,
    signInStaff,
  }) => {
    platform.fail('/api/admin/users', { delay: 60_000 })
    await signInStaff()
    await page.goto('/admin/transactions')
    const approve = page.getByTestId(/^approve-transaction-/)
    await expect(approve.first()).toBeInViewport({ ratio: 1 })
    const waiting = await approve.evaluateAll((buttons) => buttons.map((button) => button.dataset.testid))
    expect(waiting).toEqual(['tx-7', 'tx-1', 'tx-6'].map((id) => `approve-transaction-${id}`))
    await page.getByTestId('approve-transaction-tx-6').click()
    await expect(page.getByText('Transaction approved: $85.50')).toBeVisible()
    for (const path of ['/admin/disputes', '/admin/p2p', '/admin/currency']) {
      await page.goto(path)
      await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
    }
    expect(platform.requests.of('GET', '/api/admin/users')).toEqual([])
  })
})

test('the log of a rejected withdrawal names no approved sum', async ({ platform }) => {
  await sendAsStaff(platform, 'POST', '/api/admin/transactions/tx-6/process', { status: 'rejected' })
  const { body: log } = await sendAsStaff(platform, 'GET', '/api/admin/audit-logs?action=transaction_reject')
  expect(JSON.parse(log[0].metadata)).toEqual({ type: 'withdrawal', requested: '85.50' })
})
