import { Popover as Base } from '@base-ui/react/popover'
import { createContext, use, useId, useRef, type ComponentProps, type ReactNode } from 'react'
import { useBackCloses } from '@/kit/back-closes'
import { cn } from '@/kit/cn'
import { floatingStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'

/** The trigger's id: it gives the panel its name. */
const TriggerIdContext = createContext<string | undefined>(undefined)

type PopoverProps = { open: boolean; onOpenChange: (open: boolean) => void; children?: ReactNode }

export function Popover({ open, onOpenChange, children }: PopoverProps) {
  useBackCloses(open, () => onOpenChange(false))
  return (
    <TriggerIdContext value={useId()}>
      <Base.Root modal open={open} onOpenChange={(next) => onOpenChange(next)}>
        {children}
      </Base.Root>
    </TriggerIdContext>
  )
}

export function PopoverTrigger(props: ComponentProps<typeof Base.Trigger>) {
  return <Base.Trigger id={use(TriggerIdContext)} {...props} />
}

type PopoverContentProps = ComponentProps<'div'> &
  Pick<ComponentProps<typeof Base.Positioner>, 'align'> &
  Pick<ComponentProps<typeof Base.Popup>, 'initialFocus'>

export function PopoverContent({ align = 'center', className, ...props }: PopoverContentProps) {
  const triggerId = use(TriggerIdContext)
  const popup = useRef<HTMLDivElement>(null)
  // What opened meanwhile keeps the focus: another list would close without it, and behind a dialog Escape and Tab do nothing.
  const takesFocusBack = () => {
    const focused = document.activeElement
    const isFree = focused === null || focused === document.body || popup.current?.contains(focused) === true
    return isFree && !document.getElementById(triggerId ?? '')?.closest('[aria-hidden=true]')
  }
  return (
    <Base.Portal>
      <Base.Positioner align={align} sideOffset={8} collisionPadding={8} className="z-50">
        <Base.Popup
          aria-labelledby={props['aria-label'] ? undefined : triggerId}
          ref={popup}
          finalFocus={takesFocusBack}
          className={cn(floatingStyle, 'w-72 p-4', className)}
          {...usePartLanguage()}
          {...props}
        />
      </Base.Positioner>
    </Base.Portal>
  )
}
