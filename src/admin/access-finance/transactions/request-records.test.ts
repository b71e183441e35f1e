import { expect, test } from 'vitest'
import { approvedAmount } from '@/admin/access-finance/transactions/request-records'

test.each([
  ['0.01', 0.01],
  ['1000000', 1_000_000],
  ['0', undefined],
  ['0.009', undefined],
  ['1000000.01', undefined],
  ['', undefined],
  ['Infinity', undefined],
])('%j approves %s', (text, amount) => expect(approvedAmount(text)).toBe(amount))
