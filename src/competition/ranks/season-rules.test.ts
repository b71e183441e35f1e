/*
 * Checks the day count against a fixed moment, so the results don't depend on when the tests run.
 */
import { expect, test } from 'vitest'
import { daysRemaining } from '@/competition/ranks/season-rules'

const now = Date.parse('2026-12-22T12:00:00Z')

// 36 hours are 1.5 days and round up to 2, one second rounds up to 1, and past or unreadable dates
// give 0.
test.each([
  ['2026-12-24T00:00:00Z', 2],
  ['2026-12-22T12:00:01Z', 1],
  ['2026-12-20T00:00:00Z', 0],
  ['soon', 0],
])('a season until %s has %d days left', (end, days) => expect(daysRemaining(end, now)).toBe(days))
