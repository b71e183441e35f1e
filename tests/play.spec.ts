import type { Page, WebSocketRoute } from '@playwright/test'
import { settingsFor } from '../platform/challenges/challenge-settings'
import { challengesOf } from '../platform/challenges/challenges'
import { roomsOf } from '../platform/challenges/rooms'
import { matchesOf } from '../platform/games/matches'
import type { Platform } from '../platform/start'
import { coinsOf } from '../platform/wallet/coins'
import { expect, test as base } from './fixtures'
import { hideServerTime, leaveAfterQuestions, listen, spokenOn } from './match-fixtures'

interface PlayFixtures {
  /** A window of its own at a challenge's table. */
  sitDown: (account: 'player' | 'second', id: string) => Promise<Page>
}

const test = base.extend<PlayFixtures>({
  sitDown: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    await use(async (account, id) => {
      const page = await browser.newPage({ baseURL: platform.url, serviceWorkers: 'block' })
      windows.push(page)
      const token = platform.world.sessions.start(platform.accounts[account].userId)
      await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
      await page.goto(`/challenge/${id}/play`)
      return page
    })
    for (const page of windows) await page.close()
  },
})

const OMAR = 'u-101'
const YASMINE = 'u-102'

const result = (page: Page) => page.getByTestId('match-result')
const resign = async (page: Page) => {
  await page.getByTestId('button-resign').click()
  await page.getByTestId('button-confirm-resign').click()
}
const dollars = (platform: Platform) => [OMAR, YASMINE].map((id) => platform.ledger.balanceOf(id) / 100)

test('a draw is offered and declined; who then resigns loses, and both read what the ledger pays', async ({
  platform,
  sitDown,
}) => {
  const before = dollars(platform)
  const id = platform.challenges.start({ stake: 10, currency: 'usd' })
  const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])

  await omar.getByTestId('button-offer-draw').click()
  await expect(omar.getByText('Waiting for response...')).toBeVisible()
  await yasmine.getByTestId('button-decline-draw').click()
  await expect(omar.getByTestId('button-offer-draw')).toBeVisible()

  await resign(omar)
  await expect(result(omar)).toContainText('You Lost')
  await expect(result(omar)).toContainText('Resignation')
  await expect(result(yasmine)).toContainText('Congratulations! You Won!')
  await expect(yasmine.getByTestId('celebration')).toBeVisible()
  await expect(omar.getByTestId('celebration')).toHaveCount(0)
  // Two stakes without the commission of 5 %; after a resignation 70 % of that.
  await expect(yasmine.getByTestId('match-payout')).toHaveText('+$13.30')
  // Her balance is in pounds.
  await expect(result(yasmine)).toContainText('≈ E£646.38 incl. stake')
  for (const page of [omar, yasmine]) await expect(result(page)).toContainText('The platform keeps $3.70')
  expect(dollars(platform)).toEqual([before[0]! - 10 + 3, before[1]! - 10 + 13.3])

  // Long after the end the address still tells it.
  await yasmine.reload()
  await expect(result(yasmine)).toContainText('You Won')
  await expect(yasmine.getByTestId('celebration')).toHaveCount(0)
  await yasmine.getByTestId('button-new-match').click()
  await expect(yasmine).toHaveURL('/challenges')
})

test('an agreed draw reads as one to both, also after a reload', async ({ platform, sitDown }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])
  await yasmine.getByTestId('button-offer-draw').click()
  await omar.getByTestId('button-accept-draw').click()
  for (const page of [omar, yasmine]) {
    await expect(result(page)).toContainText('Match Draw')
    await expect(result(page)).toContainText('Draw by agreement')
    await expect(page.getByTestId('match-payout')).toHaveCount(0)
  }
  await omar.reload()
  await expect(result(omar)).toContainText('Match Draw')
})

for (const game of ['chess', 'backgammon', 'tarneeb', 'baloot', 'languageduel']) {
  test(`${game} is played to its end and paid to the cent`, async ({ platform, sitDown }) => {
    const before = dollars(platform)
    const id = platform.challenges.start({ game, stake: 10, currency: 'usd' })
    const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])
    for (const page of [omar, yasmine]) await expect(page.getByTestId('button-resign')).toBeVisible()
    platform.matches.play(id, 'yasmine_farouk', platform.challenges.bringToLastMove(id, 'yasmine_farouk'))
    // A trick rests on the table, then a round.
    for (let rest = 0; rest < 2; rest += 1) platform.world.clock.advance(3000)
    await expect(yasmine.getByTestId('match-payout')).toHaveText('+$19.00')
    await expect(result(omar)).toContainText('You Lost')
    expect(dollars(platform)).toEqual([before[0]! - 10, before[1]! + 9])
  })
}

