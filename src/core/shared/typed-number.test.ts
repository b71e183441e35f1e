import { expect, test } from 'vitest'
import { typedNumber, waysToWrite } from '@/core/shared/typed-number'

test.each([
  ['1,25', '1.25', '1'],
  ['1,250.5', '1250.5', '1250'],
  ['1.250,5', '1250.5', '1250'],
  ['1,250,000', '1250000', '1250000'],
  ['1.250.000', '1250000', '1250000'],
  ['2.5', '2.5', '2'],
  ['0,125', '0.125', '0'],
  ['3.6725', '3.6725', '3'],
  ['1250.500', '1250.500', '1250'],
  ['$ 40', '40', '40'],
  ['٣٫٥', '3.5', '3'],
  ['7,', '7.', '7'],
  ['10,000', '?10,000', '10000'],
  ['3.675', '?3.675', '3675'],
  ['-3', undefined, undefined],
  ['1e9', undefined, undefined],
])('%s is read as %s, as a whole number as %s', (text, decimal, whole) => {
  expect(typedNumber(text)).toBe(decimal)
  expect(typedNumber(text, true)).toBe(whole)
})

test.each([
  ['10,000', ['10000', '10']],
  ['1.250', ['1250', '1.25']],
  ['3.675', ['3675', '3.6750']],
])('both ways to write %s are read as they are meant', (text, ways) => {
  const [english] = waysToWrite(typedNumber(text) ?? '')
  expect(english).toContain(`Write ${ways[0]} or ${ways[1]}.`)
  expect(ways.map((way) => typedNumber(way))).toEqual(ways)
})
