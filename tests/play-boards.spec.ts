import type { Locator, Page } from '@playwright/test'
import { baloot } from '../platform/games/baloot'
import { chess } from '../platform/games/chess'
import { tarneeb } from '../platform/games/tarneeb'
import { challengesOf } from '../platform/challenges/challenges'
import type { Platform } from '../platform/start'
import { settingsFor } from '../platform/challenges/challenge-settings'
import { expect, test } from './fixtures'
import { hideServerTime, listen, spokenOn } from './match-fixtures'

const square = (page: Page, name: string) => page.getByTestId(`chess-square-${name}`)
const sentMoves = (platform: Platform) => platform.challenges.received('game_move').map(({ move }) => move)

test('a chess move goes out once, and the answer is marked on a board turned round', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ players: ['yasmine_farouk', 'omar_nasser'] })
  platform.matches.play(id, 'yasmine_farouk', { from: 'e2', to: 'e4' })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId(/^chess-square-/).first()).toHaveAttribute('data-testid', 'chess-square-h1')
  await square(page, 'd7').click()
  await square(page, 'd5').dblclick()
  await expect(square(page, 'd5')).toHaveText('♟')
  platform.matches.play(id, 'yasmine_farouk', { from: 'e4', to: 'd5' })
  await expect(square(page, 'd5')).toHaveText('♙')
  await expect(square(page, 'e4')).toHaveText('')
  expect(sentMoves(platform)).toEqual([{ from: 'd7', to: 'd5', piece: 'P' }])
})

test("an opponent's move and answer are said, with whose turn it is", async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  await signIn()
  await listen(page)
  await page.goto(`/challenge/${id}/play`)
  await square(page, 'e2').press('Enter')
  await square(page, 'e4').press('Enter')
  await expect(square(page, 'e4')).toHaveText('♙')
  platform.matches.play(id, 'yasmine_farouk', { from: 'd7', to: 'd5' })
  await expect.poll(() => spokenOn(page)).toContain('black pawn d7 to d5. Your turn.')
  expect((await spokenOn(page)).filter((line) => line.includes('pawn'))).toHaveLength(2)

  const duel = platform.challenges.start({ game: 'languageduel', players: ['yasmine_farouk', 'omar_nasser'] })
  await page.goto(`/challenge/${duel}/play`)
  await expect(page.getByTestId('duel-prompt')).toBeVisible()
  platform.matches.play(duel, 'yasmine_farouk', { type: 'submit_answer', answerText: 'x' })
  await expect.poll(() => spokenOn(page)).toContain('Opponent submission is available. Your turn.')
})

test('the time that staff give for a turn is the one that the table counts', async ({ page, platform, signIn }) => {
  settingsFor(platform.world, 'backgammon').turnTimeoutSeconds = 60
  const id = platform.challenges.start({ game: 'backgammon' })
  await page.clock.install()
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-roll-dice')).toBeVisible()
  await expect(page.getByRole('timer')).toHaveText([/^1:00$/, /^(1:00|0:\d\d)$/])
  expect(sentMoves(platform)).toEqual([])
  await page.clock.runFor(61_000)
  await expect.poll(() => sentMoves(platform)[0]).toEqual({ type: 'roll' })
})

const phones = [
  { width: 360, height: 640 },
  { width: 390, height: 844 },
  { width: 800, height: 360 },
]

async function expectTimeInSight(page: Page) {
  const ownClock = page.getByRole('timer').filter({ hasText: /\d/, visible: true }).last()
  for (const phone of phones) {
    await page.setViewportSize(phone)
    await expect(ownClock, `at ${phone.width} pixels`).toBeInViewport({ ratio: 1 })
  }
}

test('a phone shows the time that is left beside every board, also held sideways', async ({ page, platform, signIn }) => {
  await signIn()
  for (const game of ['chess', 'backgammon', 'domino', 'languageduel']) {
    await page.goto(`/challenge/${platform.challenges.start({ game })}/play`)
    await expectTimeInSight(page)
  }
})

/** A message lies over none of these, however a phone is held, once everything has found its place. */
async function expectToCoverNone(page: Page, message: Locator, parts: Locator) {
  for (const phone of phones) {
    await page.setViewportSize(phone)
    await expect(async () => {
      const over = await message.boundingBox()
      for (const part of await parts.filter({ visible: true }).all()) {
        const box = await part.boundingBox()
        if (!over || !box) throw new Error('Nothing is shown.')
        const isBeside = over.x >= box.x + box.width || box.x >= over.x + over.width
        const isAboveOrBelow = over.y >= box.y + box.height || box.y >= over.y + over.height
        expect(isBeside || isAboveOrBelow, `${await part.innerText()} at ${phone.width} pixels`).toBe(true)
      }
    }).toPass({ timeout: 10_000 })
  }
}

