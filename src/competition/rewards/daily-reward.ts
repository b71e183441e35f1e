import { queryOptions } from '@tanstack/react-query'
import { isRecord, numberOf, type Read, readList, readNumber, readText, recordOf, textOf } from '@/core/records/read-values'

export type DailyRewardStatus = Read<typeof readDailyRewardStatus>

export function readDailyRewardStatus(answer: unknown) {
  const status = recordOf(answer)
  return {
    /** The week's rewards; amounts as the server wrote them. */
    schedule: readList(status.schedule, (entry) =>
      isRecord(entry) ? { day: textOf(entry.day), amount: textOf(entry.amount) } : undefined,
    ),
    currentStreak: numberOf(status.currentStreak),
    claimedToday: status.claimedToday === true,
    /** The day of the week that today's claim takes, or took. */
    nextDay: readNumber(status.nextDay) || 1,
    /** In the platform's coin. */
    totalEarned: numberOf(status.totalEarned),
    nextRewardAmount: readText(status.nextRewardAmount) || '0.50',
  }
}

/** Read again when the player comes back to the window: a page left open over night shows the new day. */
export const dailyRewardQuery = queryOptions<unknown, Error, DailyRewardStatus>({
  queryKey: ['/api/daily-rewards/status'],
  select: readDailyRewardStatus,
  refetchOnWindowFocus: true,
})

type DayState = 'claimed' | 'available' | 'locked'

/** How the tile at that position of the schedule stands, from 0. */
export function dayState(position: number, { nextDay, claimedToday }: Pick<DailyRewardStatus, 'nextDay' | 'claimedToday'>): DayState {
  const today = nextDay - 1
  if (position < today || (claimedToday && position === today)) return 'claimed'
  return position === today ? 'available' : 'locked'
}

/** Marks the reward that comes next: today's, or tomorrow's once today's is claimed. */
export const isNextReward = (position: number, { nextDay, claimedToday }: Pick<DailyRewardStatus, 'nextDay' | 'claimedToday'>) =>
  position === (claimedToday ? nextDay : nextDay - 1)
