import { format } from 'date-fns/format'
import { ar } from 'date-fns/locale/ar'

type DateLike = string | number | Date | null | undefined

/** A date in the given pattern, in Arabic or English; the other text for a value that is no date. */
export function formatDateSafe(value: DateLike, pattern: string, language: string, otherwise = ''): string {
  const date = new Date(value ?? Number.NaN)
  if (Number.isNaN(date.getTime())) return otherwise
  return format(date, pattern, { locale: language === 'ar' ? ar : undefined })
}

/** For dates and numbers written by the platform's own formatters. */
export const localeOf = (language: string): string => (language === 'ar' ? 'ar-SA' : 'en-US')

/** A moment in the way of the interface's language: the date alone unless parts are named; "–" for what is no date. */
export function localDate(value: DateLike, language: string, parts?: Intl.DateTimeFormatOptions): string {
  const date = new Date(value ?? Number.NaN)
  if (Number.isNaN(date.getTime())) return '–'
  const locale = localeOf(language)
  return parts === undefined ? date.toLocaleDateString(locale) : date.toLocaleString(locale, parts)
}

/** "Dec 3, 2026" in the way of the interface's language. */
export const shortDate = (value: DateLike, language: string): string =>
  localDate(value, language, { month: 'short', day: 'numeric', year: 'numeric' })
