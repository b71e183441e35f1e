import type { Page } from '@playwright/test'
import { baloot } from '../platform/games/baloot'
import { RANKS } from '../platform/games/baloot-cards'
import type { BalootState, Choice } from '../platform/games/baloot-state'
import { cardPack } from '../platform/games/card-pack'
import type { Platform } from '../platform/start'
import { expect, listen, spokenOn, test } from './match-fixtures'

const hand = (page: Page) => page.getByTestId('baloot-my-hand').getByRole('button')
const playable = (page: Page) => page.locator('[data-testid^="baloot-card-"][data-playable="true"]')
const sentMoves = (platform: Platform) =>
  platform.matches.received('make_move').map((payload) => (payload as { move: { type: string } }).move)

function createMatch({ matches, accounts }: Platform, target?: number) {
  const players = [accounts.player.userId, 'bot-2', 'bot-3', 'bot-4']
  const session = matches.create({ game: 'baloot', players, target })
  return { session, path: `/game/baloot/${session}` }
}

const hokm: Choice = { seat: 0, gameType: 'hokm', trumpSuit: 'spades' }
const pack = cardPack(RANKS)
/** The player leads with all hearts; trumps are spades. */
const onLead: Partial<BalootState> = {
  phase: 'playing',
  choice: hokm,
  lastChoice: hokm,
  turn: 0,
  hands: [0, 1, 2, 3].map((seat) => pack.slice(seat * 8, seat * 8 + 8)),
}

test('a match is played to its target against the platform', async ({ platform, openTable }) => {
  test.setTimeout(90_000)
  platform.matches.thinkingTime = 0
  const { path } = createMatch(platform, 8)
  const page = await openTable('player', path)
  const result = page.getByTestId('match-result')
  const sun = page.getByTestId('button-choose-sun')

  await expect(async () => {
    if (await sun.isVisible()) await sun.click({ timeout: 500 })
    const card = playable(page).first()
    if (await card.isVisible()) await card.dblclick({ timeout: 500 })
    await expect(result).toBeVisible({ timeout: 100 })
  }).toPass({ timeout: 80_000, intervals: [50] })

  await expect(result).toContainText(/Your team (won!|lost)/)
  await expect(page.getByTestId('baloot-board')).toContainText(/\d+ rounds played/)
  // Whole rounds of eight tricks, and no card twice in any of them.
  const cards = sentMoves(platform)
    .filter(({ type }) => type === 'playCard')
    .map((move) => JSON.stringify(move))
  expect(cards.length % 8).toBe(0)
  for (let round = 0; round < cards.length; round += 8) expect(new Set(cards.slice(round, round + 8)).size).toBe(8)
})

/** Plays the card that ends the first round with a kaboot; the player after the next dealer chooses first. */
async function endRound(page: Page, platform: Platform, session: string, dealer = 3) {
  platform.matches.thinkingTime = 1e9
  const [ace, ...others] = pack.filter(({ rank }) => rank === 'A')
  const trick = others.map((card, seat) => ({ seat: seat + 1, card }))
  const choice: Choice = { ...hokm, trumpSuit: 'hearts' }
  const hands = [ace ? [ace] : [], [], [], []]
  platform.matches.arrange(session, baloot, { ...onLead, dealer, choice, tricks: [7, 0], trick, hands })
  // The first press raises the card, and its lower edge must still take the second one.
  await playable(page).dblclick({ position: { x: 40, y: 114 }, delay: 200 })
  return page.getByRole('dialog', { name: 'Round Summary' })
}

test('the end of a round is summed up before the next choice', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  const summary = await endRound(page, platform, session)
  await expect(summary).toContainText('Kaboot!')
  await expect(summary).toContainText('250')
  await summary.click()
  await expect(summary).toBeHidden()
  await expect(page.getByRole('dialog', { name: 'Choose Game Type' })).toBeVisible()
})

test('who has to choose at once reads above the choice how the round ended', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  const summary = await endRound(page, platform, session, 2)
  const choice = page.getByRole('dialog', { name: 'Choose Game Type' })
  await expect(choice).toContainText(/Round Summary\s*Us: 250\s*Them: 0/)
  await expect(choice.getByTestId('button-choose-sun')).toBeVisible()
  await expect(summary).toHaveCount(0)
})

test('the summary of a round is gone once the next one is played', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  const summary = await endRound(page, platform, session)
  await expect(summary).toBeVisible()
  platform.matches.arrange(session, baloot, onLead)
  await playable(page).first().dblclick()
  await expect(hand(page)).toHaveCount(7)
  await expect(summary).toBeHidden()
})

