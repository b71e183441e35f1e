import { useReloadedState } from '@/core/actions/drafts'
import { roundedUp } from '@/core/money/money'
import { numberIn } from '@/core/helpers/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'

interface SumFieldSettings {
  /** Of the figure in the field. */
  currency: string
  /** Its units for one dollar, where known. */
  rate: number | undefined
  /** What a link suggests: it follows the currency until somebody types. */
  dollars?: number
}

/** A figure in a field belongs to the currency beside it: beside another one, the field is empty. */
export function useSumField(name: string, { currency, rate, dollars }: SumFieldSettings) {
  const { t } = useI18n()
  const [typed, setTyped] = useReloadedState<{ text: string; currency: string } | undefined>(name, undefined)
  const suggested = dollars === undefined || rate === undefined ? '' : roundedUp(dollars * rate).toFixed(2)
  const text = typed === undefined ? suggested : typed.currency === currency ? typed.text : ''
  const sum = numberIn(text)
  // What is less than a cent can't be booked.
  const least = rate === undefined ? 0 : roundedUp(rate / 100)
  return {
    text,
    /** The one reading of the field, for checks, previews and requests. */
    sum,
    trouble: sum !== undefined && sum < least && t('wallet.leastAmount', { amount: `${least.toFixed(2)} ${currency}` }),
    type: (next: string) => setTyped({ text: next, currency }),
    /** The player chose another currency for the same figure. */
    moveTo: (next: string) => typed && setTyped({ text, currency: next }),
  }
}
