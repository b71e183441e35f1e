import { format, isToday, isValid, isYesterday } from 'date-fns'
import type { I18n } from '@/core/translation/i18n-provider'

type Texts = Pick<I18n, 't'>

/** Nothing for a time that can't be read. */
function withDate(time: string | undefined, write: (date: Date) => string): string {
  const date = new Date(time ?? '')
  return isValid(date) ? write(date) : ''
}

export function formatMessageTime(time: string | undefined, { t }: Texts): string {
  return withDate(time, (date) => {
    if (isToday(date)) return format(date, 'HH:mm')
    return isYesterday(date) ? `${t('chat.yesterday')} ${format(date, 'HH:mm')}` : format(date, 'd/M HH:mm')
  })
}

export function formatLastSeen(time: string | undefined, { t }: Texts): string {
  return withDate(time, (date) => {
    if (isToday(date)) return t('chat.lastSeenToday', { time: format(date, 'HH:mm') })
    if (isYesterday(date)) return t('chat.lastSeenYesterday', { time: format(date, 'HH:mm') })
    return t('chat.lastSeen', { date: format(date, 'd/M HH:mm') })
  })
}

export function formatDayLabel(time: string | undefined, { t }: Texts): string {
  return withDate(time, (date) => {
    if (isToday(date)) return t('chat.today')
    return isYesterday(date) ? t('chat.yesterday') : format(date, 'd MMMM yyyy')
  })
}
