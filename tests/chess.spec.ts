/*
 * Plays chess in browser pages against the `platform` fixture behind them. A test creates a match
 * straight on `platform.matches`, opens its path in one or more pages, then acts through the board
 * or through `platform.matches`, which can move for a side, send events and drop connections.
 * Retrying expectations await what a page shows, while `received` tells which messages reached the
 * platform. The match must exist before its path is opened, and a position to start from is
 * arranged before that too.
 */
import type { Page } from '@playwright/test'
import { chess } from '../platform/games/chess'
import type { Platform } from '../platform/start'
import { pressAsItAppears } from './fixtures'
import { expect, listen, spokenOn, test } from './match-fixtures'

const square = (page: Page, name: string) => page.getByTestId(`square-${name}`)

async function move(page: Page, from: string, to: string) {
  await square(page, from).click()
  await square(page, to).click()
}

async function drag(page: Page, from: string, to: string) {
  await square(page, from).hover()
  await page.mouse.down()
  await square(page, to).hover()
  await page.mouse.up()
}

/**
 * The order of `players` settles the colours: `player` has white, `second` has black. No page is
 * opened here, so a caller can still arrange the match under `session` before going to `path`.
 */
function createMatch({ matches, accounts }: Platform, isPrivate = false) {
  const players = [accounts.player.userId, accounts.second.userId]
  const session = matches.create({ game: 'chess', players, isPrivate })
  return { session, path: `/game/chess/${session}` }
}

test('two players play to mate', async ({ platform, openTable }) => {
  const { path } = createMatch(platform)
  const [white, black, spectator] = await Promise.all([
    openTable('player', path),
    openTable('second', path),
    openTable('agent', path),
  ])
  // The shortest mate there is: f3 and g4 open the diagonal from h4 to e1, and white can neither
  // block it, take the queen nor move the king away.
  await move(white, 'f2', 'f3')
  await move(black, 'e7', 'e5')
  await move(white, 'g2', 'g4')
  await move(black, 'd8', 'h4')
  await expect(white.getByTestId('match-result')).toContainText('You lost')
  await expect(black.getByTestId('match-result')).toContainText('You won!')
  await expect(spectator.getByTestId('match-result')).toContainText('ياسمين won')
  await black.getByTestId('button-play-again').click()
  await expect(black).toHaveURL('/multiplayer?game=chess')
  await white.getByTestId('button-back-to-games').click()
  await expect(white).toHaveURL('/games')
})

test('who plays by ear and keys hears each move once, and keeps the focus at the board', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await expect(page.getByRole('dialog', { name: 'Game starting' })).toHaveCount(0)
  await listen(page)
  const heard: string[] = []
  // The whole spoken list must equal `heard`, not just its last line. After two calls it must hold
  // exactly those two lines, so one spoken twice, left out or out of order fails.
  const hears = async (line: string) => {
    heard.push(line)
    await expect.poll(() => spokenOn(page)).toEqual(heard)
  }
  await square(page, 'f2').press('Enter')
  await expect(square(page, 'f3')).toHaveAccessibleName('f3, can move here')
  // A pawn on f2 reaches f3 or f4, but not f5. The refusal also drops the selection, which is why
  // f2 is pressed again before f3.
  await square(page, 'f5').press('Enter')
  await hears('f5: Invalid destination.')
  await square(page, 'f2').press('Enter')
  await square(page, 'f3').press('Enter')
  await hears('white pawn f2 to f3.')
  platform.matches.play(session, 'yasmine_farouk', { from: 'e7', to: 'e5' })
  await hears('black pawn e7 to e5. Your turn.')
  platform.matches.play(session, 'omar_nasser', { from: 'f3', to: 'f4' })
  await hears('white pawn f3 to f4.')
  platform.matches.play(session, 'yasmine_farouk', { from: 'e5', to: 'f4' })
  await hears('black pawn e5 takes white pawn f4. Your turn.')
  platform.matches.play(session, 'omar_nasser', { from: 'a2', to: 'a3' })
  await hears('white pawn a2 to a3.')
  // The queen's way over e7, f6 and g5 is free since the e-pawn left, and h4 to e1 since the
  // f-pawn did. It is check but not mate, as g2 to g3 still blocks.
  platform.matches.play(session, 'yasmine_farouk', { from: 'd8', to: 'h4' })
  await hears('black queen d8 to h4. Check! Your turn.')

  platform.matches.send(session, { type: 'draw_offered', payload: {} }, 'omar_nasser')
  await hears('Your opponent offered a draw')
  await page.getByTestId('button-decline-draw').press('Enter')
  // Not on a square, which a second Enter would press; the arrows go on from the last one.
  await expect(page.getByRole('group', { name: 'Chess' })).toBeFocused()
  // The last square pressed was f3, so the first arrow brings the focus back there and doesn't
  // step on to f4.
  await page.keyboard.press('ArrowUp')
  await expect(square(page, 'f3')).toBeFocused()
})

