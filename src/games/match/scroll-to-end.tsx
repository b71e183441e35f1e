import { type ComponentProps, useEffect, useRef } from 'react'
import { cn } from '@/kit/cn'
import { ScrollArea } from '@/kit/scroll-area'

type ScrollToEndProps = Omit<ComponentProps<typeof ScrollArea>, 'ref'> & {
  /** The list moves to its end whenever this value changes. */
  newest: unknown
}

/** A scrolling list that opens at its end; the reversed column keeps it there while fonts and pictures arrive. */
export function ScrollToEnd({ newest, className, children, ...props }: ScrollToEndProps) {
  const area = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // Asked for any sooner, it would make the browser lay out the page twice.
    const frame = requestAnimationFrame(() => area.current?.scrollTo({ top: 0 }))
    return () => cancelAnimationFrame(frame)
  }, [newest])
  return (
    <ScrollArea ref={area} className={cn('flex flex-col-reverse', className)} {...props}>
      <div className="mb-auto">{children}</div>
    </ScrollArea>
  )
}
