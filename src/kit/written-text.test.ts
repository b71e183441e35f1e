import { expect, test } from 'vitest'
import { numbersApart } from '@/kit/written-text'

const numbersIn = (text: string) => numbersApart(text).filter((_piece, index) => index % 2 === 1)

test.each([
  ['ادفع على 0100 555 0177 من فضلك', ['0100 555 0177']],
  ['ادفع على ٠١٠٠ ٥٥٥ ٠١٧٧', ['٠١٠٠ ٥٥٥ ٠١٧٧']],
  ['Pay محمد on 12 34 or على +20 (100) 555-0177.', ['+20 (100) 555-0177']],
  ['رقم (010) 555 0177، أو 4111-1111-1111-1111', ['(010) 555 0177', '4111-1111-1111-1111']],
  ['المحفظة:\n0100 555 0177\nVodafone', ['0100 555 0177']],
  ['שלחו אל 050 123 4567', ['050 123 4567']],
])('a number in "%s" keeps the order of its groups', (text, numbers) => {
  expect(numbersIn(text)).toEqual(numbers)
  expect(numbersApart(text).join('')).toBe(text)
})

test.each([
  'Pay to 0100 555 0177',
  'الحساب EG38 0019 0005 0000 0000 2631 8000 2',
  'الحساب GB29 NWBK 6016 1331 9268 19',
  'الأهلي 2-1 الزمالك',
  'من 10 - 20 جنيه',
  'السعر $1,250.50 فقط',
])('"%s" is left as it is', (text) => expect(numbersApart(text)).toEqual([text]))
