import type { ComponentProps, ReactNode } from 'react'
import { AmountField } from '@/core/money/amount-field'
import { numberIn } from '@/core/helpers/typed-number'
import { useNumberTrouble } from '@/core/parts/use-number-reading'
import { FormRow } from '@/kit/form-row'

type SumFormRowProps = ComponentProps<typeof AmountField> & {
  id: string
  label: ReactNode
  hint?: ReactNode
  /** What is wrong with a sum that can be read. */
  error?: ReactNode
  required?: boolean
}

/** The field for a sum in the money dialogs; says by itself when the sum can't be read. */
export function SumFormRow({ id, label, hint, error, required, value, reading, ...field }: SumFormRowProps) {
  const numberTrouble = useNumberTrouble()
  const isUnreadable = value.trim() !== '' && numberIn(value) === undefined
  return (
    <FormRow
      label={label}
      htmlFor={id}
      hint={hint}
      error={isUnreadable ? numberTrouble(value, reading?.decimals) : error}
      required={required}
    >
      <AmountField id={id} value={value} reading={reading} placeholder="0.00" {...field} />
    </FormRow>
  )
}
