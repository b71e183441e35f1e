/*
 * Pins down the rules of the match history with records that pass through the real reader. The
 * cases go from who won, through counting and filtering, to what a match earns and how a stake is
 * written. All are seen from the player "me", who mostly sits in the first seat.
 */
import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { challengeResult } from '@/challenges/challenge-result'
import {
  earnedIn,
  filterHistory,
  historyEarnings,
  historyFigures,
  historyOpponent,
  stakeText,
} from '@/competition/history/history-rules'

/**
 * A finished chess match for 10 between "me" and "you", with the given fields laid over it. A
 * record the reader refuses fails the test at once.
 */
const challenge = (fields: object) =>
  readChallenge({ id: 'c', gameType: 'chess', status: 'completed', player1Id: 'me', player2Id: 'you', betAmount: '10', ...fields }) ??
  expect.fail()

// In a match of four, seats one and three are partners, so a win by "c" counts for "me" and one by
// "d" does not. Cancellation outweighs a winner.
test.each([
  ['won', { winnerId: 'me' }, 'win'],
  ['lost', { winnerId: 'you' }, 'loss'],
  ['undecided', {}, 'draw'],
  ['cancelled', { status: 'cancelled', winnerId: 'me' }, 'cancelled'],
  ['won by the partner across', { winnerId: 'c', player3Id: 'c', player4Id: 'd' }, 'win'],
  ['won by a neighbour', { winnerId: 'd', player3Id: 'c', player4Id: 'd' }, 'loss'],
])('a match %s', (_case, fields, result) => expect(challengeResult(challenge(fields), 'me')).toBe(result))

test('figures count everything, earnings are kept apart by currency', () => {
  const all = [
    challenge({ winnerId: 'me' }),
    // Two stakes less 5 %, of which one was the player's own.
    challenge({ winnerId: 'me', gameType: 'domino', commissionPercent: '5' }),
    challenge({ winnerId: 'you', currencyType: 'project', betAmount: 5 }),
    challenge({ status: 'cancelled' }),
  ]
  // The cancelled match counts among the games, so 2 wins out of 4 make 50 %.
  expect(historyFigures(all, 'me')).toEqual({ games: 4, wins: 2, losses: 1, winRate: 50 })
  // The first win has no terms and brings 10, the second 20 - 1 - 10 = 9, together 19.
  expect([...historyEarnings(all, 'me')]).toEqual([
    ['', 19],
    ['project', -5],
  ])
  expect(filterHistory(all, { game: 'chess', result: 'win' }, 'me')).toHaveLength(1)
  expect(historyOpponent(challenge({ player1Id: 'you', player1Name: 'Huda', player2Id: 'me' }), 'me')).toEqual({ id: 'you', name: 'Huda' })
})

test.each([
  ['a win by resignation pays a part of the prize', { winnerId: 'me', winReason: 'resignation' }, 3.3],
  ['of a resigned stake a part comes back', { winnerId: 'you', winReason: 'resignation' }, -7],
  ['a match that is lost at the board costs the stake', { winnerId: 'you', winReason: 'checkmate' }, -10],
  ['a draw changes nothing', { winReason: 'agreement' }, 0],
  ['a fee is gone after a draw too', { opponentType: 'zep9', isFriendly: true }, -10],
])('%s', (_case, fields, earned) => {
  // The prize is 20 less 5 %, so 19. A resignation pays 70 % of it, 13.3, which leaves 3.3 after
  // the stake. The loser gets 30 % of 10 back and is down 7.
  const shares = { commissionPercent: '5', surrenderWinnerPercent: '70', surrenderLoserRefundPercent: '30' }
  expect(earnedIn(challenge({ ...shares, ...fields }), 'me')).toBeCloseTo(earned)
})

test.each([
  [5, 'project', '+', '+5.00 QDC'],
  [5, 'usd', '-', '-$5.00'],
])('a stake of %d %s reads with its sign', (amount, currency, sign, text) => expect(stakeText(amount, currency, sign)).toBe(text))
