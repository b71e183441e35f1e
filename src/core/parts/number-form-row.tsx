import { type ComponentProps, useState } from 'react'
import { westernDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'
import { isUnclear, type NumberReading, shownNumber, typedNumber, unclearText } from '@/core/helpers/typed-number'
import { useNumberReading } from '@/core/parts/use-number-reading'
import { useI18n } from '@/core/translation/i18n-provider'
import { usePartLanguage } from '@/kit/part-language'

type NumberFormRowProps = Omit<ComponentProps<typeof TextFormRow>, 'value'> & {
  value?: string
  isWhole?: boolean
  range?: NumberReading['range']
}

/**
 * A number as it is typed, in any script. Its page gets what `Number` reads; the text may be empty or half written.
 * What can be read in two ways stays as typed, and is marked when the field is left or Enter is pressed.
 */
export function NumberFormRow(row: NumberFormRowProps) {
  const { isWhole = false, range, value = '', error, onValueChange, onBlur, onKeyDown, ...props } = row
  const { language } = useI18n()
  const { lang = language } = usePartLanguage()
  const reading = useNumberReading({ isWhole, range })
  /** Until the field is left: "1,250" is on its way to "1,250,000". */
  const [typed, setTyped] = useState<string>()
  const isTyped = typed !== undefined && typedNumber(typed, reading) === value
  const [english, arabic] = isUnclear(value) ? unclearText(value) : []
  return (
    <TextFormRow
      inputMode={isWhole ? 'numeric' : 'decimal'}
      dir="ltr"
      className="tabular [:dir(rtl)>&]:text-right"
      value={isTyped ? typed : shownNumber(value)}
      error={isTyped && english !== undefined ? undefined : ((lang === 'ar' ? arabic : english) ?? error)}
      onValueChange={(text) => {
        const number = typedNumber(text, reading)
        if (number === undefined) return
        setTyped(westernDigits(text).replace(/[^\d.,٫٬]/g, ''))
        onValueChange(number)
      }}
      onBlur={(event) => {
        setTyped(undefined)
        onBlur?.(event)
      }}
      onKeyDown={(event) => {
        if (event.key === 'Enter') setTyped(undefined)
        onKeyDown?.(event)
      }}
      {...props}
    />
  )
}
