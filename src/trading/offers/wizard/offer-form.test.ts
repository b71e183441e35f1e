import { expect, test } from 'vitest'
import { readEligibility } from '@/trading/trading-records'
import {
  choicesOf,
  corrected,
  emptyOffer,
  faultsOf,
  isOverBalance,
  offerBody,
  type OfferForm,
  sellableBalance,
  stepFields,
  usualPrice,
} from './offer-form'

const complete: OfferForm = {
  ...emptyOffer,
  amount: '100',
  price: '49.10',
  minLimit: '10',
  maxLimit: '100',
  paymentMethodIds: ['b', 'a'],
  terms: ' None. ',
  autoReply: 'Hello!',
}

test.each<[Partial<OfferForm>, object]>([
  [{}, {}],
  [{ amount: '' }, { amount: 'missing' }],
  [{ amount: '1,000' }, { amount: 'unreadable' }],
  [{ price: '0' }, { price: 'belowMinimum' }],
  [{ minLimit: '50', maxLimit: '20' }, { maxLimit: 'belowMinimum' }],
  [{ minLimit: '50', maxLimit: '50' }, {}],
  [{ maxLimit: '100.01' }, { maxLimit: 'aboveAmount' }],
  [{ maxLimit: '' }, { maxLimit: 'missing' }],
  [{ paymentMethodIds: [] }, { paymentMethodIds: 'missing' }],
  [
    { terms: '  ', autoReply: 'x'.repeat(501) },
    { terms: 'missing', autoReply: 'tooLong' },
  ],
  [{ terms: ` ${'x'.repeat(1200)} `, autoReply: 'x'.repeat(500) }, {}],
  [{ terms: 'x'.repeat(1201) }, { terms: 'tooLong' }],
])('%j has the faults %j', (part, faults) => expect(faultsOf({ ...complete, ...part }, stepFields.flat())).toEqual(faults))

test.each([
  ['all of it', { balance: 248.5, balanceCode: 'USD', frozen: 0 }, 248.5],
  ['what is not frozen', { balance: 0.3, balanceCode: 'USD', frozen: 0.1 }, 0.2],
  ['nothing below zero', { balance: 10, balanceCode: 'USD', frozen: 11 }, 0],
  ['nothing of another currency', { balance: 10, balanceCode: 'EGP', frozen: 0 }, 0],
])('one can sell %s', (_, holdings, sellable) => {
  expect(sellableBalance(emptyOffer, holdings)).toBe(sellable)
  expect(isOverBalance({ ...emptyOffer, amount: String(sellable) }, sellable)).toBe(false)
  expect(isOverBalance({ ...emptyOffer, amount: String(sellable + 0.01) }, sellable)).toBe(true)
})

test.each([
  ['USDT', 'AED', 3.6725],
  ['EGP', 'USD', 0.02],
  ['USD', 'KZT', undefined],
])('one %s costs some %s %s', (currency, fiatCurrency, price) =>
  expect(usualPrice({ ...emptyOffer, currency, fiatCurrency }, { usdRateByCurrency: { USD: 1, AED: 3.6725, EGP: 50 } })).toBe(price),
)

test('a side that lacks the currency gets its first one, without the old one’s sums; an empty list stays empty', () => {
  const eligibility = readEligibility({
    allowedBuyCurrencies: ['EUR', 'EGP'],
    allowedSellCurrencies: [],
    paymentMethods: [{ id: 'a' }],
  })
  const bought = corrected({ ...complete, type: 'buy' }, choicesOf(eligibility, 'buy'))
  expect(bought).toMatchObject({ currency: 'EUR', amount: '', price: '', fiatCurrency: 'USD', paymentMethodIds: ['a'] })
  expect(choicesOf(eligibility, 'sell').currencies).toEqual([])
  expect(choicesOf(undefined, 'sell')).toMatchObject({
    currencies: ['USD', 'USDT', 'EUR', 'GBP', 'SAR', 'AED', 'EGP'],
    timeLimits: [15, 30, 45, 60],
  })
  expect(corrected(complete, choicesOf(undefined, 'sell'))).toBe(complete)
})

test('the request keeps what was typed and the order of the ticks', () => {
  expect(offerBody({ ...complete, amount: ' 100.5 ' })).toMatchObject({
    amount: '100.5',
    price: '49.10',
    paymentMethodIds: ['b', 'a'],
    paymentTimeLimit: 15,
    terms: 'None.',
  })
})
