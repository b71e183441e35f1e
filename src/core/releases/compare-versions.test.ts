import { expect, test } from 'vitest'
import { compareVersions } from '@/core/releases/compare-versions'

test.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  ['1.0.0', '1.0.1', -1],
  ['v2.0-beta3', '2.0.3', 0],
  ['2', '1.9.9', 1],
  ['', '0.1', -1],
])('%j against %j gives %i', (a, b, expected) => {
  expect(compareVersions(a, b)).toBe(expected)
})
