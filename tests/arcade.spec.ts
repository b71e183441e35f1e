import type { Page } from '@playwright/test'
import { connected, expect, test } from './fixtures'

const gameOf = (page: Page) => page.frameLocator('main iframe')
const press = (page: Page, call: string) => gameOf(page).getByRole('button', { name: call, exact: true }).click()
const newest = (page: Page) => gameOf(page).getByRole('listitem').first()
const answerBet = (page: Page, answer: string) => page.getByRole('alertdialog').getByRole('button', { name: answer }).click()

async function open(page: Page, slug = 'kit-workshop') {
  await page.goto(`/play/${slug}`)
  await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $248.50')
}

for (const [slug, ownStorage] of [
  ['kit-workshop', false],
  ['kit-workshop-abroad', true],
] as const) {
  test(`${slug} takes a bet, pays a win and ends, and is kept from the page's storage`, async ({ page, platform, signIn }) => {
    await signIn()
    await open(page, slug)
    const balance = page.getByRole('main').getByText('Balance: ').first()
    await press(page, 'debit')
    await answerBet(page, 'Bet $10.00')
    await expect(balance).toHaveText('Balance: $238.50')
    await gameOf(page).getByLabel('Amount').fill('25')
    await press(page, 'credit')
    await expect(balance).toHaveText('Balance: $263.50')
    await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $263.50')
    await press(page, 'read the page’s storage')
    await expect(newest(page)).toHaveText('storage "SecurityError"')
    const game = page.frames()[1]
    const reads = game
      ?.evaluate(() => localStorage.length)
      .then(
        () => true,
        () => false,
      )
    expect(await reads).toBe(ownStorage)

    await press(page, 'endSession')
    await expect(page.getByRole('heading', { name: 'Game Over' })).toBeVisible()
    expect(platform.ledger.balanceOf('u-101')).toBe(26_350)
    expect(
      platform.ledger
        .movementsOf('u-101')
        .slice(0, 2)
        .map(({ type, cents }) => [type, cents]),
    ).toEqual([
      ['win', 2500],
      ['stake', -1000],
    ])
    const { body } = platform.requests.last('POST', '/api/external-games/session/end') ?? {}
    expect(body).toMatchObject({ result: 'win', score: 1500, winAmount: '25', metadata: { level: 5 } })
    const starts = platform.requests.of('POST', `/api/external-games/${slug}/start`)
    expect(starts).toHaveLength(1)
    await page.getByRole('button', { name: 'Play Again' }).click()
    await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $263.50')
    expect(platform.requests.of('POST', `/api/external-games/${slug}/start`)).toHaveLength(2)
  })
}

test('a free game opens at the first press, and counts for the day', async ({ page, platform, signIn }) => {
  await signIn()
  platform.fail('/api/external-games', { method: 'GET', delay: 1500, times: 1 })
  await page.goto('/free')
  await page.getByTestId('tab-games').click()
  await expect(page.getByText('0/3')).toBeVisible()
  await page.getByTestId(/^button-play-free-/).first().click()
  await expect(page).toHaveURL(/\/play\//)
  await expect(page.locator('iframe').first()).toBeVisible()
  await page.goto('/free')
  await page.getByTestId('tab-games').click()
  await expect(page.getByText('1/3')).toBeVisible()
})

test('a game that is slow to open shows it, and stays away from whoever has gone on', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/games')
  const play = page.getByTestId(/^external-game-/).first().getByRole('button', { name: 'Play Now' })
  await expect(play).toBeVisible()
  platform.fail('/api/challenges/my', { delay: 5000 })
  await play.click()
  await expect(play).toHaveAttribute('aria-busy', 'true')
  await page.getByTestId('button-header-wallet').click()
  await expect(page).toHaveURL('/wallet')
  await page.waitForTimeout(2000)
  await expect(page).toHaveURL('/wallet')
})

