import { expect, test } from 'vitest'
import { type P2POffer, readOffer } from '@/trading/trading-records'
import { narrowOffers, noFilters, type OfferFilters } from './offer-filters'

const offer = (id: string, part: object = {}): P2POffer => {
  const read = readOffer({ id, type: 'sell', userId: 'maker', price: '1', minLimit: '10', maxLimit: 100, rating: 5, currency: 'USD', paymentMethods: ['Bank'], ...part })
  if (read === undefined) throw new Error('This offer cannot be read.')
  return read
}

const offers = [
  offer('egypt', { country: 'Egypt', currency: 'egp', price: '2', paymentMethods: ['Bank', 'Wallet'] }),
  offer('egypt-too', { country: ' EGYPT ', type: 'buy', rating: 4.8 }),
  offer('jordan', { country: 'Jordan', type: 'buy', price: '0.5', rating: 4.79, currency: 'USDT' }),
  offer('own', { country: 'Iraq', userId: 'me' }),
  offer('free', { minLimit: undefined, maxLimit: 'none', price: '2' }),
]
const context = { userId: 'me', allowedCurrencies: ['eur', 'USD'] }

test.each<[Partial<OfferFilters>, string[]]>([
  [{}, ['egypt', 'egypt-too', 'jordan', 'free']],
  [{ type: 'sell' }, ['egypt-too', 'jordan']],
  [{ country: 'egypt' }, ['egypt', 'egypt-too']],
  [{ currency: 'EGP' }, ['egypt']],
  [{ currency: 'EUR' }, []],
  [{ method: 'Wallet' }, ['egypt']],
  [{ isTopRated: true }, ['egypt', 'egypt-too', 'free']],
  [{ amount: '0' }, ['egypt', 'egypt-too', 'jordan', 'free']],
  [{ amount: '-5' }, ['egypt', 'egypt-too', 'jordan', 'free']],
  [{ amount: '10' }, ['egypt', 'egypt-too', 'jordan', 'free']],
  [{ amount: '100.01' }, ['free']],
  [{ price: 'asc' }, ['jordan', 'egypt-too', 'egypt', 'free']],
  [{ price: 'desc' }, ['egypt', 'free', 'egypt-too', 'jordan']],
])('%j leaves %j', (filters, ids) => {
  expect(narrowOffers(offers, { ...noFilters, ...filters }, context).visible.map(({ id }) => id)).toEqual(ids)
})

test('prices are compared within one currency', () => {
  const priced = (id: string, price: string, fiatCurrency: string) => offer(id, { price, fiatCurrency })
  const mixed = [priced('pounds', '49', 'EGP'), priced('dollar', '1', 'USD'), priced('fewer', '48', 'egp'), priced('cents', '0.9', 'USD')]
  const sorted = (price: 'asc' | 'desc') => narrowOffers(mixed, { ...noFilters, price }, {}).visible.map(({ id }) => id)
  expect(sorted('asc')).toEqual(['fewer', 'pounds', 'cents', 'dollar'])
  expect(sorted('desc')).toEqual(['pounds', 'fewer', 'dollar', 'cents'])
})

test('choices follow the filters before them, and a choice that is gone falls back by itself', () => {
  const all = narrowOffers(offers, noFilters, context)
  expect(all.countries).toEqual([
    { key: 'egypt', label: 'Egypt' },
    { key: 'iraq', label: 'Iraq' },
    { key: 'jordan', label: 'Jordan' },
  ])
  expect(all.currencies).toEqual(['EGP', 'EUR', 'USD', 'USDT'])
  const narrowed = narrowOffers(offers, { ...noFilters, type: 'sell', country: 'iraq', currency: 'USDT', method: 'Wallet' }, context)
  expect(narrowed.filters).toMatchObject({ country: 'all', currency: 'USDT', method: 'all' })
  expect(narrowed.methods).toEqual(['Bank'])
})
