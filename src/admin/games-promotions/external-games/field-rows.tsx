import type { ReactNode } from 'react'
import type { ExternalGameInput, TextField } from '@/admin/games-promotions/external-games/external-game-reads'
import { TextFormRow } from '@/core/parts/text-form-row'
import { FormRow } from '@/kit/form-row'
import { Textarea } from '@/kit/textarea'

export interface Fields {
  values: ExternalGameInput
  change: (part: Partial<ExternalGameInput>) => void
}

interface TextProps extends Fields {
  name: TextField
  label: string
  placeholder?: string
  hint?: ReactNode
  dir?: 'ltr' | 'rtl'
}

export const Text = ({ values, change, name, ...row }: TextProps & { type?: 'password'; autoComplete?: string }) => (
  <TextFormRow id={`game-${name}`} value={values[name]} onValueChange={(text) => change({ [name]: text })} {...row} />
)

export const Area = ({
  values,
  change,
  name,
  label,
  hint,
  rows = 3,
  className,
  ...area
}: TextProps & { rows?: number; className?: string }) => (
  <FormRow label={label} htmlFor={`game-${name}`} hint={hint}>
    <Textarea
      id={`game-${name}`}
      rows={rows}
      className={className}
      value={values[name]}
      onChange={({ target }) => change({ [name]: target.value })}
      {...area}
    />
  </FormRow>
)

export const Pair = ({ children }: { children: ReactNode }) => <div className="grid gap-4 sm:grid-cols-2">{children}</div>
