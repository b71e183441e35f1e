import { type NumberReading, shownNumber, thousandsIn, waysToWrite } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

/**
 * How numbers are read that are typed on this page. Pages write "1,250.50" in every language: where the language itself
 * writes "1.250,50", the "." in "1.250" can mean either, and the field asks.
 */
export function useNumberReading(given?: NumberReading): NumberReading {
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  return { thousands: thousandsIn(lang) === ',' ? ',' : undefined, ...given }
}

/** What to say of a number that isn't one, or may be two. */
export function useNumberTrouble() {
  const { t } = useI18n()
  return (value: string, decimals = 2): string => {
    const ways = waysToWrite(value, decimals)
    if (ways) return t('common.numberInTwoWays', ways)
    const [, fraction = ''] = /^\d*\.(\d+)$/.exec(shownNumber(value)) ?? []
    return fraction.length > decimals && decimals > 0
      ? t('common.mostDecimals', { count: decimals })
      : t('common.unreadableNumber')
  }
}
