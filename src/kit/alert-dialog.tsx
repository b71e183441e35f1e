import { AlertDialog as Base } from '@base-ui/react/alert-dialog'
import type { ComponentProps, ReactNode } from 'react'
import { useBackCloses } from '@/kit/back-closes'
import { cn } from '@/kit/cn'
import { popupPart } from '@/kit/dialog'
import { backdropStyle, dialogCardStyle, dialogPlaceStyle, dialogPopupStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'

type AlertDialogProps = { open: boolean; onOpenChange: (open: boolean) => void; children?: ReactNode }

export function AlertDialog({ open, onOpenChange, children }: AlertDialogProps) {
  useBackCloses(open, () => onOpenChange(false))
  return (
    <Base.Root open={open} onOpenChange={(next) => onOpenChange(next)}>
      {children}
    </Base.Root>
  )
}

export function AlertDialogContent({ className, children, ...props }: ComponentProps<'div'>) {
  return (
    <Base.Portal>
      {/* Over another dialog too: without it a question looks like a part of what it is about. */}
      <Base.Backdrop forceRender className={backdropStyle} />
      <Base.Viewport className={dialogPlaceStyle}>
        <Base.Popup render={popupPart} className={dialogPopupStyle} {...usePartLanguage()} {...props}>
          <div className={cn(dialogCardStyle, 'max-w-md', className)}>{children}</div>
        </Base.Popup>
      </Base.Viewport>
    </Base.Portal>
  )
}
