/*
 * Pins which addresses count as Gmail: outer spaces and letter case don't matter, lookalike
 * domains and null are refused.
 */
import { expect, test } from 'vitest'
import { isGmailAddress } from './two-factor'

test.each([
  [' Omar.Nasser@GMAIL.com ', true],
  ['omar@googlemail.com', true],
  ['omar@gmail.com.example', false],
  ['omar@notgmail.com', false],
  [null, false],
])('backup codes can be mailed to %j: %j', (email, isEligible) => {
  expect(isGmailAddress(email)).toBe(isEligible)
})
