/*
 * Checks the payout rules case by case, in cents, with the winner, the surrender and the
 * commission varied against one set of terms.
 */
import { expect, test } from 'vitest'
import { payouts } from './payouts'

/**
 * After a surrender these give 2 × 1000 × 0.95 × 0.7 = 1330 to the winner and 1000 × 0.3 = 300 to
 * the loser.
 */
const terms = { commissionPercent: '5.00', surrenderWinnerPercent: '70.00', surrenderLoserRefundPercent: '30.00' }
const [two, four] = [
  ['a', 'b'],
  ['a', 'b', 'c', 'd'],
]

test.each<
  [string, { seats: string[]; stake: number; winner?: string; surrender?: boolean; percent?: string }, Record<string, number>]
>([
  ['the winner gets both stakes without the commission', { seats: two, stake: 1000 }, { a: 1900 }],
  ['an uneven commission is rounded to the nearest cent', { seats: two, stake: 33 }, { a: 63 }],
  ['half a cent is rounded up', { seats: two, stake: 15 }, { a: 29 }],
  ['without a commission nothing stays', { seats: two, stake: 1000, percent: '0' }, { a: 2000 }],
  ['partners win together', { seats: four, stake: 1000, winner: 'd' }, { b: 1900, d: 1900 }],
  ['who gives up gets a part of the stake back', { seats: two, stake: 1000, surrender: true }, { a: 1330, b: 300 }],
  ['so does the partner', { seats: four, stake: 1000, surrender: true }, { a: 1330, b: 300, c: 1330, d: 300 }],
])('%s', (_, { seats, stake, winner = 'a', surrender = false, percent = terms.commissionPercent }, expected) => {
  const shares = payouts({ seats, stake }, winner, surrender, { ...terms, commissionPercent: percent })
  // Compared as a record, the order of the shares doesn't matter, but a share of 0 cents would
  // fail: whoever gets nothing must be left out.
  expect(Object.fromEntries(shares.map(({ userId, cents }) => [userId, cents]))).toEqual(expected)
})
