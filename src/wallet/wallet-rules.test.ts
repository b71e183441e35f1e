import { describe, expect, test } from 'vitest'
import { convertFromUsd, type DepositConfig, dollarsToSend } from '@/core/money/money'
import { readList } from '@/core/records/read-values'
import { coinsForDollars, readCoinSettings, usdForProjectAmount } from '@/wallet/conversion'
import { depositCurrency, expectedCredit, isTaken } from '@/wallet/deposit-rules'
import { readMoneyLink } from '@/wallet/money-link'
import { readPaymentMethod } from '@/wallet/payment-method'
import { readTransaction } from '@/wallet/transaction'
import { walletDay, walletMoment } from '@/wallet/wallet-dates'

const inCurrency = (code: string, rate?: number): DepositConfig => ({
  balanceCurrency: code,
  usdRateByCurrency: { USD: 1, ...(rate === undefined ? {} : { [code]: rate }) },
})

describe('a sum on its way from the field to the request', () => {
  test.each([
    // currency, rate, balance, typed, sent
    ['USD', 1, 100, '12.5', '12.5'],
    ['USD', 1, 12.345, '12.35', '12.34'],
    ['EGP', 50, 100, '500', '10.00'],
    ['EGP', undefined, 100, '10', '10'],
    ['KWD', 0.307, 61.23, '18.80', '61.23'],
    ['JPY', 149.123457, 248.5, '37057.18', '248.50'],
    ['GBP', 0.789123, 61.2, '48.29', '61.19'],
  ])('%s at %s with $%s: %s sends %s', (code, rate, balance, typed, sent) => {
    expect(dollarsToSend(typed, inCurrency(code, rate), { most: balance })).toBe(sent)
  })

  test.each([48.6, 0.307, 3.6725, 0.789123, 149.123457, 0.000021])('"All" at a rate of %s never asks for more than there is', (rate) => {
    for (const balance of [0.01, 1, 61.2, 61.23, 99.99, 248.5, 10_020.07]) {
      const config = inCurrency('XXX', rate)
      const sent = Number(dollarsToSend(convertFromUsd(balance, config).amount.toFixed(2), config, { most: balance }))
      expect(sent).toBeLessThanOrEqual(balance)
    }
  })

  test('the smallest conversion passes after it was rounded into another currency', () => {
    const config = inCurrency('KWD', 0.307)
    const least = convertFromUsd(4.99, config).amount.toFixed(2)
    expect(dollarsToSend(least, config, { most: 100 })).toBe('4.98')
    expect(dollarsToSend(least, config, { least: 4.99, most: 100 })).toBe('4.99')
  })
})

test.each([
  ['USD', { allowedDepositCurrencies: ['EGP', 'USD'], defaultDepositCurrency: 'EGP' }, 'USD'],
  ['USD', { allowedDepositCurrencies: ['EGP'], defaultDepositCurrency: 'EGP' }, 'EGP'],
  ['USD', { allowedDepositCurrencies: ['EGP'] }, 'EGP'],
  ['EUR', { allowedDepositCurrencies: [] }, 'USD'],
  ['USD', undefined, 'USD'],
])('%s with %j is paid in %s', (chosen, config, currency) => expect(depositCurrency(chosen, config)).toBe(currency))

test.each([
  [48.6, 97.2, true],
  [48.6, 97.19, false],
  [1, 1500, true],
  [1, 1500.01, false],
])('at a rate of %s a method for $2 to $1500 takes %s: %s', (rate, sum, passes) => {
  const methods = readList([{ id: 'm', minAmount: '2', maxAmount: '1500' }], readPaymentMethod)
  expect(isTaken(sum, rate, methods)).toBe(passes)
})

test('dates of the wallet name the month, in digits like those of its sums', () => {
  expect(walletDay('2026-04-03T12:00:00', 'en')).toBe('Apr 3, 2026')
  expect(walletMoment('2026-04-03T12:00:00', 'ar')).toMatch(/^3 أبريل 2026/)
})

test('a deposit shows what it will add, where there is a rate', () => {
  const config = { balanceCurrency: 'USD', usdRateByCurrency: { USD: 1, EGP: 50, SDG: 0 } }
  expect(expectedCredit(500, 'EGP', config)).toMatchObject({ rate: 50, credit: { amount: 10, currency: 'USD' } })
  for (const [sum, currency] of [[500, 'SDG'], [500, 'IRR'], [0, 'EGP'], [undefined, 'EGP']] as const) {
    expect(expectedCredit(sum, currency, config)).toBeUndefined()
  }
})

test('coins for dollars, and dollars for coins', () => {
  const settings = readCoinSettings({ exchangeRate: '100', conversionCommissionRate: '0.05', maxConversionAmount: '0' })
  expect(coinsForDollars(10, settings)).toEqual({ gross: 1000, fee: 50, net: 950 })
  expect(usdForProjectAmount(950, settings)).toBe(10)
  expect(usdForProjectAmount(7.5, undefined)).toBe(7.5)
  expect(settings.maxConversion).toBeUndefined()
  const names = ['jebo coins', 'JEBOCoin', ' ', ' Gold '].map((currencyName) => readCoinSettings({ currencyName }).name)
  expect(names).toEqual(['qd', 'qd', 'qd', 'Gold'])
})

test.each([
  ['modal=deposit&amount=12.5', { modal: 'deposit', amount: 12.5, rest: '' }],
  ['modal=deposit&amount=-3', { modal: 'deposit', amount: undefined, rest: '' }],
  ['modal=convert&amount=x&source=y', { modal: 'convert', amount: undefined, rest: 'source=y' }],
  ['modal=withdraw&amount=5', null],
])('the link ?%s', (query, link) => expect(readMoneyLink(query)).toEqual(link))

test('a transaction names the reference that is there, and each one once', () => {
  const read = (fields: object) => readTransaction({ id: 't-1', ...fields })
  expect(read({ publicReference: 'P', referenceId: 'R' })).toMatchObject({ reference: 'P', paymentReference: 'R' })
  expect(read({ publicReference: '', referenceId: 'R' })).toMatchObject({ reference: 'R', paymentReference: undefined })
  expect(read({ amount: '5' })).toMatchObject({ reference: 't-1', amount: '5' })
})
