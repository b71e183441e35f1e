/*
 * Staff run tournaments in the browser while players and a second staff account act through direct
 * requests, and the ledger shows what the money did. The first two tests follow the entry fees,
 * into the prize of a finished tournament or back to a player of a cancelled one. The last two
 * open a form first and let somebody else decide the matter before it is sent, so their order of
 * steps matters. Ledger amounts are whole hundredths: 2_50 is the $2.50 on the page.
 */
import { sendAs, sendAsStaff } from '../platform/send-as'
import { tournamentsOf } from '../platform/competition/tournaments'
import { expect, test } from './fixtures'

test('a tournament goes from its announcement to its champion, who gets the prize pool', async ({
  page,
  platform,
  signInStaff,
}) => {
  const { ledger, world } = platform
  // Read before the registration, so the last comparison covers the entry fee too: 5.00 out and
  // the 10.00 pool in leave 5.00 more than here.
  const before = ledger.balanceOf('u-101')
  await signInStaff()
  await page.goto('/admin/tournaments')
  await page.getByTestId('button-create-tournament').click()
  await page.getByLabel('Name (EN) *').fill('Night Cup')
  await page.getByLabel('Name (AR) *').fill('كأس الليل')
  // An emptied minimum falls back to 2, so the missing start time is what still holds the form
  // back.
  await page.getByLabel('Min Players').fill('')
  await expect(page.getByLabel('Min Players')).toHaveValue('2')
  await expect(page.getByTestId('button-submit-tournament')).toBeDisabled()
  await page.getByLabel('Start Date & Time *').fill('2027-01-01T20:00')
  // The double press must create one tournament; a second Night Cup would end up in `others` and
  // fail the check there.
  await page.getByTestId('button-submit-tournament').dblclick()
  await expect(page.getByText('Tournament has been created successfully.')).toBeVisible()
  const [cup, ...others] = [...tournamentsOf(world).values()].filter(({ name }) => name === 'Night Cup')
  expect(others).toEqual([])
  const { id } = cup!

  for (const account of ['player', 'second'] as const) {
    expect(await sendAs(platform, account, 'POST', `/api/tournaments/${id}/register`)).toMatchObject({ status: 200 })
  }
  // Both registrations went past the page, so it is loaded again before the pool is read: two fees
  // of $5.00 make $10.00.
  await page.reload()
  await page.getByTestId(`row-tournament-${id}`).click()
  await expect(page.getByText('$10.00', { exact: true })).toBeVisible()
  await page.getByTestId('button-start-tournament').click()
  await expect(page.getByText('Bracket has been generated.')).toBeVisible()
  // The final takes it out of this list, not off the screen.
  await page.getByTestId('filter-in_progress').click()
  await page.getByTestId(`row-tournament-${id}`).click()
  // The match id is the tournament's id with a suffix. Two players need one match, so this result
  // also decides the champion and pays out.
  await page.getByTestId(`button-report-${id}-1-1`).click()
  await expect(page.getByTestId('button-submit-result')).toBeDisabled()
  await expect(page.getByText('its champion is then paid $10.00')).toBeVisible()
  await page.getByTestId('button-winner-u-101').click()
  await page.getByTestId('button-submit-result').click()
  await expect(page.getByText('The champion was paid $10.00.')).toBeVisible()
  await expect(page.getByText('Winner', { exact: true })).toBeVisible()
  expect(ledger.balanceOf('u-101')).toBe(before + 5_00)
  const seen = await sendAs(platform, 'player', 'GET', `/api/tournaments/${id}`)
  expect(seen.body).toMatchObject({ status: 'completed', winnerId: 'u-101' })
})

test('cancelled before its end, a tournament gives every fee back once', async ({ page, platform, signInStaff }) => {
  const before = platform.ledger.balanceOf('u-101')
  await sendAs(platform, 'player', 'POST', '/api/tournaments/t-tarneeb/register')
  expect(platform.ledger.balanceOf('u-101')).toBe(before - 2_50)
  await signInStaff()
  await page.goto('/admin/tournaments')
  await page.getByTestId('row-tournament-t-tarneeb').click()
  await page.getByTestId('button-cancel-tournament').click()
  // $30.00 is 12 entries at $2.50, this player's among them. Opening the question moves no money:
  // the balance is still 2.50 down before the confirming press.
  await expect(page.getByText('Each gets the entry fee of $2.50 back, $30.00 in all.')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(before - 2_50)
  await page.getByTestId('button-confirm-cancel').click()
  await expect(page.getByText('Tournament status changed to Cancelled.')).toBeVisible()
  const again = { status: 'cancelled' }
  // Neither the repeated cancellation, refused with 409, nor the deletion may refund again: either
  // would lift the balance above where it began.
  expect((await sendAsStaff(platform, 'PUT', '/api/admin/tournaments/t-tarneeb/status', again)).status).toBe(409)
  expect((await sendAsStaff(platform, 'DELETE', '/api/admin/tournaments/t-tarneeb')).status).toBe(200)
  expect(platform.ledger.balanceOf('u-101')).toBe(before)
})

test('the question before a cancellation goes once somebody else has cancelled the tournament', async ({
  page,
  platform,
  signInStaff,
}) => {
  await signInStaff()
  await page.goto('/admin/tournaments')
  await page.getByTestId('row-tournament-t-tarneeb').click()
  await page.getByTestId('button-cancel-tournament').click()
  await expect(page.getByTestId('button-confirm-cancel')).toBeVisible()
  // This lands while the question is open, so the press below comes too late and the page has to
  // offer deletion instead.
  await sendAsStaff(platform, 'PUT', '/api/admin/tournaments/t-tarneeb/status', { status: 'cancelled' })
  await page.getByTestId('button-confirm-cancel').click()
  await expect(page.getByText('This tournament is over.')).toBeVisible()
  await expect(page.getByTestId('button-confirm-cancel')).toBeHidden()
  await expect(page.getByTestId('button-delete-tournament')).toBeVisible()
})

test('a result that a colleague has reported closes the form for it', async ({ page, platform, signInStaff }) => {
  const cup = '/api/admin/tournaments/t-cup'
  const { matches } = (await sendAsStaff(platform, 'GET', cup)).body
  // A pending match can still lack its second player, and such a match is passed over.
  const { id, player1Id } = matches.find((match: Record<string, string>) => match.status === 'pending' && match.player2Id)
  await signInStaff()
  await page.goto('/admin/tournaments')
  await page.getByTestId('row-tournament-t-cup').click()
  await page.getByTestId(`button-report-${id}`).click()
  await page.getByTestId(`button-winner-${player1Id}`).click()
  // Sent from the other staff account once the winner is picked, so the open form holds a choice
  // that can no longer be reported.
  await sendAsStaff(platform, 'POST', `/api/admin/tournaments/matches/${id}/result`, { winnerId: player1Id }, 'staffWithCode')
  await page.getByTestId('button-submit-result').click()
  await expect(page.getByText('This match is decided already.')).toBeVisible()
  await expect(page.getByTestId('button-submit-result')).toHaveCount(0)
})
