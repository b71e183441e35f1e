import { expect, test } from 'vitest'
import { fractionOf, percentOf } from '@/admin/shared/percent'

test.each([
  ['0.025', '2.5'],
  ['0.0145', '1.45'],
  ['0.1', '10'],
  ['1', '100'],
  ['0', '0'],
  ['0.0700', '7'],
  ['0.00000001', '0.000001'],
])('the fraction %s is %s percent, and back', (fraction, percent) => {
  expect(percentOf(fraction)).toBe(percent)
  expect(Number(fractionOf(percent))).toBe(Number(fraction))
})

test.each([
  ['0.7', '0.007'],
  ['2.5', '0.025'],
  ['0.0000001', '0.000000001'],
  ['100', '1'],
  ['', ''],
])('%s percent are stored as %s', (percent, fraction) => expect(fractionOf(percent)).toBe(fraction))

test('a fee shows at least one decimal', () => expect([percentOf('0.1', 1), percentOf('0.0125', 1)]).toEqual(['10.0', '1.25']))
