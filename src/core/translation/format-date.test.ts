import { expect, test } from 'vitest'
import { formatDateSafe } from '@/core/translation/format-date'

test.each([
  ['2026-03-04T10:00:00', 'en', '4 March 2026'],
  ['2026-03-04T10:00:00', 'ar', '4 مارس 2026'],
  ['yesterday', 'en', '—'],
  [null, 'en', '—'],
  [undefined, 'ar', '—'],
])('%s in %s', (value, language, text) => expect(formatDateSafe(value, 'd MMMM yyyy', language, '—')).toBe(text))
