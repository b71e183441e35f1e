import type { Page } from '@playwright/test'
import { challengeSettingsOf } from '../platform/challenges/challenge-settings'
import { challengesOf } from '../platform/challenges/challenges'
import { coinsOf } from '../platform/wallet/coins'
import { connected, expect, pressAsItAppears, test } from './fixtures'

const toast = (page: Page, text: string) => page.getByText(text, { exact: true }).first()

const dialog = (page: Page, name: string) => page.getByRole('dialog', { name })

test('who has too few coins converts in the popup and creates the same challenge with one more press', async ({
  page,
  platform,
  signIn,
}) => {
  platform.challenges.keepStrangersAway()
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  const form = dialog(page, 'Create Challenge')
  const create = form.getByRole('button', { name: /^Create Challenge/ })
  await page.getByTestId('button-game-domino').click()
  await page.getByTestId('input-stake-amount').fill('٣٠٠')
  await page.getByTestId('button-players-4').click()
  await expect(form).toContainText('You need 40.00 more.')
  // The second half of the double press must not press anything in the popup.
  await create.dblclick()

  const conversion = dialog(page, 'Quick Project Currency Conversion')
  await expect(conversion).toContainText('Required for challenge: 40.00')
  const convert = page.getByTestId('button-popup-quick-convert')
  const dollars = page.getByTestId('input-popup-convert-amount')
  await expect(dollars).toHaveValue('4.09')
  for (const [typed, passes] of [
    ['0.99', false],
    ['248.51', false],
    ['5', true],
  ] as const) {
    await dollars.fill(typed)
    await expect(convert).toBeEnabled({ enabled: passes })
  }
  // What the purse holds afterwards can't be read: the same coins are not sold a second time.
  platform.fail('/api/project-currency/wallet', { status: 429, times: 2 })
  await convert.dblclick()
  await expect(toast(page, 'Converted successfully')).toBeVisible()
  await expect(conversion).toHaveCount(0)
  expect(platform.requests.of('POST', '/api/project-currency/convert').map(({ body }) => body)).toEqual([{ amount: '5' }])
  const asked = () => platform.requests.of('POST', '/api/challenges').map(({ body }) => body)
  expect(asked()).toHaveLength(1)

  await expect(create).toHaveText('Create Challenge 300.00 QDC')
  await create.dblclick()
  await expect(toast(page, 'Challenge created successfully')).toBeVisible()
  expect(asked().slice(1)).toEqual([
    {
      gameType: 'domino',
      betAmount: 300,
      currencyType: 'project',
      opponentType: 'random',
      visibility: 'public',
      requiredPlayers: 4,
      dominoTargetScore: 101,
    },
  ])
  expect([platform.ledger.balanceOf('u-101'), platform.ledger.balanceOf('u-101', 'coins')]).toEqual([24_350, 900])

  await page.getByTestId('button-create-challenge').click()
  await expect(page.getByTestId('input-stake-amount')).toHaveValue('')
  await expect(form.getByRole('button', { name: 'Project' })).toHaveAttribute('aria-pressed', 'true')
})

test('beside a stake that is too high, the form sells the missing coins and no more', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  const form = dialog(page, 'Create Challenge')
  const [stake, dollars] = [page.getByTestId('input-stake-amount'), form.getByLabel('Conversion Amount (USD)')]
  await page.getByTestId('button-game-chess').click()
  // The game takes no such stake, and coins can't be changed back.
  await stake.fill('1001')
  await expect(form).toContainText('1001.00')
  await expect(dollars).toHaveCount(0)
  await stake.fill('300')
  await expect(dollars).toHaveValue('4.09')
  // A sum for that stake is none for the next one.
  await dollars.fill('50')
  await stake.fill('360')
  await form.getByRole('button', { name: 'Quick Convert $10.21' }).click()
  await expect(toast(page, 'Converted successfully')).toBeVisible()
  await expect(dollars).toHaveCount(0)
  expect(platform.requests.of('POST', '/api/project-currency/convert').map(({ body }) => body)).toEqual([{ amount: '10.21' }])
})

