import { expect, test } from 'vitest'
import { shortened } from '@/core/helpers/shortened'

test.each([
  ['abcd', 'abcd'],
  ['abcde', 'abcd…'],
  ['abc😀', 'abc…'],
  ['ab😀c', 'ab😀…'],
])('four characters of %s are %s', (text, shown) => {
  expect(shortened(text, 4)).toBe(shown)
})
