import type { ComponentProps, ReactNode } from 'react'
import { AmountField } from '@/core/money/amount-field'
import { typedSum } from '@/core/money/money'
import { useI18n } from '@/core/translation/i18n-provider'
import { FormRow } from '@/kit/form-row'

type SumFormRowProps = ComponentProps<typeof AmountField> & {
  id: string
  label: ReactNode
  hint?: ReactNode
  /** What is wrong with a sum that can be read. */
  trouble?: ReactNode
}

/** The field for a sum in the money dialogs; says by itself when the sum can't be read. */
export function SumFormRow({ id, label, hint, trouble, value, ...field }: SumFormRowProps) {
  const { t } = useI18n()
  const isUnreadable = value.trim() !== '' && typedSum(value) === undefined
  return (
    <FormRow label={label} htmlFor={id} hint={hint} error={isUnreadable ? t('common.unreadableNumber') : trouble}>
      <AmountField id={id} value={value} placeholder="0.00" {...field} />
    </FormRow>
  )
}