for (const [answer, seconds, told] of [
  ['a quick', 0, 'Converted successfully'],
  ['a late', 16, 'No answer came.'],
] as const) {
  test(`missing coins are bought once, though the purse stays silent after ${answer} answer`, async ({ page, platform, signIn }) => {
    await page.clock.install()
    await signIn()
    await page.goto('/challenges')
    await page.getByTestId('button-create-challenge').click()
    await page.getByTestId('input-stake-amount').fill('300')
    const convert = dialog(page, 'Create Challenge').getByRole('button', { name: 'Quick Convert' })
    await expect(convert).toBeVisible()
    await page.route('**/api/project-currency/wallet', () => undefined)
    let letThrough = () => {}
    const isTime = new Promise<void>((resolve) => (letThrough = resolve))
    await page.route('**/api/project-currency/convert', async (route) => {
      const response = await route.fetch()
      await isTime
      await route.fulfill({ response })
    })
    const answered = page.waitForResponse('**/api/project-currency/convert')
    await convert.click()
    await expect.poll(() => platform.requests.of('POST', '/api/project-currency/convert').length).toBe(1)
    await page.clock.runFor(seconds * 1000)
    letThrough()
    await answered
    await page.clock.runFor(8000)
    await expect(page.getByText(told)).toBeVisible()
    await expect(convert).toHaveCount(0)
  })
}

test('while challenges come and go, "Join" joins the one under the finger', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  // Nobody may have many at once.
  const strangers = [201, 202, 203, 204, 205, 206, 207, 208].map((number) => `u-${number}`)
  const offer = (player: string) => platform.challenges.start({ players: [player], seats: 2, stake: 1, currency: 'usd' })
  const [wanted, taken] = [offer('yasmine_farouk'), offer('yasmine_farouk')]
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  const join = page.getByTestId(`button-join-${wanted}`)
  await join.scrollIntoViewIfNeeded()
  const { x, y, width, height } = (await join.boundingBox())!
  await connected(platform)
  const all = page.getByTestId(/^button-join-/)
  const count = await all.count()
  const arrivals = setInterval(() => strangers.splice(0, 1).forEach(offer), 300)
  challengesOf(platform.world).join('u-213', taken)
  await expect.poll(() => all.count()).toBeGreaterThan(count + 3)
  await expect(page.locator('[inert]', { has: page.getByTestId(`card-challenge-${taken}`) })).toBeVisible()
  await page.mouse.click(x + width / 2, y + height / 2)
  await expect(page).toHaveURL(`/challenge/${wanted}/play`)
  clearInterval(arrivals)
})

test('nothing moves in a list that is looked at; a new match takes the place of one that has long left, and is joined only once it was read', async ({
  page,
  platform,
  signIn,
}) => {
  platform.challenges.keepStrangersAway()
  const offer = (player = 'yasmine_farouk') => platform.challenges.start({ players: [player], seats: 2, stake: 1, currency: 'usd' })
  const offers = [offer(), offer()]
  await page.clock.install()
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  const placeOf = async (id: string) => (await page.getByTestId(`button-join-${id}`).boundingBox())!
  await page.getByTestId(`button-join-${offers[1]}`).scrollIntoViewIfNeeded()
  const tops = await Promise.all(offers.map(async (id) => (await placeOf(id)).y))
  const [first, second] = tops[0]! < tops[1]! ? offers : offers.toReversed()
  const { x, y, width, height } = await placeOf(first!)
  const below = await placeOf(second!)
  await connected(platform)
  challengesOf(platform.world).join('u-213', first!)
  await expect(page.locator('[inert]', { has: page.getByTestId(`card-challenge-${first}`) })).toBeVisible()
  // Also after more than a minute.
  for (let looks = 0; looks < 6; looks += 1) await page.clock.fastForward(15_000)
  await expect(page.locator('[inert]', { has: page.getByTestId(`card-challenge-${first}`) })).toBeVisible()

  const fresh = offer('u-201')
  // Half a second after it has come.
  await page.evaluate(
    (id) =>
      new Promise<void>((rests) => {
        const look = () => {
          const button = document.querySelector(`[data-testid="button-join-${id}"]`)
          if (!button) return requestAnimationFrame(look)
          for (const rest of button.getAnimations()) {
            rest.pause()
            rest.currentTime = 500
          }
          return rests()
        }
        look()
      }),
    fresh,
  )
  expect((await placeOf(fresh)).y).toBeCloseTo(y, -1)
  expect(await placeOf(second!)).toEqual(below)
  await page.mouse.click(x + width / 2, y + height / 2)
  await page.getByTestId(`button-join-${fresh}`).evaluate((button) => button.getAnimations().forEach((rest) => rest.finish()))
  expect(platform.requests.of('POST', `/api/challenges/${fresh}/join`)).toEqual([])
  await page.mouse.click(x + width / 2, y + height / 2)
  await expect(page).toHaveURL(`/challenge/${fresh}/play`)
})

