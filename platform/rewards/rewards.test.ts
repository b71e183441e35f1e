/*
 * Checks what reward claims do to a player's coin balance, counted in hundredths of a coin. The
 * table test feeds check-in records straight to the streak calculation, while the others build a
 * fresh World, act through the reward functions and read the ledger. Steps within a test share one
 * world, so an expected balance includes what earlier steps paid.
 */
import { expect, test } from 'vitest'
import { ledgerOf } from '../ledger'
import { registerUser } from '../register'
import { World } from '../world'
import { advertisementsOf } from './advertisements'
import { checkInToday } from './check-in'
import { countReferral, referredBy } from './referrals'
import { claimDaily, referralReward, rewardAdvert, rewardsOf } from './rewards'

// A streak holds while the last claim was today or yesterday. On day 10, last 9 with streak 7
// starts the calendar again at 1, and last 8 has missed day 9, so the streak falls to 0.
test.each([
  [
    { last: 9, streak: 2 },
    { claimedToday: false, currentStreak: 2, nextDay: 3 },
  ],
  [
    { last: 10, streak: 3 },
    { claimedToday: true, currentStreak: 3, nextDay: 3 },
  ],
  [
    { last: 9, streak: 7 },
    { claimedToday: false, currentStreak: 7, nextDay: 1 },
  ],
  [
    { last: 10, streak: 7 },
    { claimedToday: true, currentStreak: 7, nextDay: 7 },
  ],
  [
    { last: 8, streak: 5 },
    { claimedToday: false, currentStreak: 0, nextDay: 1 },
  ],
])('%o on day 10', (claims, status) => {
  expect(checkInToday(claims, 10)).toEqual(status)
})

test('rewards are paid once a day, adverts up to their limit, and referrals to whoever brought the player', () => {
  const world = new World()
  const player = registerUser(world, 'x', {})
  const coins = () => ledgerOf(world).balanceOf(player.id, 'coins')
  claimDaily(world, player.id, 'calendar')
  expect(() => claimDaily(world, player.id, 'calendar')).toThrow('today')
  expect(coins()).toBe(50)
  world.clock.advance(86_400_000)
  claimDaily(world, player.id, 'calendar')
  expect(coins()).toBe(125)

  for (let watched = 0; watched < 10; watched += 1) rewardAdvert(world, player.id, null)
  expect(() => rewardAdvert(world, player.id, null)).toThrow('last advertisement')
  // Ten adverts at 10 each lift 125 to 225; the refused eleventh adds nothing.
  expect(coins()).toBe(225)

  const friend = registerUser(world, 'x', {})
  countReferral(world, friend, player.username)
  expect(referredBy(world, player.id)).toEqual([friend])
  expect(coins()).toBe(725)

  // At a rate of 0 the reward is 0, yet the invited player is still listed under the referrer.
  rewardsOf(world).settings.referralRate = 0
  countReferral(world, registerUser(world, 'x', {}), player.username)
  expect(referredBy(world, player.id)).toHaveLength(2)
  expect(coins()).toBe(725)
})

test('nothing is paid or promised for what staff have taken away', () => {
  const world = new World()
  const player = registerUser(world, 'x', {})
  advertisementsOf(world).length = 0
  expect(() => rewardAdvert(world, player.id, null)).toThrow('no advertisements')
  rewardsOf(world).settings.isReferralEnabled = false
  expect(referralReward(world)).toBe(0)
  countReferral(world, registerUser(world, 'x', {}), player.username)
  expect(ledgerOf(world).balanceOf(player.id, 'coins')).toBe(0)
})
