import { useRef } from 'react'
import { NumberFormRow } from '@/core/shared/number-form-row'

interface WholeFieldProps {
  id: string
  label: string
  hint?: string
  value: number
  /** Stands in an emptied field at once, selected, so that the next digit replaces it. */
  otherwise: number
  onValueChange: (value: number) => void
}

export function WholeField({ value, otherwise, onValueChange, ...row }: WholeFieldProps) {
  const field = useRef<HTMLInputElement>(null)
  return (
    <NumberFormRow
      ref={field}
      isWhole
      value={String(value)}
      onValueChange={(text) => {
        const typed = text === '' ? undefined : Number(text)
        onValueChange(typed ?? otherwise)
        if (typed === undefined) requestAnimationFrame(() => field.current?.select())
      }}
      {...row}
    />
  )
}
