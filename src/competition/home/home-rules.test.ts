import { expect, test } from 'vitest'
import { currencyText } from '@/core/money/currency-text'
import { winRate } from '@/competition/win-rate'

test.each([
  [1, 3, 33],
  [2, 3, 67],
  [1, 8, 13],
  [29, 200, 15],
  [0, 0, 0],
])('%i won of %i', (won, played, rate) => {
  expect(winRate(won, played)).toBe(rate)
})

test.each([
  [1234.5, 'USD', 'en', '$1,234.50'],
  [9, 'EUR', 'en', '€9.00'],
  [7, 'USDT', 'en', 'USDT 7.00'],
  // The sign without letters, or it would read backwards.
  [12.5, 'USD', 'ar', '\u200f12.50\u00a0$'],
])('%d %s in %s', (amount, currency, locale, text) => {
  expect(currencyText(amount, currency, locale)).toBe(text)
})
