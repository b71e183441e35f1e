import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

type SeparatorProps = ComponentProps<'div'> & { orientation?: 'horizontal' | 'vertical' }

export function Separator({ orientation = 'horizontal', className, ...props }: SeparatorProps) {
  return (
    <div
      role="separator"
      aria-orientation={orientation}
      className={cn('shrink-0 bg-border', orientation === 'horizontal' ? 'h-px w-full' : 'w-px self-stretch', className)}
      {...props}
    />
  )
}
