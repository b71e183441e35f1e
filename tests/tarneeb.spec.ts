/*
 * Plays a card game for four at its table in the browser, with the platform holding the match and
 * moving the bots. A test creates a match, opens its page, often puts a chosen state in place, and
 * then acts by key, press or passing time. It compares the table with the moves the platform has
 * received, which shows both what was sent and what was not. Where time matters, the page's clock
 * is installed and the page reloaded before anything runs.
 */
import type { Page } from '@playwright/test'
import { type DealtCard, cardPack } from '../platform/games/card-pack'
import { tarneeb } from '../platform/games/tarneeb'
import type { TarneebState } from '../platform/games/tarneeb-state'
import type { Platform } from '../platform/start'
import { expect, listen, spokenOn, test } from './match-fixtures'

/**
 * The player takes seat 0, and the bots seats 1 to 3 in the order given. Bots answer without delay
 * from here on; a test that wants them still has to change thinkingTime after this call.
 */
function createMatch({ matches, accounts }: Platform, target?: number) {
  matches.thinkingTime = 0
  const session = matches.create({ game: 'tarneeb', players: [accounts.player.userId, 'bot-2', 'bot-1', 'bot-4'], target })
  return { session, path: `/game/tarneeb/${session}` }
}

const handCards = (page: Page) => page.getByTestId('my-hand').getByRole('button')
/**
 * and() keeps only those hand cards that also say they are enabled, so the count follows what the
 * rules allow at the moment.
 */
const playable = (page: Page) => handCards(page).and(page.locator('[aria-disabled="false"]'))
const result = (page: Page) => page.getByTestId('match-result')

/** Decides whatever the table asks for; keys without a meaning at that moment do nothing. */
async function decide(page: Page) {
  const trump = page.getByTestId('button-trump-spades')
  // isVisible() answers at once instead of waiting, so this costs nothing in the phases without a
  // trump to name.
  if (await trump.isVisible()) await trump.click()
  for (const key of ['7', 'p', 'ArrowRight', 'Enter']) await page.keyboard.press(key)
}

test('a match against the platform is played to its target', async ({ platform, openTable }) => {
  test.setTimeout(90_000)
  const page = await openTable('player', createMatch(platform, 7).path)
  await expect(handCards(page)).toHaveCount(13)
  // Each round tries one set of keys and looks for the result for 50 ms. Failing to see it is the
  // normal case, and toPass simply begins the next round until the match is over.
  await expect(async () => {
    await decide(page)
    await expect(result(page)).toBeVisible({ timeout: 50 })
  }).toPass({ intervals: [50] })
  await expect(result(page)).toContainText(/Your team (won!|lost)/)
  const board = page.getByTestId('tarneeb-board')
  await expect(board).toContainText('Target: 7 points')
  // Takes the number of the last round from the board, so "R12" gives "12". The space after it in
  // the row's name keeps "#1 " from matching "#12".
  const [, round] = /R(\d+)/.exec(await board.innerText()) ?? []
  await expect(page.getByRole('row', { name: `#${round} ` })).toBeVisible()
})

test('keys play at the table, but not from the chat', async ({ platform, openTable }) => {
  const page = await openTable('player', createMatch(platform).path)
  await expect(page.getByTestId('button-pass')).toBeVisible()
  await page.getByRole('button', { name: 'Chat', exact: true }).click()
  // The text contains keys that mean something at the table, such as the 9 that bids further down.
  // None of them may get through from the chat.
  await page.getByTestId('input-game-chat').pressSequentially('pass 9')
  await page.getByTestId('input-game-chat').press('Enter')
  await expect.poll(() => platform.matches.received('chat')).toHaveLength(1)
  // The line is gone and its field with it, and the player types on.
  await expect(page.getByTestId('input-game-chat')).toHaveCount(0)
  await page.keyboard.type('please wait')
  expect(platform.matches.received('make_move')).toEqual([])

  // A press on the table itself takes the player out of the chat, after which the same 9 is a bid.
  await page.getByTestId('tarneeb-board').click({ position: { x: 5, y: 200 } })
  await page.keyboard.press('9')
  await expect.poll(() => platform.matches.received('make_move')).toMatchObject([{ move: { type: 'bid', bid: 9 } }])
})

