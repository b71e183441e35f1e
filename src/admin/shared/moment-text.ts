import { dateIn } from '@/core/translation/format-date'

/** Date and time in the way of the browser, or of the English pages. */
export const momentText = (date: string, locale?: 'en-US'): string =>
  dateIn(locale, date, { dateStyle: 'medium', timeStyle: 'short' })
