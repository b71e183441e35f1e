/** The times that can be chosen, in minutes, and how Arabic writes them. */
const arabicTimes = new Map([
  [5, '5 دقائق'],
  [15, '15 دقيقة'],
  [30, '30 دقيقة'],
  [60, 'ساعة واحدة'],
  [360, '6 ساعات'],
  [1440, '24 ساعة'],
  [10_080, '7 أيام'],
])
export const AUTO_DELETE_TIMES: readonly number[] = [...arabicTimes.keys()]

type Unit = 'second' | 'minute' | 'hour' | 'day'

/** "6 hours" or "6h", in the words of the interface's language. */
function inUnits(count: number, unit: Unit, language: string, unitDisplay: 'long' | 'narrow'): string {
  const locales = [language.replace('_', '-'), 'en']
  return new Intl.NumberFormat(locales, { style: 'unit', unit, unitDisplay, numberingSystem: 'latn' }).format(count)
}

export function durationText(minutes: number, language: string): string {
  if (language === 'ar') return arabicTimes.get(minutes) ?? `${minutes} دقيقة`
  if (!arabicTimes.has(minutes) || minutes < 60) return inUnits(minutes, 'minute', language, 'long')
  // A day is offered as 24 hours.
  return minutes <= 1440 ? inUnits(minutes / 60, 'hour', language, 'long') : inUnits(minutes / 1440, 'day', language, 'long')
}

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR
/** How far off the server's clock may be: without it, a new message with an hour to live could show "2h". */
const CLOCK_DIFFERS = 3000

/** What is left of a message's time, in its largest unit. */
export function timeLeftText(milliseconds: number, language: string): string {
  const as = (size: number, unit: Unit, arabic: string) => {
    const count = Math.ceil((milliseconds - (unit === 'second' ? 0 : CLOCK_DIFFERS)) / size)
    return language === 'ar' ? count + arabic : inUnits(count, unit, language, 'narrow')
  }
  if (milliseconds < MINUTE) return as(1000, 'second', 'ث')
  if (milliseconds < HOUR) return as(MINUTE, 'minute', 'د')
  return milliseconds < DAY ? as(HOUR, 'hour', 'س') : as(DAY, 'day', 'ي')
}
