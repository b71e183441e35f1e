import type { ReactNode } from 'react'
import { AmountField } from '@/core/money/amount-field'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import type { choicesOf, Fault, OfferForm } from '@/trading/offers/wizard/offer-form'

export interface WizardStepProps {
  form: OfferForm
  change: (part: Partial<OfferForm>) => void
  choices: ReturnType<typeof choicesOf>
  faults: Partial<Record<keyof OfferForm, Fault>>
}

interface ChoiceRowProps {
  label: string
  value: string
  values: readonly string[]
  onValueChange: (value: string) => void
  testId: string
  hint?: string
  placeholder?: string
  labels?: readonly string[]
}

export function ChoiceRow({ label, value, values, labels = values, onValueChange, testId, hint, placeholder }: ChoiceRowProps) {
  return (
    <FormRow label={label} htmlFor={testId} hint={hint}>
      <Select
        id={testId}
        value={value}
        onValueChange={onValueChange}
        placeholder={placeholder}
        options={values.map((choice, index) => ({ value: choice, label: labels[index] }))}
        triggerTestId={testId}
      />
    </FormRow>
  )
}

interface SumRowProps {
  label: string
  value: string
  onValueChange: (value: string) => void
  currency: string
  placeholder: string
  testId: string
  hint?: ReactNode
  error?: ReactNode
}

export function SumRow({ label, hint, error, testId, ...field }: SumRowProps) {
  return (
    <FormRow label={label} htmlFor={testId} hint={hint} error={error} required>
      <AmountField id={testId} data-testid={testId} {...field} />
    </FormRow>
  )
}
