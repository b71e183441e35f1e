import { expect, test } from 'vitest'
import { reconnectDelay } from '@/core/notifications/reconnect-delay'

test('the waits grow up to half a minute, and end with the fifteenth', () => {
  const waits = Array.from({ length: 16 }, (_, failures) => reconnectDelay(failures))
  expect(waits.slice(0, 7)).toEqual([2000, 3000, 4500, 6750, 10_125, 15_187.5, 22_781.25])
  expect(waits.slice(7)).toEqual([...Array.from({ length: 8 }, () => 30_000), null])
})
