import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

type ChipProps = Omit<ComponentProps<'button'>, 'type'> & { selected?: boolean }

/** One choice of a filter; `onClick` selects it. */
export function Chip({ selected = false, onClick, className, ...props }: ChipProps) {
  return (
    <button
      type="button"
      aria-pressed={selected}
      onClick={(event) => {
        onClick?.(event)
        event.currentTarget.scrollIntoView({ block: 'nearest', inline: 'nearest' })
      }}
      className={cn(
        'relative inline-flex h-9 shrink-0 items-center gap-1.5 rounded-full border border-input px-3.5 text-sm font-medium whitespace-nowrap select-none after:absolute after:inset-x-0 after:-inset-y-1.5',
        'transition-colors duration-150 hover:bg-muted active:bg-accent disabled:pointer-events-none disabled:opacity-50',
        'aria-pressed:border-transparent aria-pressed:bg-primary/15 aria-pressed:text-primary-text forced-colors:aria-pressed:border-[Highlight] [&_svg]:size-4 [&_svg]:shrink-0',
        className,
      )}
      {...props}
    />
  )
}

/** `Chip`s and small selects: on phones one line that scrolls from edge to edge of the page. */
export function FilterBar({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      role="group"
      className={cn(
        'flex min-h-11 min-w-0 items-center gap-2 sm:flex-wrap',
        'max-sm:-mx-4 max-sm:w-[calc(100%+2rem)] max-sm:shrink-0 max-sm:scroll-px-4 max-sm:overflow-x-auto max-sm:px-4 max-sm:scrollbar-none',
        className,
      )}
      {...props}
    />
  )
}
