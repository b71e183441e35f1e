import { expect, test } from 'vitest'
import { identifierProblem, onlyPhoneCharacters } from '@/account/sign-in/password-methods'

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

test('a phone number loses its spaces and dashes', () => {
  expect(onlyPhoneCharacters('+962 79-000 5501')).toBe('+962790005501')
})
