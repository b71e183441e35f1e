/*
 * Plays the workshop game over the platform's endpoints and checks what becomes of its bets. Each
 * test gets a new platform and an open session for the player. Requests send amounts in whole
 * currency, while the ledger answers in cents.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'

let platform: Platform
let sessionToken: string

beforeEach(async () => {
  platform = await startPlatform()
  sessionToken = (await sendAs(platform, 'player', 'POST', '/api/external-games/kit-workshop/start')).body.sessionToken
})
afterEach(() => platform.close())

const call = async (name: 'debit' | 'credit' | 'end', amount = 10) =>
  (await sendAs(platform, 'player', 'POST', `/api/external-games/session/${name}`, { sessionToken, amount })).status
const balance = () => platform.ledger.balanceOf('u-101')

test('each bet is paid once, and nothing without one', async () => {
  expect(await call('credit', 5000)).toBe(409)
  await call('debit')
  expect([await call('credit', 25), await call('credit', 25)]).toEqual([200, 409])
  // 1000 cents went out and 2500 came in; the two refused wins moved nothing.
  expect(balance()).toBe(24_850 + 1500)
})

const game = '/api/admin/external-games/eg-1'

test.each([
  ['deleted', () => sendAsStaff(platform, 'DELETE', game)],
  [
    'no longer allowed to move money',
    async () => {
      const { body } = await sendAsStaff(platform, 'GET', '/api/admin/external-games')
      // The update replaces the whole record, so the game is sent back complete with one field
      // changed.
      const sent = body.find(({ id }: { id: string }) => id === 'eg-1')
      return sendAsStaff(platform, 'PATCH', game, { ...sent, hasInGameCurrency: false })
    },
  ],
])('open bets of a game that is %s come back, once', async (_what, end) => {
  await call('debit')
  // Pays for the first bet, so only the 700 cents of the second are open when the game ends. Their
  // refund restores the 24,850.
  await call('credit', 10)
  await call('debit', 7)
  expect((await end()).status).toBe(200)
  expect(balance()).toBe(24_850)
  // 403 and not 409, because the game's right to move money is checked before its unpaid bets.
  expect(await call('credit', 14)).toBe(403)
  expect(balance()).toBe(24_850)
})

const start = () => sendAs(platform, 'player', 'POST', '/api/external-games/kit-workshop/start')

// Three ways for a session to be over before the deletion. Exactly thirty minutes is enough, since
// a session is under way only while its silence is shorter than that.
test.each([
  ['was played to its end', () => call('end')],
  ['was opened anew', start],
  ['nobody has played for half an hour', () => platform.world.clock.advance(30 * 60_000)],
])('a bet of a game that %s stays lost when the game is deleted', async (_what, end) => {
  await call('debit')
  await end()
  await sendAsStaff(platform, 'DELETE', game)
  expect(balance()).toBe(24_850 - 1000)
})

test('a game that is switched off takes no more bets, and pays what was won', async () => {
  await call('debit')
  await sendAsStaff(platform, 'POST', `${game}/toggle-status`)
  // The second debit fails on the game's status, which a credit doesn't look at; the first bet is
  // still there to be paid.
  expect([await call('debit'), await call('credit', 25)]).toEqual([403, 200])
  expect(balance()).toBe(24_850 + 1500)
})
