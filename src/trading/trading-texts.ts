import { thousandsIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

/** Digits, separators and dates of trading follow the interface language. */
export function resolveP2PLocale(language: string | undefined): string {
  const code = (language || 'en').trim()
  const locale = code === 'ar' ? 'ar-SA-u-nu-arab' : code
  try {
    Intl.NumberFormat.supportedLocalesOf(locale)
    return locale
  } catch {
    return 'en-US'
  }
}

/** Decimal text or a number; what is no number shows as "0". */
export function formatP2PNumber(value: unknown, locale: string, most = 8, least = 0): string {
  const number = typeof value === 'number' ? value : Number(value)
  if (!Number.isFinite(number)) return '0'
  return number.toLocaleString(locale, { minimumFractionDigits: least, maximumFractionDigits: most })
}

export function normalizeP2PCode(code: unknown): string {
  return code === undefined || code === null ? '' : String(code).trim().toUpperCase()
}

function withCurrency(text: string, code: unknown): string {
  const currency = normalizeP2PCode(code)
  if (currency === 'USD') return `$${text}`
  return currency === '' ? text : `${text} ${currency}`
}

/** A total: "$1,000.00", "1,000.00 EGP", and the bare figure where nothing names its currency. */
export function formatP2PMoney(value: unknown, code: unknown, locale: string): string {
  return withCurrency(formatP2PNumber(value, locale, 2, 2), code)
}

/** For one unit. Many units cost what the last decimals say, so none is left out: "$0.0206". */
export function formatP2PPrice(value: unknown, code: unknown, locale: string): string {
  return withCurrency(formatP2PNumber(value, locale, 8, 2), code)
}

/** What is traded: "0.5 USDT". */
export function formatP2PAmount(value: unknown, code: unknown, locale: string): string {
  return `${formatP2PNumber(value, locale)} ${normalizeP2PCode(code)}`
}

/** A trade's amount beside other figures, in their digits: "20.00 USD". */
const formatP2PTraded = (value: unknown, code: unknown, locale: string): string =>
  `${formatP2PNumber(value, locale, 8, 2)} ${normalizeP2PCode(code)}`.trim()

/** Limits are amounts of what is traded: "$10.00 - $1,000.00", "10.00 - 1,000.00 EGP". */
export function formatP2PLimits(least: unknown, most: unknown, code: unknown, locale: string): string {
  const [from, to] = [least, most].map((limit) => formatP2PNumber(limit, locale, 8, 2))
  return normalizeP2PCode(code) === 'USD' ? `$${from} - $${to}` : withCurrency(`${from} - ${to}`, code)
}

function dated(value: unknown, write: (date: Date) => string): string {
  const date = new Date(typeof value === 'number' ? value : String(value ?? ''))
  return Number.isNaN(date.getTime()) ? '-' : write(date)
}

// Without it Arabic dates would follow another calendar than on the platform's other pages.
const calendar = { calendar: 'gregory' } as const

export const formatP2PDate = (value: unknown, locale: string): string =>
  dated(value, (date) => date.toLocaleDateString(locale, calendar))

export const formatP2PTime = (value: unknown, locale: string): string =>
  dated(value, (date) => date.toLocaleTimeString(locale, calendar))

/** The hour and minute until when something has to be done. */
const formatP2PHour = (value: unknown, locale: string): string =>
  dated(value, (date) => date.toLocaleTimeString(locale, { ...calendar, hour: 'numeric', minute: '2-digit' }))

/** With its day, for what is due later than today. */
const formatP2PMoment = (value: unknown, locale: string): string =>
  dated(value, (date) =>
    date.toLocaleString(locale, { ...calendar, month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }),
  )

export const formatP2PDateTime = (value: unknown, locale: string): string =>
  dated(value, (date) => date.toLocaleString(locale, calendar))

/** The formatters, in the language of the page. */
export function useTradingTexts() {
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  const locale = resolveP2PLocale(lang)
  return {
    locale,
    /** Typed numbers are read in the way in which the others on the page are written. */
    reading: { thousands: thousandsIn(locale), decimals: 8 },
    number: (value: unknown, most?: number, least?: number) => formatP2PNumber(value, locale, most, least),
    count: (value: unknown) => formatP2PNumber(value, locale, 0),
    money: (value: unknown, code: unknown) => formatP2PMoney(value, code, locale),
    price: (value: unknown, code: unknown) => formatP2PPrice(value, code, locale),
    amount: (value: unknown, code: unknown) => formatP2PAmount(value, code, locale),
    traded: (value: unknown, code: unknown) => formatP2PTraded(value, code, locale),
    limits: (least: unknown, most: unknown, code: unknown) => formatP2PLimits(least, most, code, locale),
    date: (value: unknown) => formatP2PDate(value, locale),
    time: (value: unknown) => formatP2PTime(value, locale),
    hour: (value: unknown) => formatP2PHour(value, locale),
    moment: (value: unknown) => formatP2PMoment(value, locale),
    dateTime: (value: unknown) => formatP2PDateTime(value, locale),
  }
}
