import type { ComponentProps, ReactNode } from 'react'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'

type TextFormRowProps = Omit<ComponentProps<typeof Input>, 'onChange'> & {
  id: string
  label: ReactNode
  hint?: ReactNode
  error?: ReactNode
  onValueChange: (value: string) => void
}

/** A name, a reference or a password, which the browser fills in only where `autoComplete` says what it is. */
export function TextFormRow({ id, label, hint, error, onValueChange, ...input }: TextFormRowProps) {
  return (
    <FormRow label={label} htmlFor={id} hint={hint} error={error}>
      <Input id={id} autoComplete="off" onChange={(event) => onValueChange(event.target.value)} {...input} />
    </FormRow>
  )
}
