/*
 * Covers what players and staff meet around the home page: cards, running matches, balances,
 * rewards and the referral link. The tests arrange matches, users and time directly on the
 * platform, then check what the page makes of it. Some changes are made before the page loads, so
 * its first reading includes them; others come while it is open and have to show without a reload.
 * Answers that fail or are slow come from platform.fail, and the function it returns restores the
 * normal ones.
 */
import { challengesOf } from '../platform/challenges/challenges'
import { tableWish } from '../platform/challenges/seeds'
import { registerUser } from '../platform/register'
import { connected, expect, test } from './fixtures'

const DAY = 86_400_000

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 640 }, hasTouch: true, isMobile: true })

  test('a new player finds a match, the reward and the wallet without scrolling', async ({ page, platform }) => {
    // A freshly registered player is used in place of a seeded one, so signIn is not called and
    // the token is put into localStorage before the page's scripts run.
    const newcomer = registerUser(platform.world, 'secret', {})
    const token = platform.world.sessions.start(newcomer.id)
    await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
    await page.goto('/')
    const tabBar = await page.getByRole('navigation', { name: 'Main navigation' }).boundingBox()
    for (const card of ['card-quick-link-wallet', 'card-quick-link-multiplayer', 'card-quick-link-free', 'card-daily-reward']) {
      const place = await page.getByTestId(card).boundingBox()
      // The lower edge of each card has to lie at or above the top of the tab bar: a card at 500
      // with a height of 80 ends at 580 and fits above a bar starting at 584. A missing card
      // counts as 640 and a missing bar as 0, so either one fails the check. The card's id is
      // passed along to name the culprit.
      expect((place?.y ?? 640) + (place?.height ?? 0), card).toBeLessThanOrEqual(tabBar?.y ?? 0)
    }
    await page.getByTestId('card-daily-reward').tap()
    await expect(page).toHaveURL('/daily-rewards')
  })
})

test('what waits for the player leads there, and an invitation arrives without a reload', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  // The invitation below is created on the platform without any action on the page, so the
  // connection has to stand first for the count to go from 1 to 2.
  await connected(platform)
  const invitations = page.getByTestId('card-pending-challenges')
  await expect(invitations).toContainText('1 Active Challenges')
  // The const assertion keeps values such as 'coins' and 'friend' as literal types; without it
  // they would widen to plain strings.
  const wish = {
    game: 'backgammon',
    players: ['u-201'],
    stake: 10,
    account: 'coins',
    opponentType: 'friend',
    invited: 'u-101',
  } as const
  challengesOf(platform.world).create('u-201', tableWish(platform.world, wish))
  await expect(invitations).toContainText('2 Active Challenges')
  await page.getByTestId('card-running-match-c-play').click()
  await expect(page).toHaveURL('/challenge/c-play/play')
})

test('a match that was played and lost without its player is told at home and by the bell', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ stake: 3, currency: 'usd' })
  platform.world.clock.advance(5000)
  await signIn()
  await page.goto('/')
  await page.getByTestId('button-notification-bell').click()
  await expect(page.getByTestId('popover-notifications')).toContainText(/Your match against .ياسمين. has begun/)
  await page.keyboard.press('Escape')
  await expect(page.getByTestId(`card-running-match-${id}`)).toBeVisible()

  // Leaving for a blank page unloads the client, so the player is away while the opponent finishes
  // the match.
  await page.goto('about:blank')
  // The inner call runs first: it brings the match to its last move and returns what play then
  // submits for the opponent.
  platform.matches.play(id, 'yasmine_farouk', platform.challenges.bringToLastMove(id, 'yasmine_farouk'))
  await page.goto('/')
  const news = page.getByTestId(/^card-match-news-/)
  await expect(news).toContainText(/You lost .\$3\.00. against .ياسمين/)
  await news.getByRole('button').click()
  await expect(page.getByTestId('match-result')).toContainText('You Lost')
  await page.goto('/')
  // Waiting for this section shows that the home page has been drawn; only then does the missing
  // news card mean that opening the result has settled it.
  await expect(page.getByTestId('section-next-steps')).toBeVisible()
  await expect(news).toHaveCount(0)
})

test('each of several running matches can be reached from every page', async ({ page, platform, signIn }) => {
  // This match joins the seeded chess match c-play, so two are running and the header has to offer
  // a way to both.
  platform.challenges.start({ game: 'domino', players: ['omar_nasser', 'yasmine_farouk'], stake: 10, currency: 'usd' })
  await signIn()
  await page.goto('/wallet')
  const last = page.getByTestId('link-running-match')
  await expect(last).toContainText('Domino$10')
  // Beside the navigation a tablet's header has little room: what it says must not run over the buttons.
  await page.setViewportSize({ width: 768, height: 1024 })
  // After the resize the layout may need a moment, so both boxes are measured again until the
  // check holds. An icon left of the link's own edge would mean that the content spills out. If
  // the link has no box, Infinity makes the attempt fail.
  await expect(async () => {
    const [link, icon] = [await last.boundingBox(), await last.locator('svg').boundingBox()]
    expect(icon?.x).toBeGreaterThan(link?.x ?? Infinity)
  }).toPass()
  await page.setViewportSize({ width: 1280, height: 720 })
  await page.getByRole('link', { name: 'Back to your match: Chess 25 QDC' }).click()
  await expect(page).toHaveURL('/challenge/c-play/play')
})