test('one browser stakes, another joins, and both stakes are held', async ({ page, browser, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-chess').click()
  await page.getByRole('button', { name: 'USD', exact: true }).click()
  await page.getByTestId('input-stake-amount').fill('12.50')
  await page.getByTestId('button-chess-system-blitz_3_2').click()
  await dialog(page, 'Create Challenge')
    .getByRole('button', { name: /^Create Challenge/ })
    .click()
  await expect(toast(page, 'Challenge created successfully')).toBeVisible()
  const made = [...challengesOf(platform.world).all.values()].at(-1)
  await expect(page.getByTestId(`card-my-challenge-${made?.id}`)).toContainText('Waiting for opponent...')

  const other = await (await browser.newContext({ baseURL: platform.url })).newPage()
  const token = platform.world.sessions.start('u-102')
  await other.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
  await other.goto('/challenges')
  await other.getByTestId('tab-available').click()
  const offer = other.getByTestId(`card-challenge-${made?.id}`)
  // Two stakes without the commission of 5 %, and 70 % of that.
  await expect(offer).toContainText('Win $23.75 incl. stake, $16.63 if the opponent resigns, or lose $12.50')
  await expect(offer).toContainText('Blitz 3+2')
  await expect(other.getByTestId(`button-join-${made?.id}`)).toHaveText('Join $12.50')
  await other.getByTestId(`button-join-${made?.id}`).dblclick()
  await expect(other).toHaveURL(new RegExp(`/challenge/${made?.id}/play$`))
  expect(platform.requests.of('POST', `/api/challenges/${made?.id}/join`)).toHaveLength(1)
  expect([platform.ledger.balanceOf('u-101'), platform.ledger.balanceOf('u-102')]).toEqual([23_600, 4870])
  expect(platform.ledger.heldFor(made?.id ?? '')).toBe(2500)
})

test('an invitation is marked before it is opened, and a waiting table can be cancelled', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  const challenges = challengesOf(platform.world)
  const terms = {
    gameType: 'languageduel',
    visibility: 'private',
    opponentType: 'friend',
    stake: 500,
    account: 'dollars',
  } as const
  const rules = { target: 7, languages: { native: 'ar', target: 'en', mode: 'typed' } } as const
  const invitation = challenges.create('u-102', {
    ...terms,
    rules,
    isFriendly: false,
    timeLimit: 30,
    invited: 'u-101',
    seatCount: 2,
  })
  await signIn()
  await page.goto('/challenges')
  await expect(page.getByTestId('tab-available')).toHaveAccessibleName('Available 2 Pending Invites')
  await page.getByTestId('tab-available').click()
  const row = page.getByTestId(`card-challenge-${invitation.id}`)
  await expect(row).toContainText('Game invite')
  await expect(row).toContainText('From Arabic to English · Typed · Points to win: 7')
  await expect(page.getByText('Game invite', { exact: true })).toHaveCount(2)
  // Both stand above everybody else's.
  await expect(page.getByTestId(/^card-challenge-/).nth(1)).toContainText('Game invite')

  const before = platform.ledger.balanceOf('u-101')
  const own = platform.challenges.start({ game: 'tarneeb', players: ['omar_nasser'], seats: 4, stake: 10, currency: 'usd' })
  await page.goto(`/challenge/${own}/play`)
  await expect(page.getByTestId('waiting-table')).toContainText('$10.00')
  await page.getByTestId(`button-withdraw-${own}`).click()
  const confirm = page.getByTestId('button-confirm-withdraw-challenge')
  await expect(confirm).toHaveText('Confirm Cancellation +$10.00')
  await confirm.click()
  await expect(page).toHaveURL('/challenges')
  expect(platform.ledger.balanceOf('u-101')).toBe(before)
})

