import { trustBadgesOf } from '../platform/players/badges'
import { sendAs, sendAsStaff } from '../platform/send-as'
import { standingOf } from '../platform/users/standing'
import { expect, test } from './fixtures'

test('a badge that staff give raises what its holder may stake, and shows on the profile', async ({
  page,
  platform,
  signInStaff,
}) => {
  const stake = () =>
    sendAs(platform, 'second', 'POST', '/api/challenges', { gameType: 'chess', betAmount: 1100, currencyType: 'usd' })
  platform.ledger.move('u-102', 200_000, { type: 'deposit', reference: 'test' })
  expect((await stake()).status).toBe(400)
  await signInStaff()
  await page.goto('/admin/badges')
  await page.getByTestId('input-user-search').fill('yasmine')
  await page.getByTestId('select-assign-user').click()
  await page.getByRole('option', { name: /yasmine_farouk/ }).click()
  await page.getByTestId('select-assign-badge').click()
  await page.getByRole('option', { name: /Verified Plus/ }).click()
  await page.getByTestId('button-assign-badge').click()
  await expect(page.getByTestId('button-remove-assigned-badge-tb-verified-plus')).toBeVisible()
  expect((await stake()).status).toBe(200)
  expect((await sendAs(platform, 'second', 'GET', '/api/me/stats')).body.trustBadge).toMatchObject({
    name: 'Verified Plus',
    level: 2,
  })
})

test('a badge keeps what a colleague has changed meanwhile', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/badges')
  await page.getByTestId('button-edit-badge-tb-fair').click()
  await page.getByTestId('input-badge-p2p-limit').fill('12000')
  const badge = trustBadgesOf(platform.world).catalogue.get('tb-fair')!
  badge.name = 'Fairest player'
  await page.getByTestId('button-save-badge').click()
  await expect(page.getByText('Badge updated successfully')).toBeVisible()
  expect(trustBadgesOf(platform.world).catalogue.get('tb-fair')).toMatchObject({
    name: 'Fairest player',
    p2pMonthlyLimit: '12000.00',
  })
})

test('Enter saves a limit of "10,000", and says why it doesn’t save "10.000"', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/badges')
  await page.getByTestId('button-edit-badge-tb-fair').click()
  const limit = page.getByTestId('input-badge-p2p-limit')
  await limit.fill('10.000')
  await limit.press('Enter')
  await expect(limit).toHaveAccessibleDescription('10.000 can be read in two ways. Write 10000 or 10.')
  await limit.fill('10,000')
  await limit.press('Enter')
  await expect(page.getByText('Badge updated successfully')).toBeVisible()
  const sent = platform.requests.of('PUT', '/api/admin/badges/tb-fair').map(({ body }) => body)
  expect(sent).toEqual([expect.objectContaining({ p2pMonthlyLimit: '10000.00' })])
})

test('documents are refused with a reason that belongs to one player', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/id-verification')
  await page.getByTestId('button-view-u-205').click()
  await page.getByTestId('input-rejection-reason').fill('The photo is dark')
  await page.getByTestId('button-enlarge-front').click()
  await expect(page.getByRole('dialog', { name: 'Front Side' })).toBeVisible()
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')
  await expect(page.getByTestId('input-rejection-reason')).toHaveCount(0)
  await page.getByTestId('button-view-u-205').click()
  await page.getByTestId('button-reject').dblclick()
  await expect(page.getByTestId('verification-request-u-205')).toContainText('Rejected')
  const sent = platform.requests.of('POST', '/api/admin/id-verifications/u-205/review').map(({ body }) => body)
  expect(sent).toEqual([{ action: 'reject', reason: 'The photo is dark' }])
})

test('a new gift reaches the players’ catalogue with its picture', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/gifts')
  await page.getByLabel('Gift Name (EN)').fill('Lantern')
  const pixel = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  )
  await page.getByTestId('input-gift-icon').setInputFiles({ name: 'lantern.png', mimeType: 'image/png', buffer: pixel })
  await expect(page.getByAltText('Gift icon preview')).toBeVisible()
  await page.getByRole('button', { name: 'Save Gift' }).click()
  await expect(page.getByRole('cell', { name: 'Lantern' })).toBeVisible()
  const { body } = await sendAs(platform, 'player', 'GET', '/api/gifts')
  expect(body.at(-1)).toMatchObject({
    name: 'Lantern',
    price: '5.00',
    coinValue: 5,
    iconUrl: expect.stringMatching(/^\/uploads\//),
  })
})