for (const [game, corners] of [
  ['chess', ['chess-square-a8', 'chess-square-h1']],
  ['backgammon', ['backgammon-point-23', 'backgammon-point-0']],
] as const) {
  test(`the result leaves the whole ${game} board in sight, also on a phone held sideways`, async ({ page, platform, signIn }) => {
    const id = platform.challenges.start({ game })
    await page.addInitScript(() => localStorage.setItem('jebo_language', 'ar'))
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await signIn()
    await page.goto(`/challenge/${id}/play`)
    await expect(page.getByTestId('button-resign')).toBeVisible()
    platform.matches.play(id, 'omar_nasser', platform.challenges.bringToLastMove(id))
    await expect(result(page)).toBeVisible()
    for (const [width, height] of [[390, 844], [820, 1180], [1440, 900], [844, 390]] as const) {
      await page.setViewportSize({ width, height })
      await expect(async () => {
        const card = (await result(page).boundingBox())!
        for (const corner of corners) {
          const place = (await page.getByTestId(corner).boundingBox())!
          const isBeside = place.x + place.width <= card.x || card.x + card.width <= place.x
          const isAbove = place.y + place.height <= card.y + 1
          expect(isBeside || isAbove, `${corner} at ${width} pixels`).toBe(true)
          expect(place.y + place.height, `${corner} at ${width} pixels`).toBeLessThanOrEqual(height)
        }
      }).toPass()
    }
  })
}

test('at a domino table for four both partners win', async ({ platform, sitDown }) => {
  const players = ['omar_nasser', 'samir_haddad', 'yasmine_farouk', 'huda_kassem']
  const id = platform.challenges.start({ game: 'domino', players, stake: 10 })
  const before = [OMAR, YASMINE].map((player) => platform.ledger.balanceOf(player, 'coins'))
  const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])
  await expect(omar.getByTestId(/^participant-play-card-/)).toHaveCount(4)
  platform.matches.play(id, 'omar_nasser', platform.challenges.bringToLastMove(id, 'omar_nasser'))
  for (const page of [omar, yasmine]) {
    await expect(result(page)).toContainText('You Won')
    await expect(page.getByTestId('match-payout')).toContainText('19.00')
  }
  expect([OMAR, YASMINE].map((player, seat) => platform.ledger.balanceOf(player, 'coins') - before[seat]!)).toEqual([1900, 1900])
  await omar.getByTestId('button-back-to-challenges').click()
  await expect(omar).toHaveURL('/challenges')
  await yasmine.evaluate(() => history.back())
  await expect(yasmine).toHaveURL('/challenges')
})

test('a table for four waits for its last player and begins by itself', async ({ platform, sitDown }) => {
  platform.challenges.keepStrangersAway()
  const id = platform.challenges.start({ game: 'tarneeb', players: ['omar_nasser', 'yasmine_farouk'], seats: 4 })
  const page = await sitDown('player', id)
  const table = page.getByTestId('waiting-table')
  await expect(table).toContainText('2 / 4')
  let loads = 0
  page.on('load', () => (loads += 1))
  challengesOf(platform.world).join('u-201', id)
  await expect(table).toContainText('3 / 4')
  challengesOf(platform.world).join('u-204', id)
  await expect(page.getByTestId('tarneeb-board')).toBeVisible()
  expect(loads).toBe(0)
})

test('a lost connection covers the table until it is back; then the match goes on', async ({ platform, sitDown }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.sockets.refuse = true
  platform.matches.drop(id, 'omar_nasser')
  await expect(page.getByText("Don't close this page")).toBeVisible()
  await expect(page.getByTestId('button-resign')).toHaveCount(0)
  platform.sockets.refuse = false
  await expect(page.getByText("Don't close this page")).toHaveCount(0)
  await expect(page.getByTestId('button-resign')).toBeVisible()
})

test('a device that has its network back joins at once', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  await page.clock.install()
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await page.clock.pauseAt(Date.now() + 60_000)
  platform.matches.drop(id, 'omar_nasser')
  await expect(page.getByText("Don't close this page")).toBeVisible()
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(page.getByText("Don't close this page")).toHaveCount(0)
  await expect(page.getByTestId('button-resign')).toBeVisible()
})