test('a dearer invitation in the place of another one is not accepted by the press for that', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  const challenges = challengesOf(platform.world)
  const invite = (dollars: number) =>
    challenges.create('u-102', {
      gameType: 'backgammon',
      visibility: 'private',
      opponentType: 'friend',
      stake: dollars * 100,
      account: 'dollars',
      rules: {},
      isFriendly: false,
      timeLimit: 30,
      invited: 'u-101',
      seatCount: 2,
    }).id
  const cheap = invite(1)
  await signIn()
  await page.goto('/challenges')
  await connected(platform)
  await page.getByTestId('tab-available').click()
  await expect(page.getByTestId(`button-join-${cheap}`)).toBeVisible()
  challenges.withdraw('u-102', cheap)
  const dear = invite(50)
  await pressAsItAppears(page, `[data-testid="button-join-${dear}"]`)
  await page.waitForTimeout(300)
  expect(platform.requests.of('POST', '/api/challenges/*')).toEqual([])
  await page.getByTestId(`button-join-${dear}`).click()
  await expect.poll(() => platform.requests.of('POST', `/api/challenges/${dear}/join`).length).toBe(1)
})

test('the form says who can come, and which way a duel is translated', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-languageduel').click()
  await expect(dialog(page, 'Create Challenge')).toContainText('From Arabic to English')
  const visibility = page.getByTestId('switch-visibility')
  await expect(visibility).toBeDisabled()
  await expect(visibility).toHaveAccessibleDescription(/Only a match with one invited friend or with ZEP9 can be private/)
  await page.getByRole('radio', { name: 'Invite Friend' }).check()
  await visibility.uncheck()
  await page.getByRole('radio', { name: 'Random Opponent' }).check()
  await expect(visibility).toBeChecked()
})

test('a purse that could not be read is no empty one: the server judges, and what is missing is read first', async ({
  page,
  platform,
  signIn,
}) => {
  const repair = platform.fail('/api/project-currency/wallet', { status: 429 })
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-backgammon').click()
  await page.getByTestId('input-stake-amount').fill('300')
  const form = dialog(page, 'Create Challenge')
  await form.getByRole('button', { name: /^Create Challenge/ }).click()
  await expect(toast(page, 'Insufficient project currency balance.')).toBeVisible()
  const conversion = dialog(page, 'Quick Project Currency Conversion')
  const retry = conversion.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  await expect(page.getByTestId('button-popup-quick-convert')).toHaveCount(0)
  repair()
  await retry.click()
  await expect(conversion).toContainText('Required for challenge: 40.00')
  await expect(page.getByTestId('button-popup-quick-convert')).toBeEnabled()
})

test('a refusal for want of money is one in any form, and says what the server said', async ({ page, platform, signIn }) => {
  platform.ledger.move('u-101', -24_650, { type: 'withdrawal', reference: 'w-1' })
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await page.getByTestId('button-game-backgammon').click()
  await page.getByTestId('input-stake-amount').fill('7')
  const form = dialog(page, 'Create Challenge')
  await page.route('**/api/challenges', (route) =>
    route.request().method() === 'POST'
      ? route.fulfill({ status: 500, contentType: 'text/plain', body: 'Insufficient balance for this stake' })
      : route.continue(),
  )
  await form.getByRole('button', { name: /^Create Challenge/ }).click()
  await expect(toast(page, 'Insufficient balance for this stake')).toBeVisible()
  const poor = dialog(page, 'Insufficient Balance')
  await expect(poor).toContainText('Suggested minimum deposit:$5.00')
  await poor.getByRole('button', { name: 'Cancel' }).click()
  // Nothing was staked: the form is still there to be sent again.
  await expect(page.getByTestId('input-stake-amount')).toHaveValue('7')
})