test('keys choose and play, but not from a field and not with Ctrl', async ({ platform, openTable }) => {
  platform.matches.thinkingTime = 1e9
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await expect(page.getByTestId('button-choose-sun')).toBeVisible()

  await page.getByTestId('button-support-chat').click()
  await page.getByTestId('input-support-message').pressSequentially('pass 12')
  await page.keyboard.press('Escape')
  await page.evaluate(() => document.addEventListener('keydown', (event) => event.ctrlKey && event.preventDefault()))
  await page.keyboard.press('Control+p')
  expect(sentMoves(platform)).toEqual([])
  await expect(page.getByRole('region', { name: 'Technical Support' })).toBeHidden()
  await page.getByRole('heading', { name: 'Baloot' }).click()
  await page.keyboard.press('3')
  await page.getByTestId('baloot-board').click({ position: { x: 5, y: 200 } })
  await page.keyboard.press('4')
  await expect.poll(() => sentMoves(platform)).toEqual([{ type: 'choose', gameType: 'hokm', trumpSuit: 'spades' }])

  platform.matches.arrange(session, baloot, onLead)
  await expect(playable(page)).toHaveCount(8)
  await expect(page.getByRole('button', { name: '7 Hearts - playable' })).toBeVisible()
  await page.keyboard.press('ArrowLeft')
  await expect(page.getByRole('button', { name: '7 Hearts - selected' })).toBeFocused()
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await expect(hand(page)).toHaveCount(7)
  await page.keyboard.press('Enter')
  expect(sentMoves(platform).slice(1)).toEqual([
    { type: 'playCard', card: expect.objectContaining({ suit: 'hearts', rank: 'A' }) },
  ])
})

test("an opponent's card is said once, and so is why a card can't be played", async ({ platform, openTable }) => {
  platform.matches.thinkingTime = 1e9
  const { session, path } = createMatch(platform)
  const of = (...names: string[]) => pack.filter(({ suit, rank }) => names.includes(`${rank} ${suit}`))
  const hands = [of('A hearts', 'K clubs'), of('7 hearts', '8 hearts'), of('Q clubs', '9 hearts'), of('7 spades', '8 spades')]
  platform.matches.arrange(session, baloot, { ...onLead, turn: 2, hands })
  const page = await openTable('player', path)
  await expect(hand(page)).toHaveCount(2)
  await listen(page)
  const heard: string[] = []
  const hears = async (line: string) => {
    heard.push(line)
    await expect.poll(() => spokenOn(page)).toEqual(heard)
  }
  platform.matches.play(session, 'bot-3', { type: 'playCard', card: of('Q clubs')[0] })
  await hears('Bot: Q Clubs.')
  platform.matches.play(session, 'bot-4', { type: 'playCard', card: of('7 spades')[0] })
  await hears('Bot: 7 Spades. Your turn.')
  await page.getByRole('button', { name: 'A Hearts' }).press('Enter')
  await hears('A Hearts: You must follow suit.')
  await page.getByRole('button', { name: 'K Clubs - playable' }).press('Enter')
  await hears('You: K Clubs.')
  await expect(page.getByRole('group', { name: 'Your hand' })).toBeFocused()
})

test('a phone shows every card, and only what may be played can be selected', async ({ platform, openTable }) => {
  platform.matches.thinkingTime = 1e9
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.setViewportSize({ width: 360, height: 640 })
  await page.reload()
  await page.getByRole('dialog', { name: 'Game starting' }).click()
  const [ace, ten, ...rest] = pack.filter(({ rank }) => rank === 'A' || rank === '10')
  const trick = pack.filter(({ suit, rank }) => suit === 'hearts' && rank === '7').map((card) => ({ seat: 3, card }))
  platform.matches.arrange(session, baloot, {
    ...onLead,
    trick,
    hands: [[ace, ten, ...rest].flatMap((card) => card ?? []), [], [], []],
  })
  await expect(playable(page)).toHaveCount(2)

  const smallestStep = async () => {
    const places = await hand(page).evaluateAll((cards) => cards.map((card) => card.getBoundingClientRect().left))
    return Math.min(...places.slice(1).map((left, place) => left - (places[place] ?? 0)))
  }
  // The cards are still being dealt at first.
  await expect.poll(smallestStep).toBeGreaterThan(40)

  const play = page.getByTestId('button-baloot-play')
  const place = await page.getByTestId('baloot-card-hearts-A').boundingBox()
  // The mouse doesn't scroll: the hand must lie above the navigation from the start.
  await page.mouse.click((place?.x ?? 0) + 20, (place?.y ?? 0) + 65)
  await expect(play).toBeVisible()
  await page.getByTestId('baloot-card-spades-A').click()
  await play.click()
  await expect(hand(page)).toHaveCount(7)
  await expect(play).toBeHidden()
  expect(sentMoves(platform)).toEqual([{ type: 'playCard', card: expect.objectContaining({ suit: 'hearts', rank: 'A' }) }])
})

test('a spectator sees the table and no cards', async ({ platform, openTable }) => {
  platform.matches.thinkingTime = 1e9
  const { session, path } = createMatch(platform)
  const page = await openTable('second', path)
  await expect(page.getByRole('dialog', { name: 'Choose Game Type' })).toContainText('Waiting for')
  await expect(hand(page)).toHaveCount(0)
  await page.keyboard.press('s')
  platform.matches.arrange(session, baloot, {
    ...onLead,
    phase: 'finished',
    turn: null,
    outcome: { winner: 'bot-2', isDraw: false, reason: 'x' },
  })
  await expect(page.getByTestId('match-result')).toContainText('Bot won')
  expect(sentMoves(platform)).toEqual([])
})
