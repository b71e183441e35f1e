import type { ComponentProps, ReactNode } from 'react'
import { FormRow } from '@/kit/form-row'
import { Input } from '@/kit/input'

type TextFormRowProps = Omit<ComponentProps<typeof Input>, 'onChange'> & {
  id: string
  label: ReactNode
  hint?: ReactNode
  onValueChange: (value: string) => void
}

/** A reference, an account number or a password, which the browser doesn't fill in. */
export function TextFormRow({ id, label, hint, onValueChange, ...input }: TextFormRowProps) {
  return (
    <FormRow label={label} htmlFor={id} hint={hint}>
      <Input id={id} autoComplete="off" onChange={(event) => onValueChange(event.target.value)} {...input} />
    </FormRow>
  )
}