test('that an opponent is absent covers no time, no pieces and no way out on a phone', async ({ page, platform, signIn }) => {
  await signIn()
  for (const game of ['chess', 'backgammon', 'domino', 'tarneeb', 'baloot', 'languageduel']) {
    await page.goto(`/challenge/${platform.challenges.start({ game, stake: 1 })}/play`)
    await expect(page.getByTestId('button-resign')).toBeVisible()
    platform.push('omar_nasser', { type: 'player_disconnected_grace', payload: { username: 'yasmine_farouk' } })
    const notice = page.getByTestId('absence-banner')
    await expect(notice).toBeVisible()
    const needed = page.getByRole('timer').or(page.locator('[data-board]')).or(page.getByTestId(/^button-(back|resign|app-frame)$/))
    await expectToCoverNone(page, notice, needed)
  }
})

const hokm = { seat: 0, gameType: 'hokm', trumpSuit: 'spades' } as const
for (const { game, seat, play } of [
  {
    game: 'tarneeb',
    seat: 'seat',
    play: ({ matches }: Platform, id: string) =>
      matches.arrange(id, tarneeb, { phase: 'playing', contract: { seat: 0, bid: 7 }, trump: 'spades', turn: 0 }),
  },
  {
    game: 'baloot',
    seat: 'baloot-opponent',
    play: ({ matches }: Platform, id: string) =>
      matches.arrange(id, baloot, { phase: 'playing', choice: hokm, lastChoice: hokm, turn: 0 }),
  },
]) {
  test(`on a phone the bids of ${game} hide no player, and the time stays in sight`, async ({ page, platform, signIn }) => {
    const id = platform.challenges.start({ game })
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await signIn()
    await page.goto(`/challenge/${id}/play`)
    await expect(page.getByTestId(/^button-(baloot-)?pass$/)).toBeVisible()
    await expectTimeInSight(page)
    for (const phone of phones) {
      await page.setViewportSize(phone)
      for (const place of ['left', 'top', 'right']) await page.getByTestId(`${seat}-${place}`).click({ trial: true, timeout: 5000 })
    }
    play(platform, id)
    await expect(page.getByTestId(/^button-(baloot-)?pass$/)).toHaveCount(0)
    await expectTimeInSight(page)
  })
}

