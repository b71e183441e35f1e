import { Skeleton } from '@/kit/skeleton'

/** In the form of the sign-in card, while it loads. */
export function AdminLoadingSkeleton() {
  return (
    <div
      role="status"
      aria-label="Loading..."
      className="mx-auto flex min-h-dvh w-full max-w-md flex-col items-center justify-center gap-4 p-6"
    >
      <Skeleton className="size-16 rounded-full" />
      <Skeleton className="h-6 w-48" />
      <Skeleton className="h-4 w-64" />
      <Skeleton className="h-11 w-full" />
      <Skeleton className="h-11 w-full" />
      <Skeleton className="h-11 w-full" />
    </div>
  )
}
