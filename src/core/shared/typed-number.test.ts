import { expect, test } from 'vitest'
import { typedNumber } from '@/core/shared/typed-number'

test.each([
  ['1,25', '1.25', '125'],
  ['1,250.5', '1250.5', '1250'],
  ['1,250,000', '1250000', '1250000'],
  ['2.5', '2.5', '2'],
  ['$ 40', '40', '40'],
  ['٣٫٥', '3.5', '3'],
  ['7,', '7.', '7'],
  ['-3', undefined, undefined],
  ['1e9', undefined, undefined],
])('%s is read as %s, as a whole number as %s', (text, decimal, whole) => {
  expect(typedNumber(text, false)).toBe(decimal)
  expect(typedNumber(text, true)).toBe(whole)
})
