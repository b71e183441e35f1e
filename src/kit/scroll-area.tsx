import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

export function ScrollArea({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div tabIndex={0} className={cn('overflow-auto overscroll-contain focus-visible:-outline-offset-2', className)} {...props} />
  )
}
