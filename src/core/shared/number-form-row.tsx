import type { ComponentProps } from 'react'
import { latinDigits } from '@/core/shared/latin-digits'
import { TextFormRow } from '@/core/shared/text-form-row'

type NumberFormRowProps = ComponentProps<typeof TextFormRow> & { isWhole?: boolean }

/** A number as it is typed, in any script: the text may be empty or half written, so its page reads it. */
export function NumberFormRow({ isWhole = false, onValueChange, ...props }: NumberFormRowProps) {
  const strange = isWhole ? /\D/g : /[^\d.]/g
  return (
    <TextFormRow
      inputMode={isWhole ? 'numeric' : 'decimal'}
      dir="ltr"
      className="tabular rtl:text-right"
      onValueChange={(text) => onValueChange(latinDigits(text).replace(strange, ''))}
      {...props}
    />
  )
}
