import { Check, Minus } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

type CheckboxProps = Omit<ComponentProps<'input'>, 'type' | 'checked' | 'onChange'> & {
  checked: boolean
  /** Some of what it stands for is chosen. */
  indeterminate?: boolean
  onCheckedChange?: (checked: boolean) => void
}

export function Checkbox({ onCheckedChange, indeterminate = false, className, ...props }: CheckboxProps) {
  const Mark = indeterminate ? Minus : Check
  return (
    <span className={cn('relative inline-grid size-5 shrink-0 place-items-center', className)}>
      <input
        ref={(box) => {
          if (box) box.indeterminate = indeterminate
        }}
        type="checkbox"
        onChange={(event) => onCheckedChange?.(event.target.checked)}
        className="peer absolute inset-0 appearance-none rounded-sm border border-input bg-background/60 transition-colors duration-150 after:absolute after:-inset-3 checked:border-primary checked:bg-primary indeterminate:border-primary indeterminate:bg-primary active:border-ring disabled:cursor-not-allowed disabled:opacity-50"
        {...props}
      />
      <Mark
        strokeWidth={3}
        className="pointer-events-none relative size-3.5 scale-50 text-primary-foreground opacity-0 transition-[opacity,scale] duration-150 peer-checked:scale-100 peer-checked:opacity-100 peer-indeterminate:scale-100 peer-indeterminate:opacity-100"
      />
    </span>
  )
}
