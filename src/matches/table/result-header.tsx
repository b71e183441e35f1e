import type { LucideIcon } from 'lucide-react'
import { type ReactNode, useEffect } from 'react'
import { cn } from '@/kit/cn'
import { DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'

/** Low on phones and narrow on wide screens, so that the last position stays in sight. */
export const resultStyle = [
  'max-w-sm max-sm:gap-3 max-sm:p-4 short:gap-2 short:p-3 sideways:max-w-72 sideways:gap-3 sideways:p-4',
  // As wide as the column beside the board.
  'lg:max-w-84',
].join(' ')

interface ResultHeaderProps {
  icon: LucideIcon
  /** The colours of the icon's place. */
  mark: string
  title: string
  children: ReactNode
}

/** How a match ended. Scrolls the page up to the board. */
export function ResultHeader({ icon: Icon, mark, title, children }: ResultHeaderProps) {
  // A player who reads the chat below is taken to the board. On a phone held sideways it isn't at the page's top.
  useEffect(() => {
    if (!matchMedia('(height <= 500px) and (width <= 960px)').matches) scrollTo({ top: 0 })
  }, [])
  return (
    <DialogHeader className="items-center gap-3 text-center max-sm:flex-row max-sm:text-start sideways:flex-row sideways:text-start">
      <span className={cn('flex size-11 shrink-0 items-center justify-center rounded-full sm:size-14 sideways:size-11', mark)}>
        <Icon className="size-6 sm:size-7" aria-hidden />
      </span>
      <div className="flex min-w-0 flex-col gap-1">
        <DialogTitle className="short:text-base">{title}</DialogTitle>
        {children}
      </div>
    </DialogHeader>
  )
}

export function ResultFooter({ className, children }: { className?: string; children: ReactNode }) {
  return <DialogFooter className={cn('*:flex-1', className)}>{children}</DialogFooter>
}