test('a game is told why money did not move', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  for (const [amount, reason] of [
    ['0.005', 'not valid'],
    ['0', 'not valid'],
    ['-5', 'not valid'],
    ['many', 'not valid'],
  ]) {
    await gameOf(page)
      .getByLabel('Amount')
      .fill(amount ?? '')
    await press(page, 'debit')
    await expect(newest(page)).toContainText('"success":false')
    await expect(newest(page)).toContainText(reason ?? '')
    await press(page, 'isReady')
  }
  expect(platform.requests.of('POST', '/api/external-games/session/debit')).toHaveLength(0)
  // Whether it can be paid is the server's to say.
  await gameOf(page).getByLabel('Amount').fill('300')
  await press(page, 'debit')
  await answerBet(page, 'Bet $300.00')
  await expect(page.getByRole('main').getByRole('alert')).toHaveText('Bet $300.00Your balance is too low.')
  await expect(newest(page)).toContainText('"success":false')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
  await expect(page.getByRole('main').getByText('Balance: ')).toHaveText('Balance: $248.50')
})

test('a yes to a bet that was refused opens no purse', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  platform.fail('/api/external-games/session/debit', { status: 400, body: { error: 'No bets now.' }, times: 1 })
  await gameOf(page).getByLabel('Amount').fill('200')
  await press(page, 'debit')
  await answerBet(page, 'Bet $200.00')
  await expect(page.getByRole('main').getByRole('alert')).toHaveText('Bet $200.00No bets now.')
  await gameOf(page).getByLabel('Amount').fill('45')
  await press(page, 'debit')
  await answerBet(page, 'Bet $45.00')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$45.00')
  await expect(page.getByRole('main').getByRole('alert')).toHaveCount(0)
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850 - 4500)
})

test('a game that is opened again elsewhere ends here, and a win that comes late is told', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  await press(page, 'debit')
  await answerBet(page, 'Bet $10.00')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$10.00')
  const other = await page.context().newPage()
  await other.goto('/play/kit-workshop')
  await expect(gameOf(other).getByRole('status')).toHaveText('omar_nasser has $238.50')
  await expect(page.getByText('It has ended here, and its open bets are lost.')).toBeVisible()
  await page.frames()[1]?.evaluate(() => Reflect.get(window, 'JEBO').credit(30))
  await expect(page.getByRole('main').getByRole('alert')).toContainText('Wins of $30.00 have not been confirmed.')

  // Nobody tells a second device: there the server's refusal does.
  const { userId } = platform.accounts.player
  const headers = { Authorization: `Bearer ${platform.world.sessions.start(userId)}` }
  await page.request.post('/api/external-games/kit-workshop/start', { headers, data: {} })
  await other.close()
  await page.getByRole('button', { name: 'Play Again' }).click()
  await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $238.50')
  await page.request.post('/api/external-games/kit-workshop/start', { headers, data: {} })
  await press(page, 'debit')
  await answerBet(page, 'Bet $10.00')
  await expect(page.getByText('It has ended here, and its open bets are lost.')).toBeVisible()
  expect(platform.ledger.balanceOf('u-101')).toBe(23_850)

  // Games pay and close in one breath.
  await page.frames()[1]?.evaluate(() => {
    const kit = Reflect.get(window, 'JEBO')
    kit.credit(30)
    kit.close()
  })
  await expect(page).toHaveURL('/games')
  await expect(page.getByText('Wins of $30.00 have not been confirmed.')).toBeVisible()
})

test('a game follows the balance, and names what it has cost and paid, after a reload too', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  await connected(platform)
  await press(page, 'debit')
  await answerBet(page, 'Bet $10.00')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$10.00')
  platform.ledger.move('u-101', 2500, { type: 'deposit', reference: 'D-1' })
  await expect(page.getByRole('main').getByText('Balance: ')).toHaveText('Balance: $263.50')
  await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $263.50')

  page.on('dialog', (dialog) => void dialog.accept())
  await page.reload()
  await expect(page.getByTestId('sum-of-bets')).toContainText('$10.00')
  await press(page, 'debit')
  await answerBet(page, 'Bet $10.00')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$20.00')
  await gameOf(page).getByLabel('Amount').fill('25')
  await press(page, 'credit')
  await expect(page.getByRole('main').getByText('Balance: ')).toHaveText('Balance: $278.50')
  await page.getByRole('main').getByRole('button', { name: 'Back', exact: true }).click()
  await expect(page.getByRole('alertdialog')).toContainText('Bet so far: $20.00Won: $25.00')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }).click()
  await page.goto('/wallet')
  await expect(page.getByTestId(/^row-transaction-/).first()).toContainText('Kit Workshop')
})

