import type { Page } from '@playwright/test'
import { domino } from '../platform/games/domino'
import type { DominoState } from '../platform/games/domino-state'
import type { Platform } from '../platform/start'
import { expect, leaveAfterQuestions, listen, spokenOn, test } from './match-fixtures'

const tile = (left: number, right: number) => ({ left, right })

function createMatch({ matches, accounts }: Platform, others: string[], state?: Partial<DominoState>) {
  const session = matches.create({ game: 'domino', players: [accounts.player.userId, ...others] })
  if (state) matches.arrange(session, domino, state)
  return { session, path: `/game/domino/${session}` }
}

const board = (page: Page) => page.getByTestId('domino-board')
const hand = (page: Page) => page.getByRole('region', { name: 'Your Tiles' })
const result = (page: Page) => page.getByTestId('match-result')
const sentMoves = ({ matches }: Platform) => matches.received('make_move').map((payload) => Object(payload).move)

/** Presses what the table offers: an end for the held tile, a control, or a tile to hold up. */
async function act(page: Page) {
  const offers = [
    board(page).getByRole('button'),
    page.getByTestId('button-draw'),
    page.getByTestId('button-pass'),
    hand(page).getByRole('button', { name: 'playable' }),
  ]
  for (const offer of offers) if (await offer.first().isVisible()) return offer.first().click({ timeout: 500 })
}

for (const others of [['bot-2'], ['bot-2', 'bot-3', 'bot-4']]) {
  test(`a game of ${others.length + 1} is played to its end`, async ({ platform, openTable }) => {
    test.slow()
    platform.matches.thinkingTime = 0
    const page = await openTable('player', createMatch(platform, others).path)
    await expect(hand(page).getByTestId(/^domino-tile/)).toHaveCount(7)
    await expect(async () => {
      await act(page)
      await expect(result(page)).toBeVisible({ timeout: 50 })
    }).toPass({ intervals: [50] })
    await expect(result(page)).toContainText(/You (won!|lost)|Draw/)
    await page.getByTestId('button-back').click()
    await expect(page).toHaveURL('/challenges')
  })
}

