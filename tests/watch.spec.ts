import type { Page } from '@playwright/test'
import { challengeSettingsOf } from '../platform/challenges/challenge-settings'
import { challengesOf } from '../platform/challenges/challenges'
import { roomsOf } from '../platform/challenges/rooms'
import { sendAs } from '../platform/send-as'
import { expect, test as base } from './fixtures'

interface WatchFixtures {
  /** A window of its own. */
  open: (user: string, path: string, phone?: boolean) => Promise<Page>
}

const test = base.extend<WatchFixtures>({
  open: async ({ browser, platform }, use) => {
    const windows: Page[] = []
    await use(async (user, path, phone = false) => {
      const viewport = phone ? { width: 390, height: 800 } : { width: 1280, height: 900 }
      const page = await browser.newPage({ baseURL: platform.url, serviceWorkers: 'block', viewport })
      windows.push(page)
      const token = platform.world.sessions.start(user)
      await page.addInitScript((value) => localStorage.setItem('qtm_token', value), token)
      await page.goto(path)
      return page
    })
    for (const page of windows) await page.close()
  },
})

const OMAR = 'u-101'
const players = ['yasmine_farouk', 'huda_kassem']
const square = (page: Page, name: string) => page.getByTestId(`chess-square-${name}`)

test('a spectator follows a match through a lost connection and is paid for backing the winner', async ({ platform, open }) => {
  platform.matches.thinkingTime = 600_000
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  platform.matches.play(id, 'yasmine_farouk', { from: 'e2', to: 'e4' })
  await expect(square(page, 'e4')).toHaveText('♙')

  await page.getByTestId('button-support-player1').click()
  await page.getByTestId('tab-wait').click()
  await page.getByTestId('quick-amount-25').click()
  await expect(page.getByTestId('button-add-support')).toBeEnabled()
  platform.sockets.refuse = true
  platform.sockets.dropAll(OMAR)
  await expect(page.getByTestId('watch-stale')).toBeVisible()
  await expect(page.getByTestId('button-add-support')).toBeDisabled()
  platform.matches.play(id, 'huda_kassem', { from: 'e7', to: 'e5' })
  platform.sockets.refuse = false
  await expect(page.getByTestId('watch-stale')).toHaveCount(0)
  await expect(square(page, 'e5')).toHaveText('♟')

  const before = platform.ledger.balanceOf(OMAR)
  const estimate = await page.getByTestId('support-estimate').innerText()
  await page.getByTestId('button-add-support').dblclick()
  const entry = page.getByTestId(/^support-entry-/)
  await expect(entry).toHaveCount(1)
  await expect(entry).toContainText('Omar')
  await expect(page.getByTestId('input-support-amount')).toHaveCount(0)
  expect(platform.ledger.balanceOf(OMAR)).toBe(before - 2500)

  platform.matches.play(id, 'yasmine_farouk', platform.challenges.bringToLastMove(id, 'yasmine_farouk'))
  await expect(page.getByTestId('watch-result')).toContainText('Winner: ياسمين')
  const won = (platform.ledger.balanceOf(OMAR) - before + 2500) / 100
  expect(won).toBeGreaterThan(25)
  expect(estimate).toContain(`$${won.toFixed(2)}`)
  await expect(page.getByTestId('own-bets')).toHaveText(`Win$${won.toFixed(2)}You supported ياسمين with $25.00`)
  await expect(page.getByTestId('button-back-to-challenges')).toBeVisible()
  await page.getByTestId('button-back-to-challenges').click()
  await expect(page).toHaveURL('/challenges')
})

test('a bet whose answer was lost stands once, and its form is empty', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  await signIn()
  await page.goto(`/challenge/${id}/watch`)
  await page.getByTestId('button-support-player1').click()
  await page.getByTestId('input-support-amount').fill('5')
  await page.route(`**/${id}/support`, async (route) => {
    await route.fetch()
    await route.abort()
  })
  await page.getByTestId('button-add-support').click()
  await expect(page.getByText('No answer came. Look at the current supports')).toBeVisible()
  await expect(page.getByTestId('input-support-amount')).toHaveCount(0)
  await expect(page.getByTestId(/^support-entry-/)).toHaveCount(1)
})

