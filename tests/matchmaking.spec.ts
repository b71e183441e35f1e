/*
 * Follows players through finding an opponent: by a random search, by inviting a friend, by
 * accepting an invitation, and past the question asked before a small game opens. The other side
 * is played by calling the platform's matchmaking directly, while the page acts for the signed-in
 * player. Tests that push news first wait for the live connection, and those that need an exact
 * moment for the match switch off the opponent who would come unasked.
 */
import { matchmakingOf } from '../platform/matchmaking/matchmaking'
import { connected, expect, test } from './fixtures'

test('a search survives a reload and a lost connection, and ends in its match', async ({ page, platform, signIn }) => {
  const pairing = matchmakingOf(platform.world)
  // No opponent comes unasked, so the search is sure to be still running when the page is
  // reloaded.
  pairing.opponentAfter = null
  await signIn()
  await page.goto('/multiplayer')
  await page.getByTestId('button-game-chess').click()
  // The second press of the double click must not disturb the search that the first one began.
  await page.getByTestId('button-join-random').dblclick()
  await expect(page.getByTestId('text-elapsed-time')).toBeVisible()
  await page.reload()
  await expect(page.getByTestId('text-elapsed-time')).toBeVisible()

  // The opponent comes while no message can.
  platform.sockets.refuse = true
  // New connections are refused before the old ones are dropped. The other way round, the client
  // could reconnect in between and hear of the match after all.
  platform.sockets.dropAll('u-101')
  pairing.search('u-102', 'mg-chess')
  // With no connection open, the button can appear only if the client also asks for the state of
  // its search by ordinary requests.
  await page.getByTestId('button-start-game').click()
  await expect(page).toHaveURL(/\/game\/chess\//)
})

test('a cancelled search stays cancelled, and a friend is invited and comes', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/multiplayer')
  await connected(platform)
  await page.getByTestId('button-game-domino').click()
  await page.getByTestId('button-join-random').click()
  // The button that was pressed gives way to the search, so the focus has to move there, or
  // keyboard users would lose their place.
  await expect(page.getByRole('group', { name: 'Searching for a match' })).toBeFocused()
  await page.getByTestId('button-cancel-search').click()
  await expect(page.getByTestId('button-join-random')).toBeVisible()
  await page.getByTestId('tab-manual-entry').click()
  // These are Arabic-Indic digits. The request below must carry the same number as 40120201.
  await page.getByTestId('input-friend-account-id').fill('٤٠١٢٠٢٠١')
  // Only the first invitation fails; the second press below reaches the platform.
  platform.fail('/api/games/mg-domino/matchmaking/friend', { status: 500, times: 1 })
  await page.getByTestId('button-invite-friend').click()
  await expect(page.getByText('The platform failed on demand.')).toBeVisible()
  // What was typed is still there.
  await page.getByTestId('button-invite-friend').click()
  // The escapes are Unicode isolates. They keep an Arabic name from reordering the English
  // sentence around it.
  await expect(page.getByTestId('awaited-friend')).toHaveText('Waiting for \u2068هدى\u2069 to accept: \u2068Domino\u2069')
  await expect
    .poll(() => platform.requests.last('POST', '/api/games/mg-domino/matchmaking/friend')?.body)
    .toEqual({ friendAccountId: '40120201' })
  // The field is emptied once the invitation has gone out, whereas the failed attempt had to leave
  // it filled.
  await expect(page.getByTestId('input-friend-account-id')).toHaveValue('')
  // The friend needs time to accept, hence the longer wait.
  await expect(page.getByTestId('button-start-game')).toBeVisible({ timeout: 15_000 })
})

test('an invitation arrives by itself, stays after a failed answer and leads to its match', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn()
  await page.goto('/multiplayer')
  await connected(platform, 'omar_nasser', 2)
  const account = platform.world.users.get('u-101')?.accountId ?? ''
  matchmakingOf(platform.world).invite('u-102', 'mg-chess', account)
  await expect(page.getByText('Free match with \u2068ياسمين\u2069: \u2068Chess\u2069').first()).toBeVisible()
  // The first answer fails and the second passes, so the button must outlive the failure for the
  // second click to find it.
  platform.fail('/api/games/matches/*', { status: 500, times: 1 })
  const accept = page.getByTestId(/^button-accept-i-/)
  await accept.click()
  await accept.click()
  await expect(page.getByText('Match accepted')).toBeVisible()
  await expect(accept).toBeHidden()
  // The popup offers the same invitation as the list, so its button has to go as well.
  await expect(page.getByTestId('button-accept-invitation')).toHaveCount(0)
  // Whoever looks at another page first finds the way to the match there.
  await page.getByTestId('link-wallet').click()
  await expect(page.getByTestId('link-running-match')).toBeVisible()
  await page.getByTestId('link-multiplayer').click()
  await page.getByTestId(/^button-play-/).click()
  await expect(page).toHaveURL(/\/game\/chess\//)
})

