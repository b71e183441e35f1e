import { expect, test } from 'vitest'
import { soundOf } from '@/core/notifications/presentation-rules'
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
