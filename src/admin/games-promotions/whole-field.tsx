import { useRef } from 'react'
import { flushSync } from 'react-dom'
import { NumberFormRow } from '@/core/parts/number-form-row'

interface WholeFieldProps {
  id: string
  label: string
  hint?: string
  value: number
  /** Stands in an emptied field at once, selected, so that the next digit replaces it. */
  otherwise: number
  mayBeZero?: boolean
  onValueChange: (value: number) => void
}

export function WholeField({ value, otherwise, mayBeZero = false, onValueChange, ...row }: WholeFieldProps) {
  const field = useRef<HTMLInputElement>(null)
  const read = (text: string) => {
    const number = Number.parseInt(text, 10)
    const isKept = number > 0 || (mayBeZero && number === 0)
    // At once, or the next digit would come before the selection that it is to replace.
    flushSync(() => onValueChange(isKept ? number : otherwise))
    if (!isKept) field.current?.select()
  }
  return <NumberFormRow ref={field} isWhole value={String(value)} onValueChange={read} {...row} />
}
