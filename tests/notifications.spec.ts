/*
 * Checks how news reaches the player: as popups, in the bell's list, in the counters and, for a
 * match that begins, by taking the window along. The tests push frames or notifications from the
 * platform and watch the open page react. They wait for the live connection first, since a push
 * reaches only the connections open at that moment. Where waiting is the point, the page's clock
 * is installed and run forward by hand.
 */
import type { Locator, Page } from '@playwright/test'
import { connected, expect, pressAsItAppears, test } from './fixtures'

/**
 * Pushes and notifications are addressed by this name, while frames and the ledger know the same
 * player by the user id u-101.
 */
const me = 'omar_nasser'
/**
 * Limited to the region, so that alerts elsewhere on the page aren't taken for popups.
 */
const popups = (page: Page) => page.getByRole('region', { name: 'Notifications' }).getByRole('alert')

test('a notification is counted each time it arrives, and presented once', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  const badge = page.getByTestId('badge-unread-count')
  await expect(badge).toHaveText('3')
  await connected(platform)
  const notification = platform.notify(me, { title: 'Weekly cup', message: 'Your table is ready.' })
  await expect(popups(page)).toContainText('Your table is ready.')
  await expect(badge).toHaveText('4')

  // The same id arrives a second time. The counter goes on from 4 to 5, but no second popup may
  // join the first.
  platform.notify(me, { id: notification.id, title: 'Weekly cup', message: 'Your table is ready.' })
  await expect(badge).toHaveText('5')
  await expect(popups(page)).toHaveCount(1)
})

test('what happens elsewhere is announced', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  // The signed-in player is the one challenged here: player2Id is u-101.
  const challenge = { opponentType: 'friend', player1Name: 'Huda', player2Id: 'u-101', gameType: 'domino', betAmount: '10.00', currencyType: 'usd' }
  const announced: [object, string][] = [
    [{ type: 'challenge_update', eventType: 'created', data: challenge }, 'Huda challenges you: Domino, $10.00'],
    [{ type: 'system_event', event: { type: 'game_config_changed' } }, 'Latest game configuration has been applied'],
    [{ type: 'system_event', event: { type: 'p2p_settings_changed' } }, 'Trading settings have been updated'],
    [{ type: 'support_message', data: { content: '' } }, 'You have a new support message'],
  ]
  // This one is meant for another player and must stay silent. It is sent first, so if it were
  // announced, two popups would stand there when the first expected one is counted.
  platform.push(me, { type: 'challenge_update', eventType: 'created', data: { ...challenge, player2Id: 'u-102' } })
  for (const [index, [frame, text]] of announced.entries()) {
    platform.push(me, frame)
    await expect(popups(page).first()).toContainText(text)
    // Counted in the first round alone, because the later announcements may stand beside it.
    if (index === 0) await expect(popups(page)).toHaveCount(1)
  }
  // A win of 6,425 cents on top of $248.50 makes $312.75, and the balance has to follow without a
  // reload.
  platform.ledger.move(platform.accounts.player.userId, 6425, { type: 'win', reference: 'match-1' })
  await expect(page.getByTestId('text-balance')).toContainText('$312.75')
})

test('an object where a text belongs leaves the client standing', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  // The title is an object and the message a list where texts are expected. The client has to find
  // the words in them instead of failing while it draws.
  const data = { id: 'n-1', title: { en: 'Cup' }, message: ['Tonight'] }
  platform.push(me, { type: 'new_notification', data })
  await expect(popups(page)).toContainText('Tonight')
  // The same odd entry now comes as the answer to the bell's request, since the list is read and
  // drawn apart from the popup.
  platform.fail('/api/notifications', { body: [data] })
  await page.getByTestId('button-notification-bell').click()
  await expect(page.getByTestId('notification-title-n-1')).toContainText('Cup')
})

