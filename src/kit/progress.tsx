import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

export function Progress({ value, label, className, ...props }: ComponentProps<'div'> & { value: number; label: string }) {
  const percent = Math.min(Math.max(value, 0), 100)
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      className={cn('h-2 w-full overflow-hidden rounded-full bg-muted', className)}
      {...props}
    >
      <div className="h-full rounded-full bg-primary transition-[width] duration-200" style={{ width: `${percent}%` }} />
    </div>
  )
}
