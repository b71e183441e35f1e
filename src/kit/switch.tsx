import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

type SwitchProps = Omit<ComponentProps<'input'>, 'type' | 'checked' | 'onChange'> & {
  checked: boolean
  onCheckedChange?: (checked: boolean) => void
}

export function Switch({ onCheckedChange, className, ...props }: SwitchProps) {
  return (
    <input
      type="checkbox"
      role="switch"
      onChange={(event) => onCheckedChange?.(event.target.checked)}
      className={cn(
        'relative h-6 w-11 shrink-0 appearance-none rounded-full bg-input transition-colors duration-150 checked:bg-primary disabled:cursor-not-allowed disabled:opacity-50',
        'before:absolute before:start-0.5 before:top-0.5 before:size-5 before:rounded-full before:bg-white before:shadow-sm before:transition-[inset-inline-start] before:duration-150',
        'after:absolute after:inset-x-0 after:-inset-y-2.5 checked:before:start-5.5',
        className,
      )}
      {...props}
    />
  )
}
