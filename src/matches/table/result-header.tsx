import type { LucideIcon } from 'lucide-react'
import { type ReactNode, useEffect } from 'react'
import { cn } from '@/kit/cn'
import { DialogFooter, DialogHeader, DialogTitle } from '@/kit/dialog'

/** Low on phones and narrow on wide screens: the last position stays in sight above or beside it. */
export const resultStyle = [
  'max-w-sm max-sm:gap-3 max-sm:p-4 short:gap-2 short:p-3 sideways:max-w-72 sideways:gap-3 sideways:p-4',
  // As wide as the column beside the board, which it covers whole or not at all.
  'lg:max-w-84',
].join(' ')

interface ResultHeaderProps {
  icon: LucideIcon
  /** The colours of the icon's place. */
  mark: string
  title: string
  children: ReactNode
}

/** How a match ended. */
export function ResultHeader({ icon: Icon, mark, title, children }: ResultHeaderProps) {
  // Whoever reads the chat further down sees how it ended, too: every board stands at the page's top.
  // Held sideways, a phone has the table below its players, and stays where it was played on.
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

/** The ways on. */
export function ResultFooter({ className, children }: { className?: string; children: ReactNode }) {
  return <DialogFooter className={cn('*:flex-1', className)}>{children}</DialogFooter>
}
