/*
 * Walks a signed-in player through the friends page in a real browser, against a platform whose
 * state the tests can also reach directly. Actions go through elements found by test id, and their
 * effect is checked on the page and, in several places, in platform.requests or platform.world as
 * well. Refusals are planted with platform.fail before the request that should meet them, and the
 * function it returns lifts them again. Within a test the steps build on each other, so a request
 * accepted or a player blocked early on decides what later steps find.
 */
import { requestsTo } from '../platform/friends/relations'
import { connected, expect, test } from './fixtures'

test('a friend is found, asked, accepts and is written to', async ({ page, browser, platform, signIn }) => {
  await signIn()
  await page.goto('/friends')
  await expect(page.getByTestId('tab-friends')).toContainText('3')
  const search = page.getByTestId('input-search-users')
  // Trimmed, this is one character, so the hint has to appear. Counted with its blanks it would be
  // three and pass as long enough.
  await search.fill(' y ')
  await expect(page.getByText('Type at least 2 characters to search')).toBeVisible()
  // As the cards write a name, and as people write an account.
  for (const typed of ['@40118291', '@yasmine_f', 'yasmine']) {
    await search.fill(typed)
    await expect(page.getByTestId('content-search').getByTestId('card-user-u-102')).toBeVisible()
    // Emptying the field between rounds keeps the card found for one spelling from standing in for
    // the result of the next.
    await search.fill('')
  }
  await search.fill('yasmine')
  // Two presses reach the button, yet exactly one request may be recorded. Waiting for the
  // disabled pending button first means the page has reacted before the requests are counted.
  await page.getByTestId('button-add-friend-u-102').dblclick()
  await expect(page.getByTestId('button-request-pending-u-102')).toBeDisabled()
  expect(platform.requests.of('POST', '/api/users/friend-request/u-102')).toHaveLength(1)
  expect(platform.requests.of('GET', '/api/users/search').map(({ query }) => query)).toContainEqual({
    q: 'yasmine',
    filter: 'all',
  })
  // The second player acts next and this page is not reloaded, so its connection has to stand
  // before the acceptance is sent.
  await connected(platform)

  // A context of its own has its own localStorage, so the second player's token does not replace
  // the first one's. The init script runs before the page's scripts, and the first load already
  // finds the token.
  const context = await browser.newContext({ baseURL: platform.url, serviceWorkers: 'block' })
  await context.addInitScript((token) => localStorage.setItem('qtm_token', token), platform.world.sessions.start('u-102'))
  const other = await context.newPage()
  await other.goto('/notifications')
  await other.getByText('You have a request from Omar.').click()
  await other.getByTestId('button-accept-request-u-101').click()
  await expect(other.getByText('Friend request accepted').first()).toBeVisible()
  await context.close()

  // The page hears of it by itself.
  await expect(page.getByTestId('button-friend-state-u-102')).toBeVisible()
  await page.getByRole('search').getByRole('button').click()
  await expect(search).toHaveValue('')
  await expect(page.getByTestId('content-friends').getByTestId('card-user-u-102')).toBeVisible()
  await page.getByTestId('button-chat-u-102').click()
  await expect(page).toHaveURL('/chat?user=u-102')
})

test('a second press on "Accept" accepts nobody else', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/friends')
  await page.getByTestId('tab-requests').click()
  const first = page.getByTestId(/^button-accept-request-/).first()
  // A trial click waits until the button is visible, still and enabled but presses nothing, so the
  // box measured next belongs to a card at rest.
  await first.click({ trial: true })
  const { x, y } = (await first.boundingBox())!
  // Presses go to a fixed point instead of a locator, which would look the button up again. The
  // second one lands on whatever lies there by then, even another request that has moved up.
  await page.mouse.click(x + 5, y + 5)
  await expect(page.locator('[inert]', { has: first })).toBeVisible()
  await page.mouse.click(x + 5, y + 5)
  await page.reload()
  await page.getByTestId('tab-requests').click()
  await expect(page.getByTestId(/^button-accept-request-/)).toHaveCount(1)
  // Two requests wait for u-101 at the start, from u-207 and u-212. One left after the reload
  // means the second press accepted nothing.
  expect(requestsTo(platform.world, 'u-101')).toHaveLength(1)
})

