import { expect, test } from 'vitest'
import { isValidUsername, usernameCandidate } from '@/trading/settings/trader-settings'

test.each([
  ['  Trader_01 ', true],
  ['abc', false],
  ['a'.repeat(24), true],
  ['a'.repeat(25), false],
  ['trader-01', false],
  ['تاجر_01', false],
  ['tra der', false],
])('%j as a username', (typed, isValid) => {
  expect(isValidUsername(usernameCandidate(typed))).toBe(isValid)
})
