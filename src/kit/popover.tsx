import { Popover as Base } from '@base-ui/react/popover'
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { floatingStyle } from '@/kit/overlay-style'

type PopoverProps = { open?: boolean; onOpenChange?: (open: boolean) => void; children?: ReactNode }

export function Popover({ open, onOpenChange, children }: PopoverProps) {
  return (
    <Base.Root open={open} onOpenChange={(next) => onOpenChange?.(next)}>
      {children}
    </Base.Root>
  )
}

export function PopoverTrigger(props: ComponentProps<typeof Base.Trigger>) {
  return <Base.Trigger {...props} />
}

type PopoverContentProps = ComponentProps<'div'> &
  Pick<ComponentProps<typeof Base.Positioner>, 'align' | 'side' | 'sideOffset'>

export function PopoverContent({ align = 'center', side, sideOffset = 8, className, ...props }: PopoverContentProps) {
  return (
    <Base.Portal>
      <Base.Positioner align={align} side={side} sideOffset={sideOffset} collisionPadding={8} className="z-50">
        <Base.Popup className={cn(floatingStyle, 'w-72 p-4', className)} {...props} />
      </Base.Positioner>
    </Base.Portal>
  )
}
