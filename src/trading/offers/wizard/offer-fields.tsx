import type { ReactNode } from 'react'
import type { NumberReading } from '@/core/helpers/typed-number'
import { FormRow } from '@/kit/form-row'
import { Select } from '@/kit/select'
import type { choicesOf, Fault, OfferForm } from '@/trading/offers/wizard/offer-form'
import { useTradingTexts } from '@/trading/trading-texts'
import { SumFormRow } from '@/wallet/sum-form-row'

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
  /** Where the sum lies, if that is known. */
  range?: NumberReading['range']
}

export function SumRow({ testId, range, ...row }: SumRowProps) {
  const { reading } = useTradingTexts()
  return <SumFormRow id={testId} data-testid={testId} reading={{ ...reading, range }} required {...row} />
}
