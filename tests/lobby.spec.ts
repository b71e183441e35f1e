/*
 * Drives the lobby, the game catalogue and the match history in a browser, against a platform that
 * the tests steer directly. Each test starts signed in, arranges tables, failures or balances
 * through the platform object, acts on the page, and checks what the page shows or what the
 * platform recorded in its requests and ledger. Stakes are given in dollars while the ledger
 * counts cents, so a stake of 5 moves 500 there. Whatever a page reads while loading has to be
 * arranged before it is opened.
 */
import { coinsOf } from '../platform/wallet/coins'
import { expect, test } from './fixtures'

test.beforeEach(async ({ platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  await signIn()
})

test('from the catalogue a player sits at a running match within three presses', async ({ page, platform }) => {
  await page.goto('/games')
  await page.getByTestId('play-chess').click()
  await expect(page.getByTestId('button-filter-chess')).toHaveAttribute('aria-pressed', 'true')
  const join = page.getByTestId('button-join-c-open-chess')
  await expect(join).toHaveAccessibleDescription(/Diego R\..*Chess.*\$5\.00/)
  // A double click stands for an impatient player. The second press must neither join nor pay
  // again, so exactly one request is expected and one stake of $5.00: 24,850 - 500 = 24,350 cents.
  await join.dblclick()
  await expect(page).toHaveURL('/challenge/c-open-chess/play')
  expect(platform.requests.of('POST', '/api/challenges/c-open-chess/join')).toHaveLength(1)
  expect(platform.ledger.balanceOf('u-101')).toBe(24_350)
})

test('a quick match joins a fitting table, or opens one with four fields', async ({ page, platform }) => {
  // A table for coins lies nearer, but the press was for dollars.
  platform.challenges.start({ players: ['huda_kassem'], game: 'domino', stake: 50, currency: 'project' })
  // The returned id names both the row in the lobby and the address of the match. The stake of 60
  // fixes the sums in the dialog: two stakes make $120, $114.00 is 95% of that, and $79.80 is 70%
  // of the $114.00.
  const table = platform.challenges.start({ players: ['yasmine_farouk'], game: 'domino', stake: 60, currency: 'usd' })
  await page.goto('/lobby')
  // The row proves that the lobby has read its tables. A press before that could find none to
  // join.
  await expect(page.getByTestId(`row-challenge-${table}`)).toBeVisible()
  await page.getByTestId('button-quickmatch-domino').click()
  // What the waiting table costs, not what the slider says.
  await expect(page.getByRole('dialog')).toContainText('Win $114.00 incl. stake, $79.80 if the opponent resigns, or lose $60.00')
  await expect(page.getByTestId('button-start-quickmatch')).toHaveText('Start Match $60.00')
  await page.getByTestId('button-start-quickmatch').click()
  await expect(page).toHaveURL(`/challenge/${table}/play`)

  await page.goto('/lobby')
  await page.getByTestId('button-quickmatch-chess').click()
  // The slider counts whole dollars, as betAmount does in the request below.
  await page.getByTestId('slider-quickmatch-bet').fill('100')
  await page.getByTestId('button-start-quickmatch').click()
  await expect(page).toHaveURL(/\/challenge\/[^/]+\/play/)
  // The whole body is compared, so a fifth field would fail the test just as a missing one would.
  expect(platform.requests.last('POST', '/api/challenges')?.body).toEqual({
    gameType: 'chess',
    betAmount: 100,
    visibility: 'public',
    opponentType: 'random',
  })
  // Both matches are paid for by now: $60.00 for the table that was joined and $100.00 for the one
  // that was opened, which leaves 8,850 cents.
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850 - 6000 - 10_000)
})

test('where playing takes coins only, a quick match says so', async ({ page, platform }) => {
  // Set before the page loads, so that the client finds the rule in place when it first asks.
  coinsOf(platform.world).isOnlyForPlay = true
  await page.goto('/lobby')
  await page.getByTestId('button-quickmatch-chess').click()
  await expect(page.getByRole('dialog')).toContainText('35.00 QDC')
})

test('a refused join stays in the lobby and is told; a failed reading can be tried again', async ({ page, platform }) => {
  // The failure lasts until the returned function is called. The retry is pressed after that, so
  // the button itself has to bring the list.
  const mend = platform.fail('/api/challenges/available', { status: 500 })
  await page.goto('/lobby')
  const retry = page.getByRole('alert').getByRole('button')
  await expect(retry).toBeVisible()
  mend()
  await retry.click()
  // The platform's own words have to reach the player, not a general message.
  platform.fail('/api/challenges/c-open-chess/join', { status: 400, body: { error: 'This seat is taken.' } })
  await page.getByTestId('button-join-c-open-chess').click()
  await expect(page.getByText('This seat is taken.')).toBeVisible()
  await expect(page).toHaveURL('/lobby')
  // A refused join must cost nothing: the balance is still the one the player began with.
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
})