test('a win can overtake a bet, and each answer finds its call', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  await press(page, 'debit')
  await answerBet(page, 'Bet $10.00')
  await expect(newest(page)).toContainText('238.50')
  platform.fail('/api/external-games/session/debit', { delay: 800 })
  await press(page, 'debit')
  await press(page, 'credit')
  const entries = gameOf(page).getByRole('listitem')
  await expect(entries.filter({ hasText: 'success' })).toHaveText([
    'debit {"success":true,"newBalance":"238.50"}',
    'credit {"success":true,"newBalance":"248.50"}',
    'debit {"success":true,"newBalance":"238.50"}',
  ])
  await expect(page.getByRole('main').getByText('Balance: ')).toHaveText('Balance: $238.50')
})

test('a game can show neither the console nor the client in its place', async ({ page, platform, signIn, signInStaff }) => {
  await signIn()
  await signInStaff()
  await open(page, 'kit-workshop-abroad')
  for (const path of ['/admin/transactions', '/index.html']) {
    const answer = page.waitForResponse(platform.url + path)
    await page.locator('main iframe').evaluate((frame, address) => frame.setAttribute('src', address), platform.url + path)
    await answer
    await expect.poll(() => page.frames()[1]?.url()).toBe('chrome-error://chromewebdata/')
  }
})

test('a game signs nobody out: the browser keeps the cookie to itself', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page, 'kit-workshop-abroad')
  await page.frames()[1]?.evaluate(
    (address) => fetch(address, { method: 'POST', mode: 'no-cors', credentials: 'include' }),
    `${platform.url}/api/auth/logout`,
  )
  expect(platform.requests.of('POST', '/api/auth/logout')).toHaveLength(1)
  expect((await page.request.get('/api/auth/me')).status()).toBe(200)
})

test('presses that are meant for the game never bet, and a refused game leaves the way out free', async ({
  page,
  platform,
  signIn,
}) => {
  const question = page.getByRole('alertdialog')
  await signIn()
  await open(page)
  await page.getByRole('button', { name: 'Fullscreen' }).click()
  await expect(page.getByRole('button', { name: 'Exit Fullscreen' })).toBeVisible()
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
  // Some devices take their time to leave it.
  await page.evaluate(() => {
    const leave = document.exitFullscreen.bind(document)
    document.exitFullscreen = () => {
      document.body.dataset.leaves = 'fullscreen'
      return new Promise((done) => setTimeout(() => done(leave()), 1000))
    }
  })
  await page.frames()[1]?.evaluate(() => {
    const bet = () => Reflect.get(window, 'JEBO').debit(240, 'game_bet', bet)
    bet()
  })
  // The game's call takes real time.
  await expect(page.locator('body[data-leaves]')).toBeAttached()
  await page.clock.runFor(900)
  await expect(question).toHaveCount(0)
  await page.clock.runFor(200)
  const agree = question.getByRole('button', { name: 'Bet $240.00' })
  await expect(agree).toBeVisible()
  const { x, y, width, height } = (await agree.boundingBox())!
  for (const beat of [400, 400, 650, 900, 1400]) {
    await page.clock.runFor(beat)
    await page.mouse.click(x + width / 2, y + height / 2)
  }
  await expect(question).toBeVisible()

  await page.clock.runFor(1600)
  await answerBet(page, 'Cancel')
  await page.clock.runFor(1000)
  await expect(question).toHaveCount(0)
  await page.getByRole('main').getByRole('button', { name: 'Back', exact: true }).click()
  await page.clock.runFor(6000)
  await expect(question).toContainText('Exit game?')
  await question.getByRole('button', { name: 'Confirm' }).click()
  await page.clock.runFor(1000)
  await expect(page).toHaveURL('/games')
  expect(platform.requests.of('POST', '/api/external-games/session/debit')).toHaveLength(0)
})

