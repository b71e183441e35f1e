/*
 * Pins down the order of captured pieces and the sign of the material balance.
 */
import { expect, test } from 'vitest'
import { materialBalance, strongestFirst } from '@/games/chess/material'

test('captures stand strongest first, equal ones in the order they fell', () => {
  // "x" has no value, counts as 0 and so comes last.
  expect(strongestFirst(['p', 'b', 'n', 'x', 'q', 'r'])).toEqual(['q', 'r', 'b', 'n', 'p', 'x'])
})

test('the balance sets both sides off against each other', () => {
  expect(materialBalance(['n', 'p'], ['b'])).toBe(1)
  // 3 against 3 + 1.
  expect(materialBalance(['b'], ['n', 'p'])).toBe(-1)
})
