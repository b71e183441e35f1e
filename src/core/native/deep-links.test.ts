import { expect, test } from 'vitest'
import { callbackPathOf } from '@/core/native/deep-links'

test.each([
  ['jeboapp:/auth/callback?code=1#x', '/auth/callback?code=1#x'],
  ['jeboapp:///auth/callback?code=1', '/auth/callback?code=1'],
  ['jeboapp://auth/callback?code=1', null],
  ['https://site.example/auth/callback?code=1', '/auth/callback?code=1'],
  ['https://www.site.example/auth/callback', '/auth/callback'],
  ['https://site.example/wallet', null],
  ['https://notsite.example/auth/callback', null],
  ['https://site.example.other/auth/callback', null],
  ['', null],
  ['no address', null],
  [undefined, null],
])('%j is followed as %j', (address, expected) => {
  expect(callbackPathOf(address, 'site.example')).toBe(expected)
})
