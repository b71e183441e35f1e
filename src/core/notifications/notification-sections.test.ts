/*
 * Pins that `sectionOfPath` compares whole segments, so `/walletx` isn't `/wallet`, and that
 * `/games/history` wins over `/games`.
 */
import { expect, test } from 'vitest'
import { sectionOfPath } from '@/core/notifications/notification-sections'

test.each([
  ['/', 'dashboard'],
  ['', 'dashboard'],
  ['/wallet', 'wallet'],
  ['/wallet/history', 'wallet'],
  ['/walletx', null],
  ['/tournaments', 'tournaments'],
  ['/games', 'games'],
  ['/games/history', 'game-history'],
  ['/player/wallet', null],
])('%s belongs to %s', (path, section) => {
  expect(sectionOfPath(path)).toBe(section)
})
