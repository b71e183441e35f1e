import { expect, test } from 'vitest'
import { followFinger, swipesAway } from '@/kit/use-swipe-away'

test.each([
  ['90 pixels', [[90, 10]], 90, false],
  ['120 pixels to the left', [[-120, 10]], -120, true],
  ['mostly down', [[10, 40], [150, 40]], 0, false],
  ['sideways, then down', [[60, 5], [70, 90], [150, 90]], 60, false],
])('a finger that moves %s', (_move, points, distance, away) => {
  const start = { startX: 0, startY: 0, distance: 0, stopped: false }
  const end = points.reduce((swipe, [x = 0, y = 0]) => followFinger(swipe, x, y), start)
  expect([end.distance, swipesAway(end)]).toEqual([distance, away])
})
