import { expect, test } from 'vitest'
import { identifierProblem, typedIdentifier } from '@/account/sign-in/password-methods'

test.each([
  ['phone', '+962790005501', null],
  ['phone', '123456', 'auth.phoneInvalidFormat'],
  ['phone', '12+3456789', 'auth.phoneInvalidFormat'],
  ['email', 'omar', 'auth.emailInvalidFormat'],
  ['email', ' omar@example.com ', null],
  ['account', ' ', null],
] as const)('%s "%s"', (method, identifier, problem) => {
  expect(identifierProblem(method, identifier)).toBe(problem)
})

test.each([
  ['phone', '+962 79-000 5501', '+962790005501'],
  ['phone', '٠٠٩٦٢٧٩٠٠٠٥٥٠١', '00962790005501'],
  ['account', '۴۰۱۱۸۲۳۵', '40118235'],
  ['email', 'omar@example.com ', 'omar@example.com '],
] as const)('the %s "%s" is kept as "%s"', (method, typed, kept) => {
  expect(typedIdentifier(method, typed)).toBe(kept)
})
