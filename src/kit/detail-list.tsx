import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'

/** The facts of a record, one to a line. */
export function DetailList({ className, ...props }: ComponentProps<'dl'>) {
  return <dl className={cn('flex min-w-0 flex-col divide-y text-sm', className)} {...props} />
}

type DetailProps = ComponentProps<'div'> & { label: ReactNode }

export function Detail({ label, className, children, ...props }: DetailProps) {
  return (
    <div className={cn('flex min-h-11 items-center justify-between gap-4 py-2 max-[20rem]:flex-wrap max-[20rem]:gap-y-0', className)} {...props}>
      <dt className="text-muted-foreground">{label}</dt>
      <dd className="ms-auto flex min-w-0 items-center justify-end gap-2 text-end font-medium wrap-anywhere">{children}</dd>
    </div>
  )
}
