import { describe, expect, test } from 'vitest'
import {
  briefAmount,
  convertFromUsd,
  convertToUsd,
  formatCurrencyAmount,
  formatMoney,
  formatUsd,
  percentText,
  wholeCents,
} from '@/core/money/money'
import { coinText } from '@/core/money/project-currency'

const inPounds = { balanceCurrency: 'egp', usdRateByCurrency: { EGP: 48.5 } }
const inRiyals = { balanceCurrency: 'SAR', usdRateByCurrency: { SAR: 3.75 }, currencySymbolByCode: { SAR: ' ' } }

describe('money', () => {
  test.each([
    [formatMoney(12.5), '$12.50 USD'],
    [formatMoney(12.5, undefined, { withCode: false }), '$12.50'],
    [formatMoney(10, inPounds), 'EGP485.00 EGP'],
    [formatMoney(10, inRiyals), 'SAR37.50 SAR'],
    [formatMoney(-5), '$-5.00 USD'],
    [formatMoney('1,000'), '$0.00 USD'],
    [formatMoney(' 7 '), '$7.00 USD'],
    [formatUsd('0.1'), '$0.10'],
    [briefAmount(1_234_567.5, 'USD'), '$1,234,567.50'],
    [briefAmount(45, 'sar'), 'SAR\u00a045.00'],
    [briefAmount(999.9, 'EGP', { EGP: 'E£' }), 'E£999.90'],
    [percentText(0.07 * 100), '7%'],
    [percentText('2.50'), '2.5%'],
  ])('reads %s', (written, expected) => expect(written).toBe(expected))

  test('without a usable rate dollars stay dollars, in both directions', () => {
    const config = { balanceCurrency: 'EGP', usdRateByCurrency: { EGP: 0 } }
    expect(formatMoney(10, config)).toBe('$10.00 USD')
    expect(convertFromUsd(10, config).currency).toBe('USD')
    expect(convertToUsd(500, config)).toBe(500)
    expect(convertToUsd(100, inRiyals)).toBe(26.67)
  })

  test('the three rounding rules stand apart', () => {
    expect(formatMoney(1.005, undefined, { withCode: false })).toBe('$1.01')
    expect(formatCurrencyAmount(1.005, 'USD', undefined, { withCode: false })).toBe('$1.00')
    expect(coinText(1.005, 2)).toBe('1.00')
    expect([1.005, 20.049 * 25].map(wholeCents)).toEqual([1.01, 501.23])
    expect([coinText('12abc', 2), coinText('1e3', 2), coinText(Infinity, 2), coinText(12.5, 0)]).toEqual([
      '12.00',
      '1000.00',
      '0.00',
      '13',
    ])
  })
})