test('players are known by name, and one who talks too much is muted', async ({ platform, openTable }) => {
  const { player, second } = platform.accounts
  const players = [player.userId, second.userId, 'bot-1', 'u-201']
  const session = platform.matches.create({ game: 'tarneeb', players })
  const page = await openTable('player', `/game/tarneeb/${session}`)
  await expect(page.getByTestId('tarneeb-board')).toContainText('ياسمين')
  await expect(page.getByTestId('tarneeb-board')).toContainText('هدى')
  // Sent in the name of the second account, so that there is someone at the table with a line to
  // mute.
  const line = { id: 'c-1', userId: second.userId, username: second.username, message: 'Hurry up!', timestamp: Date.now() }
  platform.matches.send(session, { type: 'chat_message', payload: line })
  await page.getByRole('button', { name: 'Chat', exact: true }).click()
  const menu = page.getByRole('button', { name: 'Options: ياسمين' })
  await menu.click()
  await page.getByTestId(`menu-mute-${second.userId}`).click()
  await expect(page.getByText('User muted')).toBeVisible()
  expect(platform.world.users.get(player.userId)?.mutedUsers).toEqual([second.userId])
  await menu.click()
  // The open menu has to be seen first; otherwise the missing entry to mute would prove nothing.
  await expect(page.getByTestId(`menu-block-${second.userId}`)).toBeVisible()
  await expect(page.getByTestId(`menu-mute-${second.userId}`)).toHaveCount(0)
})

test('a lost connection takes nothing from the table: half a message waits for its end', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.getByRole('button', { name: 'Chat', exact: true }).click()
  await page.getByTestId('input-game-chat').fill('Well pl')
  platform.matches.drop(session)
  await expect(page.getByText('Reconnecting...')).toBeVisible()
  await expect(page.getByTestId('input-game-chat')).toHaveValue('Well pl')
  await expect(page.getByTestId('input-game-chat')).toBeVisible()
  // The match has to go on as well: the pass reaches the platform over the new connection.
  await page.getByTestId('button-pass').click()
  await expect.poll(() => platform.matches.received('make_move')).toHaveLength(1)
})

const pack = cardPack(['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'], 2)
/**
 * The cards come in the order of the pack, not of the names. A name that isn't in the pack is left
 * out without an error.
 */
const cards = (...names: string[]): DealtCard[] => pack.filter(({ suit, rank }) => names.includes(`${suit}-${rank}`))

/** The first player has the contract and is to lead, unless told otherwise. */
function playing(changes: Partial<TarneebState>): Partial<TarneebState> {
  // The changes come last and so override the defaults: playing({ turn: 3 }) gives the turn to
  // seat 3 and keeps the rest.
  return { phase: 'playing', contract: { seat: 0, bid: 7 }, trump: 'spades', turn: 0, trick: [], ...changes }
}

for (const language of ['en', 'ar']) {
  test(`thirteen cards can be read and pressed on a phone (${language})`, async ({ platform, openTable }) => {
    const { session, path } = createMatch(platform)
    const page = await openTable('player', path)
    await page.setViewportSize({ width: 360, height: 740 })
    // The page reads its language when it loads, hence the reload. That brings up a dialog, which
    // has to be pressed away before the cards can be reached.
    await page.evaluate((code) => localStorage.setItem('jebo_language', code), language)
    await page.reload()
    await page.getByRole('dialog').click()
    platform.matches.arrange(session, tarneeb, playing({}))
    await expect(playable(page)).toHaveCount(13)
    // Thirteen equal shares of 360 pixels are about 27 each, so more than 20 leaves room for the
    // margins.
    expect((await handCards(page).first().boundingBox())?.width).toBeGreaterThan(20)
    for (const card of await handCards(page).all()) {
      // Playwright presses the middle of a card and waits until nothing else covers that point, so
      // a hidden card would fail here.
      await card.click()
      await expect(card).toHaveAttribute('aria-pressed', 'true')
    }
    await expect(handCards(page).last()).toBeInViewport({ ratio: 1 })
    await page.getByTestId('button-play-card').click()
    await expect(handCards(page)).toHaveCount(12)
  })
}

test('Enter selects the focused card, then plays the one that the arrows have reached', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  platform.matches.arrange(session, tarneeb, playing({}))
  // Remembered by its test id, because "the second playable card" means another one as soon as the
  // hand changes.
  const second = page.getByTestId(String(await playable(page).nth(1).getAttribute('data-testid')))
  await playable(page).first().press('Enter')
  await expect(page.getByTestId('button-play-card')).toBeVisible()
  expect(platform.matches.received('make_move')).toEqual([])
  await page.keyboard.press('ArrowRight')
  await expect(second).toBeFocused()
  // The first card is still the one selected by the earlier Enter, yet the focused one has to be
  // played, and in a single press.
  await page.keyboard.press('Enter')
  await expect(handCards(page)).toHaveCount(12)
  await expect(second).toBeHidden()
  expect(platform.matches.received('make_move')).toHaveLength(1)
  await expect(page.getByTestId('button-play-card')).toBeHidden()
})

