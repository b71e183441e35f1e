/*
 * Pins down the clock's arithmetic: how seconds read as text, that the countdown stops at zero,
 * and at which readings the low-time warning sounds.
 */
import { expect, test } from 'vitest'
import { countedDown, formatChessClock, stepLowTimeWarning } from '@/games/chess/chess-clock'
import { formatClockShort } from '@/games/match/clock-text'

test.each([
  [600, false, '10:00'],
  [65.9, false, '1:05'],
  [42.37, false, '0:42'],
  [10, true, '0:10'],
  [9.97, true, '0:09.9'],
  [9.46, true, '0:09.5'],
  [9.46, false, '0:09'],
  [0.02, true, '0:00.0'],
  [0, true, '0:00'],
  [-3, false, '0:00'],
])('%s seconds (critical: %s) read %s', (seconds, isCritical, text) => {
  expect(formatChessClock(seconds, isCritical)).toBe(text)
})

test('the short form never shows tenths', () => {
  expect(formatClockShort(9.46)).toBe('0:09')
})

test('a clock never counts below zero', () => {
  expect(countedDown(600, 100)).toBeCloseTo(599.9)
  expect(countedDown(1, 5000)).toBe(0)
})

/**
 * Hands the isSpent of each step to the next, as the ref in the clock panel does, and returns the
 * seconds at which a warning sounded.
 */
function warnings(readings: [seconds: number, isGameActive: boolean][]): number[] {
  let isSpent = false
  return readings.flatMap(([seconds, isGameActive]) => {
    const step = stepLowTimeWarning(isSpent, seconds, isGameActive)
    isSpent = step.isSpent
    return step.sounds ? [seconds] : []
  })
}

// In the second case 29 sounds because nothing is spent yet, 31 arms the warning again, and 30
// sounds anew.
test.each<[string, [number, boolean][], number[]]>([
  ['sounds once on the way down', [[31, true], [30, true], [29, true], [10, true], [0, true]], [30]],
  ['is armed again by an increment above the limit', [[29, true], [31, true], [30, true]], [29, 30]],
  ['stays silent when the game is over or the flag has fallen', [[20, false], [0, true]], []],
])('the low-time warning %s', (_, readings, sounded) => {
  expect(warnings(readings)).toEqual(sounded)
})
