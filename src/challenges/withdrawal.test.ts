import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { canWithdraw, withdrawalCost, withdrawalOf } from '@/challenges/withdrawal'

const four = { requiredPlayers: 4, player1Id: 'host', player2Id: 'me', currentPlayers: 3 }

test.each<[string, object, string, string | null]>([
  ['the creator takes a waiting challenge back', { status: 'waiting', player1Id: 'me' }, 'me', 'cancellation'],
  ['a table for four too', { status: 'waiting', ...four }, 'host', 'cancellation'],
  ['who joined it leaves a seat', { status: 'waiting', ...four }, 'me', 'seat'],
  ['nobody has joined yet', { status: 'waiting', ...four, currentPlayers: 1 }, 'me', null],
  ['an invited friend has no seat to leave', { status: 'waiting', player1Id: 'host', player2Id: 'me' }, 'me', null],
  ['a running match', { status: 'active', ...four }, 'me', 'active'],
  ['somebody else’s match', { status: 'active', ...four }, 'other', null],
  ['a match that is over', { status: 'completed', ...four }, 'me', null],
])('%s', (_case, record, user, expected) => {
  const challenge = readChallenge({ id: 'c', ...record })!
  expect(canWithdraw(challenge, user) ? withdrawalOf(challenge, user) : null).toBe(expected)
})

const set = { commissionPercent: 5, surrenderWinnerPercent: 60, surrenderLoserRefundPercent: 12.5, withdrawPenaltyPercent: 5 }

test.each([
  ['active', 10, undefined, 7, 3],
  ['active', 0.25, undefined, 0.17, 0.08],
  ['active', 10, set, 8.75, 1.25],
  ['cancellation', 10, undefined, 0, 10],
  ['cancellation', 10, set, 0.5, 9.5],
  ['seat', 10, set, 0, 10],
] as const)('%s with a stake of %s and %j costs %s and gives %s back', (kind, stake, settings, penalty, refund) => {
  expect(withdrawalCost(kind, stake, settings)).toMatchObject({ penalty, refund })
})
