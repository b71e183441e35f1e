import { type ComponentProps, useLayoutEffect, useRef } from 'react'
import { cn } from '@/kit/cn'
import { ScrollArea } from '@/kit/scroll-area'

type ScrollToEndProps = Omit<ComponentProps<typeof ScrollArea>, 'ref'> & {
  /** The list moves to its end whenever this value changes. */
  newest: unknown
}

/** A scrolling list that opens at its end; the reversed column keeps it there while fonts and pictures arrive. */
export function ScrollToEnd({ newest, className, children, ...props }: ScrollToEndProps) {
  const area = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    if (area.current) area.current.scrollTop = area.current.scrollHeight
  }, [newest])
  return (
    <ScrollArea ref={area} className={cn('flex flex-col-reverse', className)} {...props}>
      <div className="mb-auto">{children}</div>
    </ScrollArea>
  )
}
