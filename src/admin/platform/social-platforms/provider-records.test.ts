import { expect, test } from 'vitest'
import { describeError, fieldsForPlatform } from '@/admin/platform/social-platforms/provider-records'
import { RequestFailure } from '@/core/api/request-failure'

test.each([
  [400, '{"error":"Not valid","details":[{"message":"one"},{"message":"two"},{}]}', 'Not valid: one; two'],
  [422, '{"issues":["one","two",3]}', 'Request failed (422): one; two'],
  [500, '   ', 'Request failed (500)'],
  [500, ' gone wrong ', 'gone wrong'],
  [400, '{broken', 'Request failed (400)'],
  [502, '<html>Bad gateway</html>', 'Request failed (502)'],
])('an answer %i with %j reads %j', (status, body, text) => {
  expect(describeError(new RequestFailure(status, body), 'No answer')).toBe(text)
})

test('a lost answer is told in words of the page, not of the browser', () => {
  expect(describeError(new TypeError('Failed to fetch'), 'No answer')).toBe('No answer')
})

test('an unknown provider has the fields of its usage, a known one its own', () => {
  expect(fieldsForPlatform({ name: 'acme', type: 'both' })).toHaveLength(11)
  expect(fieldsForPlatform({ name: 'acme', type: 'otp' })).toHaveLength(8)
  expect(fieldsForPlatform({ name: 'telegram', type: 'both' })).toEqual(['botToken', 'webhookUrl'])
})
