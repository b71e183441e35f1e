import type { ComponentProps } from 'react'
import { Card } from '@/kit/card'
import { cn } from '@/kit/cn'
import { useKitWords } from '@/kit/kit-words'
import { Skeleton } from '@/kit/skeleton'

/** The one card that holds a list's rows, with lines between them. */
export function ListCard({ className, ...props }: ComponentProps<'div'>) {
  return <Card className={cn('gap-0 divide-y py-0 sm:py-0', className)} {...props} />
}

type ListSkeletonProps = ComponentProps<'div'> & {
  rows?: number
  /** Whether the rows begin with a picture or an icon. */
  media?: boolean
  /** Whether the rows end with a sum or a badge. */
  end?: boolean
}

/** Stands where the `ListRow`s will be, in their size. */
export function ListSkeleton({ rows = 5, media = true, end = true, className, ...props }: ListSkeletonProps) {
  const { loading } = useKitWords()
  return (
    <ListCard role="status" aria-label={loading} className={className} {...props}>
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className="flex min-h-16 items-center gap-3 px-4 py-3">
          {media && <Skeleton className="size-10 shrink-0 rounded-lg" />}
          <div className="flex flex-1 flex-col gap-2">
            <Skeleton className="h-3.5 w-2/5" />
            <Skeleton className="h-3 w-3/5" />
          </div>
          {end && <Skeleton className="h-5 w-16" />}
        </div>
      ))}
    </ListCard>
  )
}