test('a refused bet keeps what was typed, and one outside the limits is never sent', async ({ platform, open }) => {
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await page.getByTestId('support-player2-card').click()
  const amount = page.getByTestId('input-support-amount')
  const add = page.getByTestId('button-add-support')
  for (const [text, answer] of [
    ['abc', 'Enter a valid amount'],
    ['10.555', 'Digits after the decimal point: 2 at most.'],
    ['٥٠٠٫٥', 'Amount must be between $1.00 and $500.00'],
  ] as const) {
    await amount.fill(text)
    await add.click()
    await expect(page.getByText(answer)).toBeVisible()
  }
  expect(platform.requests.of('POST', `/api/challenges/${id}/support`)).toEqual([])
  await amount.fill('400')
  await expect(page.getByText('This is more than your balance.')).toBeVisible()
  await add.click()
  await expect(page.getByText('Insufficient balance.')).toBeVisible()
  await expect(amount).toHaveValue('400')
  expect(platform.requests.last('POST', `/api/challenges/${id}/support`)?.body).toEqual({
    playerId: 'u-201',
    amount: 400,
    mode: 'instant',
  })
})

test('odds that the bets of others have raised meanwhile stop no bet', async ({ platform, open }) => {
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await page.getByTestId('button-support-player1').click()
  await page.getByTestId('tab-wait').click()
  await page.getByTestId('input-support-amount').fill('5')
  await expect(page.getByTestId('support-estimate')).toBeVisible()
  platform.sockets.silent = true
  await sendAs(platform, 'agent', 'POST', `/api/challenges/${id}/support`, { playerId: 'u-201', amount: 100, mode: 'wait_for_match' })
  await page.getByTestId('button-add-support').click()
  await expect.poll(() => platform.ledger.balanceOf(OMAR)).toBe(24_350)
})

test('where staff allow no instant bets, a player is backed at the rate of the match', async ({ platform, open }) => {
  challengeSettingsOf(platform.world).supports.get('chess')!.allowInstantMatch = false
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await page.getByTestId('support-player2-card').click()
  await expect(page.getByText('wait for match end')).toBeVisible()
  await expect(page.getByTestId('tab-instant')).toBeHidden()
  const instant = { playerId: 'u-201', amount: 5, mode: 'instant' }
  expect((await sendAs(platform, 'player', 'POST', `/api/challenges/${id}/support`, instant)).status).toBe(400)
  await page.getByTestId('input-support-amount').fill('5')
  await page.getByTestId('button-add-support').click()
  await expect(page.getByText('Support added!')).toBeVisible()
  expect(platform.requests.last('POST', `/api/challenges/${id}/support`)?.body).toMatchObject({ mode: 'wait_for_match' })
})

test('a bet at a fixed rate isn’t placed at another one when staff end that kind under the press', async ({ platform, open }) => {
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await page.getByTestId('support-player2-card').click()
  await page.getByTestId('input-support-amount').fill('5')
  await expect(page.getByTestId('tab-instant')).toBeVisible()
  await page.evaluate(() => {
    const find = (name: string) => document.querySelector<HTMLElement>(`[data-testid=${name}]`)
    const watch = new MutationObserver(() => {
      if (find('tab-instant')) return
      watch.disconnect()
      find('button-add-support')?.click()
    })
    watch.observe(document.body, { childList: true, subtree: true })
  })
  challengeSettingsOf(platform.world).supports.get('chess')!.allowInstantMatch = false
  platform.push(OMAR, { type: 'system_event', event: { type: 'game_config_changed' } })
  await expect(page.getByText('The odds have changed')).toBeVisible()
  expect(platform.requests.of('POST', `/api/challenges/${id}/support`)).toEqual([])
})

test('those who watch see the running clock, and none on seats that have no time', async ({ platform, open }) => {
  platform.matches.thinkingTime = 600_000
  const four = [...players, 'samir_haddad', 'nadia_petrova']
  const page = await open(OMAR, `/challenge/${platform.challenges.start({ players })}/watch`)
  const clock = page.getByTestId('clock-seat-1')
  await expect(clock).toHaveText(/^(10:00|9:5\d)$/)
  const first = await clock.innerText()
  await expect(clock).not.toHaveText(first)
  await page.goto(`/challenge/${platform.challenges.start({ game: 'tarneeb', players: four })}/watch`)
  const cards = page.getByTestId(/^participant-watch-card-/)
  await expect(cards).toHaveCount(4)
  await expect(cards.filter({ hasText: 'Time:' })).toHaveCount(2)
})

