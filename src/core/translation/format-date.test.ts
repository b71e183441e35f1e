import { expect, test } from 'vitest'
import { formatDateSafe, localDate } from '@/core/translation/format-date'

test.each([
  ['2026-03-04T10:00:00', 'en', '4 March 2026'],
  ['2026-03-04T10:00:00', 'ar', '4 مارس 2026'],
  ['yesterday', 'en', '—'],
  [null, 'en', '—'],
  [undefined, 'ar', '—'],
])('%s in %s', (value, language, text) => expect(formatDateSafe(value, 'd MMMM yyyy', language, '—')).toBe(text))

test('a moment is written with the parts that are asked for', () => {
  const moment = '2026-03-04T10:05:00'
  expect(localDate(moment, 'en')).toBe('3/4/2026')
  expect(localDate(moment, 'en', { dateStyle: 'short', timeStyle: 'short' })).toMatch(/^3\/4\/26, 10:05\sAM$/)
  expect(localDate('soon', 'en')).toBe('–')
})
