import { expect, test } from 'vitest'
import { offeredTabs, shownTab } from '@/account/sign-in/sign-in-tabs'

test.each([
  ['nothing read yet', null, ['account']],
  ['no switches', {}, ['one-click', 'account', 'phone', 'email']],
  ['phone off', { phoneLoginEnabled: false }, ['one-click', 'account', 'email']],
  ['only a plain false counts', { emailLoginEnabled: 'false', oneClickEnabled: 0 }, ['one-click', 'account', 'phone', 'email']],
  ['all off', { oneClickEnabled: false, phoneLoginEnabled: false, emailLoginEnabled: false }, ['account']],
])('offered tabs with %s', (_case, settings, tabs) => {
  expect(offeredTabs(settings)).toEqual(tabs)
})

test('a selected tab that is not offered gives way to the first one, and comes back with its method', () => {
  expect(shownTab('one-click', ['account', 'phone'])).toBe('account')
  expect(shownTab('phone', ['one-click', 'account'])).toBe('one-click')
  expect(shownTab('phone', ['one-click', 'account', 'phone'])).toBe('phone')
})
