import { expect, test } from 'vitest'
import { isUnclear, near, numberIn, PERCENT, thousandsIn, typedNumber, waysToWrite } from '@/core/helpers/typed-number'

const unclear = '?'

// As a trading page in that language reads it, which writes its numbers in the language's own way.
test.each([
  // typed, English, German, Turkish, Arabic
  ['1,200', 1200, unclear, unclear, 1200],
  ['1.200', unclear, 1200, 1200, unclear],
  ['10,000', 10_000, unclear, unclear, 10_000],
  ['١٬٢٠٠', 1200, 1200, 1200, 1200],
  ['١٫٢٠٠', 1.2, 1.2, 1.2, 1.2],
  ['١٢٠٠٫٥', 1200.5, 1200.5, 1200.5, 1200.5],
  ['1.200,50', 1200.5, 1200.5, 1200.5, 1200.5],
  ['1,200.50', 1200.5, 1200.5, 1200.5, 1200.5],
  ['0,9125', 0.9125, 0.9125, 0.9125, 0.9125],
  ['0.912', 0.912, 0.912, 0.912, 0.912],
  ['12,5', 12.5, 12.5, 12.5, 12.5],
  ['١،٥', 1.5, 1.5, 1.5, 1.5],
  ['1 200', 1200, 1200, 1200, 1200],
])('"%s" in English, German, Turkish and Arabic', (text, ...numbers) => {
  const read = (locale: string) => {
    const value = typedNumber(text, { thousands: thousandsIn(locale) }) ?? ''
    return isUnclear(value) ? unclear : numberIn(value)
  }
  expect(['en', 'de', 'tr', 'ar-SA-u-nu-arab'].map(read)).toEqual(numbers)
})

test.each([
  ['a percentage takes less than 1,000', '1.125', PERCENT, '1.125'],
  ['whatever the page writes between thousands', '1,125', PERCENT, '1.125'],
  ['a dollar costs some 3.67 dirhams', '3.675', near(3.6725), '3.675'],
  ['and some 1,310 dinars', '1.315', near(1310), '1315'],
  ['without a known price it may be both', '1.315', near(undefined), '?1.315'],
])('%s: %s', (_, text, range, value) => expect(typedNumber(text, { thousands: ',', range })).toBe(value))

test.each([
  ['1,250,000', '1250000', '1250000'],
  ['1.250.000', '1250000', '1250000'],
  ['12,34,567.5', '1234567.5', '1234567'],
  ['10..5', '?10..5', '?10..5'],
  ['1,25.5', '?1,25.5', '?1,25.5'],
  ['3.6725', '3.6725', '3'],
  ['1250.500', '1250.500', '1250'],
  ['$ 40', '40', '40'],
  ['7,', '7.', '7'],
  ['3.675', '?3.675', '3675'],
  ['', '', ''],
  ['-3', undefined, undefined],
  ['1e9', undefined, undefined],
  ['abc', undefined, undefined],
])('"%s" is read as %s, as a whole number as %s', (text, decimal, whole) => {
  expect(typedNumber(text)).toBe(decimal)
  expect(typedNumber(text, { isWhole: true })).toBe(whole)
})

test.each([
  ['500', 500],
  [' 12.5 ', 12.5],
  ['.5', 0.5],
  [',50', 0.5],
  ['1,000', 1000],
  ['12.345', undefined],
  ['12.3456', undefined],
  ['١٢٫٣٤٥', undefined],
  ['-3', undefined],
  ['1e3', undefined],
  ['', undefined],
])('"%s" as a sum of money is %s', (text, sum) =>
  expect(numberIn(typedNumber(text, { thousands: ',', decimals: 2 }) ?? text)).toBe(sum),
)

test.each([
  ['?10,000', ['10000', '10']],
  ['?1.250', ['1250', '1.25']],
  ['?3.675', ['3675', '3.6750']],
])('both ways to write %s are read as they are meant', (value, ways) => {
  const { large, small } = waysToWrite(value) ?? {}
  expect([large, small]).toEqual(ways)
  expect(ways.map((way) => typedNumber(way))).toEqual(ways)
})
