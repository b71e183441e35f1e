import { expect, test } from 'vitest'
import { countriesOf, methodBody, newMethod, type PaymentMethod } from '@/admin/access-finance/payment-methods/method-records'

test('the countries are known ones and those of the methods, each once, "ALL" first', () => {
  const methods = ['ALL', 'US', ' jo', ''].map((countryCode) => ({ countryCode }) as PaymentMethod)
  expect(countriesOf(methods)).toEqual(['ALL', 'AE', 'BH', 'EG', 'EU', 'GB', 'JO', 'KW', 'OM', 'QA', 'SA', 'US'])
})

test.each([
  ['3.9', 3],
  ['', 0],
  ['7', 7],
])('the order %j is sent as %d', (sortOrder, sent) => expect(methodBody({ ...newMethod(2), sortOrder }).sortOrder).toBe(sent))
