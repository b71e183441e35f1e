import type { ComponentProps } from 'react'
import { latinDigits } from '@/core/helpers/latin-digits'
import { TextFormRow } from '@/core/parts/text-form-row'

/** The number of an account, a wallet or a payment: its groups keep their order in every language, as they stand on a receipt. */
export function AccountFormRow({ onValueChange, ...row }: ComponentProps<typeof TextFormRow>) {
  return (
    <TextFormRow
      dir="ltr"
      className="rtl:text-right"
      autoCapitalize="off"
      spellCheck={false}
      onValueChange={(typed) => onValueChange(latinDigits(typed))}
      {...row}
    />
  )
}
