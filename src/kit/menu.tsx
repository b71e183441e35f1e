import { Menu as Base } from '@base-ui/react/menu'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'
import { floatingStyle } from '@/kit/overlay-style'
import { usePartLanguage } from '@/kit/part-language'

export const Menu = Base.Root
export const MenuTrigger = Base.Trigger

type MenuContentProps = ComponentProps<'div'> & Pick<ComponentProps<typeof Base.Positioner>, 'align' | 'side'>

export function MenuContent({ align = 'end', side, className, ...props }: MenuContentProps) {
  return (
    <Base.Portal>
      <Base.Positioner align={align} side={side} sideOffset={4} collisionPadding={8} className="z-50 outline-none">
        <Base.Popup className={cn(floatingStyle, 'min-w-48 p-1', className)} {...usePartLanguage()} {...props} />
      </Base.Positioner>
    </Base.Portal>
  )
}

type MenuItemProps = Omit<ComponentProps<typeof Base.Item>, 'className' | 'onSelect'> & {
  className?: string
  onSelect?: () => void
  destructive?: boolean
}

export function MenuItem({ onSelect, destructive, className, ...props }: MenuItemProps) {
  return (
    <Base.Item
      onClick={onSelect}
      className={cn(
        'flex min-h-11 items-center gap-3 rounded-md px-3 py-2 text-sm outline-none select-none data-disabled:opacity-50 data-highlighted:bg-accent not-data-disabled:cursor-pointer',
        '[&_svg]:size-4 [&_svg]:shrink-0',
        destructive ? 'text-destructive-text' : '[&_svg]:text-muted-foreground',
        className,
      )}
      {...props}
    />
  )
}

export function MenuLabel({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div role="presentation" className={cn('px-3 py-2 text-xs font-medium text-muted-foreground', className)} {...props} />
  )
}

export function MenuSeparator({ className, ...props }: ComponentProps<'div'>) {
  return <Base.Separator className={cn('-mx-1 my-1 h-px bg-border', className)} {...props} />
}
