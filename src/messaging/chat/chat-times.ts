import { isToday, isValid, isYesterday } from 'date-fns'
import type { I18n } from '@/core/translation/i18n-provider'

type Texts = Pick<I18n, 't'>

/** With English for a browser that doesn't know the interface's language. */
const localesOf = (language: string) => [`${language.replace('_', '-')}-u-ca-gregory-nu-latn`, 'en-GB']

const clock = (date: Date) => [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':')
const dayAndClock = (date: Date) => `${date.getDate()}/${date.getMonth() + 1} ${clock(date)}`

/** In seconds, from the moment at which a disappearing message is read; the platform's rule. */
export const DISAPPEARS_AFTER = 8

export const secondsText = (seconds: number, language: string): string =>
  new Intl.NumberFormat(localesOf(language), { style: 'unit', unit: 'second', unitDisplay: 'narrow' }).format(seconds)

/** An empty text for a time that can't be read. */
function withDate(time: string | undefined, write: (date: Date) => string): string {
  const date = new Date(time ?? '')
  return isValid(date) ? write(date) : ''
}

export function formatMessageTime(time: string | undefined, { t }: Texts): string {
  return withDate(time, (date) => {
    if (isToday(date)) return clock(date)
    return isYesterday(date) ? `${t('chat.yesterday')} ${clock(date)}` : dayAndClock(date)
  })
}

export function formatLastSeen(time: string | undefined, { t }: Texts): string {
  return withDate(time, (date) => {
    if (isToday(date)) return t('chat.lastSeenToday', { time: clock(date) })
    if (isYesterday(date)) return t('chat.lastSeenYesterday', { time: clock(date) })
    return t('chat.lastSeen', { date: dayAndClock(date) })
  })
}

export function formatDayLabel(time: string | undefined, { t, language }: Pick<I18n, 't' | 'language'>): string {
  return withDate(time, (date) => {
    if (isToday(date)) return t('chat.today')
    return isYesterday(date)
      ? t('chat.yesterday')
      : date.toLocaleDateString(localesOf(language), { day: 'numeric', month: 'long', year: 'numeric' })
  })
}
