import { cn } from '@/kit/cn'
import { Skeleton } from '@/kit/skeleton'

const range = (length: number) => Array.from({ length }, (_, index) => index)

export function GameCardSkeleton({ count = 6, className }: { count?: number; className?: string }) {
  return (
    <div className={cn('grid gap-4 sm:grid-cols-2 lg:grid-cols-3', className)} aria-hidden>
      {range(count).map((card) => (
        <div key={card} className="space-y-3 rounded-lg border bg-card p-4">
          <Skeleton className="h-32 w-full" />
          <Skeleton className="h-5 w-3/4" />
          <div className="flex gap-2">
            <Skeleton className="h-5 w-16 rounded-full" />
            <Skeleton className="h-5 w-16 rounded-full" />
          </div>
          <div className="flex items-center justify-between">
            <Skeleton className="h-4 w-20" />
            <Skeleton className="h-9 w-24" />
          </div>
        </div>
      ))}
    </div>
  )
}

interface TableSkeletonProps {
  rows?: number
  columns?: number
  className?: string
}

export function TableSkeleton({ rows = 5, columns = 5, className }: TableSkeletonProps) {
  return (
    <div className={cn('overflow-hidden rounded-lg border', className)} aria-hidden>
      <div className="flex gap-4 border-b bg-muted p-4">
        {range(columns).map((column) => (
          <div key={column} className="flex-1">
            <Skeleton className="h-4 w-16 max-w-full" />
          </div>
        ))}
      </div>
      {range(rows).map((row) => (
        <div key={row} className="flex gap-4 border-b p-4 last:border-b-0">
          {range(columns).map((column) => (
            <Skeleton key={column} className="h-4 flex-1" />
          ))}
        </div>
      ))}
    </div>
  )
}
