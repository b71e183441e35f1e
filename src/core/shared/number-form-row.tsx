import type { ComponentProps } from 'react'
import { TextFormRow } from '@/core/shared/text-form-row'
import { typedNumber } from '@/core/shared/typed-number'

type NumberFormRowProps = ComponentProps<typeof TextFormRow> & { isWhole?: boolean }

/** A number as it is typed, in any script: the text may be empty or half written, so its page reads it. */
export function NumberFormRow({ isWhole = false, onValueChange, ...props }: NumberFormRowProps) {
  return (
    <TextFormRow
      inputMode={isWhole ? 'numeric' : 'decimal'}
      dir="ltr"
      className="tabular [:dir(rtl)>&]:text-right"
      onValueChange={(text) => {
        const number = typedNumber(text, isWhole)
        if (number !== undefined) onValueChange(number)
      }}
      {...props}
    />
  )
}
