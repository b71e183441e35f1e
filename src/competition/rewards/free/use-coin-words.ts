import { coinText } from '@/core/money/project-currency'
import { useI18n } from '@/core/translation/i18n-provider'

/** An amount of the platform's coin in words: "0.50 coins". */
export function useCoinWords() {
  const { localized } = useI18n()
  return (amount: number | string) => {
    const figure = coinText(amount, 2)
    return localized(`${figure} coins`, `${figure} عملة`)
  }
}
