import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { lossOf, payoutOf } from '@/challenges/payout'
import { absenceSecondsLeft } from '@/matches/room/absence'
import { startOfRoom } from '@/matches/room/player-room-state'
import { coinsNeeded, isCoinRefusal } from '@/matches/table/coin-shortfall'
import { playScene } from '@/matches/table/play-scene'

const settings = {
  commissionPercent: null,
  withdrawPenaltyPercent: null,
  surrenderWinnerPercent: null,
  surrenderLoserRefundPercent: null,
}
const solo = { mode: 'friendly_fixed_fee', fixedFee: 2 }

test.each([
  ['the usual commission', {}, {}, null, 19],
  ['the commission that staff set', { commissionPercent: 10 }, {}, 'checkmate', 18],
  ['a part after a resignation', { surrenderWinnerPercent: 70 }, {}, 'resignation', 13.3],
  ['half a cent as a whole one', {}, { betAmount: 7.35 }, 'checkmate', 13.97],
  ['everything after any other end', { surrenderWinnerPercent: 70 }, {}, 'timeout', 19],
  ['no prize in a friendly match against the agent', {}, { opponentType: 'zep9' }, null, null],
  ['a prize in a match that was made for a stake', {}, { opponentType: 'zep9', isFriendly: false }, null, 19],
])('a winner gets %s', (_, set, challenge, winReason, payout) => {
  const facts = {
    challenge: { betAmount: 10, opponentType: 'random', ...challenge },
    settings: { ...settings, ...set },
    solo,
    winReason,
  }
  if (payout === null) expect(payoutOf(facts)).toBeNull()
  else expect(payoutOf(facts)).toBeCloseTo(payout, 9)
})

test.each([
  ['a part of the stake after a resignation', { surrenderLoserRefundPercent: 25 }, {}, 'resignation', { lost: 7.5, back: 2.5 }],
  ['the usual part', {}, {}, 'resignation', { lost: 7, back: 3 }],
  ['nothing after any other end', {}, {}, 'checkmate', { lost: 10, back: 0 }],
  ['nothing of a fee', {}, { opponentType: 'zep9' }, 'resignation', { lost: 10, back: 0 }],
])('a loser gets back %s', (_, set, challenge, winReason, loss) => {
  const facts = {
    challenge: { betAmount: 10, opponentType: 'random', ...challenge },
    settings: { ...settings, ...set },
    solo,
    winReason,
  }
  expect(lossOf(facts)).toEqual(loss)
})

const refusal = { message: 'Insufficient project currency', code: null }

test.each([
  ['its price', { giftPrice: 3 }, 0, { price: 3 }],
  ['what the server names', { requiredProjectAmount: 10, shortfallProjectAmount: 4 }, 0, { price: 10, shortfall: 4 }],
  ["the last gift's price", {}, 5, { price: 5 }],
  ['nothing that is known', { giftPrice: 0 }, 0, null],
])('a refused gift needs %s', (_, amounts, lastGift, needed) => {
  expect(coinsNeeded({ ...refusal, ...amounts }, lastGift)).toEqual(needed)
})

test('a refusal for want of coins is known by its code or its words', () => {
  expect(isCoinRefusal(refusal, refusal.message)).toBe(true)
  expect(isCoinRefusal({ ...refusal, code: 'project_currency_required' }, 'No')).toBe(true)
  expect(isCoinRefusal(refusal, 'Not your turn')).toBe(false)
})

test.each([
  ['grace', 60, 0, 60],
  ['grace', 60, 75, 0],
  ['autoplay', 30, 29, 1],
  ['autoplay', 30, 30, 30],
  ['autoplay', 30, 44, 16],
] as const)('%s of %i s shows after %i s %i', (mode, seconds, passed, left) => {
  expect(absenceSecondsLeft({ mode, seconds, startedAtMs: 1000, reason: '' }, 1000 + passed * 1000)).toBe(left)
})

test('a match whose room is gone still tells its end', () => {
  const over = { id: 'c-1', gameType: 'chess', status: 'completed', player1Id: 'me', player2Id: 'you' }
  const outcomeOf = (winnerId: string | null, userId = 'me') =>
    playScene(readChallenge({ ...over, winnerId })!, startOfRoom('c-1', userId)).outcome
  expect([outcomeOf('me'), outcomeOf('you'), outcomeOf(null), outcomeOf('me', 'guest')]).toEqual([
    'won',
    'lost',
    'draw',
    'finished',
  ])
})