test('a hidden balance is hidden in the frame too, and dollars without a rate stay dollars', async ({
  page,
  platform,
  signIn,
}) => {
  // Without this configuration the page has no rate to convert with, so the balance has to stay at
  // $61.20.
  platform.fail('/api/transactions/deposit-config', { status: 500 })
  await signIn('second')
  await page.goto('/')
  const balance = page.getByTestId('text-dashboard-balance')
  await expect(balance).toHaveText('$61.20')
  await page.getByTestId('button-toggle-dashboard-balance').click()
  await expect(balance).toHaveText('******')
  await expect(page.getByTestId('text-total-won')).toHaveText('***')
  // The button sits on the dashboard, but the balance in the frame around the page has to follow
  // it too.
  await expect(page.getByTestId('text-balance')).toHaveText('******')
})

test('staff see figures or a failure, never zeros in place of them', async ({ page, platform, signIn }) => {
  const answerAgain = platform.fail('/api/dashboard/stats', { status: 503 })
  await signIn('admin')
  await page.goto('/')
  await expect(page.getByRole('alert')).toBeVisible()
  // A zero would read as a real figure, so during the failure the card must not be there at all.
  await expect(page.getByTestId('card-stat-total-users')).toHaveCount(0)
  answerAgain()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(page.getByTestId('card-stat-total-users')).toContainText(String(platform.world.users.size))
  await expect(page.getByTestId('card-stat-pending-transactions')).toContainText('Action required')
})

test('a daily reward reaches the balance once, and the next one is offered on the next day', async ({
  page,
  platform,
  signIn,
}) => {
  // Read from the ledger at each call, so before keeps the old value while a later call sees the
  // new one. The ledger counts in hundredths: the 1.50 coins shown on the page are 150 here.
  const coins = () => platform.ledger.balanceOf('u-101', 'coins')
  const before = coins()
  await signIn()
  await page.goto('/daily-rewards')
  const claim = page.getByTestId('button-claim-daily')
  await expect(claim).toBeEnabled()
  // The delay keeps the first claim under way while the second press of the double click arrives.
  // Without it the claim might be over before the button is tested.
  platform.fail('/api/daily-rewards/claim', { delay: 200 })
  // Planted after the button is enabled, so the first reading of the status is not slowed. For 1.5
  // seconds after the claim the page lacks the new status, and must already show a disabled button
  // and day 4 as claimed; later the button goes away.
  const readAgain = platform.fail('/api/daily-rewards/status', { delay: 1500 })
  await claim.dblclick()
  await expect(page.getByText('You received 1.50 project coins')).toBeVisible()
  await expect(claim).toBeDisabled()
  await expect(page.getByTestId('tile-day-4')).toHaveAttribute('data-state', 'claimed')
  await expect(claim).toHaveCount(0)
  expect(platform.requests.of('POST', '/api/daily-rewards/claim')).toHaveLength(1)
  expect(coins()).toBe(before + 150)
  readAgain()

  platform.world.clock.advance(DAY)
  // Moving the platform's clock tells the open page nothing. The focus event stands for the player
  // coming back to the window, upon which day 5 has to appear without a reload.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await expect(page.getByText('Day 5 reward: 2.00 project coins')).toBeVisible()
})

test('a status that could not be read offers no reward', async ({ page, platform, signIn }) => {
  const answerAgain = platform.fail('/api/free/rewards', { status: 500, body: { error: 'The rewards are resting.' } })
  await signIn()
  await page.goto('/free')
  await expect(page.getByText('The rewards are resting.')).toBeVisible()
  await expect(page.getByTestId('button-claim-bonus')).toHaveCount(0)
  answerAgain()
  await page.getByRole('button', { name: 'Try again' }).click()
  await page.getByTestId('tab-ads').click()
  await page.getByTestId('button-watch-ad').click()
  await expect(page.getByText('You earned 0.10 coins - Ref: RW-')).toBeVisible()
  await expect(page.getByText('3/10').first()).toBeVisible()
  // The third ad of ten was watched, matching the 3/10 above. The comparison is exact, so an
  // additional field in the body would fail it.
  expect(platform.requests.last('POST', '/api/free/watch-ad')?.body).toEqual({ adId: 'ad-3', source: 'free_rewards_page' })
  await expect(page.getByTestId('card-last-reference')).toContainText('RW-')
})

test('a referral link carries the whole code, and whoever follows it counts', async ({ page, browser, platform }) => {
  const player = platform.world.users.get('u-101')
  // These characters have a meaning in an address: unescaped, & would end the parameter, # would
  // begin the fragment and + could be read as a blank. With no account id, the username serves as
  // the code.
  if (player) Object.assign(player, { username: 'salt&pepper#1+1', accountId: null })
  const token = platform.world.sessions.start('u-101')
  await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  await page.goto('/free')
  await page.getByTestId('tab-referral').click()
  const link = await page.getByLabel('Referral Link', { exact: true }).inputValue()

  // A new context holds no token, so the link is opened by someone who is not signed in.
  const visitor = await (await browser.newContext({ baseURL: platform.url })).newPage()
  await visitor.goto(link)
  // Whoever reads the terms first goes on in their tab.
  const opened = visitor.waitForEvent('popup')
  // The wait for the new tab is started before this press, since a tab opened earlier than the
  // wait could be missed. The code then has to survive the way from the terms back to the
  // registration.
  await visitor.getByRole('link', { name: 'Terms & Conditions' }).click()
  const friend = await opened
  await friend.getByRole('button', { name: 'Back to Login' }).click()
  await friend.getByTestId('checkbox-terms').check()
  await friend.getByTestId('button-one-click-register').click()
  await expect
    .poll(() => platform.requests.last('POST', '/api/auth/one-click-register')?.body)
    .toEqual({
      referralCode: 'salt&pepper#1+1',
    })
  // Opened after the poll has seen the registration request, so that the new friend can be
  // counted.
  await page.goto('/referral')
  await expect(page.getByTestId('row-milestone-5')).toHaveAttribute('data-state', 'reached')
})