test('who lacks the stake is led to the deposit or to a free match', async ({ page, platform }) => {
  // Takes the whole starting balance, so even the smallest stake is out of reach.
  platform.ledger.move('u-101', -24_850, { type: 'withdrawal', reference: 'test' })
  await page.goto('/lobby')
  await page.getByTestId('button-join-c-open-chess').click()
  await page.getByTestId('button-toast-deposit').click()
  await expect(page.getByTestId('input-deposit-amount')).toBeVisible()

  await page.goto('/lobby')
  await page.getByTestId('button-quickmatch-domino').click()
  await expect(page.getByTestId('stake-above-balance')).toContainText('You have $0.00')
  await page.getByTestId('button-start-quickmatch').click()
  await expect(page.getByTestId('button-toast-deposit')).toBeVisible()
  // The game chosen for the quick match has to come along to the free one, where domino is already
  // pressed.
  await page.getByTestId('link-play-free').click()
  await expect(page.getByTestId('button-game-domino')).toHaveAttribute('aria-pressed', 'true')
})

test('a link to a game without tables leaves the lobby unfiltered, for later too', async ({ page }) => {
  // The order matters: the second address names no game, so a filter that the first visit had
  // wrongly saved would show up there.
  for (const address of ['/lobby?game=memory&tab=live', '/lobby']) {
    await page.goto(address)
    await expect(page.getByTestId('button-filter-all')).toHaveAttribute('aria-pressed', 'true')
    await expect(page.getByTestId(/^row-challenge-/).first()).toBeVisible()
  }
})

test('what a link names is opened, also on the page that it leads to', async ({ page }) => {
  // Changes the address without loading the page, so the running client has to notice the new link
  // by itself.
  const follow = (link: string) => page.evaluate((address) => history.pushState(null, '', address), link)
  await page.goto('/lobby')
  // The tab "live" comes twice because a link has to work again after another tab was opened. That
  // is also why the address must be cleared each time: the same query would otherwise be no
  // change.
  for (const tab of ['live', 'yours', 'live']) {
    await follow(`/lobby?tab=${tab}`)
    await expect(page.getByTestId(`tab-${tab}`)).toHaveAttribute('aria-selected', 'true')
    await expect(page).toHaveURL('/lobby')
  }
  await follow('/challenges')
  await expect(page.getByTestId('text-challenges-title')).toBeVisible()
  // The page is already open here, so the query must be read on a change of address and not just
  // when the page is first shown.
  await follow('/challenges?opponent=u-102')
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page).toHaveURL('/challenges')
})

test('broken preferences open the lobby as new; a choice is kept', async ({ page }) => {
  // This script runs on the reload too. It writes the broken value only where nothing is stored,
  // or it would wipe out the choice that the reload is meant to find.
  await page.addInitScript(
    () => localStorage.getItem('jebo_lobby_preferences') ?? localStorage.setItem('jebo_lobby_preferences', 'null'),
  )
  await page.goto('/lobby')
  await expect(page.getByTestId('tab-open')).toHaveAttribute('aria-selected', 'true')
  await page.getByTestId('tab-live').click()
  await page.getByTestId('button-stake-low').click()
  await page.reload()
  await expect(page.getByTestId('tab-live')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('button-stake-low')).toHaveAttribute('aria-pressed', 'true')
})

test('the history pages through the finished matches, and a filter leads back to the first page', async ({ page }) => {
  await page.goto('/games/history')
  await expect(page.getByText('1 / 2')).toBeVisible()
  await page.getByRole('button', { name: 'Next' }).click()
  await expect(page.getByText('2 / 2')).toBeVisible()
  // The filter is chosen while page 2 is open. Two draws don't fill a second page, so keeping the
  // old page number would show an empty list.
  await page.getByRole('combobox').nth(1).click()
  await page.getByRole('option', { name: 'Draws' }).click()
  await expect(page.getByText('(2/28)')).toBeVisible()
  await expect(page.getByText('2 / 2')).toBeHidden()
})

test('pictures of the games come after the text and move nothing', async ({ page }) => {
  // The promise runs its function at once, so bring already holds the real resolve when it is
  // called below. The empty function just gives the variable a value until then.
  let bring = () => {}
  const wanted = new Promise<void>((resolve) => (bring = resolve))
  // Holds back the picture files until bring is called. It has to be set before the page opens, or
  // they could arrive unhindered.
  await page.route(/\/assets\/game-(emblems|scenes)/, async (route) => {
    await wanted
    await route.continue()
  })
  await page.goto('/lobby')
  const row = page.getByTestId('row-challenge-c-open-chess')
  const [name, join] = [page.getByTestId('card-game-chess').getByText('Chess'), row.getByTestId('button-join-c-open-chess')]
  await expect(join).toBeVisible()
  // Measured once without pictures and once with them. Equal boxes mean that the space was
  // reserved from the start.
  const places = async () => [await name.boundingBox(), await join.boundingBox()]
  const before = await places()
  const knights = page.locator('svg[viewBox="0 0 64 64"]')
  await expect(knights).toHaveCount(0)
  bring()
  await expect(row.locator(knights)).toBeVisible()
  await expect(page.getByTestId('card-game-chess').locator(knights)).toHaveCount(2)
  expect(await places()).toEqual(before)

  // The strip alone, without the picture that phones have beside the text.
  await page.goto('/games')
  await expect(page.getByTestId('game-card-chess').locator(knights)).toHaveCount(2)
})
