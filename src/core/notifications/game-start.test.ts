import { beforeEach, expect, test, vi } from 'vitest'
import { isShown, matchAddress } from '@/core/notifications/game-start'

const origin = 'https://jebo.example'
beforeEach(() => vi.stubGlobal('location', { origin }))

test.each([
  [{ redirectUrl: '/challenge/7/play', player1Id: 'u-2', player3Id: 'u-1' }, '/challenge/7/play'],
  [{ redirectUrl: '/challenge/7/play', player1Id: 'u-2' }, null],
  [{ redirectUrl: 'https://elsewhere.example/challenge/7', player1Id: 'u-1' }, null],
  [undefined, null],
])('%o leads the player to %s', (payload, path) => {
  expect(matchAddress(payload, 'u-1')).toBe(path)
})

test.each([
  ['/challenge/7/play', '/challenge/7/play', '', true],
  ['/challenge/7/play', '/challenge/7/play', '?from=lobby', true],
  ['/challenge/7/play?seat=2', '/challenge/7/play', '?seat=1', false],
  ['/challenge/8/play', '/challenge/7/play', '', false],
])('%s is shown on %s%s: %s', (path, pathname, search, expected) => {
  expect(isShown(path, { pathname, search, origin })).toBe(expected)
})