test('a held Enter names the trump, and plays no card', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  // With the contract but no trump, the player at seat 0 is asked to name it.
  platform.matches.arrange(session, tarneeb, playing({ trump: null }))
  await page.getByTestId('button-trump-spades').focus()
  for (let times = 0; times < 12; times += 1) {
    // Repeated down without an up is what a held key sends. About 600 ms of it carry on past the
    // naming of the trump, when the focus has already moved to the hand.
    await page.keyboard.down('Enter')
    await page.waitForTimeout(50)
  }
  await page.keyboard.up('Enter')
  await expect(page.getByTestId('my-hand')).toBeFocused()
  await expect(playable(page).first()).toBeVisible()
  // The one move is the trump; a second would be a card played by the held key.
  expect(platform.matches.received('make_move')).toHaveLength(1)
})

test("an opponent's card is said once, in the page's language", async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  // Set after createMatch, which makes it 0. The value is so large that no bot moves by itself,
  // and the test plays the card for the bot.
  platform.matches.thinkingTime = 1e9
  const page = await openTable('player', path)
  await page.evaluate(() => localStorage.setItem('jebo_language', 'tr'))
  await page.reload()
  await page.getByRole('dialog').click()
  const hands = [
    cards('hearts-K', 'hearts-Q', 'clubs-A'),
    cards('clubs-2', 'clubs-3', 'clubs-8'),
    cards('clubs-4', 'clubs-5', 'clubs-9'),
    cards('hearts-2', 'clubs-6', 'clubs-7'),
  ]
  // Seat 3 leads, so the player at seat 0 comes next. Once the 2 of hearts lies there, the king of
  // hearts may be played and the ace of clubs may not.
  platform.matches.arrange(session, tarneeb, playing({ hands, turn: 3 }))
  await expect(page.getByRole('button', { name: 'K Kupa' })).toBeVisible()
  // Has to begin before the card is played, or its announcement would be missed. The whole list is
  // compared below, so saying it twice fails too.
  await listen(page)
  platform.matches.play(session, 'bot-4', { type: 'playCard', card: cards('hearts-2')[0] })
  await expect.poll(() => spokenOn(page)).toEqual(['Bot 2: 2 Kupa. Sıra sizde.'])
  await expect(page.getByRole('button', { name: 'K Kupa — oynanabilir' })).toBeVisible()
  await expect(page.getByRole('button', { name: 'A Sinek', exact: true })).toBeDisabled()
})

test('whoever lets the time pass on a trick and takes it still leads the next one', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.clock.install()
  await page.reload()
  await page.getByRole('dialog').click()
  const [two, three, four] = cards('hearts-2', 'hearts-3', 'hearts-4')
  // cards() drops unknown names silently, and a shorter trick would change whose turn it is.
  if (!two || !three || !four) throw new Error('The pack lacks a card.')
  // Seats 1 to 3 have played 2, 3 and 4 of hearts, so the player at seat 0 is the last. Both
  // hearts in the hand beat the 4, so whichever card is played takes the trick.
  const trick = [two, three, four].map((card, index) => ({ seat: index + 1, card }))
  const hands = [
    cards('hearts-K', 'hearts-A', 'clubs-A'),
    cards('clubs-2', 'clubs-3'),
    cards('clubs-4', 'clubs-5'),
    cards('clubs-6', 'clubs-7'),
  ]
  platform.matches.arrange(session, tarneeb, playing({ hands, trick }))
  await expect(playable(page)).toHaveCount(2)
  // Runs past the time for a move, and a card goes by itself: three become two. Both are playable
  // then, since the player leads and has no suit to follow.
  await page.clock.runFor(31_000)
  await expect(handCards(page)).toHaveCount(2)
  await expect(playable(page)).toHaveCount(2)
  // The new turn has its own full time, which runs out in the same way and leaves one card.
  await page.clock.runFor(31_000)
  await expect(handCards(page)).toHaveCount(1)
})

test('a move that the end of the time made, lost with the connection, is made again', async ({ platform, openTable }) => {
  const { session, path } = createMatch(platform)
  const page = await openTable('player', path)
  await page.clock.install()
  await page.reload()
  await page.getByRole('dialog').click()
  const sent = () => platform.matches.received('make_move').length
  // The platform receives the next move but gives no answer, so the page can't know whether it
  // counted.
  platform.matches.failNextMove(session, 'silence')
  await page.clock.runFor(31_000)
  await expect.poll(sent).toBe(1)
  platform.matches.drop(session)
  await expect(page.getByText('Reconnecting...')).toBeVisible()
  // Lets the page's wait before connecting again pass, as that timer too obeys the installed
  // clock.
  await page.clock.runFor(2000)
  await expect(handCards(page).first()).toBeVisible()
  await page.clock.runFor(31_000)
  // The count includes the unanswered move, so two means that it was sent once more.
  await expect.poll(sent).toBe(2)
})
