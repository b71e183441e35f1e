import { expect, test } from 'vitest'
import { navigationFor, neighbourTab, swipeDirection } from '@/core/navigation/navigation'

test('staff see two items more, behind multiplayer', () => {
  expect(navigationFor('player')).toHaveLength(21)
  expect(navigationFor('admin').map(({ key }) => key).slice(2, 5)).toEqual(['multiplayer', 'game-management', 'announcements'])
})

test.each([
  ['/p2p', 'right', 'en', '/'],
  ['/p2p', 'left', 'en', '/challenges'],
  ['/challenges', 'right', 'en', '/p2p'],
  ['/p2p', 'right', 'ar', '/challenges'],
  ['/p2p', 'right', 'fa', '/'],
  ['/wallet', 'right', 'en', null],
] as const)('from %s to the %s in %s', (path, direction, language, next) => {
  expect(neighbourTab(path, direction, language)).toBe(next)
})

test.each([
  [80, 60, 'right'],
  [80, 70, null],
  [-80, 0, 'left'],
  [75, 0, null],
])('a finger that moves %i px left and %i px down', (left, down, direction) => {
  expect(swipeDirection({ x: 100, y: 0 }, { x: 100 - left, y: down })).toBe(direction)
})
