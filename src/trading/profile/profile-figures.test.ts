import { describe, expect, test } from 'vitest'
import { formatP2PDuration, formatP2PRelativeTime, positiveShare, timeLeftShare } from '@/trading/profile/profile-figures'

const now = Date.parse('2026-06-15T12:00:00Z')
const ARABIC = 'ar-SA-u-nu-arab'

test.each([
  [1.5, '1 second ago'],
  [90, '1 minute ago'],
  [86_400, 'yesterday'],
  [45 * 86_400, 'last month'],
  [400 * 86_400, 'last year'],
])('%d seconds ago', (seconds, text) => {
  expect(formatP2PRelativeTime(new Date(now - seconds * 1000).toISOString(), now, 'en')).toBe(text)
})

test('a date that cannot be read', () => {
  expect(formatP2PRelativeTime('soon', now, 'en')).toBe('-')
})

test.each([
  [45, 'en', '45s'],
  [59.6, 'en', '60s'],
  [60, 'en', '1m'],
  [3599, 'en', '59m'],
  [3600, 'en', '1h 0m'],
  [3725, 'en', '1h 2m'],
  [3725, ARABIC, '١س ٢د'],
  [NaN, 'en', '0s'],
])('%d seconds in %s', (seconds, locale, text) => {
  expect(formatP2PDuration(seconds, locale)).toBe(text)
})

describe('bars', () => {
  test.each([
    [0, 300, 100],
    [150, 300, 50],
    [300, 300, 0],
    [900, 300, 0],
    [60, 120, 50],
    [NaN, 120, 0],
  ])('%d of %d seconds', (seconds, reference, share) => {
    expect(timeLeftShare(seconds, reference)).toBe(share)
  })

  test('ratings', () => {
    expect([positiveShare(0, 0), positiveShare(3, 1)]).toEqual([0, 75])
  })
})
