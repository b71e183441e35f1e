/*
 * Pins the limits of detailsOf: three details, strings cut at thirty characters, and nothing from
 * input that holds no object.
 */
import { expect, test } from 'vitest'
import { detailsOf } from '@/admin/access-finance/audit-logs/audit-records'

test.each([
  [JSON.stringify({ a: 1, b: 'x'.repeat(40), c: [2], d: 4, e: 5 }), ['a: 1', `b: ${'x'.repeat(30)}`, 'c: [2]']],
  [{ role: 'agent' }, ['role: agent']],
  ['changed by hand', []],
  ['null', []],
  [undefined, []],
])('the details of %j', (metadata, details) => expect(detailsOf(metadata)).toEqual(details))
