import { expect, test } from 'vitest'
import { approvedAmount, requestsQuery } from '@/admin/access-finance/transactions/request-records'

test.each([
  ['0.01', 0.01],
  ['1000000', 1_000_000],
  ['0', undefined],
  ['0.009', undefined],
  ['1000000.01', undefined],
  ['', undefined],
  ['Infinity', undefined],
  ['60.25', 60.25],
  ['?3.000', undefined],
])('%j approves %s', (text, amount) => expect(approvedAmount(text)).toBe(amount))

test('only the filters know "all": as a text it is searched for', () =>
  expect(requestsQuery({ type: 'all', status: 'all', search: 'all' }).queryKey).toEqual([
    '/api/admin/transactions',
    { q: 'all', pageSize: 150 },
  ]))
