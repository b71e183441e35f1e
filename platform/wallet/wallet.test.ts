import { afterEach, beforeEach, expect, test } from 'vitest'
import { notificationsOf } from '../notifications/notifications'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'
import { coinsOf, decideConversion } from './coins'
import { moneyRequestsOf } from './money-requests'
import { sellable, tradingOf } from '../trading/trading'
import { standingOf } from '../users/standing'
import { paymentMethodsOf } from './payment-methods'

let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

const send = (account: 'player' | 'second' | 'agent', method: string, path: string, body?: object, kind?: string) =>
  sendAs(platform, account, method, path, body, kind)

const withdraw = (amount: unknown, walletNumber = 'TQ5n') =>
  send('player', 'POST', '/api/transactions/withdraw', { amount, paymentMethodId: 'pm-usdt', walletNumber }, 'withdraw')
const convert = (amount: unknown) => send('player', 'POST', '/api/project-currency/convert', { amount }, 'convert')
const held = () => ['dollars', 'coins'].map((account) => platform.ledger.balanceOf('u-101', account as 'dollars'))

test.each(['0', '-5', 'five', '1,000', '', '248.51', null])('a withdrawal or conversion of %j moves nothing', async (amount) => {
  expect((await withdraw(amount)).status).toBe(400)
  expect((await convert(amount)).status).toBe(400)
  expect(held()).toEqual([24_850, 26_000])
})

test('exactly the least sum is enough', async () => {
  // 1.1 * 100 is a little above 110.
  coinsOf(platform.world).settings.minConversionAmount = '1.10'
  Object.assign(
    paymentMethodsOf(platform.world).find(({ id }) => id === 'pm-usdt')!,
    { minAmount: '1.10' },
  )
  expect((await convert('1.10')).status).toBe(200)
  expect((await withdraw('1.10')).status).toBe(200)
})

test('a refused withdrawal comes back, and is decided once, by somebody else', async () => {
  const { body } = await withdraw('40.5')
  expect(held()).toEqual([20_800, 26_000])
  const process = (account: 'player' | 'agent', status: string) =>
    send(account, 'PATCH', `/api/transactions/${body.id}/process`, { status })
  expect((await process('player', 'completed')).status).toBe(403)
  expect((await process('agent', 'rejected')).status).toBe(200)
  expect((await process('agent', 'completed')).status).toBe(409)
  expect(held()).toEqual([24_850, 26_000])
  const { body: list } = await send('player', 'GET', '/api/transactions?pageSize=1')
  expect(list.data).toMatchObject([{ id: body.id, type: 'withdrawal', status: 'rejected', amount: '40.50' }])
})

test('a withdrawal counts once it is paid out', async () => {
  const total = () => platform.world.users.get('u-101')?.totalWithdrawn
  const { body } = await withdraw('40')
  expect(total()).toBe(150)
  await send('agent', 'PATCH', `/api/transactions/${body.id}/process`, { status: 'completed' })
  expect(total()).toBe(190)
})

test('requests of an account that staff have shut out are for staff alone', async () => {
  const { body } = await withdraw('40')
  const waiting = async () =>
    (await send('agent', 'GET', '/api/transactions/pending')).body.some(({ id }: { id: string }) => id === body.id)
  expect(await waiting()).toBe(true)
  standingOf(platform.world, 'u-101').status = 'banned'
  expect(await waiting()).toBe(false)
  expect((await send('agent', 'PATCH', `/api/transactions/${body.id}/process`, { status: 'completed' })).status).toBe(403)
  const decision = { id: body.id, status: 'completed' }
  expect((await sendAsStaff(platform, 'POST', `/api/admin/transactions/${body.id}/process`, decision)).status).toBe(200)
})

test('money that was just bought can be converted, but not withdrawn or sold under another name', async () => {
  const { trades } = tradingOf(platform.world)
  const [trade] = trades.values()
  trades.clear()
  const bought = { id: 't-new', buyerId: 'u-101', status: 'completed', currency: 'EGP', amount: 9_720_00 } as const
  const endedAt = new Date(platform.world.clock.now()).toISOString()
  trades.set('t-new', { ...trade!, ...bought, endedAt })
  // 9720 pounds are $200 of $248.50.
  const refused = await withdraw('48.51')
  expect(refused.body.error).toMatch(/^Your balance is too low\. \$200\.00 are frozen; the next release is at \d{4}-/)
  expect(sellable(platform.world, 'u-101', 'USD')).toBe(48_50)
  expect((await withdraw('48.50')).status).toBe(200)
  expect((await convert('100')).status).toBe(200)
})

test('a withdrawal says where the money is to go', async () => {
  expect((await withdraw('40', ' ')).status).toBe(400)
  expect((await withdraw('40')).body.description).toBe('$40.00 by USDT (TRC20) to TQ5n')
})

test('whoever is refused reads what staff wrote about it', async () => {
  const { body } = await withdraw('40')
  const decision = { id: body.id, status: 'rejected', adminNote: 'This wallet is on another network.' }
  await sendAsStaff(platform, 'POST', `/api/admin/transactions/${body.id}/process`, decision)
  const [notice] = notificationsOf(platform.world).filter(({ title }) => title === 'Withdrawal refused')
  expect(notice?.message).toBe(`${body.publicReference}: $40.00. This wallet is on another network.`)
})

test('a deposit is recorded in dollars at the rate, and names what was paid', async () => {
  const deposit = { amount: 500, currency: 'EGP', paymentMethod: 'bank', paymentReference: 'R-1' }
  const { body } = await send('second', 'POST', '/api/transactions/deposit', deposit, 'deposit')
  expect(body).toMatchObject({ amount: '10.29', status: 'pending', description: '500.00 EGP by bank' })
  const egp = platform.world.settings.currencies.find(({ code }) => code === 'EGP')
  if (egp) egp.rate = 0
  expect((await send('second', 'POST', '/api/transactions/deposit', deposit, 'deposit')).status).toBe(400)
  const { body: config } = await send('second', 'GET', '/api/transactions/deposit-config')
  expect(config.allowedDepositCurrencies).not.toContain('EGP')
})

test('a conversion waits for staff where they want it, and is refunded when they refuse', async () => {
  coinsOf(platform.world).settings.approvalMode = 'manual'
  const [refused, approved] = [await convert('10'), await convert('20.00')]
  expect(refused.body.status).toBe('pending')
  expect(held()).toEqual([21_850, 26_000])
  decideConversion(platform.world, refused.body.id, 'rejected')
  decideConversion(platform.world, approved.body.id, 'completed')
  expect(held()).toEqual([22_850, 26_000 + 19_600])
  const { body: wallet } = await send('player', 'GET', '/api/project-currency/wallet')
  expect(wallet).toEqual({ totalBalance: '456.00', purchasedBalance: '391.00', earnedBalance: '65.00' })
  moneyRequestsOf(platform.world).clear()
  const { body: list } = await send('player', 'GET', '/api/transactions?pageSize=3')
  expect(list.data.map(({ type, amount }: { type: string; amount: string }) => [type, amount])).toEqual(
    expect.arrayContaining([
      ['refund', '10.00'],
      ['conversion', '20.00'],
    ]),
  )
})