test('a link that leaves the client is never followed', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/support')
  await connected(platform)
  // Two slashes at the start make a browser read the next part as another host, although the link
  // looks like a path within the client.
  const { id } = platform.notify(me, { title: 'Free coins', message: 'Here', link: '//elsewhere.example/coins' })
  await popups(page).click()
  await expect(popups(page)).toHaveCount(0)
  await page.getByTestId('button-notification-bell').click()
  await page.getByTestId(`notification-item-${id}`).click()
  // The press still marks the notification as read. Waiting for that request also makes sure that
  // the press was handled before the address is checked.
  await expect.poll(() => platform.requests.of('POST', `/api/notifications/${id}/read`)).toHaveLength(1)
  await expect(page.getByTestId('popover-notifications')).toBeVisible()
  await expect(page).toHaveURL('/support')
})

test('on a phone, news stand below the answer to a press, not on it', async ({ page, platform, signIn }) => {
  await page.setViewportSize({ width: 390, height: 780 })
  await signIn()
  await page.goto('/p2p')
  await connected(platform)
  await page.getByTestId('tab-my-offers').click()
  await page.getByTestId('button-delete-offer-o-8').click()
  const answer = page.getByText('Offer deleted successfully')
  await expect(answer).toBeVisible()
  platform.notify(me, { title: 'Weekly cup', message: 'Your table is ready.' })
  const news = page.getByText('Weekly cup')
  await expect(news).toBeVisible()
  // Both texts were seen before this, so both have a box. The news must begin below the bottom
  // edge of the answer, not merely below its top.
  const [above, below] = [await answer.boundingBox(), await news.boundingBox()]
  expect(below!.y).toBeGreaterThan(above!.y + above!.height)
})

test('the bell opens a notification, marks it read, and all the others at once', async ({ page, signIn }) => {
  await signIn()
  await page.goto('/')
  const bell = page.getByTestId('button-notification-bell')
  const badge = page.getByTestId('badge-unread-count')
  await bell.click()
  await page.getByRole('button', { name: 'Weekend tournament' }).click()
  await expect(page).toHaveURL('/tournaments')
  await expect(page.getByTestId('popover-notifications')).toBeHidden()
  // One of the three unread notifications was opened, which leaves two.
  await expect(badge).toHaveText('2')

  await bell.click()
  await page.getByTestId('button-mark-all-read').click()
  // At zero the badge goes away altogether instead of showing a 0.
  await expect(badge).toHaveCount(0)
  await expect(page.getByTestId('button-mark-all-read')).toHaveCount(0)
})

test('what is read on one device is read on the others', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  await page.getByTestId('button-notification-bell').click()
  const unread = page.getByTestId('popover-notifications').getByRole('img', { name: 'Unread' })
  await expect(unread).toHaveCount(3)
  await expect(page.getByTestId('link-challenges')).toContainText('1')
  // A second session of the same player stands for the other device. Its request bypasses the
  // client in the page, which can therefore learn of the change only from the platform.
  const token = platform.world.sessions.start(platform.accounts.player.userId)
  await page.request.post('/api/notifications/read-all', { headers: { authorization: `Bearer ${token}` } })
  await expect(unread).toHaveCount(0)
  await expect(page.getByTestId('badge-unread-count')).toHaveCount(0)
  // The counter beside the section has to fall together with the one on the bell.
  await expect(page.getByTestId('link-challenges')).not.toContainText('1')
})

test('a sentence that begins with a foreign name reads in its own direction', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  // Both texts begin with an Arabic name. A direction taken from the first letter would be right
  // to left, though the sentences are English.
  const { id } = platform.notify(me, { title: 'هدى wants a rematch', message: 'هدى asks for a rematch: Chess, $10.00' })
  // Checks title and message in one place; the popup, the bell's list and the page of
  // notifications each draw them for themselves.
  const readsOn = async (place: Locator) => {
    for (const text of ['wants a rematch', 'asks for a rematch']) await expect(place.getByText(text)).toHaveCSS('direction', 'ltr')
  }
  await readsOn(popups(page))
  await page.getByTestId('button-notification-bell').click()
  await readsOn(page.getByTestId(`notification-item-${id}`))
  await page.goto('/notifications')
  await readsOn(page.getByTestId(`notification-card-${id}`))
})

