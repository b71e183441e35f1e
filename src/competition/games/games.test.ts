/*
 * Checks the counters' sums and rounding, and how hosted games are read, by passing plain records
 * through the real readers without rendering.
 */
import { expect, test } from 'vitest'
import { readChallenge } from '@/challenges/challenge-records'
import { readExternalGame } from '@/competition/games/external-games'
import { atStep, countersOf } from '@/competition/games/use-counters'

test('the counters climb to two players for each match and everybody who watches', () => {
  // The middle record has no spectatorCount, and the sum of 4 holds only if the reader turns that
  // into 0.
  const shown = [{ spectatorCount: 4 }, {}, { spectatorCount: 0 }].flatMap((part, id) => readChallenge({ id, ...part }) ?? [])
  expect(countersOf(shown)).toEqual({ players: 6, matches: 3, spectators: 4 })
  // 3 * 4 / 30 = 0.4 rounds to 0, while 3 * 5 / 30 = 0.5 already rounds to 1.
  expect([atStep(3, 4), atStep(3, 5), atStep(3, 30)]).toEqual([0, 1, 3])
})

test.each([
  [{ minPlayers: 2, maxPlayers: 2, rating: 0 }, { players: '2', rating: null, accentColor: '#6366f1' }],
  [{ minPlayers: 1, maxPlayers: 4, rating: '4.26', accentColor: '#FF0000' }, { players: '1-4', rating: '4.3', accentColor: '#FF0000' }],
  [{ accentColor: 'red;' }, { accentColor: '#6366f1' }],
])('a hosted game with %j', (given, read) => {
  expect(readExternalGame({ id: 'e-1', slug: 'blocks', nameEn: 'Blocks', ...given })).toMatchObject(read)
})
