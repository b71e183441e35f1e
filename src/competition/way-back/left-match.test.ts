import { expect, test } from 'vitest'
import { type LeftMatch, leftMatch, type MatchStanding } from './left-match'

const match = (id: string, standing: MatchStanding = 'running'): LeftMatch => ({
  path: `/${id}`,
  game: 'chess',
  stake: null,
  standing,
})

test.each<
  [string, { told?: LeftMatch; matches: LeftMatch[]; path?: string; lastTable?: string; isListed?: boolean }, LeftMatch | null]
>([
  ['the table left last comes first', { matches: [match('a'), match('b')], lastTable: '/b' }, match('b')],
  ['at one table, another match is told', { told: match('a'), matches: [match('a'), match('b')], path: '/a' }, match('b')],
  ['the end of the told match is told', { told: match('a'), matches: [match('a', 'loss'), match('b')] }, match('a', 'loss')],
  ['an end that was read at its table is not', { matches: [match('a', 'loss')], lastTable: '/a' }, null],
  ['a free match that is listed no more is over', { told: match('a'), matches: [] }, match('a', 'over')],
  ['before the lists are read nothing is over', { told: match('a'), matches: [], isListed: false }, match('a')],
])('%s', (_, { told = null, matches, path = '/wallet', lastTable = null, isListed = true }, expected) => {
  expect(leftMatch(told, matches, { path, lastTable, isListed })).toEqual(expected)
})
