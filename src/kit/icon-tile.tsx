import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

/** The icon at the start of a row. */
export function IconTile({ className, ...props }: ComponentProps<'span'>) {
  return (
    <span
      aria-hidden
      className={cn('flex size-10 shrink-0 items-center justify-center rounded-lg bg-muted', className)}
      {...props}
    />
  )
}
