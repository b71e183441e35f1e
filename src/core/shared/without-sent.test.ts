import { expect, test } from 'vitest'
import { withoutSent } from '@/core/shared/without-sent'

test.each([
  ['Paid just now', 'Paid just now', ''],
  ['Paid just now and one more thing', 'Paid just now', 'and one more thing'],
  ['Something else', 'Paid just now', 'Something else'],
  ['next', '', 'next'],
])('of "%s" sending "%s" leaves "%s"', (typed, sent, left) => {
  expect(withoutSent(typed, sent)).toBe(left)
})
