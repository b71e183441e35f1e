import { type ComponentProps, useState } from 'react'
import { latinDigits } from '@/core/shared/latin-digits'
import { TextFormRow } from '@/core/shared/text-form-row'
import { isUnclear, shownNumber, typedNumber, waysToWrite } from '@/core/shared/typed-number'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

type NumberFormRowProps = Omit<ComponentProps<typeof TextFormRow>, 'value'> & { value?: string; isWhole?: boolean }

/**
 * A number as it is typed, in any script. Its page gets what `Number` reads; the text may be empty or half written.
 * What can be read in two ways stays as typed, and is refused when the field is left.
 */
export function NumberFormRow({ isWhole = false, value = '', error, onValueChange, onBlur, ...props }: NumberFormRowProps) {
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  /** Until the field is left: "1,250" is on its way to "1,250,000". */
  const [typed, setTyped] = useState<string>()
  const isTyped = typed !== undefined && typedNumber(typed, isWhole) === value
  const [english, arabic] = isUnclear(value) ? waysToWrite(value) : []
  return (
    <TextFormRow
      inputMode={isWhole ? 'numeric' : 'decimal'}
      dir="ltr"
      className="tabular [:dir(rtl)>&]:text-right"
      value={isTyped ? typed : shownNumber(value)}
      error={isTyped && english !== undefined ? undefined : ((lang === 'ar' ? arabic : english) ?? error)}
      onValueChange={(text) => {
        const number = typedNumber(text, isWhole)
        if (number === undefined) return
        setTyped(latinDigits(text).replace(/[^\d.,]/g, ''))
        onValueChange(number)
      }}
      onBlur={(event) => {
        setTyped(undefined)
        onBlur?.(event)
      }}
      {...props}
    />
  )
}
