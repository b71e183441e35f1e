import { localDate } from '@/core/translation/format-date'

type DateText = string | undefined

// "3/4/2026" is two days in two countries. The sums beside a date have digits of this kind in every language.
const day = { numberingSystem: 'latn', month: 'short', day: 'numeric', year: 'numeric' } as const

export const walletDay = (date: DateText, language: string): string =>
  localDate(date, language, day)

export const walletMoment = (date: DateText, language: string): string =>
  localDate(date, language, { ...day, hour: 'numeric', minute: '2-digit' })
