/*
 * Pins down the pure rules of the profile settings: masking, field errors, the choice of proof
 * methods, code lengths and the countdown text. Most cases stand in tables whose rows pair an
 * input with its expected result.
 */
import { expect, test } from 'vitest'
import { codeLength, countdownText } from './contact-codes'
import { maskEmail, maskPhone, offeredMethods, profileErrors } from './profile-values'

// 'a@b@c' shows that what follows a second @ is dropped.
test.each([
  ['omar@example.com', 'om***@example.com'],
  [' o@example.com ', 'o***@example.com'],
  ['a@b@c', 'a***@b'],
  ['@example.com', '***'],
  ['omar', '***'],
  ['omar@', '***'],
])('the address %j shows as %j', (address, mask) => {
  expect(maskEmail(address)).toBe(mask)
})

test.each([
  ['+962790005501', '+9****01'],
  ['1234', '****'],
  ['12345', '12****45'],
])('the number %j shows as %j', (number, mask) => {
  expect(maskPhone(number)).toBe(mask)
})

// An empty address passes, as the e-mail is optional; a domain without a dot does not.
test.each([
  ['', undefined],
  ['omar@example.com', undefined],
  ['o.n+x@mail.example.co', undefined],
  ['omar', 'Invalid email address'],
  ['omar@', 'Invalid email address'],
  ['omar@example', 'Invalid email address'],
  ['omar @example.com', 'Invalid email address'],
])('the e-mail field %j says %j', (email, message) => {
  expect(profileErrors({ firstName: 'O', lastName: 'N', email, phone: '' }).email).toBe(message)
})

test('both names are needed', () => {
  expect(profileErrors({ firstName: '', lastName: '', email: '', phone: '' })).toEqual({
    firstName: 'First name is required',
    lastName: 'Last name is required',
  })
})

test.each([
  [['email', 'two_factor'], ['email', 'two_factor']],
  [['fax', 'phone'], ['phone']],
  [['fax'], ['email', 'phone']],
  [undefined, ['email', 'phone']],
])('of the methods %j the player is offered %j', (named, offered) => {
  expect(offeredMethods(named)).toEqual(offered)
})

// 3 is raised to 4 and 20 cut to 12; with nothing stated it is 6.
test.each([
  [3, 4],
  [20, 12],
  ['8', 8],
  [undefined, 6],
])('a stated code length of %j means %i digits', (stated, digits) => {
  expect(codeLength(stated)).toBe(digits)
})

// Minutes run on past an hour: 7205 = 120 * 60 + 5.
test.each([
  [300, '05:00'],
  [42, '00:42'],
  [7205, '120:05'],
])('%i seconds count down from %s', (seconds, text) => {
  expect(countdownText(seconds)).toBe(text)
})
