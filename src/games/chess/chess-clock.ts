import { formatClockShort } from '@/games/match/clock-text'

/** From here on a clock counts as low, and its owner is warned. */
const LOW_SECONDS = 30
const CRITICAL_SECONDS = 10

export function countedDown(fromSeconds: number, elapsedMilliseconds: number): number {
  return Math.max(0, fromSeconds - elapsedMilliseconds / 1000)
}

export function isLowTime(seconds: number): boolean {
  return seconds <= LOW_SECONDS
}

export function isCriticalTime(seconds: number): boolean {
  return seconds <= CRITICAL_SECONDS
}

/** A critical clock counts its last ten seconds in tenths. */
export function formatChessClock(seconds: number, isCritical: boolean): string {
  if (isCritical && seconds > 0 && seconds < 10) return `0:0${Math.min(seconds, 9.9).toFixed(1)}`
  return formatClockShort(seconds)
}

/** One warning each time the clock falls below the limit, and none once the game is over. */
export function stepLowTimeWarning(isSpent: boolean, seconds: number, isGameActive: boolean) {
  if (!isLowTime(seconds)) return { isSpent: false, sounds: false }
  const sounds = !isSpent && isGameActive && seconds > 0
  return { isSpent: isSpent || sounds, sounds }
}
