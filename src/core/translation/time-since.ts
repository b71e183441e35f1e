import { formatDistance } from 'date-fns/formatDistance'
import { ar } from 'date-fns/locale/ar'

/** "5 minutes ago", in Arabic or English; nothing for a date that can't be read. A server's clock may be a little ahead. */
export function timeSince(date: string, now: number, language: string): string {
  const time = Date.parse(date)
  if (Number.isNaN(time)) return ''
  return formatDistance(Math.min(time, now), now, { addSuffix: true, locale: language === 'ar' ? ar : undefined })
}
