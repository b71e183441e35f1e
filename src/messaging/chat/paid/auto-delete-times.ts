type Pair = readonly [english: string, arabic: string]

export const AUTO_DELETE_DURATIONS: readonly { minutes: number; label: Pair }[] = [
  { minutes: 5, label: ['5 minutes', '5 دقائق'] },
  { minutes: 15, label: ['15 minutes', '15 دقيقة'] },
  { minutes: 30, label: ['30 minutes', '30 دقيقة'] },
  { minutes: 60, label: ['1 hour', 'ساعة واحدة'] },
  { minutes: 360, label: ['6 hours', '6 ساعات'] },
  { minutes: 1440, label: ['24 hours', '24 ساعة'] },
  { minutes: 10_080, label: ['7 days', '7 أيام'] },
]

export function durationLabel(minutes: number): Pair {
  const known = AUTO_DELETE_DURATIONS.find((duration) => duration.minutes === minutes)
  return known?.label ?? [`${minutes} minutes`, `${minutes} دقيقة`]
}

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** What is left of a message's time, in its largest unit. */
export function timeLeftLabel(milliseconds: number): Pair {
  const inUnits = (unit: number, english: string, arabic: string): Pair => {
    const count = Math.ceil(milliseconds / unit)
    return [`${count}${english}`, `${count}${arabic}`]
  }
  if (milliseconds <= 0) return ['deleting...', 'حذف...']
  if (milliseconds < MINUTE) return inUnits(1000, 's', 'ث')
  if (milliseconds < HOUR) return inUnits(MINUTE, 'm', 'د')
  return milliseconds < DAY ? inUnits(HOUR, 'h', 'س') : inUnits(DAY, 'd', 'ي')
}
