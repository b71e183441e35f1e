import { expect, test } from 'vitest'
import { createRecentNotifications } from '@/core/notifications/recent-notifications'
import { readNotification } from '@/core/notifications/user-notification'

test('a notification is presented once in 15 seconds, counted from its presentation', () => {
  const recent = createRecentNotifications()
  const bonus = readNotification({ id: 'n-1', title: 'Bonus' })
  expect(recent.admit(bonus, 0)).toBe(true)
  expect(recent.admit(bonus, 14_999)).toBe(false)
  expect(recent.admit(readNotification({ id: 'n-2', title: 'Bonus' }), 14_999)).toBe(true)
  expect(recent.admit(bonus, 15_000)).toBe(true)
})

test('without an id, type and texts tell notifications apart', () => {
  const recent = createRecentNotifications()
  const admit = (record: Record<string, unknown>) => recent.admit(readNotification(record), 0)
  expect(admit({ title: 'Bonus', message: 'Today' })).toBe(true)
  expect(admit({ type: 'system', title: 'Bonus', message: 'Today' })).toBe(false)
  expect(admit({ title: 'Bonus', message: 'Tomorrow' })).toBe(true)
})
