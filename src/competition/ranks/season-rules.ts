const DAY = 86_400_000

/** Whole days until a season ends, a begun one counting as one; 0 once it is over. */
export function daysRemaining(endDate: string, now: number): number {
  const days = Math.ceil((Date.parse(endDate) - now) / DAY)
  return days > 0 ? days : 0
}
