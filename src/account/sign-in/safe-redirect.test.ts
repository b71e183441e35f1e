import { expect, test } from 'vitest'
import { targetFromSignInPage, toSafeRedirectPath } from '@/account/sign-in/safe-redirect'

const origin = 'https://site.example'

test.each([
  ['/wallet?tab=in#top', '/wallet?tab=in#top'],
  ['  /wallet  ', '/wallet'],
  ['', null],
  [undefined, null],
  ['wallet', null],
  ['https://site.example/wallet', null],
  ['//other.example', null],
  ['/\\other.example', null],
  ['/.//other.example', null],
  ['/a\r\nb', null],
  [`/${'a'.repeat(2047)}`, `/${'a'.repeat(2047)}`],
  [`/${'a'.repeat(2048)}`, null],
])('%j is followed as %j', (text, expected) => {
  expect(toSafeRedirectPath(text, origin)).toBe(expected)
})

test.each([
  ['/wallet', false, '/wallet'],
  ['/wallet', true, '/profile?setup=true'],
  ['/login?next=1', false, '/'],
  ['/register?ref=FRIEND7', false, '/'],
  ['/auth/callback?code=1', false, '/'],
  ['//other.example', false, '/'],
  [undefined, false, '/'],
])('a sign-in with redirect %j and a new account %j leads to %j', (redirect, isNew, expected) => {
  expect(targetFromSignInPage(redirect, isNew, origin)).toBe(expected)
})
