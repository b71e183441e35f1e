import { Dialog as Base } from '@base-ui/react/dialog'
import type { ComponentProps, ReactNode } from 'react'
import { useBackCloses } from '@/kit/back-closes'
import { CloseButton } from '@/kit/close-button'
import { cn } from '@/kit/cn'
import { popupPart } from '@/kit/dialog'
import { isStrayPress } from '@/kit/is-stray-press'
import { backdropStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'

type SheetProps = { open: boolean; onOpenChange: (open: boolean) => void; children?: ReactNode }

export function Sheet({ open, onOpenChange, children }: SheetProps) {
  useBackCloses(open, () => onOpenChange(false))
  function change(next: boolean, details: Base.Root.ChangeEventDetails) {
    if (isStrayPress(details)) details.cancel()
    else onOpenChange(next)
  }
  return (
    <Base.Root open={open} onOpenChange={change}>
      {children}
    </Base.Root>
  )
}

const sideStyle = {
  left: 'inset-y-0 left-0 w-80 max-w-[85vw] border-r data-ending-style:-translate-x-full data-starting-style:-translate-x-full',
  right: 'inset-y-0 right-0 w-80 max-w-[85vw] border-l data-ending-style:translate-x-full data-starting-style:translate-x-full',
  bottom:
    'inset-x-0 bottom-0 mx-auto max-h-[85dvh] max-w-2xl rounded-t-lg border-t sm:border-x data-ending-style:translate-y-full data-starting-style:translate-y-full',
}

type SheetContentProps = ComponentProps<'div'> & {
  side: keyof typeof sideStyle
  /** 32 rem, for a record with its fields. */
  wide?: boolean
}

export function SheetContent({ side, wide = false, className, children, ...props }: SheetContentProps) {
  return (
    <Base.Portal>
      <Base.Backdrop className={backdropStyle} />
      <Base.Popup
        render={popupPart}
        className={cn(
          'opens fixed z-50 flex flex-col bg-popover text-popover-foreground shadow-xl shadow-black/30 outline-none transition-[translate] duration-250 ease-out',
          sideStyle[side],
          wide && 'w-lg max-w-full',
        )}
        {...usePartLanguage()}
        {...props}
      >
        <div
          className={cn(
            'rests flex min-h-0 flex-1 scrollbar-thin flex-col gap-4 overflow-y-auto overscroll-contain p-4 pb-[calc(env(safe-area-inset-bottom)+1rem)]',
            side !== 'bottom' && 'pt-[calc(env(safe-area-inset-top)+1rem)]',
            className,
          )}
        >
          {children}
        </div>
        <CloseButton className={side === 'bottom' ? undefined : 'top-[calc(env(safe-area-inset-top)+0.5rem)]'} />
      </Base.Popup>
    </Base.Portal>
  )
}

export function SheetHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('flex flex-col gap-1 pe-12', className)} {...props} />
}

export function SheetTitle({ className, ...props }: ComponentProps<'h2'>) {
  return <Base.Title className={cn('text-lg font-semibold', className)} {...props} />
}
