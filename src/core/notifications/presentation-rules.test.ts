import { expect, test } from 'vitest'
import { isBeingRead, soundOf } from '@/core/notifications/presentation-rules'
import { readNotification } from '@/core/notifications/user-notification'

test.each([
  [{ type: 'promotion', priority: 'urgent' }, 'urgent_alarm'],
  [{ type: 'promotion', priority: 'high' }, 'notification'],
  [{ type: 'promotion', priority: 'low' }, 'promo_chime'],
  [{ type: 'info', priority: 'normal' }, 'notification'],
  [{ type: 'constructor' }, 'notification'],
  [{ type: 'system', priority: 'urgent', metadata: '{"event":"chat_message"}' }, 'chat_incoming'],
  [{ type: 'security', metadata: '[{"event":"chat_message"}]' }, 'security_alert'],
  [{ type: 'security', metadata: '{broken' }, 'security_alert'],
])('%o sounds as %s', (record, sound) => {
  expect(soundOf(readNotification(record))).toBe(sound)
})

const conversation = { path: '/chat', search: '?user=u-2', isVisible: true }

test.each([
  ['the open conversation', {}, true],
  ['a hidden page', { isVisible: false }, false],
  ['another conversation', { search: '?user=u-3' }, false],
  ['another page', { path: '/wallet' }, false],
])('a message is being read on %s: %s', (_place, change, expected) => {
  const message = readNotification({ metadata: '{"event":"chat_message","senderId":"u-2"}' })
  expect(isBeingRead(message, { ...conversation, ...change })).toBe(expected)
})

test('a notification without a sender is never being read', () => {
  expect(isBeingRead(readNotification({}), { ...conversation, search: '' })).toBe(false)
})
