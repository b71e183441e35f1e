import type { Page } from '@playwright/test'
import { backgammon } from '../platform/games/backgammon'
import type { Platform } from '../platform/start'
import { expect, listen, spokenOn, test } from './match-fixtures'

function createMatch({ matches, accounts }: Platform, opponent = accounts.second.userId) {
  const session = matches.create({ game: 'backgammon', players: [accounts.player.userId, opponent] })
  return { session, path: `/game/backgammon/${session}` }
}

const point = (page: Page, number: number) => page.getByTestId(`backgammon-point-${number}`)
const sentMoves = ({ matches }: Platform) => matches.received('make_move').map((payload) => Object(payload).move)

/** What a player would press next, the most urgent first. */
const PRESSES = [
  '[data-testid=button-accept-double]',
  '[data-testid=button-roll-dice]',
  '[data-testid^=backgammon-bearoff]:enabled',
  '[data-testid^=backgammon-point][data-target=true]',
  '[data-testid=backgammon-bar]:enabled',
  '[data-testid^=backgammon-point][aria-disabled=false]',
]

test('a whole match against the platform', async ({ platform, openTable }) => {
  test.slow()
  platform.matches.thinkingTime = 0
  const page = await openTable('player', createMatch(platform, 'bot-2').path)
  const pressOn = (presses: string[]) => {
    const spot = presses.map((selector) => document.querySelector<HTMLElement>(selector)).find((found) => found !== null)
    spot?.click()
    return document.querySelector('[data-testid=match-result]') !== null
  }
  await page.waitForFunction(pressOn, PRESSES, { polling: 50, timeout: 120_000 })
  await expect(page.getByTestId('match-result')).toContainText(/You (won|lost)/)
  await expect(page.getByTestId('button-roll-dice')).toBeHidden()
  expect(sentMoves(platform).length).toBeGreaterThan(20)
})

test('letters twice as large leave "Roll Dice" its words on a phone', async ({ platform, openTable }) => {
  const page = await openTable('player', createMatch(platform).path)
  await page.setViewportSize({ width: 360, height: 740 })
  const settings = await page.context().newCDPSession(page)
  await settings.send('Page.setFontSizes', { fontSizes: { standard: 32 } })
  const roll = page.getByTestId('button-roll-dice')
  await expect(roll).toHaveCSS('font-size', '28px')
  const { width = 0, height = Infinity } = (await roll.boundingBox()) ?? {}
  expect(height).toBeLessThan(width * 1.5)
})

test('a turn that runs out is played once', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  // Every new view starts the time anew, so the one that the page asks for has to be there.
  await expect.poll(() => platform.matches.received('get_state')).toHaveLength(1)
  await page.clock.install()
  platform.matches.arrange(session, backgammon, { dice: [3, 1], diceUsed: [false, false] })
  await expect(page.getByTestId('backgammon-die-1')).toBeVisible()
  await page.clock.runFor(20_000)
  expect(sentMoves(platform)).toEqual([])
  await page.clock.runFor(10_000)
  await expect.poll(() => sentMoves(platform)).toEqual([{ type: 'move', from: '0', to: '3' }])
  await expect(page.getByText('Your time ran out: the board moved 1/4 for you')).toBeVisible()
  // The other die has a time of its own.
  await expect(page.getByRole('timer')).toHaveText(/^(30|2\d)s$/)
  await page.clock.runFor(15_000)
  expect(sentMoves(platform)).toHaveLength(1)
  await page.clock.runFor(7000)
  await expect(page.getByText('The board will move for you')).toBeVisible()
})

test('rolls and moves are said once each, the same move twice in a row as well', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await expect(page.getByRole('dialog', { name: 'Game starting' })).toHaveCount(0)
  await listen(page)
  platform.matches.arrange(session, backgammon, { side: 'black', dice: [1, 1, 1, 1], diceUsed: [true, true, false, false] })
  const heard = ['Black: Dice result: 1, 1, 1, 1.']
  await expect.poll(() => spokenOn(page)).toEqual(heard)
  for (const turn of ['', ' Your turn.']) {
    platform.matches.play(session, 'yasmine_farouk', { type: 'move', from: '23', to: '22' })
    heard.push(`Black 24 to 23.${turn}`)
    await expect.poll(() => spokenOn(page)).toEqual(heard)
  }
  await page.getByTestId('button-roll-dice').press('Enter')
  await expect(page.getByTestId('button-roll-dice')).toBeHidden()
  await expect(page.locator('[data-board] :focus, [data-board]:focus')).toHaveCount(1)
})

test('a double is offered, accepted and seen by all; a spectator only watches', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const [white, black, spectator] = await Promise.all([
    openTable('player', path),
    openTable('second', path),
    openTable('agent', path),
  ])
  // Everybody's own checkers leave below the board, beside their name.
  for (const [page, own, other] of [[white, 'white', 'black'], [black, 'black', 'white'], [spectator, 'white', 'black']] as const) {
    const heightOf = async (side: string) => (await page.getByTestId(`backgammon-bearoff-${side}`).boundingBox())?.y ?? NaN
    expect(await heightOf(own)).toBeGreaterThan(await heightOf(other))
  }
  await white.getByTestId('button-offer-double').click()
  await black.getByTestId('button-accept-double').click()
  for (const page of [white, black, spectator]) await expect(page.getByTestId('doubling-cube')).toHaveText('2')
  await expect(spectator.getByTestId('button-roll-dice')).toBeHidden()
  await expect(spectator.getByText('⚪ White')).toBeVisible()

  platform.matches.failNextMove(session, { message: 'Roll first.', errorKey: 'backgammon.mustRoll' })
  await white.getByTestId('button-roll-dice').click()
  await expect(white.getByText('You must roll the dice first')).toBeVisible()
  await white.getByTestId('button-roll-dice').click()
  await expect(black.getByTestId('backgammon-die-0')).toBeVisible()
})

test('checkers enter from the bar by keyboard and leave through the tray', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const board = Array.from({ length: 24 }, (_, number) => ({ 3: -1, 20: 13 })[number] ?? 0)
  platform.matches.arrange(session, backgammon, { board, bar: { white: 1, black: 0 }, dice: [4], diceUsed: [false] })
  const page = await openTable('player', path)
  await page.getByTestId('backgammon-bar').press('Enter')
  await point(page, 3).press('Space')
  await expect(page.getByTestId('backgammon-bar')).toHaveAccessibleName('Bar: White 0, Black 1')

  const home = board.with(3, 0)
  platform.matches.arrange(session, backgammon, { board: home, side: 'white', dice: [4, 6], diceUsed: [false, false] })
  await point(page, 20).click()
  await page.getByTestId('backgammon-bearoff-white').click()
  await expect(page.getByTestId('backgammon-bearoff-white')).toHaveAccessibleName('White bear-off area: 1')
  expect(sentMoves(platform)).toEqual([
    { type: 'move', from: '-1', to: '3' },
    { type: 'move', from: '20', to: '24' },
  ])
})
