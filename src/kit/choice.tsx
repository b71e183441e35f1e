import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { type Icon, IconSlot } from '@/kit/icon-slot'

interface ChoiceProps<Value> extends Omit<ComponentProps<'div'>, 'onChange'> {
  label: string
  chosen: Value
  onChoose: (value: Value) => void
  options: readonly { value: Value; label: ReactNode; icon?: Icon; disabled?: boolean; testId?: string }[]
  /** Classes of the grid. */
  columns?: string
  /** On phones each icon stands above its name. */
  isStacked?: boolean
  /** Whether the icons are pictures of 40 px. */
  hasPictures?: boolean
  /** Why the form can't go on with what is chosen. */
  error?: ReactNode
}

/** Buttons, one of which is pressed. */
export function Choice<Value extends string | number | null>(choice: ChoiceProps<Value>) {
  const { label, chosen, onChoose, options, columns, isStacked = false, hasPictures = false, error, className, ...props } = choice
  return (
    <div role="group" aria-label={label} className={cn('flex flex-col gap-2', className)} {...props}>
      <span className="text-sm font-medium">{label}</span>
      <div className={cn('grid gap-2', columns ?? (options.length === 3 ? 'grid-cols-3' : 'grid-cols-2'))}>
        {options.map(({ value, label: name, icon, disabled, testId }) => (
          <button
            key={value}
            type="button"
            aria-pressed={value === chosen}
            disabled={disabled}
            onClick={() => onChoose(value)}
            className={cn(
              'flex min-h-11 min-w-0 items-center gap-1.5 rounded-md border border-input px-2 py-2 text-start text-sm font-medium wrap-anywhere',
              'transition-colors duration-150 hover:bg-muted active:bg-accent disabled:pointer-events-none disabled:opacity-50 [&>svg]:size-5 [&>svg]:shrink-0 max-sm:[&>svg]:size-4',
              'aria-pressed:border-primary aria-pressed:bg-primary/15 aria-pressed:text-primary-text forced-colors:aria-pressed:border-[Highlight]',
              icon === undefined && 'justify-center text-center',
              isStacked && 'max-sm:flex-col max-sm:gap-1 max-sm:px-1 max-sm:text-center',
              // In large letters the name stands below its picture.
              hasPictures && 'flex-wrap px-1 py-1.5 max-sm:text-xs sm:gap-2.5',
            )}
            data-testid={testId}
          >
            {icon && <IconSlot icon={icon} />}
            {name}
          </button>
        ))}
      </div>
      {error && (
        <p role="alert" className="text-xs text-destructive-text">
          {error}
        </p>
      )}
    </div>
  )
}
