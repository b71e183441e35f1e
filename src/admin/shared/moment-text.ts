import { dateIn } from '@/core/translation/format-date'

/** Date and time in the way of the browser. */
export const momentText = (date: string): string => dateIn(undefined, date, { dateStyle: 'medium', timeStyle: 'short' })
