import { Popover as Base } from '@base-ui/react/popover'
import { createContext, use, useId, type ComponentProps, type ReactNode } from 'react'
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
      <Base.Root open={open} onOpenChange={(next) => onOpenChange(next)}>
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
  return (
    <Base.Portal>
      <Base.Positioner align={align} sideOffset={8} collisionPadding={8} className="z-50">
        <Base.Popup
          aria-labelledby={props['aria-label'] ? undefined : triggerId}
          className={cn(floatingStyle, 'w-72 p-4', className)}
          {...usePartLanguage()}
          {...props}
        />
      </Base.Positioner>
    </Base.Portal>
  )
}
