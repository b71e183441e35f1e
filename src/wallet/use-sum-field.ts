import { useState } from 'react'
import { roundedUp, typedSum } from '@/core/money/money'

interface SumFieldSettings {
  /** Of the figure in the field. */
  currency: string
  /** Its units for one dollar, where known. */
  rate: number | undefined
  /** What a link suggests: it follows the currency until somebody types. */
  dollars?: number
}

/** A figure in a field belongs to the currency beside it: when that changes by itself, the field is emptied. */
export function useSumField({ currency, rate, dollars }: SumFieldSettings) {
  const [typed, setTyped] = useState<{ text: string; currency: string }>()
  if (typed !== undefined && typed.currency !== currency) setTyped({ text: '', currency })
  const suggested = dollars === undefined || rate === undefined ? '' : roundedUp(dollars * rate).toFixed(2)
  const text = typed?.text ?? suggested
  return {
    text,
    /** The one reading of the field, for checks, previews and requests. */
    sum: typedSum(text),
    type: (next: string) => setTyped({ text: next, currency }),
    /** The player chose another currency for the same figure. */
    moveTo: (next: string) => setTyped((before) => before && { ...before, currency: next }),
  }
}