test('missing money leads to a deposit of what is missing', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  await page.getByTestId('button-join-c-open-high').click()
  const poor = dialog(page, 'Insufficient Balance')
  await expect(poor).toContainText('Suggested minimum deposit:$151.50')
  await expect(toast(page, 'Insufficient balance.')).toBeVisible()
  await page.getByTestId('button-open-wallet-deposit').click()
  await expect(page.getByTestId('input-deposit-amount')).toHaveValue('151.50')

  // Coins that were there when the list was read.
  await page.goto('/challenges')
  await page.getByTestId('tab-available').click()
  await expect(page.getByTestId('button-join-c-open-chess-coins')).toBeVisible()
  platform.ledger.move('u-101', -25_000, { type: 'stake', reference: 'x', account: 'coins' })
  await page.getByTestId('button-join-c-open-chess-coins').click()
  await expect(dialog(page, 'Quick Project Currency Conversion')).toContainText('Required for challenge: 30.00')
  await page.getByRole('button', { name: 'Open Deposit Popup' }).click()
  await page.getByTestId('button-open-p2p-market').click()
  await expect(page).toHaveURL(/\/p2p$/)
})

test('a withdrawal costs what was read', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  Object.assign(challengeSettingsOf(platform.world).games.get('domino') ?? {}, {
    withdrawPenaltyPercent: '10',
    surrenderLoserRefundPercent: '25',
  })
  const id = platform.challenges.start({ game: 'domino', players: ['omar_nasser'], stake: 10, currency: 'usd' })
  await signIn()
  await page.goto('/challenges')
  await connected(platform)
  await page.getByTestId('tab-my-challenges').click()
  await page.getByTestId(`button-withdraw-${id}`).click()
  const cancellation = dialog(page, 'Confirm Challenge Cancellation')
  await expect(cancellation).toContainText('Penalty: $1.00 (10%)')
  await expect(cancellation).toContainText('Refund: $9.00 (90%)')

  // Somebody joins, and the page doesn't hear of it: the header has read the list, too.
  await expect(page.getByTestId('link-running-match')).toBeVisible()
  await page.waitForLoadState('networkidle')
  platform.sockets.silent = true
  challengesOf(platform.world).join('u-102', id)
  await cancellation.getByRole('button', { name: 'Confirm Cancellation' }).click()
  await expect(page.getByText('The challenge has changed, and nothing was sent.')).toBeVisible()
  const leaving = dialog(page, 'Confirm Withdrawal — 75% Penalty')
  await expect(leaving).toContainText('Penalty: $7.50 (75%)')
  expect(platform.requests.of('POST', `/api/challenges/${id}/withdraw`)).toEqual([])
  await leaving.getByRole('button', { name: 'Confirm Withdrawal' }).click()
  await expect(toast(page, 'Challenge withdrawn')).toBeVisible()
  await expect(page.getByTestId(`card-my-challenge-${id}`)).toContainText('Loss')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850 - 750)
})

