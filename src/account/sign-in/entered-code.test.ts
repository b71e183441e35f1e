/*
 * Checks which pasted messages give up their code and which texts stay whole.
 */
import { expect, test } from 'vitest'
import { enteredCode } from '@/account/sign-in/entered-code'

// Two possible codes, or a number of nine digits, leave the message unchanged.
test.each([
  ['Your JEBO code is 473334.', '473334'],
  ['رمزك هو ٤٧٣٣٣٤', '473334'],
  ['Your JEBO code is 4733. It holds for 10 minutes.', '4733'],
  ['Your JEBO code is 47333412.', '47333412'],
  [' 473 334 ', '473 334'],
  ['4821-7730', '4821-7730'],
  ['AB123456', 'AB123456'],
  ['Codes 473334 and 473335', 'Codes 473334 and 473335'],
  ['Call 962790005 now', 'Call 962790005 now'],
])('"%s" is taken as "%s"', (typed, code) => {
  expect(enteredCode(typed)).toBe(code)
})
