import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

export function Skeleton({ className, ...props }: ComponentProps<'div'>) {
  return <div aria-hidden="true" className={cn('h-4 animate-pulse rounded-md bg-accent', className)} {...props} />
}
