/*
 * Runs the platform's P2P trading through its HTTP routes and checks both the answers and the
 * state left in the world and the ledger. Each test gets a fresh platform, usually opens a trade
 * on the seeded offer o-7, sends steps as one account or another, then compares trade status and
 * balances. Time passes by advancing the world's clock, so expiry and timeouts need no real
 * waiting. Rules, bans and rates are changed directly on the objects that the world holds, which
 * the next request then reads.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest'
import { sendAs } from '../send-as'
import { type Platform, startPlatform } from '../start'
import { standingOf } from '../users/standing'
import { tradingOf } from './trading'
import { tradingRulesOf } from './trading-rules'

let platform: Platform

// A new platform for every test matters because the tests change rules, rates, bans and balances
// in place; a shared one would carry those changes into the next test.
beforeEach(async () => {
  platform = await startPlatform()
  // With this left on, seeded people could take offers while the clock is advanced and disturb the
  // expected balances. The last test switches it on again.
  tradingOf(platform.world).isLively = false
})
afterEach(() => platform.close())

type Player = 'player' | 'second' | 'agent'

function send(account: Player, method: string, path: string, body?: object) {
  // The kind comes from the last part of the path: '/trades' gives p2p_trade_create, while
  // '/trades/<id>/pay' gives p2p_trade_pay. A new route called through this helper gets its kind
  // the same way.
  const kind = path.endsWith('/trades') ? 'p2p_trade_create' : `p2p_trade_${path.split('/').at(-1)}`
  return sendAs(platform, account, method, `/api/p2p${path}`, body, kind)
}

/**
 * In cents and in a fixed order, the player first and the second player after, so expected pairs
 * must keep that order.
 */
const balances = () => ['u-101', 'u-102'].map((id) => platform.ledger.balanceOf(id))

/** The second player takes 20 of the player's 100 dollars on offer. */
async function open(amount = '20') {
  // The status is checked here so that a refused opening fails at once, not later through an
  // undefined id.
  const { status, body } = await send('second', 'POST', '/trades', { offerId: 'o-7', amount, paymentMethod: 'Nile Pay' })
  expect(status).toBe(200)
  return body.id as string
}

type Step = [player: Player, action: string, status: number]

describe('a trade goes one way', () => {
  // Each row holds a title, the steps, and the end state as status, seller's cents, buyer's cents.
  // Opening takes 2,000 cents from the seller, so 24,850 becomes 22,850 even while the trade is
  // pending. Completing adds them to the buyer, 6,120 to 8,120; cancelling returns them to the
  // seller.
  test.each<[string, Step[], [string, number, number]]>([
    [
      'its whole way',
      [
        ['second', 'pay', 200],
        ['player', 'confirm', 200],
        ['player', 'complete', 200],
      ],
      ['completed', 22_850, 8_120],
    ],
    [
      'not by the wrong side',
      [
        ['player', 'pay', 403],
        ['second', 'confirm', 403],
        ['second', 'complete', 403],
      ],
      ['pending', 22_850, 6_120],
    ],
    [
      'without steps left out',
      [
        ['player', 'confirm', 409],
        ['player', 'complete', 409],
        ['second', 'pay', 200],
        ['player', 'complete', 409],
      ],
      ['paid', 22_850, 6_120],
    ],
    [
      'never again',
      [
        ['second', 'pay', 200],
        ['second', 'pay', 409],
        ['player', 'confirm', 200],
        ['player', 'complete', 200],
        ['player', 'complete', 409],
        ['player', 'cancel', 409],
      ],
      ['completed', 22_850, 8_120],
    ],
    [
      'back, while nothing is paid',
      [
        ['second', 'cancel', 200],
        ['player', 'cancel', 409],
        ['second', 'pay', 409],
      ],
      ['cancelled', 24_850, 6_120],
    ],
    ['not back by the seller while the buyer can pay', [['player', 'cancel', 409]], ['pending', 22_850, 6_120]],
    [
      'not back once it is paid',
      [
        ['second', 'pay', 200],
        ['player', 'cancel', 409],
        ['second', 'cancel', 409],
      ],
      ['paid', 22_850, 6_120],
    ],
    [
      'hidden from strangers',
      [
        ['agent', 'pay', 404],
        ['agent', 'cancel', 404],
      ],
      ['pending', 22_850, 6_120],
    ],
  ])('%s', async (_, steps, [status, ...held]) => {
    const id = await open()
    for (const [player, action, expected] of steps) {
      // Player and action are compared along with the status so that a failure shows which step of
      // the row went wrong.
      expect([player, action, (await send(player, 'POST', `/trades/${id}/${action}`, {})).status]).toEqual([
        player,
        action,
        expected,
      ])
    }
    expect(tradingOf(platform.world).trades.get(id)?.status).toBe(status)
    expect(balances()).toEqual(held)
  })
})

