import { format } from 'date-fns/format'
import { ar } from 'date-fns/locale/ar'

type DateLike = string | number | Date | null | undefined

/** A date in the given pattern, in Arabic or English; the other text for a value that is no date. */
export function formatDateSafe(value: DateLike, pattern: string, language: string, otherwise = ''): string {
  const date = new Date(value ?? Number.NaN)
  if (Number.isNaN(date.getTime())) return otherwise
  return format(date, pattern, { locale: language === 'ar' ? ar : undefined })
}