test('a challenge whose answer is lost is shown, not staked twice', async ({ page, platform, signIn }) => {
  platform.challenges.keepStrangersAway()
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  const create = dialog(page, 'Create Challenge').getByRole('button', { name: /^Create Challenge/ })
  await create.click()
  await expect(toast(page, 'Please fill all required fields')).toBeVisible()
  await page.getByTestId('button-game-backgammon').click()
  await page.getByTestId('input-stake-amount').fill('7')
  platform.fail('/api/challenges', { method: 'POST', drop: true })
  const id = platform.challenges.start({ game: 'backgammon', players: ['omar_nasser'], stake: 7 })
  await create.click()
  await expect(toast(page, 'No answer came. Look at your challenges before you try again.')).toBeVisible()
  await expect(page.getByTestId(`card-my-challenge-${id}`)).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('coins only: a figure in dollars is not read as coins', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  const form = dialog(page, 'Create Challenge')
  await page.getByTestId('button-game-chess').click()
  await form.getByRole('button', { name: 'USD' }).click()
  await page.getByTestId('input-stake-amount').fill('20')
  coinsOf(platform.world).isOnlyForPlay = true
  await form.getByRole('button', { name: /^Create Challenge/ }).click()
  await expect(toast(page, 'Real-money gameplay is disabled.')).toBeVisible()
  await expect(page.getByTestId('input-stake-amount')).toHaveValue('')
  await expect(page.getByRole('dialog')).toHaveCount(1)
  await expect(form).toContainText('Current platform policy requires project currency')
})

test('a session that ends over the form leads to the sign-in page', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await expect(page.getByTestId('input-stake-amount')).toBeVisible()
  platform.world.sessions.endAll('u-101')
  await page.clock.runFor(30_000)
  await expect(page).toHaveURL(/\/$/)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('search, games and follows', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  const live = page.locator('[data-testid^=card-live-challenge-]')
  await expect(live).toHaveCount(7)
  await page.getByTestId('button-open-filter').click()
  await page.getByTestId('button-filter-chess').click()
  await page.getByTestId('button-filter-domino').click()
  await page.getByRole('button', { name: 'Confirm (2)' }).click()
  await expect(live).toHaveCount(3)
  await page.getByTestId('input-search-challenges').fill(' DIEGO')
  await expect(live).toHaveCount(1)
  await page.getByTestId('button-clear-search').click()
  await page.getByTestId('button-clear-all-filters').click()
  await expect(live).toHaveCount(7)

  const follow = page.getByTestId('button-follow-p1-c-watch')
  await expect(follow).toHaveAttribute('aria-pressed', 'false')
  await follow.click()
  await expect(follow).toHaveAttribute('aria-pressed', 'true')
  await follow.click()
  await expect(follow).toHaveAttribute('aria-pressed', 'false')
  expect(platform.requests.of('DELETE', '/api/challenger-follows/u-202')).toHaveLength(1)
})

test('each press buys a gift, and what is left stands beside the prices', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/challenges')
  await page.getByTestId('button-gift-shop').click()
  await expect(page.getByTestId('text-coins-left')).toContainText('260.00')
  await page.getByTestId('button-buy-rose').dblclick()
  await expect(page.getByTestId('text-coins-left')).toContainText('258.00')
  await page.getByRole('tab', { name: 'My Inventory' }).click()
  await expect(page.getByTestId('card-inventory-rose')).toContainText('x6')
  expect(platform.ledger.balanceOf('u-101', 'coins')).toBe(25_800)
})

test('a visitor looks around and signs in to play', async ({ page, platform }) => {
  await page.goto('/challenges')
  await expect(page.getByTestId('card-live-challenge-c-watch')).toBeVisible()
  await page.getByTestId('tab-available').click()
  await page.getByTestId('button-join-c-open-chess').click()
  const refusal = page.getByRole('alert').filter({ hasText: 'Please sign in.' })
  await refusal.getByTestId('button-toast-sign-in').click()
  await expect(page).toHaveURL(/\/$/)
  expect(platform.requests.of('GET', '/api/project-currency/wallet')).toEqual([])
  await page.goto('/challenges')
  await page.getByTestId('button-create-challenge').click()
  await expect(page).toHaveURL(/\/$/)
})

test.describe('on a phone', () => {
  test.use({ hasTouch: true, viewport: { width: 390, height: 640 } })

  test('a double tap on "Withdraw" asks, and confirms nothing', async ({ page, platform, signIn }) => {
    await signIn()
    await page.goto('/challenges')
    await page.getByTestId('tab-my-challenges').click()
    const withdraw = page.getByTestId('button-withdraw-c-play')
    const confirm = page.getByRole('dialog').getByRole('button', { name: 'Confirm Withdrawal' })
    const middle = async (button: typeof confirm) => {
      const { x, y, width, height } = (await button.boundingBox())!
      return { x: x + width / 2, y: y + height / 2 }
    }
    await withdraw.click()
    await expect(confirm).toBeInViewport({ ratio: 1 })
    await page.waitForTimeout(300)
    const from = await middle(confirm)
    await page.goBack()
    await expect(confirm).toHaveCount(0)
    await withdraw.click({ trial: true })
    // The dialog stands at the lower edge: now its button comes to lie over the one that opens it.
    const { x, y } = await middle(withdraw)
    await page.setViewportSize({ width: 390, height: Math.round(640 + y - from.y) })
    await page.touchscreen.tap(x, y)
    await page.touchscreen.tap(x, y)
    await expect(confirm).toBeVisible()
    expect(platform.requests.of('POST', '/api/challenges/c-play/withdraw')).toEqual([])
    await confirm.click()
    await expect.poll(() => platform.requests.of('POST', '/api/challenges/c-play/withdraw').length).toBe(1)
  })
})