test('a seller can cancel what nobody has paid in time, where it does not end by itself', async () => {
  // With automatic expiry off, the trade is still pending after its 15 minutes. The seller's
  // cancel then gets 200, where the same request gets 409 while the buyer can still pay.
  tradingRulesOf(platform.world).autoExpireEnabled = false
  const id = await open()
  platform.world.clock.advance(15 * 60_000)
  expect((await send('player', 'POST', `/trades/${id}/cancel`, {})).status).toBe(200)
  expect(balances()).toEqual([24_850, 6_120])
})

test('an offer is shown and taken within the limits of its maker and of staff', async () => {
  const listed = async () => (await send('second', 'GET', '/offers')).body.find(({ id }: { id: string }) => id === 'o-7')
  expect(await listed()).toMatchObject({ minLimit: '10.00', maxLimit: '100.00' })
  // The narrower bound wins on each side: the least is the larger of 10 and 25, the most is the
  // smallest of the maker's 100, what is left of the offer, and 60.
  Object.assign(tradingRulesOf(platform.world), { minTradeAmount: '25', maxTradeAmount: '60' })
  expect(await listed()).toMatchObject({ minLimit: '25.00', maxLimit: '60.00' })
  const take = (amount: string) => send('second', 'POST', '/trades', { offerId: 'o-7', amount, paymentMethod: 'Nile Pay' })
  expect([(await take('24.99')).status, (await take('25')).status]).toEqual([400, 200])
  // The trade of 25 has left 75 in the offer, so the least of 101 lies above the most of 75. No
  // amount fits, and the offer drops out of the list.
  Object.assign(tradingRulesOf(platform.world), { minTradeAmount: '101', maxTradeAmount: '200' })
  expect(await listed()).toBeUndefined()
})

test('a trade is neither a deposit nor a withdrawal, and its entries say what it was', async () => {
  // Read before and after the trade, since completing it writes a ledger entry of type deposit for
  // the buyer that must not count towards these totals.
  const totals = () => ['u-101', 'u-102'].map((id) => [platform.world.users.get(id)?.totalWithdrawn, platform.world.users.get(id)?.totalDeposited])
  const before = totals()
  const id = await open()
  const newest = async (player: Player) => (await sendAs(platform, player, 'GET', '/api/transactions?pageSize=1')).body.data[0]
  // The description names the partner, so the seller reads the buyer's username here and the buyer
  // reads the seller's further down.
  expect(await newest('player')).toMatchObject({ status: 'pending', description: 'P2P · 20.00 USD · yasmine_farouk' })
  await send('second', 'POST', `/trades/${id}/pay`, {})
  await send('player', 'POST', `/trades/${id}/confirm`, {})
  await send('player', 'POST', `/trades/${id}/complete`)
  expect(await newest('second')).toMatchObject({ type: 'deposit', status: 'completed', description: 'P2P · 20.00 USD · omar_nasser' })
  expect(totals()).toEqual(before)
})

test('a dispute that nobody answers in a day is for support', async () => {
  const tradeId = await open()
  const { body } = await send('second', 'POST', '/disputes', { tradeId, reason: 'unresponsive', description: '' })
  // Nobody has responded, so a full day on the clock moves the dispute on from peer negotiation.
  platform.world.clock.advance(24 * 3_600_000)
  expect(tradingOf(platform.world).disputes.get(body.id)).toMatchObject({ status: 'investigating', stage: 'support_review' })
})

