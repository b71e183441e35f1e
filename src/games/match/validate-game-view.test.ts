import { expect, test } from 'vitest'
import { validateGameView } from './validate-game-view'

const textOfLength = (length: number) => JSON.stringify({ fen: 'x'.repeat(length - JSON.stringify({ fen: '' }).length) })
const withMembers = (count: number) => Object.fromEntries(Array.from({ length: count }, (_, index) => [`m${index}`, 0]))

test.each([
  ['an object', { fen: '' }, true],
  ['text of 256000 characters', textOfLength(256_000), true],
  ['text of one more', textOfLength(256_001), false],
  ['400 members', withMembers(400), true],
  ['401 members', withMembers(401), false],
  ['a list', [1], false],
  ['a list as text', '[1]', false],
  ['a number', 4, false],
  ['null as text', 'null', false],
  ['broken text', '{', false],
  ['nothing', undefined, false],
])('a view given as %s', (_, candidate, isAccepted) => {
  expect(validateGameView(candidate) !== null).toBe(isAccepted)
})
