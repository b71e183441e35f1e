/*
 * Pins the answers of the two password checks: messages by field for the account's password, one
 * catalogue key for the withdrawal password.
 */
import { expect, test } from 'vitest'
import { passwordErrors, withdrawalPasswordFault } from './password-rules'

// Five characters fail and six pass. Six spaces pass too, since nothing is trimmed.
test.each([
  ['old', '12345', '12345', { newPassword: 'Password must be at least 6 characters' }],
  ['old', '123456', '123456', {}],
  ['', '      ', '      ', { currentPassword: 'Current password is required' }],
  ['old', '123456', '', { confirmPassword: 'Please confirm your password' }],
  ['old', '123456', '1234567', { confirmPassword: "Passwords don't match" }],
])('a change from %j to %j, repeated as %j, is told %j', (currentPassword, newPassword, confirmPassword, errors) => {
  expect(passwordErrors({ currentPassword, newPassword, confirmPassword })).toEqual(errors)
})

// In the third row the own password is missing as well, yet the mismatch is told, because the
// comparison comes first.
test.each([
  ['', '', '', 'validation.fillAllFields'],
  ['pin', 'pin', '', 'validation.fillAllFields'],
  ['pin', 'pan', '', 'validation.passwordsMismatch'],
  ['pin', 'pin', 'own', undefined],
])('the withdrawal password %j, repeated as %j with the own %j: %j', (newPassword, confirmPassword, currentPassword, fault) => {
  expect(withdrawalPasswordFault({ newPassword, confirmPassword, currentPassword })).toBe(fault)
})