test("a friend's challenge is counted and listed, and its news leads to it", async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  await expect(page.getByTestId('link-challenges')).toContainText('1')
  await page.request.post('/live', { form: { user: platform.accounts.player.userId, event: "A friend's challenge" } })
  // One challenge was counted before, and the bell goes from 3 to 4 with the same event.
  await expect(page.getByTestId('link-challenges')).toContainText('2')
  await expect(page.getByTestId('badge-unread-count')).toHaveText('4')
  await popups(page).click()
  await expect(page).toHaveURL('/challenges')
  await expect(page.getByRole('button', { name: 'Join 10.00 QDC' })).toBeVisible()
})

test('the news of an answer from support opens the conversation', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  platform.push(me, { type: 'support_message', data: { content: 'Hello!' } })
  await popups(page).click()
  await expect(page.getByTestId('support-panel')).toBeVisible()
})

test('a card that has just come lets a press through to what lies below it', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/friends')
  await connected(platform)
  // Begun before the notification is sent and awaited after it, so that the press falls in the
  // moment when the card appears.
  const pressed = pressAsItAppears(page, '[role=region] > [role=alert]')
  platform.notify(me, { title: 'Deposit approved', message: '$25.00', link: '/wallet' })
  await pressed
  const card = popups(page)
  await expect(card).toBeVisible()
  await expect(page).toHaveURL('/friends')
  // The card has stood for a while now, so the same press counts and follows the link.
  await card.click()
  await expect(page).toHaveURL('/wallet')
})

test('the bell tells a failed reading from an empty list', async ({ page, platform, signIn }) => {
  // The failure has to be in place before the page first reads the list. This account has no
  // notifications, so after the repair the empty list is the right answer.
  const repair = platform.fail('/api/notifications', { status: 403 })
  await signIn('agent')
  await page.goto('/')
  await page.getByTestId('button-notification-bell').click()
  const retry = page.getByTestId('popover-notifications').getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()
  await expect(page.getByTestId('text-no-notifications')).toHaveCount(0)
  repair()
  await retry.click()
  await expect(page.getByTestId('text-no-notifications')).toBeVisible()
})

test('a section that the player stays in is marked read', async ({ page, platform, signIn }) => {
  const readings = () => platform.requests.of('POST', '/api/notifications/read-section').map(({ body }) => body)
  await signIn()
  await page.goto('/wallet')
  const wallet = page.getByTestId('link-wallet')
  const challenges = page.getByTestId('link-challenges')
  // The counters have to be loaded before the clock is stopped below.
  await expect(challenges).toContainText('1')
  await page.clock.install()
  // The clock can be paused only at a time still ahead of it, hence the extra minute.
  await page.clock.pauseAt(Date.now() + 60_000)
  await challenges.click()
  await page.clock.runFor(400)
  await wallet.click()
  await page.clock.runFor(400)
  // Each section was open for 400 ms, 800 together. Nothing may be sent yet, so leaving a section
  // has to cancel its wait.
  expect(readings()).toEqual([])
  // The wallet has now been open for 600 ms, which is enough. The challenges, left early, must not
  // appear in the list.
  await page.clock.runFor(200)
  await expect.poll(readings).toEqual([{ section: 'wallet' }])
})

test('a dropped connection comes back by itself', async ({ page, platform, signIn }) => {
  // Installed before the page loads, so that the client's waits between attempts to reconnect run
  // on this clock.
  await page.clock.install()
  await signIn()
  await page.goto('/')
  await connected(platform)
  // Refusal comes first, or the client could be back at once.
  platform.sockets.refuse = true
  platform.sockets.dropAll()
  await page.clock.runFor(6000)
  // The push returns how many connections it reached. Zero shows that the attempts made so far
  // have failed.
  expect(platform.push(me, { type: 'hello' })).toBe(0)
  platform.sockets.refuse = false
  await page.clock.runFor(5000)
  await connected(platform)
  platform.notify(me, { title: 'Back again', message: 'You missed nothing.' })
  await expect(popups(page)).toContainText('Back again')
})

