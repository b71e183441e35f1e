/*
 * Checks `popupAge` on both sides of five seconds, and that `fr` gets the English forms.
 */
import { expect, test } from 'vitest'
import { popupAge } from '@/core/notifications/popup-age'

test.each([
  [4999, 'now', 'الآن'],
  [5000, '5s', '5ث'],
  [65_000, '1m', '1د'],
  [7_200_000, '2h', '2س'],
])('%i ms old', (age, english, arabic) => {
  expect([popupAge(age, 'fr'), popupAge(age, 'ar')]).toEqual([english, arabic])
})
