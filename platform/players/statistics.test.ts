/*
 * Checks what the house earns from dollar matches, on a platform started anew for each test and
 * closed after it. Both tests note the revenue first and compare differences, so whatever the
 * platform starts with does not matter. Amounts are in cents.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { challengeSettingsOf, settingsFor } from '../challenges/challenge-settings'
import { challengesOf } from '../challenges/challenges'
import { callerOf } from '../challenges/room-test'
import { type Platform, startPlatform } from '../start'
import { houseRevenue } from './statistics'

let platform: Platform

beforeEach(async () => {
  platform = await startPlatform()
  platform.challenges.keepStrangersAway()
})

afterEach(() => platform.close())

test('the house keeps what each match left it, whatever staff set afterwards', async () => {
  const { world, challenges, matches } = platform
  const before = houseRevenue(world)
  const id = challenges.start({ currency: 'usd', stake: 10 })
  matches.play(id, 'u-101', challenges.bringToLastMove(id))
  // Two stakes of 1000 make 2000, of which the house keeps 100, or 5 percent.
  expect(houseRevenue(world) - before).toBe(100)
  // The commission changes only after the match is over, so the sum must not move.
  settingsFor(world, 'chess').commissionPercent = '10.00'
  expect(houseRevenue(world) - before).toBe(100)

  const { solo } = challengeSettingsOf(world)
  Object.assign(solo, { mode: 'friendly_fixed_fee', fixedFee: '2.00' })
  const wish = { gameType: 'backgammon', opponentType: 'zep9', visibility: 'public', currencyType: 'usd' }
  const { body: friendly } = await callerOf(platform, 'u-101')('POST', '/challenges', wish)
  // Switched back while the friendly match is still running: the match has to remember its own
  // mode.
  solo.mode = 'competitive'
  expect((await callerOf(platform, 'u-101')('GET', `/challenges/${friendly.id}`)).body).toMatchObject({ isFriendly: true })
  matches.play(friendly.id, 'u-101', challenges.bringToLastMove(friendly.id))
  // The 100 from chess plus the fixed fee of 200.
  expect(houseRevenue(world) - before).toBe(300)
})

test('of a resignation the house keeps what was held and not paid', () => {
  const { world, challenges, ledger } = platform
  const before = houseRevenue(world)
  const given = challenges.start({ currency: 'usd', stake: 10 })
  const players = ['u-101', 'u-102']
  // Read after both stakes were taken, so the later differences are payouts alone.
  const had = players.map((id) => ledger.balanceOf(id))
  const challenge = challengesOf(world).all.get(given)!
  challengesOf(world).matchOf(challenge)!.resign('u-102')
  const paid = players.map((id, seat) => ledger.balanceOf(id) - had[seat]!)
  expect(paid).toEqual([1330, 300])
  // 2000 held less 1630 paid leaves 370.
  expect(houseRevenue(world) - before).toBe(2000 - 1330 - 300)
})
