import { ChevronLeft, ChevronRight } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { useKitWords } from '@/kit/kit-words'

export type Paging = {
  /** Begins with 1. */
  page: number
  pageSize: number
  total: number
  onPageChange: (page: number) => void
}

/** Says which records are shown and leads to the ones before and after. */
export function Pager({ page, pageSize, total, onPageChange, className, ...props }: ComponentProps<'nav'> & Paging) {
  const words = useKitWords()
  const first = Math.min((page - 1) * pageSize + 1, total)
  const last = Math.min(page * pageSize, total)
  return (
    <nav className={cn('flex min-h-11 items-center justify-between gap-4', className)} {...props}>
      <span className="tabular text-sm text-muted-foreground" aria-live="polite">
        <bdi dir="ltr">{`${grouped(first)}–${grouped(last)}`}</bdi> {words.of} {grouped(total)}
      </span>
      {total > pageSize && (
        <span className="flex gap-2">
          <Button variant="secondary" size="icon" disabled={page <= 1} onClick={() => onPageChange(page - 1)} aria-label={words.previous}>
            <ChevronLeft className="rtl:-scale-x-100" />
          </Button>
          <Button variant="secondary" size="icon" disabled={last >= total} onClick={() => onPageChange(page + 1)} aria-label={words.next}>
            <ChevronRight className="rtl:-scale-x-100" />
          </Button>
        </span>
      )}
    </nav>
  )
}

const grouped = (count: number) => count.toLocaleString('en-US')
