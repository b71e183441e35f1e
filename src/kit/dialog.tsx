import { Dialog as Base } from '@base-ui/react/dialog'
import { useRef, type ComponentProps, type ReactNode } from 'react'
import { useBackCloses } from '@/kit/back-closes'
import { refusePress } from '@/kit/button'
import { CloseButton } from '@/kit/close-button'
import { cn } from '@/kit/cn'
import { isStrayPress } from '@/kit/is-stray-press'
import { backdropStyle, dialogCardStyle, dialogFooterStyle, dialogPlaceStyle, dialogPopupStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'
import { useLastPress } from '@/kit/second-press'

type DialogProps = {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** "deliberately": by its close control and "Back", not by Escape or a press beside it. */
  dismissible?: boolean | 'deliberately'
  children?: ReactNode
}

export function Dialog({ open, onOpenChange, dismissible = true, children }: DialogProps) {
  useBackCloses(open, () => dismissible && onOpenChange(false))
  function change(next: boolean, details: Base.Root.ChangeEventDetails) {
    const refused = isStrayPress(details) || (dismissible !== true && details.reason !== 'close-press')
    if (refused) details.cancel()
    else onOpenChange(next)
  }
  return (
    <Base.Root open={open} onOpenChange={change}>
      {children}
    </Base.Root>
  )
}

/**
 * A second Enter would confirm once more what is closing already. The browser takes the focus from it only with the next
 * frame, which comes late on a busy device.
 */
function PopupPart({ isOpen, ...part }: ComponentProps<'div'> & { isOpen: boolean }) {
  const rememberPress = useLastPress(isOpen)
  return <div {...part} inert={!isOpen} onClickCapture={isOpen ? rememberPress : refusePress} />
}
export const popupPart = (part: ComponentProps<'div'>, { open }: { open: boolean }) => <PopupPart {...part} isOpen={open} />

type DialogContentProps = ComponentProps<'div'> & {
  showClose?: boolean
  /** False over what is still looked at, such as a finished board. */
  dimsPage?: boolean
}

/** Leaves the page in sight: at the bottom of tablets, at the end of wide screens. */
const besidePage = 'sm:items-end lg:items-center lg:justify-end sideways:items-center sideways:justify-end sideways:p-3'

/** The first of these takes the focus when the dialog opens. */
const FIELDS = 'input:enabled, textarea:enabled, [role=group] > * > button[aria-pressed]:enabled'

export function DialogContent({ showClose = true, dimsPage = true, className, children, ...props }: DialogContentProps) {
  const popup = useRef<HTMLDivElement>(null)
  // Without a field the dialog itself: focusing the button under a long text would scroll past the text.
  const firstField = () => popup.current?.querySelector<HTMLElement>(FIELDS) ?? popup.current
  return (
    <Base.Portal>
      <Base.Backdrop className={cn(backdropStyle, !dimsPage && 'bg-transparent')} />
      <Base.Viewport className={cn(dialogPlaceStyle, !dimsPage && besidePage)}>
        <Base.Popup
          ref={popup}
          render={popupPart}
          initialFocus={(openedBy) => openedBy === 'touch' || firstField()}
          className={dialogPopupStyle}
          {...usePartLanguage()}
          {...props}
        >
          <div data-closable={showClose || undefined} className={cn(dialogCardStyle, className)}>
            {children}
          </div>
          {showClose && <CloseButton />}
        </Base.Popup>
      </Base.Viewport>
    </Base.Portal>
  )
}

export function DialogHeader({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn('flex flex-col gap-1 in-data-closable:pe-10', className)} {...props} />
}

export function DialogTitle({ className, ...props }: ComponentProps<'h2'>) {
  return <Base.Title className={cn('text-lg font-semibold text-balance', className)} {...props} />
}

export function DialogDescription({ className, ...props }: ComponentProps<'p'>) {
  return <Base.Description className={cn('text-sm text-muted-foreground', className)} {...props} />
}

export function DialogFooter({ className, ...props }: ComponentProps<'div'>) {
  return <div className={cn(dialogFooterStyle, className)} {...props} />
}