test('a connection that has died unheard is replaced at the return, and a sound one stays', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  const lines: { isDead: boolean; near: WebSocketRoute }[] = []
  await page.routeWebSocket(/\/ws$/, (near) => {
    const line = { isDead: false, near }
    lines.push(line)
    const far = near.connectToServer()
    near.onMessage((message) => line.isDead || far.send(message))
    far.onMessage((message) => line.isDead || near.send(message))
  })
  await page.clock.install()
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  const look = (isHidden: boolean) =>
    page.evaluate((hidden) => {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, isHidden)
  const comeBack = async () => {
    await look(true)
    await page.clock.fastForward(10_000)
    await look(false)
    // What has waited for a locked phone says nothing of the line.
    for (const { near } of lines) near.send('{"type":"waited"}')
    await page.clock.runFor(300)
    // The server's answers take real time.
    await page.waitForTimeout(500)
  }
  const joins = () => platform.challenges.received('join_challenge_game').length
  await comeBack()
  await page.clock.runFor(6000)
  expect(joins()).toBe(1)
  for (const line of lines) line.isDead = true
  // After a glance the match may be played on another device.
  await comeBack()
  await look(true)
  await page.clock.runFor(6000)
  await page.waitForTimeout(500)
  expect(joins()).toBe(1)
  await comeBack()
  await page.clock.runFor(6000)
  await expect.poll(joins).toBe(2)
  await expect(page.getByTestId('button-resign')).toBeVisible()
})

test('a window that follows by itself takes no match from the one that is played in', async ({ page, platform, signIn, sitDown }) => {
  await signIn()
  await page.goto('/wallet')
  await expect.poll(() => platform.push('omar_nasser', { type: 'hello' })).toBeGreaterThan(0)
  const id = platform.challenges.start()
  const inHand = await sitDown('player', id)
  await expect(inHand.getByTestId('button-resign')).toBeVisible()
  platform.push('omar_nasser', { type: 'game_start', payload: { redirectUrl: `/challenge/${id}/play`, player1Id: OMAR } })
  await expect.poll(() => platform.challenges.received('join_challenge_game').length).toBe(2)
  await expect(page).toHaveURL('/challenges')
  await expect(inHand.getByTestId('button-resign')).toBeVisible()

  // Pressed for, the match comes along.
  await page.getByTestId('link-running-match').click()
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await expect(inHand).toHaveURL('/challenges')
})

test('what a room that has forgotten the player never got is told, and a line returns to its field', async ({ platform, sitDown }) => {
  const id = platform.challenges.start()
  const page = await sitDown('player', id)
  const rooms = roomsOf(platform.world)
  const forget = () => {
    for (const { socket } of rooms.visitorsOf({ id })) rooms.leave(socket)
  }
  const openChat = () => page.getByRole('button', { name: 'Chat', exact: true }).click()
  await openChat()
  const field = page.getByTestId('input-game-chat')
  await field.fill('One moment, please')
  forget()
  await field.press('Enter')
  await expect(page.getByText("Your message didn't arrive: One moment, please")).toBeVisible()
  await openChat()
  await expect(field).toHaveValue('One moment, please')
  await field.press('Enter')
  await expect(page.getByTestId('speech-bubble')).toHaveText('One moment, please')

  forget()
  await resign(page)
  await expect(page.getByText("Your resignation didn't arrive. The match goes on.")).toBeVisible()
  await resign(page)
  await expect(result(page)).toContainText('You Lost')
})