test('each list has its own answers, and a refused one changes nothing', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/friends')
  const acceptAgain = platform.fail('/api/users/friend-request/*', { status: 500, body: { error: 'Not now' } })
  await page.getByTestId('tab-requests').click()
  await page.getByTestId('button-accept-request-u-207').click()
  await expect(page.getByText('Error', { exact: true })).toBeVisible()
  acceptAgain()
  // The same button is pressed again once the failure is lifted, which works only if the refused
  // answer left the request in the list.
  await page.getByTestId('button-accept-request-u-207').click()
  await page.getByTestId('button-reject-request-u-212').click()
  await expect(page.getByText('No pending requests')).toBeVisible()
  expect(requestsTo(platform.world, 'u-101')).toEqual([])

  await page.getByTestId('tab-followers').click()
  await expect(page.getByTestId('button-followback-u-202')).toHaveText('Add Friend')
  await page.getByTestId('button-follower-unfollow-u-207').click()
  await expect(page.getByTestId('button-followback-u-207')).toBeVisible()

  await page.getByTestId('button-followback-u-202').click()
  await expect(page.getByTestId('button-request-pending-u-202')).toBeVisible()
  await page.getByTestId('button-block-toggle-u-202').click()
  await expect(page.getByRole('alertdialog')).toContainText('Block User')
  // Opening the dialog must not block anyone yet; the request may go out only after the
  // confirmation below.
  expect(platform.requests.of('POST', '/api/users/u-202/block')).toEqual([])
  await page.getByTestId('button-confirm-block').click()
  await page.mouse.move(0, 0)
  await expect(page.getByTestId('card-user-u-202')).toHaveCount(0)
  await page.getByTestId('tab-blocked').click()
  await page.getByTestId('button-unblock-u-214').click()
  await page.mouse.move(0, 0)
  await expect(page.getByTestId('card-user-u-214')).toHaveCount(0)
  // Exactly one entry proves both changes: u-202 was added and u-214, unblocked above, is gone.
  expect(platform.world.users.get('u-101')?.blockedUsers).toEqual(['u-202'])

  await page.getByTestId('input-search-users').fill('diego')
  await expect(page.getByTestId('button-block-toggle-u-202')).toHaveAttribute('title', 'Unblock User')
  await expect(page.getByTestId('button-add-friend-u-202')).toHaveCount(0)
  await page.getByTestId('button-toggle-search-visibility').click()
  await expect(page.getByText('Visibility settings updated')).toBeVisible()
  expect(platform.world.users.get('u-101')?.stealthMode).toBe(true)
})

test('a list that could not be read is not an empty one', async ({ page, platform, signIn }) => {
  // Planted before signing in, so that the first reading of the list already fails.
  const repair = platform.fail('/api/users/friends', { status: 403 })
  await signIn()
  await page.goto('/friends')
  const retry = page.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  // Checked after the retry button has appeared, because on a page still loading the text would be
  // absent anyway.
  await expect(page.getByText('No friends yet')).toHaveCount(0)
  repair()
  await retry.click()
  await expect(page.getByTestId('card-user-u-201')).toBeVisible()
})

test('a challenge from the list of friends is one for that friend', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/friends')
  await page.getByTestId('button-challenge-u-206').click()
  const form = page.getByRole('dialog')
  await expect(form.getByTestId('invited-friend')).toHaveText('Only Amara can join.')
  await form.getByTestId('button-game-chess').click()
  await form.getByTestId('input-stake-amount').fill('20')
  await form.getByTestId('button-submit-challenge').click()
  // The request leaves some time after the press, and until then there is no last one to read,
  // hence the polling. The friend is named by account number, not by the id u-206 used in the test
  // ids.
  await expect
    .poll(() => platform.requests.last('POST', '/api/challenges')?.body)
    .toMatchObject({ opponentType: 'friend', friendAccountId: '40120206' })
  await expect(page).toHaveURL('/challenges')
})
