import { type ComponentProps, useEffect, useRef } from 'react'
import { cn } from '@/kit/cn'
import { ScrollArea } from '@/kit/scroll-area'

type ScrollToEndProps = Omit<ComponentProps<typeof ScrollArea>, 'ref'> & {
  /** The list moves to its end whenever this value changes. */
  newest: unknown
}

/** A scrolling list that opens at its end; the reversed column keeps it there while entries arrive. */
export function ScrollToEnd({ newest, className, children, ...props }: ScrollToEndProps) {
  const area = useRef<HTMLDivElement>(null)
  const hasMoved = useRef(false)
  useEffect(() => {
    // Reading `scrollTop` here would force a layout while a game draws a move.
    if (hasMoved.current) area.current?.scrollTo({ top: 0 })
    hasMoved.current = false
  }, [newest])
  return (
    <ScrollArea
      ref={area}
      onScroll={() => (hasMoved.current = true)}
      className={cn('flex flex-col-reverse', className)}
      {...props}
    >
      <div className="mb-auto">{children}</div>
    </ScrollArea>
  )
}
