/*
 * Checks what offeredChoice settles on when the chosen currency or method is still offered, gone
 * or was never set. Each case runs against the same three currencies and compares just the two
 * identifiers of the result.
 */
import { expect, test } from 'vitest'
import { offeredChoice } from '@/trading/settings/freeze-records'

/**
 * The first id is the method that a fallback lands on; passing no ids gives a currency with an
 * empty method list.
 */
const option = (currencyCode: string, ...ids: string[]) => ({
  currencyCode,
  methods: ids.map((methodId) => ({ methodId, methodName: methodId, countryCode: 'ALL' })),
  benefitRatePercent: '1',
  minAmount: '1',
  maxAmount: '',
  baseReductionPercent: '1',
})

test.each([
  ['nothing chosen yet', '', '', 'USD', 'bank'],
  ['both still offered', 'EGP', 'phone', 'EGP', 'phone'],
  ['the method is gone', 'EGP', 'cash', 'EGP', 'wallet'],
  ['the currency is gone', 'SAR', 'phone', 'USD', 'bank'],
  ['a currency without methods', 'EUR', 'bank', 'EUR', undefined],
])('%s', (_, currency, method, expectedCurrency, expectedMethod) => {
  const choice = offeredChoice([option('USD', 'bank'), option('EGP', 'wallet', 'phone'), option('EUR')], currency, method)
  expect([choice.option?.currencyCode, choice.method?.methodId]).toEqual([expectedCurrency, expectedMethod])
})