test('a promotion asks for the piece, and not after the time has chosen one', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  const lead = () => platform.matches.arrange(id, chess, { fen: '1r2k3/P6p/8/8/8/8/8/4K3 w - - 0 1' })
  lead()
  await page.clock.install()
  await hideServerTime(page)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await square(page, 'a7').click()
  await square(page, 'a8').click()
  await page.getByTestId('promotion-N').click()
  await expect(square(page, 'a8')).toContainText('♘')
  expect(sentMoves(platform)).toEqual([{ from: 'a7', to: 'a8', piece: 'P', promotion: 'n' }])

  lead()
  await square(page, 'a7').click()
  await square(page, 'a8').click()
  await expect(page.getByText('Choose promotion:')).toBeVisible()
  await page.clock.runFor(31_000)
  await expect(page.getByText('Choose promotion:')).toHaveCount(0)
  await expect(square(page, 'b8')).toHaveText('♕')
  expect(sentMoves(platform).slice(1)).toEqual([{ from: 'a7', to: 'b8', piece: 'P', captured: 'r', promotion: 'q' }])
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('the board says that it will move for the player, and that it did; a lost connection gives no new time', async ({
  page,
  platform,
  signIn,
}) => {
  const id = platform.challenges.start()
  await page.clock.install()
  await hideServerTime(page)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await page.clock.runFor(12_000)
  await expect(page.getByText('The board will move for you')).toHaveCount(0)
  platform.matches.drop(id, 'omar_nasser')
  await expect(page.getByText("Don't close this page")).toBeVisible()
  await page.clock.runFor(2000)
  await expect(page.getByText("Don't close this page")).toHaveCount(0)
  await expect(page.getByTestId('chess-turn-clock')).toHaveText(/^1\ds$/)
  await page.clock.runFor(8000)
  await expect(page.getByText('The board will move for you')).toBeVisible()
  expect(sentMoves(platform)).toEqual([])
  await page.clock.runFor(10_000)
  await expect.poll(() => sentMoves(platform)).toHaveLength(1)
  const [{ from, to }] = sentMoves(platform) as [{ from: string; to: string }]
  // The answer doesn't hide what was played for the player.
  platform.world.clock.advance(32_000)
  platform.matches.play(id, 'yasmine_farouk', { from: 'h7', to: 'h6' })
  await expect(square(page, 'h6')).toHaveText('♟')
  const notice = page.getByText(`Your time ran out: the board moved ${from}–${to} for you`)
  await expect(notice).toBeVisible()
  await expectToCoverNone(page, notice, page.locator('[data-board]'))
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('a phone that was locked shows the board before it moves for its player', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  await page.clock.install()
  await hideServerTime(page)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  await page.clock.pauseAt(Date.now() + 5000)
  await page.clock.fastForward(70_000)
  await expect(page.getByText('The board will move for you')).toBeVisible()
  expect(sentMoves(platform)).toEqual([])
  await page.clock.runFor(4000)
  await expect.poll(() => sentMoves(platform)).toHaveLength(1)
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('a reload gives a chess move no new time, and the board moves when it is over', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('chess-turn-clock')).toHaveText(/^(30|2\d)s$/)
  platform.world.clock.advance(15_000)
  await page.reload()
  await expect(page.getByTestId('chess-turn-clock')).toHaveText(/^1?\ds$/)
  expect(sentMoves(platform)).toEqual([])
  platform.world.clock.advance(16_000)
  await page.reload()
  await expect.poll(() => sentMoves(platform)).toHaveLength(1)
})

test('what was played for somebody without a connection is named until they move', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start()
  await signIn()
  await listen(page)
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByTestId('button-resign')).toBeVisible()
  platform.sockets.refuse = true
  platform.sockets.dropAll('u-101')
  await expect(page.getByText("Don't close this page")).toBeVisible()
  platform.matches.play(id, 'omar_nasser', { from: 'g1', to: 'f3' })
  platform.matches.play(id, 'yasmine_farouk', { from: 'e7', to: 'e5' })
  platform.sockets.refuse = false
  const news = page.getByText('While you were away, your side played: Nf3')
  await expect(news).toBeVisible()
  await expect.poll(() => spokenOn(page)).toContain('black pawn e7 to e5. Your turn.')
  await square(page, 'd2').click()
  await square(page, 'd4').click()
  await expect(news).toHaveCount(0)
})

test('what was played at a table that its player had left is told there, too', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await page.getByTestId('button-roll-dice').click()
  await expect(page.getByTestId('button-roll-dice')).toHaveCount(0)
  await page.getByTestId('button-back').click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await expect(page.getByTestId('link-running-match')).toBeVisible()
  const match = challengesOf(platform.world).matchOf(challengesOf(platform.world).find(id))!
  platform.matches.play(id, 'omar_nasser', match.idleMove('u-101'))
  await page.getByTestId('link-running-match').click()
  await expect(page.getByText(/^While you were away, your side played: \d+\/\d+$/)).toBeVisible()
})

test('an offered double tells what each answer costs', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({
    game: 'backgammon',
    players: ['yasmine_farouk', 'omar_nasser'],
    stake: 10,
    currency: 'usd',
  })
  platform.matches.play(id, 'yasmine_farouk', { type: 'double' })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const offer = page.getByRole('group', { name: 'Double' })
  await expect(offer).toContainText('the stake stays $10.00')
  await expect(offer).toContainText('Decline, and you lose the match and the whole $10.00 now.')
})

test("at a domino table for four the partner's tiles say whose they are", async ({ page, platform, signIn }) => {
  const players = ['omar_nasser', 'samir_haddad', 'yasmine_farouk', 'huda_kassem']
  const id = platform.challenges.start({ game: 'domino', players })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  await expect(page.getByText(/ياسمين.?, your partner \(7\)/)).toBeVisible()
  await expect(page.getByText("Opponent's Tiles")).toHaveCount(0)
})

test('an answer in a language duel goes out by Enter, an empty one never', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'languageduel' })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const answer = page.getByTestId('input-duel-answer')
  await answer.fill('   ')
  await answer.press('Enter')
  await answer.fill(' apple ')
  await answer.press('Enter')
  await expect(answer).toBeDisabled()
  await expect(answer).toHaveValue('')
  await expect(page.getByText('Your submission')).toBeVisible()
  expect(sentMoves(platform)).toEqual([{ type: 'submit_answer', answerText: 'apple', responseMs: expect.any(Number) }])
})

test('a tile of a domino table wins the match', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'domino' })
  const winningMove = platform.challenges.bringToLastMove(id)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const tile = page.getByRole('region', { name: 'Your Tiles' }).getByTestId(/^domino-tile/)
  await tile.click()
  await tile.click()
  await expect(page.getByTestId('match-result')).toContainText('You Won')
  expect(sentMoves(platform)).toMatchObject([winningMove])
})