test('what nobody pays goes back when its time is over, also to the offer', async () => {
  const id = await open()
  const { offers, trades } = tradingOf(platform.world)
  // An offer's amount is what is left of it: 10,000 hundredths less the 2,000 just taken.
  expect(offers.get('o-7')?.amount).toBe(80_00)
  platform.world.clock.advance(15 * 60_000)
  // Read straight after the advance with nothing awaited, so the expiry must be done by the time
  // the clock call returns.
  expect(trades.get(id)?.status).toBe('cancelled')
  expect(offers.get('o-7')?.amount).toBe(100_00)
  expect(balances()).toEqual([24_850, 6_120])
})

test('another currency is turned into dollars once', async () => {
  const { body } = await send('player', 'POST', '/trades', { offerId: 'o-6', amount: '100.10', paymentMethod: 'Nile Pay' })
  // The second player is the seller here, and 100.10 of the offer's currency comes to 206 cents of
  // escrow.
  expect(balances()).toEqual([24_850, 6_120 - 206])
  // Doubled rates would make the same amount worth 103 cents. The buyer must still receive 206,
  // which shows that completion uses the sum held at opening.
  for (const currency of platform.world.settings.currencies) currency.rate *= 2
  await send('player', 'POST', `/trades/${body.id}/pay`, {})
  await send('second', 'POST', `/trades/${body.id}/confirm`, {})
  await send('second', 'POST', `/trades/${body.id}/complete`)
  expect(balances()).toEqual([24_850 + 206, 6_120 - 206])
})

