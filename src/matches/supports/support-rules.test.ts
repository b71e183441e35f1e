import { expect, test } from 'vitest'
import { readChallengeOdds } from '@/competition/challenges/challenge-records'
import { typedSum } from '@/core/money/money'
import { amountFault, supportRate } from '@/matches/supports/support-rules'

const limits = { minSupportAmount: '10', maxSupportAmount: '1000' }
const full = { ...limits, instantMatchOdds: '2.10', player1: { odds: 1.65 }, player2: { odds: '2.40' } }

test.each([
  ['a full record', full, [2.1, 2.1, 1.65, 2.4]],
  ['no instant rate', { ...full, instantMatchOdds: undefined }, [1.5, 1.5, 1.65, 2.4]],
  ['a rate of zero', { ...full, instantMatchOdds: 0, player2: { odds: 0 } }, [1.5, 1.5, 1.65, 1.5]],
  ['nothing', null, [1.5, 1.5, 1.5, 1.5]],
])('the rates from %s', (_, record, rates) => {
  const odds = readChallengeOdds(record)
  const seats = [1, 2] as const
  expect([
    ...seats.map((seat) => supportRate(odds, seat, 'instant')),
    ...seats.map((seat) => supportRate(odds, seat, 'wait_for_match')),
  ]).toEqual(rates)
})

test.each([
  ['abc', full, 'invalid'],
  ['0', full, 'invalid'],
  ['-5', null, 'invalid'],
  ['9.99', full, 'out-of-range'],
  ['1000.01', full, 'out-of-range'],
  ['5', null, null],
  ['1,000', full, 'invalid'],
  ['1000', full, null],
])('the amount "%s"', (text, record, fault) => {
  expect(amountFault(typedSum(text), readChallengeOdds(record))).toBe(fault)
})
