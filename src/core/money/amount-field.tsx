import type { ComponentProps, ReactNode } from 'react'
import type { NumberReading } from '@/core/helpers/typed-number'
import { useNumberInput } from '@/core/parts/use-number-input'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useFieldAttributes } from '@/kit/field-context'
import { fieldStyle } from '@/kit/field-style'
import { Money } from '@/kit/money'

type AmountFieldProps = Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'type'> & {
  /** As `numberIn` reads it. */
  value: string
  onValueChange: (value: string) => void
  /** Where more is known of the sum than that it is money. */
  reading?: NumberReading
  /** Stands at the field's end: "USD". */
  currency: ReactNode
  /** The sum that there is to spend, with its name. */
  available?: { label: ReactNode; amount: ReactNode }
  /** Sums to choose with one press; `value` goes into the field. */
  quickAmounts?: readonly { label: ReactNode; value: string; testId?: string; disabled?: boolean }[]
}

/** A field for a sum. Stands in a `FormRow` with the same id, like an `Input`. */
export function AmountField(props: AmountFieldProps) {
  const { value, onValueChange, reading, currency, available, quickAmounts = [], id, disabled, className, ...rest } = props
  const input = useNumberInput({ value, onValueChange, reading })
  return (
    <div className={cn('flex flex-col gap-2', className)}>
      <div
        className={cn(
          fieldStyle,
          'flex h-11 items-center gap-2 px-0 has-focus-visible:border-ring has-focus-visible:outline-2 has-focus-visible:outline-ring',
          'has-aria-invalid:border-destructive has-aria-invalid:outline-destructive has-disabled:opacity-50',
        )}
      >
        {/* A sum is written from left to right, but begins where the page's lines begin. */}
        <input
          id={id}
          {...input}
          dir="ltr"
          disabled={disabled}
          className="tabular h-full min-w-0 flex-1 bg-transparent px-3 text-left font-medium outline-none placeholder:text-muted-foreground [:dir(rtl)>&]:text-right"
          {...useFieldAttributes(id)}
          {...rest}
        />
        <span className="shrink-0 pe-3 text-sm text-muted-foreground">{currency}</span>
      </div>
      {available && (
        <p className="flex flex-wrap justify-between gap-x-4 text-xs text-muted-foreground">
          <span>{available.label}</span>
          <Money className="font-medium text-foreground">{available.amount}</Money>
        </p>
      )}
      {quickAmounts.length > 0 && (
        <div className="flex flex-wrap gap-2">
          {quickAmounts.map((amount) => (
            <Button
              key={amount.value}
              variant="outline"
              size="sm"
              disabled={disabled || amount.disabled}
              aria-pressed={amount.value === value}
              onClick={() => onValueChange(amount.value)}
              className={cn(
                'tabular flex-[1_0_max(4.25rem,calc((100%-1.5rem)/4))] px-1 max-sm:text-xs aria-pressed:border-primary aria-pressed:bg-primary/15 aria-pressed:text-primary-text',
                // All five in one line: in rows of four the fifth would stand alone.
                quickAmounts.length === 5 && 'flex-[1_0_max(3rem,calc((100%-2rem)/5))]',
              )}
              data-testid={amount.testId}
            >
              {amount.label}
            </Button>
          ))}
        </div>
      )}
    </div>
  )
}
