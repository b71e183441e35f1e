/*
 * Checks the spoken news by comparing two states of the table. Each case builds a before and an
 * after from the same sparse defaults and reads the sentences through a fake translator, so the
 * expected texts show keys and values instead of English.
 */
import { expect, test } from 'vitest'
import { type TableFacts, tableNews } from '@/games/backgammon/backgammon-news'

/**
 * Positive counts are white checkers, negative ones black; points left out are empty.
 */
const facts = (points: Record<number, number>, more: Partial<TableFacts> = {}): TableFacts => ({
  position: {
    board: Array.from({ length: 24 }, (_, point) => points[point] ?? 0),
    bar: { white: 0, black: 0 },
    borneOff: { white: 0, black: 0 },
  },
  dice: [3, 1],
  currentTurn: 'white',
  cube: 1,
  doubledBy: null,
  ...more,
})
/**
 * Drops the key's first segment and appends the parameter values in order: 'backgammon.diceResult'
 * with '3, 1' becomes 'diceResult 3, 1'.
 */
const t = (key: string, parameters: object = {}) => [key.replace(/^\w+\./, ''), ...Object.values(parameters)].join(' ')

test('a hit is told before the checker that it sends to the bar, in the numbers of the viewer', () => {
  const hit = facts({ 10: 1 })
  const after = { ...hit, position: { ...hit.position, bar: { white: 0, black: 1 } } }
  // Point 7 reads as 8 for white (7 + 1) and as 17 for black (24 - 7).
  const tell = (viewer: 'white' | 'black') => tableNews(facts({ 7: 1, 10: -1 }), after, viewer, viewer, { t })
  expect(tell('white')).toEqual(['moved white 8 11', 'moved black 11 onBar'])
  expect(tell('black')).toEqual(['moved white 17 14', 'moved black 14 onBar'])
})

test.each<[string, Partial<TableFacts>, Partial<TableFacts>, string[]]>([
  ['the own turn and its dice', { currentTurn: 'black', dice: [] }, {}, ['yourTurn', 'white: diceResult 3, 1']],
  ['a roll of the other side', { currentTurn: 'black', dice: [] }, { currentTurn: 'black' }, ['black: diceResult 3, 1']],
  ['an own double, until it is answered', {}, { doubledBy: 'white' }, ['double: 2', 'waitingResponse']],
  ['an accepted double', { doubledBy: 'white' }, { cube: 2 }, ['doublingCubeValue 2']],
  ['nothing when nothing is new', {}, {}, []],
])('tells %s', (_, before, after, news) => {
  expect(tableNews(facts({}, before), facts({}, after), 'white', 'white', { t })).toEqual(news)
})
