/*
 * Drives the staff routes for trading permissions and settings through a running platform and
 * checks both the responses and the state behind them. Each test gets its own platform, so it may
 * change traders, badges and rules in place without touching the next test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { trustBadgesOf } from '../players/badges'
import { sendAs, sendAsStaff } from '../send-as'
import { type Platform, startPlatform } from '../start'
import { traderOf } from '../trading/traders'
import { tradingRulesOf } from '../trading/trading-rules'

let platform: Platform
beforeEach(async () => {
  platform = await startPlatform()
})
afterEach(() => platform.close())

test('a badge with trading privileges stands for the rights that staff have taken, until it is removed', async () => {
  const path = '/api/admin/p2p/ad-permissions/u-101'
  const eligibility = async () => (await sendAs(platform, 'player', 'GET', '/api/p2p/offer-eligibility')).body.canCreateOffer
  // Both rights are taken directly in the world, so a true answer below can come only from the
  // badge.
  Object.assign(traderOf(platform.world, 'u-101'), { canTrade: false, canCreateOffers: false })
  expect(await eligibility()).toBe(false)
  trustBadgesOf(platform.world).catalogue.get('tb-verified')!.grantsP2pPrivileges = true
  expect(await eligibility()).toBe(true)
  expect(await sendAsStaff(platform, 'PATCH', path, { canTradeP2P: false })).toMatchObject({
    status: 409,
    body: { error: expect.stringContaining('Remove the badge first') },
  })
  // With no badge held, the rights taken at the start count again.
  trustBadgesOf(platform.world).held.set('u-101', [])
  expect(await eligibility()).toBe(false)
})

test.each(['paymentTimeoutMinutes', 'escrowTimeoutHours'] as const)('%s is never 0', async (name) => {
  // The old value is kept to show that a refusal changes nothing.
  const before = tradingRulesOf(platform.world)[name]
  expect((await sendAsStaff(platform, 'PUT', '/api/admin/p2p/settings', { [name]: 0 })).status).toBe(400)
  expect(tradingRulesOf(platform.world)[name]).toBe(before)
})

test.each([
  ['/api/admin/p2p/settings', { minTradeAmount: '100001' }, { maxTradeAmount: '200000' }],
  ['/api/admin/project-currency/settings', { minConversionAmount: '1001' }, { maxConversionAmount: '2000' }],
])('%s: no smallest sum is above the largest one', async (path, least, most) => {
  // The same request is refused, then accepted once the upper limit is raised: 100001 fits under
  // 200000.
  expect((await sendAsStaff(platform, 'PUT', path, least)).status).toBe(400)
  expect((await sendAsStaff(platform, 'PUT', path, most)).status).toBe(200)
  expect((await sendAsStaff(platform, 'PUT', path, least)).status).toBe(200)
})