test('those who watch a card table read whose points these are', async ({ platform, open }) => {
  for (const game of ['tarneeb', 'baloot']) {
    const page = await open(OMAR, `/challenge/${platform.challenges.start({ game, players })}/watch`)
    await expect(page.getByTestId(`${game}-board`)).toContainText(/ياسمين & Bot 1.*0.*هدى & Bot 2.*0/)
  }
})

test("a spectator's gift is seen by a player and by another spectator, and flies once", async ({ platform, open }) => {
  const id = platform.challenges.start({ game: 'domino', players, stake: 10 })
  const [page, player, other] = await Promise.all([
    open(OMAR, `/challenge/${id}/watch`, true),
    open('u-102', `/challenge/${id}/play`),
    open('u-103', `/challenge/${id}/watch`),
  ])
  await expect(player.getByTestId('button-resign')).toBeVisible()
  await expect(other.getByTestId('watch-board')).toContainText('Tiles')
  // Away from the faces that bets are placed on.
  await expect(page.getByTestId('fab-gift')).toBeHidden()
  await page.getByTestId('open-gift-panel').scrollIntoViewIfNeeded()
  await page.getByTestId('fab-gift').click()
  await page.getByRole('button', { name: /Diamond/ }).click()
  await page.getByRole('button', { name: /ياسمين/ }).click()
  await page.getByTestId('button-send-gift-fullscreen').click()
  await expect(other.getByText('Omar sent Diamond')).toBeVisible()
  await expect(player.getByText('Omar sent Diamond')).toBeVisible()
  const icons = other.getByTestId('floating-gifts').locator('svg')
  await expect(icons).toHaveCount(5)
  await expect(other.getByTestId('participant-watch-card-u-102')).toContainText('1 · 100.00')
  await expect(other.getByTestId('participant-watch-card-u-102')).not.toContainText('100.00')
  await expect(icons).toHaveCount(0)
  await expect(other.getByTestId('match-side-panel')).toContainText('100.00 QDC')
})

test('who lacks coins for a gift reads how many a conversion brings, and that the gift is still to be sent', async ({ platform, open }) => {
  platform.ledger.move(OMAR, -22_000, { type: 'gift', reference: 'x', account: 'coins' })
  const id = platform.challenges.start({ players })
  const page = await open(OMAR, `/challenge/${id}/watch`, true)
  await expect(page.getByTestId('watch-turn')).toBeVisible()
  await page.getByTestId('open-gift-panel').scrollIntoViewIfNeeded()
  await page.getByTestId('fab-gift').click()
  await page.getByRole('button', { name: /Diamond/ }).click()
  await page.getByRole('button', { name: /هدى/ }).click()
  await page.getByTestId('button-send-gift-fullscreen').click()
  const convert = page.getByTestId('button-watch-popup-quick-convert')
  // 60 coins are missing of 100; ten for a dollar, less a fee of 2 %.
  await expect(convert).toHaveText('Convert Now $6.13')
  await expect(page.getByTestId('text-bought-coins')).toHaveText('You receive:60.07')
  await convert.click()
  await expect(page.getByText("Your gift hasn't been sent yet.")).toBeVisible()
  expect(platform.ledger.balanceOf(OMAR, 'coins')).toBe(10_007)
})

test('spectators talk on a phone, and a draw is called one', async ({ platform, open }) => {
  const id = platform.challenges.start({ players })
  const page = await open(OMAR, `/challenge/${id}/watch`, true)
  await expect(page.getByTestId('watch-turn')).toBeVisible()
  await page.getByTestId('support-player2-card').click()
  await expect(page.getByTestId('button-add-support')).toBeVisible()
  for (const floating of ['fab-gift', 'button-mobile-open-chat']) await expect(page.getByTestId(floating)).toBeHidden()
  await page.getByTestId('button-cancel-support').click()
  await page.getByTestId('button-mobile-open-chat').click()
  await page.getByTestId('input-watch-chat').fill(' What a match ')
  await page.getByTestId('input-watch-chat').press('Enter')
  await expect(page.getByTestId('watch-chat-line')).toContainText('What a match')
  await expect(page.getByTestId('input-watch-chat')).toHaveValue('')
  expect(platform.challenges.received('challenge_chat')).toMatchObject([{ challengeId: id, message: 'What a match' }])
  await page.keyboard.press('Escape')
  platform.push('omar_nasser', { type: 'game_ended', winnerId: null, reason: 'draw_agreement', isDraw: true })
  await expect(page.getByTestId('watch-result')).toContainText('Draw by agreement')
  await expect(page.getByTestId('watch-result')).not.toContainText('Winner')
})

