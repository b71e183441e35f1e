import { type ChangeEvent, useState } from 'react'
import { westernDigits } from '@/core/helpers/latin-digits'
import { type NumberReading, shownNumber, typedNumber } from '@/core/helpers/typed-number'
import { useNumberReading } from '@/core/parts/use-number-reading'

interface NumberInput {
  value: string
  onValueChange: (value: string) => void
  reading?: NumberReading
}

/**
 * For the field of a number on a player's page, which keeps it as it is typed. The page gets it as `numberIn` reads it;
 * what is no number, or can be two, stays in the field and counts as none.
 */
export function useNumberInput({ value, onValueChange, reading: given }: NumberInput) {
  const reading = useNumberReading({ decimals: 2, ...given })
  const [typed, setTyped] = useState('')
  const read = (text: string) => typedNumber(text, reading) ?? text
  return {
    inputMode: reading.decimals === 0 ? 'numeric' : 'decimal',
    autoComplete: 'off',
    value: read(typed) === value ? typed : shownNumber(value),
    onChange: (event: ChangeEvent<HTMLInputElement>) => {
      const text = westernDigits(event.target.value)
      setTyped(text)
      onValueChange(read(text))
    },
  } as const
}
