import { expect, test } from 'vitest'
import { badgeErrors, newBadge, toBadgePayload } from '@/admin/access-finance/badges/badge-form'

test.each([
  [{}, { name: 'Name is required' }],
  [{ name: 'A', level: '0' }, { level: 'Level must be at least 1' }],
  [{ name: 'A', level: '101' }, { level: 'Level must be <= 100' }],
  [{ name: 'A', level: '1.5' }, { level: 'Enter a whole number' }],
  [{ name: 'A', color: 'red' }, { color: 'Must be a valid hex color' }],
  [{ name: 'A', color: '', p2pMonthlyLimit: '5' }, {}],
])('%j is refused with %j', (typed, errors) => expect(badgeErrors({ ...newBadge, ...typed })).toEqual(errors))

test('empty fields become defaults or nothing, limits decimal text', () => {
  const typed = { ...newBadge, name: ' Gold ', nameAr: ' ', iconName: '', color: '', p2pMonthlyLimit: '5' }
  expect(toBadgePayload(typed)).toMatchObject({
    name: ' Gold ',
    nameAr: null,
    iconName: 'Award',
    color: '#10b981',
    p2pMonthlyLimit: '5.00',
    challengeMaxAmount: null,
    level: 1,
  })
})