test('a line that the room refuses returns to its field, and the board is veiled until the room answers', async ({
  platform,
  open,
}) => {
  const id = platform.challenges.start({ players })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await expect(page.getByTestId('watch-turn')).toBeVisible()
  const rooms = roomsOf(platform.world)
  for (const { socket } of rooms.visitorsOf({ id })) rooms.leave(socket)
  const field = page.getByTestId('input-side-chat')
  await field.fill('Well played')
  await field.press('Enter')
  await expect(page.getByText('Join the match again.')).toBeVisible()
  await expect(field).toHaveValue('Well played')
  await expect(page.getByTestId('watch-stale')).toBeVisible()
  await expect(page.getByTestId('watch-stale')).toHaveCount(0)
  await field.press('Enter')
  await expect(page.getByTestId('side-chat-line')).toContainText('Well played')
  await expect(page.getByTestId('side-chat-line')).toBeInViewport({ ratio: 1 })
  await expect(field).toHaveValue('')
})

test('the board is veiled as soon as the device has no network, and until it is back', async ({ platform, open }) => {
  const id = platform.challenges.start({ players })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await expect(page.getByTestId('watch-turn')).toBeVisible()
  await page.context().setOffline(true)
  await expect(page.getByTestId('watch-stale')).toBeVisible()
  await page.context().setOffline(false)
  await expect(page.getByTestId('watch-stale')).toHaveCount(0)
})

test('what goes out on a dead line returns to its field, and a gift is not sent again unwarned', async ({ platform, open }) => {
  const id = platform.challenges.start({ players })
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await expect(page.getByTestId('watch-turn')).toBeVisible()
  platform.sockets.silent = true
  const field = page.getByTestId('input-side-chat')
  await field.fill('Well played')
  await field.press('Enter')
  await expect(field).toHaveValue('')
  await page.getByTestId('button-gift-u-102').click()
  await page.getByTestId('gift-rose').click()
  await page.getByTestId('button-send-gift-fullscreen').click()
  await expect(page.getByTestId('gift-picker')).toHaveCount(0)
  platform.sockets.dropAll(OMAR)
  platform.sockets.silent = false
  await expect(page.getByText('Look at your balance before you send the gift again.')).toBeVisible()
  await expect(field).toHaveValue('Well played')
})

test('bets on a cancelled match come back, and its page says so', async ({ platform, open }) => {
  const id = platform.challenges.start({ players, stake: 10, currency: 'usd' })
  const before = platform.ledger.balanceOf(OMAR)
  const page = await open(OMAR, `/challenge/${id}/watch`)
  await page.getByTestId('button-support-player1').click()
  await page.getByTestId('quick-amount-25').click()
  await page.getByTestId('button-add-support').click()
  await expect.poll(() => platform.ledger.balanceOf(OMAR)).toBe(before - 2500)
  challengesOf(platform.world).callOff(id)
  await expect(page.getByText('This match was cancelled')).toBeVisible()
  await expect(page.getByText('All stakes and bets have been returned.')).toBeVisible()
  expect(platform.ledger.balanceOf(OMAR)).toBe(before)
})

test('a card opens the profile, its listen switch does not; players are sent to their table', async ({ platform, open }) => {
  const id = platform.challenges.start({ game: 'domino', players })
  const page = await open('u-103', `/challenge/${id}/watch`)
  await page.getByTestId('participant-watch-listen-u-102').click({ force: true })
  await expect(page.getByTestId('watch-profile')).toHaveCount(0)
  await page.getByTestId('participant-watch-card-u-102').click()
  await expect(page.getByTestId('watch-profile')).toContainText('ياسمين')
  await page.getByTestId('watch-send-friend-request').click()
  await expect(page.getByText('Friend request sent')).toBeVisible()
  const player = await open('u-102', `/challenge/${id}/watch`)
  await expect(player).toHaveURL(`/challenge/${id}/play`)
})
