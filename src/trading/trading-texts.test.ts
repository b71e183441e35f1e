/*
 * Pins down the exact texts that the trading formatters write, mostly in English, with Arabic and
 * French as checks on digits and separators.
 */
import { describe, expect, test } from 'vitest'
import {
  formatP2PAmount,
  formatP2PDate,
  formatP2PDateTime,
  formatP2PLimits,
  formatP2PMoney,
  formatP2PNumber,
  formatP2PPrice,
  formatP2PTime,
  resolveP2PLocale,
} from './trading-texts'

// An empty language is falsy and becomes 'en'. Two spaces are truthy, trim to an empty tag that
// Intl rejects, and so end at 'en-US'.
test.each([
  ['ar', 'ar-SA-u-nu-arab'],
  ['fr', 'fr'],
  [undefined, 'en'],
  ['', 'en'],
  ['  ', 'en-US'],
  ['no such tag', 'en-US'],
])('the language %j writes numbers as %j', (language, locale) => expect(resolveP2PLocale(language)).toBe(locale))

// Number(null) is 0 and gets its two decimals, while undefined and 'ten' give NaN and return the
// bare '0' early.
test.each([
  [12.5, 'usd', '$12.50'],
  ['1000', 'USD', '$1,000.00'],
  ['1000', 'EGP', '1,000.00 EGP'],
  ['1000', '', '1,000.00'],
  [undefined, 'USD', '$0'],
  ['ten', 'USD', '$0'],
  [null, 'USD', '$0.00'],
  ['2.345', 'USD', '$2.35'],
])('money of %j %s is %j', (value, code, text) => expect(formatP2PMoney(value, code, 'en')).toBe(text))

test.each([
  ['0.0206', 'USD', '$0.0206'],
  ['49.5', 'EGP', '49.50 EGP'],
])('a price of %j %s is %j', (value, code, text) => expect(formatP2PPrice(value, code, 'en')).toBe(text))

describe('amounts and limits', () => {
  test.each([
    ['0.5', 'usdt', '0.5 USDT'],
    ['0.123456789', 'BTC', '0.12345679 BTC'],
    ['3', undefined, '3 '],
  ])('%j %s', (value, code, text) => expect(formatP2PAmount(value, code, 'en')).toBe(text))

  test.each([
    ['USD', '$10.00 - $1,000.00'],
    ['EGP', '10.00 - 1,000.00 EGP'],
    ['', '10.00 - 1,000.00'],
  ])('in %j', (code, text) => expect(formatP2PLimits(10, '1000', code, 'en')).toBe(text))
})

test('Arabic digits, French separators, and the same calendar everywhere', () => {
  expect(formatP2PNumber(1234.5, resolveP2PLocale('ar'), 2, 2)).toBe('١٬٢٣٤٫٥٠')
  // French groups digits with a no-break space, which \s matches whichever kind the runtime
  // writes.
  expect(formatP2PNumber(1234.5, 'fr', 2, 2)).toMatch(/^1\s234,50$/)
  expect(formatP2PDate('2026-03-09T12:00:00Z', resolveP2PLocale('ar'))).toContain('٢٠٢٦')
})

test('what is no date shows a dash', () => {
  for (const format of [formatP2PDate, formatP2PTime, formatP2PDateTime]) {
    // NaN is a number and goes to Date as it is; the others go as text. Both give an invalid date.
    expect([undefined, null, '', 'soon', NaN].map((value) => format(value, 'en'))).toEqual(['-', '-', '-', '-', '-'])
  }
})
