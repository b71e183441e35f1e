import { CircleCheck, Info, OctagonAlert, TriangleAlert } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { IconSlot, type Icon } from '@/kit/icon-slot'

const looks = {
  info: { icon: Info, panel: 'border-info/25 bg-info/10', mark: 'text-info' },
  success: { icon: CircleCheck, panel: 'border-success/25 bg-success/10', mark: 'text-success' },
  warning: { icon: TriangleAlert, panel: 'border-warning/25 bg-warning/10', mark: 'text-warning' },
  destructive: { icon: OctagonAlert, panel: 'border-destructive/25 bg-destructive/10', mark: 'text-destructive-text' },
}

type NoticeProps = Omit<ComponentProps<'div'>, 'title'> & {
  tone?: keyof typeof looks
  icon?: Icon
  title?: ReactNode
  /** Buttons beneath the text. */
  actions?: ReactNode
}

/** What one has to know before going on. */
export function Notice({ tone = 'info', icon, title, actions, className, children, ...props }: NoticeProps) {
  const look = looks[tone]
  return (
    <div className={cn('flex gap-3 rounded-lg border px-4 py-3 text-sm', look.panel, className)} {...props}>
      <span className={cn('flex h-5 shrink-0 items-center [&_svg]:size-5', look.mark)} aria-hidden>
        <IconSlot icon={icon ?? look.icon} />
      </span>
      <div className="flex min-w-0 flex-1 flex-col gap-1 wrap-anywhere">
        {title && <p className="font-medium">{title}</p>}
        {children && <div>{children}</div>}
        {actions && <div className="mt-2 flex flex-wrap gap-2">{actions}</div>}
      </div>
    </div>
  )
}
