const DAY = 86_400_000
const WEEK = 7

export const dayOf = (time: number): number => Math.floor(time / DAY)

/** What somebody has claimed of a reward that is there once a day. */
export interface CheckIns {
  /** The day of the last claim. */
  last: number
  /** Days in a row up to the last claim. */
  streak: number
}

/** How it stands today: a day without a claim begins the week again. */
export function checkInToday({ last, streak }: CheckIns, today: number) {
  const claimedToday = last === today
  const currentStreak = last >= today - 1 ? streak : 0
  // The day of the week's calendar that can be claimed, or was claimed today.
  const nextDay = ((claimedToday ? currentStreak - 1 : currentStreak) % WEEK) + 1
  return { claimedToday, currentStreak, nextDay }
}
