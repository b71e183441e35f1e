import { expect, test } from 'vitest'
import { latinDigits } from '@/core/helpers/latin-digits'

test.each([
  ['٠١٢٣٤٥٦٧٨٩', '0123456789'],
  ['۰۱۲۳۴۵۶۷۸۹', '0123456789'],
  ['٥٠٠٫٢٥', '500.25'],
  ['১২৩ १२३ ၄၅၆', '123 123 456'],
  ['+962 79', '+962 79'],
])('%s is %s', (typed, read) => expect(latinDigits(typed)).toBe(read))