test('an offered draw ends the match when it is accepted', async ({ platform, openTable }) => {
  const { path } = createMatch(platform)
  const [white, black] = await Promise.all([openTable('player', path), openTable('second', path)])
  await white.getByTestId('button-offer-draw').click()
  await black.getByTestId('button-decline-draw').click()
  await expect(white.getByTestId('button-offer-draw')).toBeEnabled()
  await white.getByTestId('button-offer-draw').click()
  await black.getByTestId('button-accept-draw').click()
  for (const page of [white, black]) await expect(page.getByTestId('match-result')).toContainText('Draw!')
})

test('an offer that appears by itself takes no press that was meant for something else', async ({ platform, openTable }) => {
  const { path } = createMatch(platform)
  const [white, black] = await Promise.all([openTable('player', path), openTable('second', path)])
  const offer = white.getByTestId('button-offer-draw')
  // The watcher starts before the offer is clicked; the other way round, the button could appear
  // before anything waits for it.
  await Promise.all([pressAsItAppears(black, '[data-testid=button-accept-draw]'), offer.click()])
  // An absence can't be awaited, so a press wrongly taken gets 300 ms to reach the platform before
  // the log is read.
  await black.waitForTimeout(300)
  expect(platform.matches.received('respond_draw')).toEqual([])
  await black.getByTestId('button-accept-draw').click()
  await expect(black.getByTestId('match-result')).toBeVisible()
})

test('a fallen flag ends the match', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const [white, black] = await Promise.all([openTable('player', path), openTable('second', path)])
  // White is to move, so white's clock is the one running, with 300 ms left from `since` against
  // black's 60,000. The flag falls without a move.
  platform.matches.arrange(session, chess, { clocks: { w: 300, b: 60_000, since: platform.world.clock.now() } })
  await expect(white.getByTestId('match-result')).toContainText('You lost')
  await expect(black.getByTestId('match-result')).toContainText('You won!')
  await expect(white.getByTestId('timer-w')).toContainText('0:00')
})

test('a promotion by drag sends the chosen piece', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  // White's pawn on a7 has an empty a8 before it, so one step promotes. The test picks a knight,
  // since a queen could also come from a default that ignores the choice.
  platform.matches.arrange(session, chess, { fen: '7k/P7/8/8/8/8/8/K7 w - - 0 1' })
  const page = await openTable('player', path)
  await drag(page, 'a7', 'a8')
  await page.getByTestId('promote-n').click()
  await expect(page.getByTestId('move-pair-1').getByText('a8=N')).toBeVisible()
  expect(platform.matches.received('make_move')).toEqual([
    { sessionId: session, move: { from: 'a7', to: 'a8', promotion: 'n' }, expectedTurn: 1 },
  ])
})

test('a piece stands on its target from the press on, and stays there only when released on it', async ({ platform, openTable }) => {
  const page = await openTable('player', createMatch(platform).path)
  await square(page, 'e2').click()
  await square(page, 'e4').hover()
  await page.mouse.down()
  // Checked while the mouse button is still down. The release over h6 then takes the move back,
  // and nothing is sent.
  await expect(square(page, 'e4')).toHaveAccessibleName('e4, white pawn')
  await square(page, 'h6').hover()
  await page.mouse.up()
  await expect(square(page, 'e2')).toHaveAccessibleName('e2, white pawn')
  expect(platform.matches.received('make_move')).toEqual([])
})

