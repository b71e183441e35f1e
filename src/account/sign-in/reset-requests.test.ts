import { expect, test } from 'vitest'
import { resetIdentifiers } from '@/account/sign-in/reset-requests'

test.each([
  ['40118235', { accountId: '40118235', phone: '40118235' }],
  ['+962790005501', { accountId: '+962790005501', phone: '+962790005501' }],
  ['+962 79 000 5501', { accountId: '+962 79 000 5501' }],
  ['omar@example.com', { accountId: 'omar@example.com', email: 'omar@example.com' }],
  ['JB40118', { accountId: 'JB40118' }],
])('%s is sent as', (identifier, sent) => {
  expect(JSON.parse(JSON.stringify(resetIdentifiers(identifier)))).toEqual(sent)
})