test('a game bets no more at a time than its player has agreed to', async ({ page, platform, signIn }) => {
  const question = page.getByRole('alertdialog')
  const bet = async (amount: string) => {
    await gameOf(page).getByLabel('Amount').fill(amount)
    await press(page, 'debit')
  }
  await signIn()
  await open(page)
  await page.clock.install()
  await bet('200')
  await expect(question).toContainText('Bet $200.00 in "Kit Workshop"?')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850)
  await answerBet(page, 'Cancel')
  await expect(newest(page)).toContainText('declined')
  // Until then it may not ask again.
  await page.clock.fastForward(5000)
  await bet('5')
  await answerBet(page, 'Bet $5.00')
  await expect(newest(page)).toContainText('243.50')
  await bet('4')
  await expect(newest(page)).toContainText('239.50')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$9.00')
  await bet('5.01')
  await expect(question).toContainText('Bet $5.01')
  expect(platform.requests.of('POST', '/api/external-games/session/debit')).toHaveLength(2)
  await answerBet(page, 'Cancel')
  await page.clock.fastForward(5000)

  // One yes is good for ten such bets, however fast they come.
  await gameOf(page).getByLabel('Amount').fill('5')
  for (let round = 0; round < 9; round++) await press(page, 'debit')
  await expect(question).toContainText('Bet $5.00')
  await expect(page.getByTestId('sum-of-bets')).toContainText('$49.00')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_850 - 4900)
})

test('a bet whose answer was lost is told, and the next one asks again', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  await gameOf(page).getByLabel('Amount').fill('5')
  await page.route(
    '**/session/debit',
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await press(page, 'debit')
  await answerBet(page, 'Bet $5.00')
  await expect(page.getByText('No answer came to the last bet.')).toBeVisible()
  await expect(page.getByRole('main').getByText('Balance: ')).toHaveText('Balance: $243.50')
  await press(page, 'debit')
  await answerBet(page, 'Cancel')
  expect(platform.ledger.balanceOf('u-101')).toBe(24_350)
})

test('only the game in the frame is heard, in either form', async ({ page, platform, signIn }) => {
  await signIn()
  await open(page)
  const message = { source: 'jebo-game-sdk', type: 'debit', payload: { amount: 5 }, id: 1 }
  await page.evaluate((request) => {
    window.postMessage(request, '*')
    window.postMessage(JSON.stringify(request), '*')
    document.body.append(Object.assign(document.createElement('iframe'), { src: '/hosted-games/workshop/', id: 'stranger' }))
  }, message)
  const stranger = page.frameLocator('#stranger')
  await stranger.getByRole('button', { name: 'debit', exact: true }).click()
  const answer = page.frames()[1]?.evaluate(
    async (request) => {
      const answers: unknown[] = []
      addEventListener('message', ({ data }) => answers.push(data))
      // The kit asks again only where its start was lost.
      parent.postMessage(JSON.stringify({ ...request, type: 'game_ping' }), '*')
      parent.postMessage(request, '*')
      while (answers.length < 2) await new Promise((resolve) => setTimeout(resolve, 20))
      return answers
    },
    { ...message, id: 'mine' },
  )
  await answerBet(page, 'Bet $5.00')
  expect(await answer).toEqual([
    { source: 'jebo-platform', id: 'mine', success: true, newBalance: '243.50' },
    { source: 'jebo-platform', event: 'balanceUpdate', balance: '243.50' },
  ])
  expect(platform.requests.of('POST', '/api/external-games/session/debit')).toHaveLength(1)
  await expect(stranger.getByRole('status')).toHaveText('Waiting for the platform …')
})