test('a starting match takes its players along, and leaves those in peace who are there', async ({ page, platform, signIn }) => {
  await signIn()
  await page.goto('/')
  await connected(platform)
  const start = { type: 'game_start', payload: { redirectUrl: '/challenge/7/play', player2Id: 'u-101' } }
  platform.push(me, start)
  await page.waitForURL('/challenge/7/play')

  await connected(platform)
  // A mark on the body would be lost if the page were loaded again, so finding it later proves
  // that the player was left in place.
  await page.evaluate(() => document.body.setAttribute('data-same-page', ''))
  platform.push(me, start)
  // Nothing visible is expected, so there is nothing to wait for but the time in which the page
  // could have moved.
  await page.waitForTimeout(1200)
  await expect(page.locator('body[data-same-page]')).toHaveCount(1)
  await expect(popups(page)).toBeHidden()
})

const begins = { type: 'game_start', payload: { redirectUrl: '/challenge/7/play', player2Id: 'u-101' } }
/**
 * Expects the match to be offered on a card while the window stays where it is. Thirty seconds on
 * the page's clock give a delayed move time to happen and a short-lived card time to vanish. The
 * card is returned for the caller to press, and the clock must have been installed before.
 */
const stays = async (page: Page, address: string) => {
  const card = popups(page).filter({ hasText: 'Your match has begun' })
  await expect(card).toBeVisible()
  await page.clock.runFor(30_000)
  await expect(page).toHaveURL(address)
  // It lasts, however much is announced after it.
  await expect(card).toBeVisible()
  return card
}

test('a window that nobody has used for a minute shows the way to a match, until it is pressed', async ({
  page,
  platform,
  signIn,
}) => {
  await page.clock.install()
  await signIn()
  await page.goto('/wallet')
  await connected(platform)
  // Just over the minute after which the window counts as unused; without it the match would take
  // the window along.
  await page.clock.runFor(61_000)
  platform.push(me, begins)
  // Five more notifications must not push the card of the match out.
  for (const title of ['1', '2', '3', '4', '5']) platform.notify(me, { title, message: 'News' })
  const card = await stays(page, '/wallet')
  await card.click()
  await expect(page).toHaveURL('/challenge/7/play')
  await expect(card).toHaveCount(0)
})

test('a match that begins never costs a half-written message', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/chat?user=u-102')
  const message = page.getByTestId('input-chat-message')
  await message.fill('Before I send you the')
  // The text is written before the match is announced, so the client finds it there when it
  // decides whether to move.
  await connected(platform)
  platform.push(me, begins)
  await stays(page, '/chat?user=u-102')
  await expect(message).toHaveValue('Before I send you the')
  // With nothing left to lose, the window goes along.
  await message.fill('')
  // The first announcement was spent on the card, so a second one is needed to see the window go.
  platform.push(me, begins)
  await page.clock.runFor(1000)
  await expect(page).toHaveURL('/challenge/7/play')
})

test('a match that begins takes nobody out of an open dialog', async ({ page, platform, signIn }) => {
  await page.clock.install()
  await signIn()
  await page.goto('/wallet?modal=deposit')
  await expect(page.getByRole('dialog')).toBeVisible()
  await connected(platform)
  platform.push(me, begins)
  // The address no longer holds the query that opened the dialog, though the dialog itself is
  // still open.
  const card = await stays(page, '/wallet')
  await expect(page.getByRole('dialog')).toBeVisible()
  // The card has to take presses even while the dialog is open, since it is the way to the match.
  await card.click()
  await expect(page).toHaveURL('/challenge/7/play')
})
