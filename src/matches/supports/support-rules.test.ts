import { expect, test } from 'vitest'
import { readChallengeOdds } from '@/challenges/challenge-records'
import { numberIn } from '@/core/helpers/typed-number'
import { amountFault, betOutcome, betsOf, sumTrouble, supportRate } from '@/matches/supports/support-rules'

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
  expect(amountFault(numberIn(text), readChallengeOdds(record))).toBe(fault)
})

test.each([
  [9.99, full, 500, 'wallet.belowMinimum'],
  [1000.01, full, 5000, 'wallet.aboveMaximum'],
  [400, full, 399.99, 'wallet.aboveBalance'],
  [400, full, 400, undefined],
  [400, full, undefined, undefined],
  [400, null, 100, 'wallet.aboveBalance'],
  [undefined, full, 0, undefined],
])('before the press: %s', (amount, record, balance, trouble) => {
  expect(sumTrouble(amount, readChallengeOdds(record), balance)).toBe(trouble)
})

test.each([
  ['the backed player', 'a', null, 'won'],
  ['the partner', 'c', 'target_reached', 'won'],
  ['another player', 'b', null, 'lost'],
  ['nobody', null, null, 'returned'],
  ['nobody, though somebody is named', 'a', 'draw_agreement', 'returned'],
])('a bet after %s has won', (_, winnerId, winReason, outcome) => {
  expect(betOutcome('a', { winnerId, winReason }, ['a', 'b', 'c', 'd'])).toBe(outcome)
})

test("a user's bets on one player are one", () => {
  const bet = { supporterAvatar: null, playerName: '', amount: 10, potentialWinnings: 15 }
  const supports = [
    { ...bet, id: '1', playerId: 'a', supporterName: 'omar' },
    { ...bet, id: '2', playerId: 'b', supporterName: 'omar' },
    { ...bet, id: '3', playerId: 'a', supporterName: 'huda' },
    { ...bet, id: '4', playerId: 'a', supporterName: 'omar' },
  ]
  expect(
    betsOf(supports, ['omar']).map(({ playerId, amount, potentialWinnings }) => [playerId, amount, potentialWinnings]),
  ).toEqual([
    ['a', 20, 30],
    ['b', 10, 15],
  ])
  expect(betsOf(supports, [undefined])).toEqual([])
})