test('a gift is paid once and goes to the player whose card was pressed', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  const coins = platform.ledger.balanceOf('u-101', 'coins')
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const send = page.getByTestId('button-send-gift-fullscreen')

  await page.getByTestId('open-gift-panel').click()
  await expect(send).toBeDisabled()
  await page.getByTestId('gift-doughnut').click()
  await expect(page.getByTestId('gift-recipient-u-101')).toHaveCount(0)
  await expect(send).toBeEnabled()
  await page.keyboard.press('Escape')

  await page.getByTestId('button-gift-u-102').click()
  await send.dblclick()
  await expect(page.getByTestId('gift-picker')).toHaveCount(0)
  await expect.poll(() => platform.ledger.balanceOf('u-101', 'coins')).toBe(coins - 1000)
  expect(platform.challenges.received('gift_to_player')).toMatchObject([{ giftId: 'doughnut', recipientId: 'u-102' }])

  await page.getByTestId('open-gift-panel').click()
  await expect(send).toHaveText('Select a gift')
})

test('a bought gift tells how many are left instead of a price, and costs nothing more', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  const coins = platform.ledger.balanceOf('u-101', 'coins')
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  for (const left of ['x4', 'x3']) {
    await page.getByTestId('button-gift-u-102').click()
    await page.getByTestId('gift-rose').click()
    await expect(page.getByTestId('gift-rose')).toContainText(left)
    await page.getByTestId('button-send-gift-fullscreen').click()
    await expect(page.getByTestId('gift-picker')).toHaveCount(0)
  }
  await expect.poll(() => platform.challenges.received('gift_to_player')).toHaveLength(2)
  expect(platform.ledger.balanceOf('u-101', 'coins')).toBe(coins)
})

test('players beside the match are followed and given points', async ({ page, platform, signIn }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const follow = page.getByTestId('button-follow-u-102')
  for (const isFollowed of ['true', 'false']) {
    await follow.click()
    await expect(follow).toHaveAttribute('aria-pressed', isFollowed)
  }
  expect(platform.requests.last('DELETE', '/api/challenger-follows/u-102')).toBeDefined()

  await page.getByTestId('button-points-u-102').click()
  const amount = page.getByTestId('input-points-amount')
  await amount.fill('5000')
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await expect(page.getByText('Add 1 to 1000 points.')).toBeVisible()
  await amount.fill('٢٥٠.7')
  await expect(page.getByText('Write the number as 1000, without spaces or commas.')).toBeVisible()
  await amount.fill('٢٥٠')
  let shown = ''
  await page.route('**/api/challenge-points', async (route) => {
    await page.getByRole('button', { name: '500' }).dispatchEvent('click')
    shown = await amount.inputValue()
    await route.continue()
  })
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await expect(page.getByText('Points added!')).toBeVisible()
  expect(shown).toBe('250')
  await expect(amount).toHaveCount(0)
  expect(platform.requests.last('POST', '/api/challenge-points')?.body).toEqual({
    challengeId: id,
    targetPlayerId: 'u-102',
    pointsAmount: 250,
  })
})

test('the address to watch a match is copied, posted and shared', async ({ page, platform, signIn, context }) => {
  const id = platform.challenges.start({ game: 'backgammon' })
  const address = `${platform.url}/challenge/${id}/watch`
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.addInitScript(`
    window.opened = []
    window.open = (...all) => { opened.push(all); return null }
    navigator.share = () => Promise.reject(new DOMException('', window.shareFails))
  `)
  await signIn()
  await page.goto(`/challenge/${id}/play`)
  const choose = async (item: string) => {
    await page.getByTestId('button-share-match').click()
    await page.getByTestId(item).click()
  }
  await choose('share-copy-link')
  await expect(page.getByText('Copied!')).toBeVisible()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(address)

  await choose('share-whatsapp')
  const [[link, , features]] = (await page.evaluate<string[][]>('opened')) as [string[]]
  expect(new URL(link!).searchParams.get('text')).toBe(`Watch this exciting backgammon match now! ${address}`)
  expect(features).toBe('width=600,height=400')

  await page.evaluate("window.shareFails = 'AbortError'")
  await choose('share-more')
  await expect(page.getByRole('menu')).toHaveCount(0)
  await expect(page.getByTestId('input-share-url')).toHaveCount(0)
  await page.evaluate("window.shareFails = 'NotAllowedError'")
  await choose('share-more')
  await expect(page.getByTestId('input-share-url')).toHaveValue(address)
})
