/*
 * Checks English dates: the date alone, named parts with any white space before AM, and a dash for
 * an unreadable value.
 */
import { expect, test } from 'vitest'
import { localDate } from '@/core/translation/format-date'

test('a moment is written with the parts that are asked for', () => {
  const moment = '2026-03-04T10:05:00'
  expect(localDate(moment, 'en')).toBe('3/4/2026')
  expect(localDate(moment, 'en', { dateStyle: 'short', timeStyle: 'short' })).toMatch(/^3\/4\/26, 10:05\sAM$/)
  expect(localDate('soon', 'en')).toBe('–')
})