test('a game keeps data, and leaves with or without a question', async ({ page, signIn }) => {
  await signIn()
  await open(page)
  await press(page, 'getData')
  await expect(newest(page)).toHaveText('getData {"success":true,"value":null}')
  await press(page, 'setData')
  await expect(newest(page)).toHaveText('setData {"success":true}')
  expect(await page.evaluate(() => localStorage.getItem('jebo_game_eg-1_u-101_amount'))).toBe('"10"')
  await page.reload()
  await press(page, 'getData')
  await expect(newest(page)).toHaveText('getData {"success":true,"value":"10"}')
  // Not so much that a sign-in has no room.
  const keep = (length: number) =>
    page.frames()[1]?.evaluate(
      (value) => new Promise((answer) => Reflect.get(window, 'JEBO').setData(String(value.length), value, answer)),
      'x'.repeat(length),
    )
  expect([await keep(600_000), await keep(600_001)]).toEqual([{ success: true }, { success: false, error: 'Storage error' }])

  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(newest(page)).toHaveText('resume {}')

  await page.getByRole('button', { name: 'Fullscreen' }).click()
  await expect(page.getByRole('button', { name: 'Exit Fullscreen' })).toBeVisible()
  await press(page, 'showToast (error)')
  await expect(page.locator(':fullscreen').getByRole('alert')).toContainText(/Kit Workshop.*Something went wrong in the game/s)
  await page.getByRole('main').getByRole('button', { name: 'Back', exact: true }).click()
  await expect(page.getByRole('alertdialog')).toContainText('Exit game? Progress may be lost.')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await press(page, 'close')
  await expect(page).toHaveURL('/games')
})

test('the small games lead back to the list of games', async ({ page, signIn }) => {
  await signIn()
  for (const game of ['memory', 'puzzle', 'new-game']) {
    await page.goto(`/games/${game}.html`)
    await page.getByRole('link', { name: 'العودة إلى الألعاب' }).click()
    await expect(page.getByTestId('play-memory')).toBeVisible()
  }
})

test('a game that is gone or unreachable can be tried again', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/play/no-such-game')
  await expect(page.getByRole('alert')).toContainText('404: This game is not available.')
  const repair = platform.fail('/api/external-games/kit-workshop/start', { drop: true })
  await page.goto('/play/kit-workshop')
  await expect(page.getByRole('alert')).toContainText('Failed to start game session')
  repair()
  await page.getByRole('button', { name: 'Retry' }).click()
  await expect(gameOf(page).getByRole('status')).toHaveText('omar_nasser has $248.50')
})

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 780 } })
  const leaves = 'Exit game? Progress may be lost.'

  test('every way out of a running game asks', async ({ page, signIn }) => {
    await signIn()
    await open(page)
    const question = page.getByRole('alertdialog')
    const stay = async () => {
      await expect(question).toContainText(leaves)
      await question.getByRole('button', { name: 'Cancel' }).click()
      await expect(question).toHaveCount(0)
      await expect.poll(() => page.evaluate(() => history.state?.layers)).toBe(1)
      await expect(page).toHaveURL('/play/kit-workshop')
    }
    await page.getByTestId('nav-main').click()
    await stay()
    await page.goBack()
    await stay()
    await page.getByTestId('button-sidebar-toggle').click()
    await page.getByTestId('link-support').click()
    await stay()

    const reload = page.waitForEvent('dialog')
    page.evaluate(() => location.reload()).catch(() => undefined)
    const dialog = await reload
    expect(dialog.type()).toBe('beforeunload')
    await dialog.dismiss()
  })

  test('a match that begins calls its player out of a game, and takes nobody along', async ({ page, platform, signIn }) => {
    await signIn()
    await open(page)
    const match = platform.challenges.start()
    await page.getByRole('alert').filter({ hasText: 'Your match has begun' }).click()
    const question = page.getByRole('alertdialog')
    await expect(question).toContainText(leaves)
    await question.getByRole('button', { name: 'Confirm' }).click()
    await expect(page).toHaveURL(`/challenge/${match}/play`)
  })
})
