/*
 * Plays every format through to its end with several numbers of players, once with the first-named
 * and once with the second-named player winning every match, then checks the ranking and the
 * number of rounds and matches. A second test fixes the first bracket of a single elimination for
 * five.
 */
import { expect, test } from 'vitest'
import { decide, firstMatches, formats, totalRounds } from './brackets'

const counts = [2, 3, 5, 8, 11]

test.each(formats.flatMap((format) => counts.map((count) => ({ format, count }))))(
  '$count players come to a champion by $format, whoever wins',
  ({ format, count }) => {
    const players = Array.from({ length: count }, (_, index) => `p${index + 1}`)
    for (const favoured of [0, 1] as const) {
      const course = { format, players, matches: firstMatches(format, players) }
      const planned = totalRounds(course)
      let final: string[] | null = null
      // The cap only stops a course that never ends; eleven players in a round robin need 55
      // matches.
      for (let step = 0; final === null && step < 200; step += 1) {
        const match = course.matches.find(({ winnerId, players: [one, other] }) => winnerId === '' && one !== '' && other !== '')
        expect(match, 'a match to play').toBeDefined()
        const winner = match!.players[favoured]
        final = decide(course, match!, winner, favoured === 0 ? [2, 1] : [0, 2])
      }
      expect(final?.toSorted()).toEqual(players.toSorted())
      expect(totalRounds(course) - planned).toBeLessThanOrEqual(format === 'double_elimination' ? 2 : 0)
      if (format === 'round_robin') expect(course.matches).toHaveLength((count * (count - 1)) / 2)
      if (format === 'single_elimination') expect(course.matches.at(-1)?.winnerId).toBe(final?.[0])
    }
  },
)

test('the best of five go on without a match, and meet each other last', () => {
  // Five players fill eight places, so three of the four first matches are byes and their winners
  // stand in round 2 already.
  const first = firstMatches('single_elimination', ['a', 'b', 'c', 'd', 'e'])
  expect(first.map(({ round, players, winnerId }) => `${round} ${players.join('-')} ${winnerId}`)).toEqual([
    '1 a- a',
    '1 d-e ',
    '1 b- b',
    '1 c- c',
    '2 a- ',
    '2 b-c ',
    '3 - ',
  ])
})
