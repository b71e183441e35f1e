import { expect, test } from 'vitest'
import type { TrickCard } from '@/games/cards/cards'
import { type TrickFacts, trickNews } from '@/games/cards/trick-news'

const words = { nameOf: (id: string) => id, cardName: ({ rank }: { rank: string }) => rank, trickWon: 'Taken' }
const trick = (text: string): TrickCard[] =>
  text.split(' ').flatMap((name) => (name ? [{ playerId: name[0] ?? '', card: { suit: 'hearts', rank: name.slice(1) } }] : []))
const facts = (now: string, last = '', taken = 0): TrickFacts => ({
  trick: trick(now),
  lastTrick: trick(last),
  lastTrickWinner: 'b',
  taken,
})

test.each([
  ['the next card', facts('a2'), facts('a2 b3'), ['b: 3']],
  ['a full trick on its way', facts('a2 b3 c4 d5'), facts('', 'a2 b3 c4 d5', 1), ['Taken: b']],
  ['the last card, gone before it was seen, and the next lead', facts('a2 b3 c4'), facts('b9', 'a2 b3 c4 d5', 1), ['d: 5', 'Taken: b', 'b: 9']],
  ['a table that was opened in the middle', null, facts('a2 b3', 'a7 b8 c9 d10', 3), ['a: 2', 'b: 3']],
  ['nothing new', facts('a2'), facts('a2'), []],
])('%s', (_what, before, now, news) => expect(trickNews(before, now, words)).toEqual(news))