test('a balance is adjusted once, whatever becomes of the answer, and from the balance of that moment', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/users')
  await expect(page.getByTestId('button-user-actions-u-101')).toBeVisible()
  platform.ledger.move('u-101', 5000, { type: 'deposit', reference: 'test' })
  const before = platform.ledger.balanceOf('u-101')
  const adjust = async () => {
    await page.getByTestId('button-user-actions-u-101').click()
    await page.getByRole('menuitem', { name: 'Adjust Balance' }).click()
    await page.getByTestId('input-action-reason').fill('Lost prize')
    await page.getByTestId('input-action-amount').fill('1.000')
    await expect(page.getByTestId('button-confirm-action')).toBeDisabled()
    await page.getByTestId('input-action-amount').fill('10,5')
    await expect(page.getByText(`New balance: $${((before + 1050) / 100).toFixed(2)}`)).toBeVisible()
  }
  await adjust()
  let shown = ''
  await page.route('**/balance-adjust', async (route) => {
    await route.fetch()
    await page.getByTestId('input-action-amount').press('9')
    shown = await page.getByTestId('input-action-amount').inputValue()
    await route.abort()
  }, { times: 1 })
  await page.getByTestId('button-confirm-action').click()
  await expect(page.getByText('Look at the balance of omar_nasser before you try again.')).toBeVisible()
  await expect(page.getByTestId('input-action-amount')).toHaveCount(0)
  expect(shown).toBe('10,5')
  expect(platform.ledger.balanceOf('u-101')).toBe(before + 1050)
  expect(platform.requests.last('POST', '/api/admin/users/u-101/balance-adjust')?.body).toMatchObject({ amount: '10.5' })

  platform.ledger.move('u-101', -1050, { type: 'withdrawal', reference: 'test' })
  await page.reload()
  await adjust()
  await page.getByTestId('button-confirm-action').click()
  await expect(page.getByText('Nothing was booked a second time.')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(before)
})

test('a return shows the balance that a colleague has changed, and who plays meanwhile can be paid', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/users')
  await page.getByTestId('button-user-actions-u-101').click()
  await page.getByRole('menuitem', { name: 'Adjust Balance' }).click()
  await page.getByTestId('input-action-amount').fill('40')
  const before = platform.ledger.balanceOf('u-101')
  const given = { amount: '40', type: 'add', reason: 'Lost deposit' }
  await sendAsStaff(platform, 'POST', '/api/admin/users/u-101/balance-adjust', given, 'staffWithCode')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })))
  await expect(page.getByText(`instead of $${(before / 100 + 40).toLocaleString('en', { minimumFractionDigits: 2 })}`)).toBeVisible()
  await page.getByTestId('input-action-reason').fill('Lost prize')
  platform.ledger.move('u-101', 300, { type: 'deposit', reference: 'test' })
  await page.getByTestId('button-confirm-action').click()
  await expect.poll(() => platform.ledger.balanceOf('u-101')).toBe(before + 4000 + 300 + 4000)
})

test('a deduction takes no more than there is, and is none the next time when it was given up', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/users')
  const open = async () => {
    await page.getByTestId('button-user-actions-u-101').click()
    await page.getByRole('menuitem', { name: 'Adjust Balance' }).click()
  }
  await open()
  await page.getByTestId('select-adjust-type').click()
  await page.getByRole('option', { name: 'Subtract from Balance' }).click()
  const has = platform.ledger.balanceOf('u-101') / 100
  await page.getByTestId('input-action-amount').fill(String(has + 1))
  await expect(page.getByRole('alert')).toHaveText(`The player has only $${has.toFixed(2)}.`)
  await expect(page.getByText('New balance')).toHaveCount(0)
  await page.getByTestId('input-action-amount').fill(String(has))
  await expect(page.getByText('New balance: $0.00')).toBeVisible()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await open()
  await expect(page.getByTestId('select-adjust-type')).toContainText('Add to Balance')
})

test('a ban from trading stays one when a colleague was faster', async ({ page, platform, signInStaff }) => {
  await signInStaff()
  await page.goto('/admin/users')
  await page.getByTestId('button-user-actions-u-102').click()
  const ban = '/api/admin/users/u-102/p2p-ban'
  await sendAsStaff(platform, 'POST', ban, { reason: 'Stolen card', banned: true }, 'staffWithCode')
  platform.ledger.move('u-102', 700, { type: 'deposit', reference: 'test' })
  const balance = platform.ledger.balanceOf('u-102') / 100
  await page.getByRole('menuitem', { name: 'Ban from P2P' }).click()
  await expect(page.getByText(`Current Balance: $${balance.toFixed(2)}`)).toBeVisible()
  await expect(page.getByRole('alertdialog', { name: 'Ban from P2P' })).toContainText('The player reads this.')
  await page.getByTestId('input-action-reason').fill('Two accounts')
  await page.getByTestId('button-confirm-action').click()
  await expect(page.getByText('This player is banned from trading already.')).toBeVisible()
  expect(platform.requests.last('POST', ban)?.body).toEqual({ reason: 'Two accounts', banned: true })
  expect(standingOf(platform.world, 'u-102').tradingBan).toMatchObject({ reason: 'Stolen card' })
})