test('who waits for an opponent that has not come yet reads so, until that one is there', async ({ platform, sitDown }) => {
  platform.challenges.keepStrangersAway()
  const id = platform.challenges.start({ players: ['yasmine_farouk'], seats: 2 })
  const page = await sitDown('second', id)
  await expect(page.getByTestId('waiting-table')).toContainText('The match can begin while you are away.')
  challengesOf(platform.world).join(OMAR, id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.world.clock.advance(5000)
  const notice = page.getByTestId('absence-banner')
  await expect(notice).toContainText('Omar disconnected from the match')
  await sitDown('player', id)
  await expect(notice).toHaveCount(0)
})

test('a missing player who moves is no longer waited for', async ({ platform, sitDown }) => {
  const id = platform.challenges.start()
  const page = await sitDown('second', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  const notice = page.getByTestId('absence-banner')
  const tell = (type: string, graceMs?: number) =>
    platform.push('yasmine_farouk', { type, payload: { username: 'Omar', graceMs } })
  const play = async (player: string, from: string, to: string) => {
    platform.matches.play(id, player, { from, to })
    await expect(page.getByTestId(`chess-square-${to}`)).not.toHaveText('')
  }
  tell('player_disconnected_grace')
  await expect(notice).toContainText('Omar disconnected')
  await play('omar_nasser', 'e2', 'e4')
  await expect(notice).toHaveCount(0)

  // Back without a move: the system would have taken over.
  tell('player_disconnected_grace', 1000)
  await expect(notice).toBeVisible()
  await expect(notice).toHaveCount(0)

  tell('player_absent_auto')
  await expect(notice).toContainText('Omar is absent')
  await play('yasmine_farouk', 'e7', 'e5')
  await play('omar_nasser', 'd2', 'd4')
  await play('yasmine_farouk', 'd7', 'd5')
  // One move may be the system's. The next would take it half a minute.
  await expect(notice).toBeVisible()
  await play('omar_nasser', 'g1', 'f3')
  await expect(notice).toHaveCount(0)
})

test('a turn that ran out without a connection is played when it is back', async ({ page, platform, signIn }) => {
  settingsFor(platform.world, 'tarneeb').turnTimeoutSeconds = 60
  const id = platform.challenges.start({ game: 'tarneeb' })
  await page.clock.install()
  await hideServerTime(page)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.sockets.refuse = true
  platform.matches.drop(id, 'omar_nasser')
  await expect(page.getByText("Don't close this page")).toBeVisible()
  await page.clock.runFor(35_000)
  expect(platform.challenges.received('game_move')).toEqual([])
  platform.sockets.refuse = false
  await page.clock.runFor(11_000)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await page.clock.runFor(40_000)
  await expect.poll(() => platform.challenges.received('game_move').length).toBe(1)
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('who comes back to a chess board hears the last move, and sees an overdue turn before the board plays it', async ({
  platform,
  sitDown,
}) => {
  const id = platform.challenges.start()
  platform.matches.play(id, 'omar_nasser', { from: 'e2', to: 'e4' })
  const page = await sitDown('second', id)
  await expect(page.getByTestId('chess-square-e4')).not.toHaveText('')
  await listen(page)
  const match = matchesOf(platform.world).find(id)
  if (match === undefined) throw new Error('The match is gone.')
  match.lastTurn = { player: YASMINE, since: platform.world.clock.now() - 60_000 }
  await page.reload()
  await expect.poll(async () => (await spokenOn(page)).join(' ')).toContain('white pawn e2 to e4. Your turn.')
  expect(platform.challenges.received('game_move')).toEqual([])
  await expect.poll(() => platform.challenges.received('game_move').length).toBe(1)
})

test('the newest window has the match; the other one leaves and stays away', async ({ platform, sitDown }) => {
  const id = platform.challenges.start()
  const first = await sitDown('player', id)
  await expect(first.getByTestId('button-resign')).toBeVisible()
  const second = await sitDown('player', id)
  await expect(first.getByText('Game opened in another tab').first()).toBeVisible()
  await expect(first).toHaveURL('/challenges')
  await expect(second.getByTestId('button-resign')).toBeVisible()
  const joins = platform.challenges.received('join_challenge_game').length
  await first.waitForTimeout(1500)
  expect(platform.challenges.received('join_challenge_game')).toHaveLength(joins)

  // Without a word before it, the end leaves the choice to the player.
  platform.challenges.close(id, 4001)
  await expect(second.getByRole('alert').filter({ hasText: 'Game opened in another tab' })).toBeVisible()
  await second.getByTestId('button-reconnect').click()
  await expect(second.getByTestId('button-resign')).toBeVisible()
})

test('every way out of a running match asks; other pages lead back to it and tell its result', async ({ platform, sitDown }) => {
  const id = platform.challenges.start({ stake: 10, currency: 'usd' })
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await leaveAfterQuestions(page, 'you can lose your stake: $10.00')

  const wayBack = page.getByTestId('link-running-match')
  await expect(wayBack).toContainText('Chess$10')
  await wayBack.click()
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await page.getByTestId('button-header-wallet').click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect(wayBack).toContainText('$10')
  platform.matches.play(id, 'yasmine_farouk', platform.challenges.bringToLastMove(id, 'yasmine_farouk'))
  await expect(wayBack).toContainText('You lost')
  await wayBack.click()
  await expect(result(page)).toContainText('You Lost')
})

test.describe('on a phone', () => {
  const phone = { width: 360, height: 740 }
  const header = (page: Page) => page.getByTestId('button-header-wallet')
  const expectFrame = async (page: Page, isShown: boolean) => {
    for (const part of [header(page), page.getByTestId('nav-chat')]) await expect(part).toBeVisible({ visible: isShown })
  }

  test('a match has the screen to itself while it runs, and a button brings the rest back', async ({ platform, sitDown }) => {
    platform.challenges.keepStrangersAway()
    const id = platform.challenges.start({ game: 'tarneeb', players: ['omar_nasser', 'yasmine_farouk', 'huda_kassem'], seats: 4 })
    const page = await sitDown('player', id)
    await page.setViewportSize(phone)
    await expect(page.getByTestId('waiting-table')).toBeVisible()
    await expectFrame(page, true)
    challengesOf(platform.world).join('u-204', id)
    await expect(page.getByTestId('button-resign')).toBeVisible()
    await expectFrame(page, false)

    const menu = page.getByTestId('button-app-frame')
    await menu.click()
    await expectFrame(page, true)
    await menu.click()
    await expectFrame(page, false)
    await menu.click()
    await header(page).click()
    await page.getByRole('button', { name: 'Confirm' }).click()
    await expect(page).toHaveURL('/wallet')
    await expectFrame(page, true)
    await page.getByTestId('link-running-match').click()
    await expect(menu).toBeVisible()
    await expectFrame(page, false)
    await expect(page.getByTestId('link-running-match')).toBeHidden()

    await resign(page)
    await expect(result(page)).toBeVisible()
    // The frame would push the last position out of sight.
    await expectFrame(page, false)
    await page.getByTestId('button-back-to-challenges').click()
    await expectFrame(page, true)
  })

  test('a double press on "Resign" doesn\'t skip the result', async ({ platform, sitDown }) => {
    const id = platform.challenges.start({ currency: 'usd' })
    const page = await sitDown('player', id)
    await page.setViewportSize({ width: 390, height: 844 })
    await page.getByTestId('button-resign').click()
    const confirm = page.getByTestId('button-confirm-resign')
    await confirm.click({ trial: true })
    const { x, y, width, height } = (await confirm.boundingBox())!
    for (const pause of [150, 150, 0]) {
      await page.mouse.click(x + width / 2, y + height / 2)
      await page.waitForTimeout(pause)
    }
    await expect(result(page)).toContainText('Lost $7.00, $3.00 came back')
    await page.waitForTimeout(300)
    await expect(page).toHaveURL(`/challenge/${id}/play`)
    await page.getByTestId('button-new-match').click()
    await expect(page).toHaveURL('/challenges')
  })

  test('a match that can no longer be shown gives the screen back', async ({ platform, sitDown }) => {
    const session = platform.matches.create({ game: 'chess', players: ['u-101', 'u-102'] })
    const page = await sitDown('player', platform.challenges.start())
    await page.setViewportSize(phone)
    await expect(page.getByTestId('button-app-frame')).toBeVisible()
    await page.goto(`/game/chess/${session}`)
    await page.getByRole('dialog', { name: 'Game starting' }).click()
    await expectFrame(page, false)
    platform.matches.send(session, { type: 'game_state', payload: { view: { fen: '' } } })
    await expect(page.getByTestId('button-retry')).toBeVisible()
    await expectFrame(page, true)
  })

  for (const [language, title] of [
    ['en', 'Backgammon'],
    ['ar', /^(الطاولة|طاولة الزهر)$/],
  ] as const) {
    test(`the longest title is whole (${language})`, async ({ platform, sitDown }) => {
      const session = platform.matches.create({ game: 'backgammon', players: ['u-101', 'u-102'] })
      const page = await sitDown('player', platform.challenges.start({ game: 'backgammon', stake: 25 }))
      await page.setViewportSize(phone)
      await page.evaluate((code) => localStorage.setItem('jebo_language', code), language)
      for (const path of [page.url(), `/game/backgammon/${session}`]) {
        await page.goto(path)
        const name = page.getByRole('heading', { level: 1 }).getByText(title)
        await expect(page.getByTestId('button-app-frame')).toBeVisible()
        expect(await name.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
        expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(phone.width)
      }
    })
  }
})

test('a match that staff cancel says so, and that the stake is back', async ({ platform, sitDown }) => {
  const before = dollars(platform)
  const id = platform.challenges.start({ stake: 10, currency: 'usd' })
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  challengesOf(platform.world).callOff(id)
  await expect(page.getByText('This match was cancelled')).toBeVisible()
  await expect(page.getByText('Your stake came back to your balance.')).toBeVisible()
  expect(dollars(platform)).toEqual(before)
  await page.getByRole('button', { name: 'Back to Challenges' }).click()
  await expect(page).toHaveURL('/challenges')
})

test('who loses by a partner who gives up reads that', async ({ platform, sitDown }) => {
  const players = ['omar_nasser', 'samir_haddad', 'yasmine_farouk', 'huda_kassem']
  const id = platform.challenges.start({ game: 'domino', players })
  const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])
  await expect(yasmine.getByTestId('button-resign')).toBeVisible()
  await resign(omar)
  await expect(result(yasmine)).toContainText('Your partner gave up')
  await expect(result(omar)).toContainText('Resignation')
})

test('"Back" at a running domino table asks first', async ({ platform, sitDown }) => {
  const id = platform.challenges.start({ game: 'domino' })
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  for (const answer of ['Cancel', 'Confirm']) {
    await page.waitForTimeout(100)
    await page.evaluate(() => history.back())
    await expect(page.getByRole('alertdialog')).toContainText('Leave the game?')
    await page.getByRole('button', { name: answer }).click()
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
  }
  await expect(page).toHaveURL('/challenges')
})

test('a second match that begins takes nobody away from a running one', async ({ platform, sitDown }) => {
  const id = platform.challenges.start()
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.challenges.start({ game: 'backgammon' })
  await expect(page.getByText('Your match has begun. Press here to open it.')).toBeVisible()
  await page.waitForTimeout(1200)
  await expect(page).toHaveURL(`/challenge/${id}/play`)
})

test('what somebody says stands over their picture, whatever else the room sends', async ({ platform, sitDown }) => {
  const id = platform.challenges.start()
  const [omar, yasmine] = await Promise.all([sitDown('player', id), sitDown('second', id)])
  await expect(omar.getByTestId('button-resign')).toBeVisible()
  platform.push('omar_nasser', { type: 'chat_message', message: { id: {}, userId: 5, message: ['odd'] } })
  platform.push('omar_nasser', { type: 'gift_received', gift: 'odd' })
  await yasmine.getByRole('button', { name: 'Quick' }).click()
  await yasmine.getByTestId('quick-message-good_luck').click()
  await expect(omar.getByTestId('speech-bubble')).toHaveText('Good luck!')
  await expect(omar.getByTestId('speech-bubble')).toHaveCount(0)
  expect(platform.challenges.received('challenge_chat')).toMatchObject([{ isQuickMessage: true, quickMessageKey: 'good_luck' }])
})

test('a gift that costs too many coins leads to a conversion, and then goes out', async ({ platform, sitDown }) => {
  const id = platform.challenges.start({ game: 'backgammon', stake: 1 })
  const page = await sitDown('second', id)
  const give = async () => {
    await page.getByTestId('button-gift-u-101').click()
    await page.getByTestId('gift-crown').click()
    await page.getByTestId('button-send-gift-fullscreen').click()
  }
  await give()
  // Nobody sends a gift to themselves.
  await expect(page.getByTestId('button-gift-u-102')).toHaveCount(0)
  await page.getByTestId('button-game-popup-quick-convert').click()
  await expect(page.getByText('Project currency balance was updated successfully.')).toBeVisible()
  await give()
  await expect(page.getByTestId('gift-animation-overlay')).toContainText('Crown')
  const keys = platform.challenges.received('gift_to_player').map(({ idempotencyKey }) => idempotencyKey)
  expect(new Set(keys).size).toBe(2)
})

test('a refusal that names no sum offers coins on a card, with the same limits', async ({ platform, sitDown }) => {
  coinsOf(platform.world).isOnlyForPlay = true
  const id = platform.challenges.start({ game: 'backgammon' })
  const page = await sitDown('player', id)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.push('omar_nasser', { type: 'challenge_error', code: 'project_currency_required', message: 'Coins only.' })
  const card = page.getByTestId('project-currency-card')
  await card.getByRole('textbox').fill('9999')
  await expect(page.getByTestId('button-card-convert')).toBeDisabled()
  await card.getByRole('textbox').fill('٥')
  await page.getByTestId('button-card-convert').click()
  await expect(card).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/project-currency/convert')?.body).toMatchObject({ amount: '5' })
})
