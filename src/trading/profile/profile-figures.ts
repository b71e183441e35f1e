import { formatP2PNumber } from '@/trading/trading-texts'

const steps = [
  { unit: 'second', size: 60 },
  { unit: 'minute', size: 60 },
  { unit: 'hour', size: 24 },
  { unit: 'day', size: 30 },
  { unit: 'month', size: 12 },
] as const

/** "5 minutes ago", "yesterday"; "-" for a date that can't be read. */
export function formatP2PRelativeTime(date: string, now: number, locale: string): string {
  const time = Date.parse(date)
  if (Number.isNaN(time)) return '-'
  const words = new Intl.RelativeTimeFormat(locale, { numeric: 'auto' })
  let count = Math.round((time - now) / 1000)
  for (const { unit, size } of steps) {
    if (Math.abs(count) < size) return words.format(count, unit)
    count = Math.round(count / size)
  }
  return words.format(count, 'year')
}

/** "45s", "12m", "1h 2m" */
export function formatP2PDuration(seconds: number, locale: string): string {
  const [second, minute, hour] = locale.startsWith('ar') ? ['ث', 'د', 'س'] : ['s', 'm', 'h']
  const whole = (value: number) => formatP2PNumber(value, locale, 0)
  const minutes = Math.floor((seconds % 3600) / 60)
  if (!(seconds >= 60)) return `${whole(seconds)}${second}`
  if (seconds < 3600) return `${whole(minutes)}${minute}`
  return `${whole(Math.floor(seconds / 3600))}${hour} ${whole(minutes)}${minute}`
}

/** How much of a reference time is left, in percent: the quicker, the fuller. */
export function timeLeftShare(seconds: number, reference: number): number {
  const share = ((reference - seconds) / reference) * 100
  return share > 0 ? Math.min(100, share) : 0
}

export function positiveShare(positive: number, negative: number): number {
  const ratings = positive + negative
  return ratings > 0 ? (positive / ratings) * 100 : 0
}