test('a tile with two ends waits for a choice, a tile with one is played by a second press', async ({ platform, openTable }) => {
  const hands = [[tile(4, 5), tile(1, 4), tile(0, 0)], [tile(2, 2)]]
  const { path } = createMatch(platform, [platform.accounts.second.userId], { hands, chain: [tile(4, 3), tile(3, 5)] })
  const page = await openTable('player', path)
  await expect(hand(page).getByRole('button')).toHaveCount(2)
  for (const _press of [1, 2]) await hand(page).getByTestId('domino-tile-4-5').click()
  await expect(page.getByRole('button', { name: 'Place on the left' }).getByTestId('domino-tile-5-4')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Place on the right' }).getByTestId('domino-tile-5-4')).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(board(page).getByRole('button')).toHaveCount(0)
  for (const _press of [1, 2]) await hand(page).getByTestId('domino-tile-1-4').click()
  await expect(page.getByRole('region', { name: 'Left end: 1, Right end: 5' })).toBeVisible()
  expect(sentMoves(platform)).toEqual([{ type: 'play', tile: { left: 1, right: 4, id: '1-4' }, end: 'left' }])
})

test('who plays by ear and keys hears each deed once, and keeps the focus at the tiles', async ({ platform, openTable }) => {
  const { player, second } = platform.accounts
  const hands = [[tile(4, 5), tile(0, 1), tile(0, 0)], [tile(5, 2), tile(2, 6), tile(3, 3)]]
  const { session, path } = createMatch(platform, [second.userId], { hands, chain: [tile(4, 3), tile(3, 5)], boneyard: [tile(6, 1)] })
  const page = await openTable('player', path)
  await listen(page)
  const heard: string[] = []
  const hears = async (line: string) => {
    heard.push(line)
    await expect.poll(() => spokenOn(page)).toEqual(heard)
  }
  await hand(page).getByTestId('domino-tile-4-5').press('Enter')
  await hears('Choose the end to play on.')
  await expect(page.getByRole('button', { name: 'Place on the left' })).toBeFocused()
  await page.keyboard.press('Enter')
  await hears('You played 5-4.')
  await expect(hand(page)).toBeFocused()
  await expect(page.getByText('playable')).toHaveCount(0)
  platform.matches.play(session, second.userId, { type: 'play', tile: tile(5, 2), end: 'right' })
  await hears('ياسمين played 5-2. Left end: 5, Right end: 2. Your turn.')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await hears('You drew a tile: 6-1.')
  // A second Enter on what was pressed doesn't pass.
  await expect(hand(page)).toBeFocused()
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await hears('You passed.')
  platform.matches.play(session, second.userId, { type: 'play', tile: tile(2, 6), end: 'right' })
  await hears('ياسمين played 2-6. Left end: 5, Right end: 6. Your turn.')

  // Nobody has pressed anything: the time has.
  platform.matches.play(session, player.userId, { type: 'play', tile: tile(6, 1), end: 'right' })
  await hears('Your time ran out: the board moved 6-1 for you.')
  await expect(page.getByText('the board moved 6-1 for you').first()).toBeVisible()
  platform.matches.play(session, second.userId, { type: 'pass' })
  await hears('ياسمين passed. Left end: 5, Right end: 1. Your turn.')
})

test('who listens hears no counting while a match is introduced', async ({ page, platform, signIn }) => {
  const { path } = createMatch(platform, ['bot-2'])
  await signIn()
  await page.goto('/')
  await listen(page)
  await page.goto(path)
  const introduction = page.getByRole('dialog', { name: 'Game starting' })
  await introduction.waitFor()
  await expect(introduction).toHaveCount(0)
  expect((await spokenOn(page)).filter((line) => /^\d$|GO!/.test(line))).toEqual([])
})

test('a refused or lost draw leaves the controls usable', async ({ platform, openTable }) => {
  const hands = [[tile(0, 0)], [tile(2, 2)]]
  const { session, path } = createMatch(platform, [platform.accounts.second.userId], { hands, chain: [tile(4, 3)] })
  const page = await openTable('player', path)
  platform.matches.failNextMove(session, { message: 'You MUST DRAW first' })
  await page.getByTestId('button-draw').click()
  await expect(page.getByRole('alert').filter({ hasText: 'You must first draw from the boneyard' })).toBeVisible()
  await page.getByRole('button', { name: 'Close' }).click()
  await expect(page.getByTestId('button-draw')).toHaveText('Draw (14) [0/14]')

  await page.clock.install()
  platform.matches.failNextMove(session, 'silence')
  await page.getByTestId('button-draw').click()
  await expect(page.getByTestId('button-draw')).toBeDisabled()
  await expect.poll(() => sentMoves(platform)).toHaveLength(2)
  // By then the client asks for the position itself.
  await page.clock.runFor(9000)
  await expect(page.getByRole('alert').filter({ hasText: "Your last move didn't arrive" })).toBeVisible()
  await page.getByTestId('button-draw').click()
  await expect(hand(page).getByTestId(/^domino-tile/)).toHaveCount(2)
})

/** All 28 tiles, each end touching its like. */
const fullChain = [
  '00 01 11 12 22 23 33 34 44 45 55 56 66 60',
  '02 24 46 61 13 35 50 03 36 62 25 51 14 40',
].flatMap((row) => row.split(' ').map(([left, right]) => tile(Number(left), Number(right))))

test('all 28 tiles can be told apart on a narrow phone', async ({ platform, openTable }) => {
  const { path } = createMatch(platform, [platform.accounts.second.userId], { chain: fullChain, boneyard: [] })
  const page = await openTable('player', path)
  await page.setViewportSize({ width: 360, height: 740 })
  const tiles = board(page).getByTestId(/^domino-tile/)
  await expect(tiles).toHaveCount(28)
  const measure = () =>
    tiles.evaluateAll((elements) => {
      const boxes = elements.map((element) => element.getBoundingClientRect())
      const covered = boxes.flatMap((one, index) =>
        boxes.slice(index + 1).map((other) =>
          Math.min(
            Math.min(one.right, other.right) - Math.max(one.left, other.left),
            Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top),
          ),
        ),
      )
      const sides = boxes.map(({ width, height }) => Math.min(width, height))
      return { apart: Math.max(...covered) < 1.5, readable: Math.min(...sides) > 16 }
    })
  await expect.poll(measure).toEqual({ apart: true, readable: true })
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360)
})

test('every way out of a running match asks first', async ({ platform, openTable }) => {
  const { path } = createMatch(platform, [platform.accounts.second.userId])
  const page = await openTable('player', path)
  await expect(hand(page)).toBeVisible()
  await leaveAfterQuestions(page, 'Leave the game?')
})

test('a spectator watches without a hand', async ({ platform, openTable }) => {
  const page = await openTable('agent', createMatch(platform, [platform.accounts.second.userId]).path)
  await expect(page.getByRole('region', { name: 'Board' })).toBeVisible()
  await expect(hand(page)).toBeHidden()
})
