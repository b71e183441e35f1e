import type { ReactNode } from 'react'
import { cn } from '@/kit/cn'

/** A figure above its label, in a `dl`. */
export function FigureTile({ label, className, children }: { label: string; className?: string; children: ReactNode }) {
  return (
    <div className={cn('flex min-w-0 flex-col-reverse justify-end gap-0.5 rounded-lg border bg-card px-3 py-3 sm:px-4', className)}>
      <dt className="text-xs wrap-anywhere hyphens-auto text-muted-foreground">{label}</dt>
      <dd className="tabular text-[min(1.25rem,6vw)]/7 font-semibold wrap-anywhere">
        <bdi>{children}</bdi>
      </dd>
    </div>
  )
}
