/*
 * Checks tournaments, the leaderboard and the match history in the browser, and compares what the
 * page shows with the platform's own ledger and request log. `platform.fail` disturbs a chosen
 * address and returns a function that ends the disturbance, so a test can hold the page in a state
 * that would otherwise pass too quickly. Balances are in cents: 250 stands for the $2.50 fee.
 */
import { sendAsStaff } from '../platform/send-as'
import { connected, expect, pressAsItAppears, test } from './fixtures'

test('a place in a tournament is paid once, and paid back', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/tournaments')
  await page.getByRole('link', { name: /Friday Tarneeb Night/ }).click()
  // Holds back the page's next reading of the tournament, so that after the registration it still
  // shows the old button for the presses below.
  const readAgain = platform.fail('/api/tournaments/t-tarneeb', { method: 'GET', delay: 1000 })
  const register = page.getByRole('button', { name: 'Register $2.50' })
  await register.dblclick()
  await expect(page.getByText('Registered!')).toBeVisible()
  // The place is taken, and the page doesn't know of it yet.
  await register.dispatchEvent('click')
  // A third press comes just as the button begins to mean something else.
  const pressed = pressAsItAppears(page, 'button.bg-destructive')
  readAgain()
  await pressed
  const withdraw = page.getByRole('button', { name: 'Withdraw' })
  await expect(page.getByText('You are registered')).toBeVisible()
  // One fee is gone: 24,850 - 250 = 24,600. The double click and the dispatched one make three
  // presses, yet only one request; withdrawing brings the 250 back.
  expect(platform.ledger.balanceOf('u-101')).toBe(24_600)
  expect(platform.requests.of('POST', '/api/tournaments/t-tarneeb/register')).toHaveLength(1)
  await withdraw.click()
  await expect(page.getByText('Join this tournament')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
})

test('who lacks the entry fee is led from the refusal to the deposit', async ({ page, platform, signIn }) => {
  // Takes out the whole starting balance, so the fee of 250 can't be paid.
  platform.ledger.move('u-101', -24_850, { type: 'withdrawal', reference: 'test' })
  await signIn()
  await page.goto('/tournaments/t-tarneeb')
  await page.getByRole('button', { name: 'Register $2.50' }).click()
  await page.getByTestId('button-toast-deposit').click()
  await expect(page.getByTestId('input-deposit-amount')).toBeVisible()
})

test('a tournament that staff cancel says so on its open page', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/tournaments/t-tarneeb')
  await page.getByRole('button', { name: 'Register' }).click()
  await expect(page.getByRole('button', { name: 'Withdraw' })).toBeVisible()
  // The page isn't reloaded after this, so the staff's change has to reach it by itself; the test
  // waits here before making that change.
  await connected(platform)
  await sendAsStaff(platform, 'PUT', '/api/admin/tournaments/t-tarneeb/status', { status: 'cancelled' })
  await expect(page.getByText('Cancelled', { exact: true })).toBeVisible()
  await expect(page.getByRole('button', { name: 'Withdraw' })).toHaveCount(0)
})

test('a lost tournament is told from an unread one', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/tournaments/t-none')
  await expect(page.getByText('Tournament not found')).toBeVisible()
  const repair = platform.fail('/api/tournaments/t-cup', { status: 503 })
  await page.goto('/tournaments/t-cup')
  const retry = page.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  repair()
  await retry.click()
  // Attached is enough: the heading has to exist after the retry, whether or not it is visible.
  await expect(page.getByRole('heading', { name: 'Semi-Final' })).toBeAttached()
})

test('the ranking follows its choices, and the own rank only the sort', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/leaderboard')
  await expect(page.getByTestId('row-player-u-201')).toContainText('139')
  await page.getByTestId('select-game-type').click()
  await page.getByRole('option', { name: 'Chess' }).click()
  await expect(page.getByTestId('row-player-u-201')).toContainText('46')
  await page.getByTestId('tab-earnings').click()
  await expect(page.getByTestId('row-player-u-201')).toContainText('1,320.5')
  const asked = platform.requests.of('GET', '/api/me/rank')
  // One request for opening the page and one for the change of sort. A third would mean that
  // choosing a game asks for the own rank as well.
  expect(asked.length).toBeLessThanOrEqual(2)
  await page.getByTestId('row-player-u-201').getByRole('button').click()
  await expect(page).toHaveURL('/player/u-201')
})

test('a history that its filters have emptied shows all matches again', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/games/history')
  // The same opponent may stand in several matches, and a locator that finds more than one element
  // fails the expectation.
  const match = page.getByRole('link', { name: 'Diego R.' }).first()
  await expect(match).toBeVisible()
  await page.getByRole('combobox', { name: 'Game' }).click()
  await page.getByRole('option', { name: 'Language Duel' }).click()
  await page.getByRole('combobox', { name: 'Result' }).click()
  await page.getByRole('option', { name: 'Draws' }).click()
  await expect(match).toBeHidden()
  await page.getByRole('button', { name: 'Clear Filter' }).click()
  await expect(match).toBeVisible()
})
