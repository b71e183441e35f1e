import { expect, test } from 'vitest'
import { type Challenge, readChallenge } from '@/challenges/challenge-records'
import { buildGameTypeCatalog } from '@/games/match/game-type-catalog'
import { multiplayerGamesQuery } from '@/games/match/multiplayer-games'
import { arrivals, gameCounts, liveMatches, openToJoin, ownWaiting } from '@/competition/lobby/lobby-lists'
import { findTable, firstStake, heldWithin, sliderRange, stakeLimits } from '@/competition/lobby/quick-match'

const table = (id: string, part: object): Challenge => {
  const challenge = readChallenge({ id, gameType: 'chess', status: 'waiting', player1Id: 'other', player1Name: 'Huda', betAmount: '50.00', ...part })
  if (challenge === null) throw new Error('no challenge')
  return challenge
}
const idsOf = (challenges: readonly Challenge[]) => challenges.map(({ id }) => id).join(' ')

const available = [
  table('own', { player1Id: 'me', player1Name: 'Ali' }),
  table('fifty', { player1Name: 'ALIA' }),
  table('more', { betAmount: '50.01' }),
  table('dear', { betAmount: 25_000, gameType: 'domino' }),
  table('running', { status: 'active' }),
]

test.each([
  [{}, 'fifty more dear'],
  [{ preset: 'low' }, 'fifty'],
  [{ preset: 'medium' }, 'fifty more'],
  [{ preset: 'high' }, 'dear'],
  [{ preset: null, search: ' ali ' }, 'fifty'],
  [{ game: 'domino' }, 'dear'],
  [{ game: 'gone' }, ''],
] as const)('the filter %j leaves "%s" to join', (filter, ids) => {
  expect(idsOf(openToJoin(available, 'me', { game: null, preset: 'all', search: '', ...filter }))).toBe(ids)
})

test('own tables and running matches have lists of their own', () => {
  expect(idsOf(ownWaiting(available, 'me'))).toBe('own')
  expect(idsOf(liveMatches(available, 'chess'))).toBe('running')
  expect(gameCounts('chess', available, [])).toEqual({ waiting: 3, live: 0, isTrending: true })
  expect(gameCounts('domino', available, [])).toEqual({ waiting: 1, live: 0, isTrending: false })
})

test.each([
  [null, ['a'], []],
  [[], ['a'], []],
  [['a'], ['a', 'b'], ['b']],
  [['a', 'b'], ['b'], []],
])('after %j, %j brings %j', (before, now, fresh) => expect(arrivals(before, now)).toEqual(fresh))

test.each([
  [{ betAmount: 34 }, false],
  [{ betAmount: 35 }, true],
  [{ betAmount: '65.00' }, true],
  [{ betAmount: 66 }, false],
  [{ currencyType: 'project' }, false],
  [{ player1Id: 'me' }, false],
  [{ gameType: 'domino' }, false],
  [{ status: 'active' }, false],
])('a quick match for $50 at a table with %j: %s', (part, isJoined) => {
  const found = findTable([table('it', part)], 'me', { game: 'chess', stake: 50, inCoins: false })
  expect(found?.id).toBe(isJoined ? 'it' : undefined)
})

test('a quick match leads past a table that costs more than the player has', () => {
  const find = (balance: number) =>
    findTable([table('dear', { betAmount: 60 }), table('cheap', { betAmount: 45 })], 'me', { game: 'chess', stake: 50, inCoins: false }, balance)
  expect([find(60)?.id, find(59)?.id, find(44)?.id]).toEqual(['dear', 'cheap', undefined])
})

test.each([
  [undefined, 500, 50],
  [100, 500, 50],
  [99, 500, 10],
  [45, 20, 20],
  [5, 500, 10],
])('with $%s, in a game for up to $%s, a quick match begins at $%s', (balance, maxStake, stake) =>
  expect(firstStake({ minStake: 10, maxStake }, 50, balance)).toBe(stake),
)

test('limits that name their currency count', () => {
  const games = multiplayerGamesQuery.select?.([{ key: 'chess', minStake: '20 USD', maxStake: 300 }])
  expect(stakeLimits(buildGameTypeCatalog(games).chess ?? {})).toEqual({ min: 20, max: 300 })
})

test('the stake keeps the limits of its game', () => {
  expect(stakeLimits({ minStake: Number.NaN, maxStake: 0 })).toEqual({ min: 10, max: 500 })
  const limits = stakeLimits({ minStake: 75, maxStake: 995 })
  expect([heldWithin(limits, 50), heldWithin(limits, 1000)]).toEqual([75, 995])
  expect(sliderRange(limits)).toEqual({ min: 70, max: 1000, step: 10 })
})
