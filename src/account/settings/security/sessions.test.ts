/*
 * Pins how deviceKind sorts texts: Android wins over Linux, letter case doesn't matter, unmatched
 * texts are unknown.
 */
import { expect, test } from 'vitest'
import { deviceKind } from './sessions'

test.each([
  ['Chrome on Linux; Android 15', 'phone'],
  ['IPHONE', 'phone'],
  ['Edge on Windows', 'computer'],
  ['', 'unknown'],
  ['Television', 'unknown'],
])('a session on %j is shown as: %s', (deviceInfo, kind) => {
  expect(deviceKind(deviceInfo)).toBe(kind)
})