test.each([
  ['below the limits', { amount: '9.99' }],
  ['above them', { amount: '100.01' }],
  ['in parts of a cent', { amount: '10.005' }],
  ['by another way', { paymentMethod: 'Cash' }],
  ['on a deleted offer', { offerId: 'o-99' }],
])('no trade opens %s', async (_, wish) => {
  // The row's wish is spread last, so it replaces one field of an otherwise acceptable request.
  const answer = await send('second', 'POST', '/trades', { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay', ...wish })
  expect(answer.status).toBeGreaterThanOrEqual(400)
  expect(balances()).toEqual([24_850, 6_120])
})

test('a banned trader reads why before an offer is written; the other side never does', async () => {
  standingOf(platform.world, 'u-101').tradingBan = { reason: 'Chargebacks', since: '' }
  const { body } = await send('player', 'GET', '/offer-eligibility')
  // The ban's reason is matched as a part because unmetRules puts it inside a longer sentence.
  expect(body).toMatchObject({ canCreateOffer: false, reasons: [expect.stringContaining('Chargebacks')] })
  const answer = await send('second', 'POST', '/trades', { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay' })
  // The taker gets the neutral text that requireRules uses for the other side, without the reason
  // for the ban.
  expect(answer).toMatchObject({ status: 403, body: { error: 'The other trader cannot trade now.' } })
})

test('an older offer in a currency that staff have taken away is no longer taken', async () => {
  // The offer sells USD, and currenciesFor looks up sell offers in this list, so leaving USD out
  // is enough to refuse the trade.
  tradingRulesOf(platform.world).p2pSellCurrencies = ['EGP']
  const answer = await send('second', 'POST', '/trades', { offerId: 'o-7', amount: '20', paymentMethod: 'Nile Pay' })
  expect(answer.status).toBe(403)
})

test.each([
  ['the buyer files and the seller accepts', 'second', 'player', ['completed', 22_850, 8_120]],
  ['the seller files and the buyer accepts', 'player', 'second', ['cancelled', 24_850, 6_120]],
] as const)('%s: the escrow goes to who filed', async (_, initiator, respondent, [status, ...held]) => {
  const tradeId = await open()
  await send('second', 'POST', `/trades/${tradeId}/pay`, {})
  const { body } = await send(initiator, 'POST', '/disputes', { tradeId, reason: 'no_payment', description: '' })
  // The seller could confirm a paid trade, but an open dispute blocks that step and leaves the
  // outcome to the dispute.
  expect((await send('player', 'POST', `/trades/${tradeId}/confirm`, {})).status).toBe(409)
  // Whoever filed can't accept their own dispute. This is tried before the respondent accepts,
  // while the dispute is still open.
  expect((await send(initiator, 'POST', `/disputes/${body.id}/respond`, { action: 'accept' })).status).toBe(403)
  expect((await send(respondent, 'POST', `/disputes/${body.id}/respond`, { action: 'accept' })).status).toBe(200)
  expect(tradingOf(platform.world).trades.get(tradeId)?.status).toBe(status)
  expect(balances()).toEqual(held)
})

/**
 * A valid offer that tests spread and vary. Sums are decimal texts, as requests carry them.
 */
const offer = {
  type: 'sell',
  amount: '50',
  currency: 'USD',
  fiatCurrency: 'EGP',
  price: '49',
  minLimit: '10',
  maxLimit: '50',
  paymentMethodIds: ['om-1'],
  paymentTimeLimit: 15,
  terms: 'None.',
  autoReply: 'Hello!',
}

// Each change breaks one rule of the valid offer: 248.51 is one cent above the seller's balance of
// 248.50, and a least of 51 exceeds the most of 50.
test.each([
  ['more than the balance', { amount: '248.51' }],
  ['limits the wrong way round', { minLimit: '51' }],
  ['no price', { price: '0' }],
  ["somebody else's account", { paymentMethodIds: ['om-3'] }],
  ['a currency that the balance is not in', { currency: 'EGP' }],
])('an offer with %s is refused', async (_, change) => {
  expect((await send('player', 'POST', '/offers', { ...offer, ...change })).status).toBe(400)
})

test('of two accounts with one method, the buyer is told the one that the offer names', async () => {
  const account = { countryPaymentMethodId: 'pm-nile', accountNumber: '0100 555 0999' }
  const { body: added } = await send('player', 'POST', '/payment-methods', account)
  // Adding the same account twice gives back the first one's id instead of making a duplicate.
  expect((await send('player', 'POST', '/payment-methods', account)).body.id).toBe(added.id)
  const { body } = await send('player', 'POST', '/offers', { ...offer, paymentMethodIds: [added.id] })
  const opened = await send('second', 'POST', '/trades', { offerId: body.id, amount: '20', paymentMethod: 'Nile Pay' })
  // The first message of a trade carries the account to pay to, so it must show the newly added
  // number and not that of the other account with this method.
  expect(tradingOf(platform.world).trades.get(opened.body.id)?.messages[0]?.message).toContain('0100 555 0999')
})

test('seeded people take an offer and pay, and the maker has the last word', async () => {
  // Object.assign returns the world's own trading object, so this switches the seeded people on
  // and keeps a live view of the trades.
  const { trades } = Object.assign(tradingOf(platform.world), { isLively: true })
  await send('player', 'POST', '/offers', offer)
  platform.world.clock.advance(15_000)
  platform.world.clock.advance(4_000)
  // A Map keeps insertion order, so the last entry is the trade opened most recently, after the
  // seeded ones.
  const trade = [...trades.values()].at(-1)
  expect(trade).toMatchObject({ buyerId: 'u-201', sellerId: 'u-101', status: 'paid', amount: 10_00 })
  expect(trade?.messages.map(({ senderId, message }) => [senderId, message])).toEqual([
    [undefined, 'Nile Pay · 0100 555 0123 · Omar Nasser'],
    ['u-101', 'Hello!'],
  ])
  await send('player', 'POST', `/trades/${trade?.id}/confirm`, {})
  await send('player', 'POST', `/trades/${trade?.id}/complete`)
  // The 1,000 cents sold have left the seller: 24,850 less 1,000. The buyer is a seeded user
  // outside balances(), so just the first entry is compared.
  expect(balances()[0]).toBe(23_850)
})
