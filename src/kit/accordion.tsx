import { Accordion as Base } from '@base-ui/react/accordion'
import { ChevronDown } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

export function Accordion(props: ComponentProps<typeof Base.Root>) {
  return <Base.Root className="flex flex-col" {...props} />
}

export function AccordionItem(props: ComponentProps<typeof Base.Item>) {
  return <Base.Item className="border-b last:border-b-0" {...props} />
}

export function AccordionTrigger({ children, ...props }: ComponentProps<typeof Base.Trigger>) {
  return (
    <Base.Header>
      <Base.Trigger
        className="group flex min-h-12 w-full items-center justify-between gap-4 rounded-md py-3 text-start text-sm font-medium transition-colors duration-150 hover:text-primary-text active:text-primary-text"
        {...props}
      >
        {children}
        <ChevronDown className="size-4 shrink-0 text-muted-foreground transition-[rotate] duration-200 group-data-panel-open:rotate-180" />
      </Base.Trigger>
    </Base.Header>
  )
}

export function AccordionContent({ className, children }: ComponentProps<'div'>) {
  return (
    <Base.Panel
      className="h-(--accordion-panel-height) overflow-hidden text-sm text-muted-foreground transition-[height] duration-200 data-ending-style:h-0 data-starting-style:h-0"
    >
      <div className={cn('pb-4', className)}>{children}</div>
    </Base.Panel>
  )
}
