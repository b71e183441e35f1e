import { expect, test } from 'vitest'
import { dayState, isNextReward, readDailyRewardStatus } from '@/competition/rewards/daily-reward'
import { nextAdvertisement } from '@/competition/rewards/free-rewards'
import { milestonesFor, nextGoal } from '@/competition/rewards/referral'
import { readRewardClaim } from '@/competition/rewards/use-reward-claim'

const week = [0, 1, 2, 3, 4, 5, 6]

test.each([
  [{ nextDay: 3, claimedToday: false }, 'claimed claimed available locked locked locked locked', 2],
  [{ nextDay: 3, claimedToday: true }, 'claimed claimed claimed locked locked locked locked', 3],
  [{ nextDay: 7, claimedToday: true }, 'claimed claimed claimed claimed claimed claimed claimed', undefined],
])('%o', (status, states, next) => {
  expect(week.map((day) => dayState(day, status)).join(' ')).toBe(states)
  expect(week.find((day) => isNextReward(day, status))).toBe(next)
})

test('what the server left out of the calendar', () => {
  const empty = { schedule: [], currentStreak: 0, claimedToday: false, nextDay: 1, totalEarned: 0, nextRewardAmount: '0.50' }
  expect(readDailyRewardStatus({ nextDay: 0 })).toEqual(empty)
  expect(readDailyRewardStatus({ totalEarned: '2.3', schedule: [{ day: 1, amount: 1.5 }] })).toMatchObject({
    totalEarned: 2.3,
    schedule: [{ day: '1', amount: '1.5' }],
  })
})

test.each([
  [{ amount: '1.5', referenceId: 'R-1' }, { amount: '1.50', reference: 'R-1' }],
  [{ referenceId: 7 }, { amount: '0.00', reference: '' }],
  [null, { amount: '0.00', reference: '' }],
])('the receipt of %o', (answer, receipt) => {
  expect(readRewardClaim(answer)).toEqual(receipt)
})

test.each([
  [['a', 'b', 'c', 'd', 'e'], 12, 'c'],
  [['a', null], 1, 'a'],
  [['a', 'b'], -3, 'a'],
  [[], 4, null],
])('of the advertisements %o after %i comes %s', (ids, watched, next) => {
  expect(nextAdvertisement(ids, watched)).toBe(next)
})

test.each([
  [0, 'current ahead ahead ahead ahead', 1],
  [4, 'reached reached current ahead ahead', 5],
  [25, 'reached reached reached reached reached', undefined],
])('%i referred friends', (referred, states, goal) => {
  const milestones = milestonesFor(referred)
  expect(milestones.map(({ state }) => state).join(' ')).toBe(states)
  expect(nextGoal(referred)).toBe(goal)
  expect(milestones.find(({ state }) => state === 'current')?.left).toBe(goal && goal - referred)
})
