type DateLike = string | number | Date | null | undefined

/** For dates and numbers written by the platform's own formatters. */
export const localeOf = (language: string): string => (language === 'ar' ? 'ar-SA-u-ca-gregory' : 'en-US')

/** A date in a device's Arabic would fall apart inside an English sentence: these marks hold it together. */
const inOnePiece = (date: string): string => (/[\u0590-\u08ff\u200f]/.test(date) ? `\u2068${date}\u2069` : date)

/** A moment as a locale writes it, or the device without one: the date alone unless parts are named; "–" for what is no date. */
export function dateIn(locale: string | undefined, value: DateLike, parts?: Intl.DateTimeFormatOptions): string {
  const date = new Date(value ?? Number.NaN)
  if (Number.isNaN(date.getTime())) return '–'
  const text = parts === undefined ? date.toLocaleDateString(locale) : date.toLocaleString(locale, parts)
  return locale === undefined ? inOnePiece(text) : text
}

/** The same in the way of the interface's language. */
export const localDate = (value: DateLike, language: string, parts?: Intl.DateTimeFormatOptions): string =>
  dateIn(localeOf(language), value, parts)

/** "Dec 3, 2026" in the way of the interface's language. */
export const shortDate = (value: DateLike, language: string): string =>
  localDate(value, language, { month: 'short', day: 'numeric', year: 'numeric' })
