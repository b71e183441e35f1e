/*
 * Checks that pressedKey lower-cases a Latin character as typed, even where the key's place says
 * another, and uses the place for other characters. A held Ctrl gives an empty string.
 */
import { expect, test } from 'vitest'
import { pressedKey } from './pressed-key'

const plain = { ctrlKey: false, metaKey: false, altKey: false }

test.each([
  ['R', 'KeyR', 'r'],
  ['ق', 'KeyR', 'r'],
  ['١', 'Digit1', '1'],
  ['&', 'Digit1', '1'],
  ['4', 'Numpad4', '4'],
  ['r', 'KeyO', 'r'],
  [' ', 'Space', ' '],
  ['ArrowLeft', 'ArrowLeft', 'arrowleft'],
])('"%s" on %s is "%s"', (key, code, expected) => {
  expect(pressedKey({ ...plain, key, code })).toBe(expected)
})

test("the browser's own shortcuts are left to it", () => {
  expect(pressedKey({ ...plain, key: 'r', code: 'KeyR', ctrlKey: true })).toBe('')
})
