import { expect, test } from 'vitest'
import { isTwoFactorCode, twoFactorCode } from './totp'

/** The published test key "12345678901234567890", in base 32. */
const KEY = 'GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ'

test.each([
  [59, '287082'],
  [1_111_111_109, '081804'],
  [20_000_000_000, '353130'],
])('the published code at second %i', (second, code) => {
  expect(twoFactorCode(KEY, second * 1000)).toBe(code)
  expect(isTwoFactorCode(KEY, code, second * 1000 + 30_000)).toBe(true)
  expect(isTwoFactorCode(KEY, code, second * 1000 + 90_000)).toBe(false)
})