test('a double press that skips the introduction offers no draw', async ({ page, platform, signIn }) => {
  const { path } = createMatch(platform)
  await signIn()
  await page.goto(path)
  await page.getByRole('dialog', { name: 'Game starting' }).waitFor()
  // The introduction covers this button, and a locator click would wait for it to be uncovered.
  // The mouse presses a bare point instead: a box at x 100 with width 80 is hit at 140.
  const { x, y, width, height } = (await page.getByTestId('button-offer-draw').boundingBox())!
  await page.mouse.dblclick(x + width / 2, y + height / 2, { delay: 50 })
  // A trial click waits until the button could be pressed, but doesn't press it. So the
  // introduction is gone before the log is read.
  await page.getByTestId('button-offer-draw').click({ trial: true })
  expect(platform.matches.received('offer_draw')).toEqual([])
})

test('a match goes on after a dropped connection and a silent server', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.getByTestId('input-chat-message').fill('Good luck')
  platform.matches.drop(session)
  await expect(page.getByText('Reconnecting...')).toBeVisible()
  await expect(square(page, 'e2')).toBeVisible()
  await expect(page.getByTestId('input-chat-message')).toHaveValue('Good luck')
  await expect(page.getByRole('dialog', { name: 'Game starting' })).toBeHidden()

  // Installed before the move, so that timers the move starts run on the page's fake clock and 9
  // seconds pass at once.
  await page.clock.install()
  platform.matches.failNextMove(session, 'silence')
  await move(page, 'e2', 'e4')
  await expect.poll(() => platform.matches.received('make_move').length).toBe(1)
  // By then the client asks for the position itself.
  await page.clock.runFor(9000)
  // The unanswered e4 must not count: had it been played, it would be black's turn and d4 could
  // not stand in the first pair.
  await move(page, 'd2', 'd4')
  await expect(page.getByTestId('move-pair-1')).toContainText('d4')
})

test('every gift is announced once, the same one twice in a row as well', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.clock.install()
  // The clock can only be paused at a later time, hence the 10 seconds ahead. From then on the
  // page's time passes only in `runFor`.
  await page.clock.pauseAt(Date.now() + 10_000)
  const announcement = page.getByTestId('gift-animation-overlay')
  for (const quantity of [3, 3]) {
    platform.matches.giveGift(session, { from: 'yasmine_farouk', to: 'omar_nasser', gift: 'rose', quantity })
    await expect(announcement).toContainText('3x Rose')
    await page.clock.runFor(2000)
    // Both announcements read the same, so the first must be gone or it would pass for the second.
    await expect(announcement).toBeHidden()
  }
})

test('a refused session tells why and offers a way out', async ({ page, platform, signIn }) => {
  await signIn('agent')
  const refusals = [
    ['/game/chess/unknown', 'This match does not exist.'],
    [createMatch(platform, true).path, 'This match is closed to spectators.'],
  ] as const
  for (const [path, text] of refusals) {
    await page.goto(path)
    await expect(page.getByRole('alert')).toHaveText(text)
    await expect(page.getByTestId('button-retry')).toBeVisible()
    await page.getByTestId('button-back-games').click()
    await expect(page).toHaveURL('/games')
  }
})

test('a view that cannot be drawn is told, and read anew on request', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await expect(square(page, 'e2')).toBeVisible()
  // The board has no kings, and `whiteTime` is text beside a numeric `blackTime`. Only this
  // message is broken, not the match, so reading it anew brings the pawns back.
  const view = { fen: '8/8/8/8/8/8/8/8', currentTurn: 'w', validMoves: [], whiteTime: '600', blackTime: 600 }
  platform.matches.send(session, { type: 'game_state', payload: { view } })
  await expect(page.getByText('Invalid game state received')).toBeVisible()
  await page.getByTestId('button-retry').click()
  await expect(square(page, 'e2')).toBeVisible()
})