test('a match and an invitation reach the player on other pages too', async ({ page, platform, signIn }) => {
  const pairing = matchmakingOf(platform.world)
  // Without this, a chance opponent could take the search further down before the second player is
  // paired with it.
  pairing.opponentAfter = null
  await signIn()
  await page.goto('/wallet')
  await connected(platform)
  const popups = page.getByRole('region', { name: 'Notifications' }).getByRole('alert')
  pairing.invite('u-102', 'mg-chess', platform.world.users.get('u-101')?.accountId ?? '')
  await popups.getByText('Free match with \u2068ياسمين\u2069: \u2068Chess\u2069').click()
  await expect(page).toHaveURL('/multiplayer')
  await expect(page.getByTestId(/^button-accept-i-/)).toBeVisible()

  // Whoever missed the news finds it at home.
  await page.goto('/')
  await connected(platform)
  const waiting = page.getByTestId(/^card-free-invitation-/)
  // A list of patterns also fixes the number and order of the cards: exactly one here, and two
  // after the next invitation, which has to appear without a reload.
  await expect(waiting).toHaveText([/Chess/])
  pairing.invite('u-102', 'mg-domino', platform.world.users.get('u-101')?.accountId ?? '')
  await expect(waiting).toHaveText([/Chess/, /Domino/])
  await popups.getByTestId('button-accept-invitation').click()
  await page.getByTestId('button-toast-play').click()
  await expect(page).toHaveURL(/\/game\/domino\//)

  await page.goto('/wallet')
  await connected(platform)
  // Both searches are made on the platform, so the page learns of the match from the news alone.
  pairing.search('u-101', 'mg-chess')
  pairing.search('u-102', 'mg-chess')
  await popups.filter({ hasText: 'Your match has begun' }).click()
  await expect(page).toHaveURL(/\/game\/chess\//)
})

const table = { players: ['agent'], seats: 2, stake: 1, currency: 'usd' } as const

// Each row gives the situation, the table to set up and the question expected, null meaning none.
// One player at two seats leaves the table waiting; the third row fills both seats, so its match
// runs.
for (const [situation, setUp, asked] of [
  ['without a match', null, null],
  ['with a table that waits', table, 'You are waiting for a match'],
  ['with a match that runs', { ...table, players: ['agent', 'yasmine_farouk'] }, 'Your match is running'],
] as const) {
  test(`a player ${situation} opens a small game ${asked === null ? 'at once' : 'after a question'}`, async ({
    page,
    platform,
    signIn,
  }) => {
    platform.challenges.keepStrangersAway()
    // The word "agent" is a placeholder for the account's user id; the other names are passed on
    // unchanged.
    const players = setUp?.players.map((player) => (player === 'agent' ? platform.accounts.agent.userId : player))
    if (setUp) platform.challenges.start({ ...setUp, players })
    await signIn('agent')
    await page.goto('/games')
    // A hosted game opens beside the news: only a running match loses by it.
    await page.getByTestId('external-game-kit-workshop').getByRole('button', { name: 'Play Now' }).click()
    // A table that merely waits raises no question here, though it does for the memory game below.
    if (situation === 'with a match that runs') {
      await expect(page.getByRole('alertdialog')).toContainText('Your match is running')
      await page.getByRole('alertdialog').getByRole('button', { name: 'Open the game' }).click()
    }
    await expect(page).toHaveURL('/play/kit-workshop')
    await page.goto('/games')
    await page.getByTestId('play-memory').click()
    if (asked !== null) {
      const question = page.getByRole('alertdialog')
      await expect(question).toContainText(asked)
      // Nothing may open while the question is unanswered.
      await expect(page).toHaveURL('/games')
      await question.getByRole('button', { name: 'Open the game' }).click()
    }
    await expect(page).toHaveURL('/games/memory.html')
  })
}
