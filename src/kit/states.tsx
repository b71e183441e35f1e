import { TriangleAlert } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { IconSlot, type Icon } from '@/kit/icon-slot'
import { Spinner } from '@/kit/spinner'

const panelStyle = 'flex min-h-56 flex-col items-center justify-center gap-4 px-6 py-10 text-center'

type EmptyPanelProps = Omit<ComponentProps<'div'>, 'title'> & {
  icon: Icon
  title: ReactNode
  description?: ReactNode
  action?: { label: ReactNode; onClick: () => void }
}

export function EmptyPanel({ icon, title, description, action, className, ...props }: EmptyPanelProps) {
  return (
    <div className={cn(panelStyle, className)} {...props}>
      <PanelIcon icon={icon} className="bg-muted text-muted-foreground" />
      <PanelText title={title} text={description} />
      {action && <Button variant="outline" onClick={action.onClick}>{action.label}</Button>}
    </div>
  )
}

export function LoadingPanel({ label, className, ...props }: ComponentProps<'div'> & { label: ReactNode }) {
  return (
    <div role="status" className={cn(panelStyle, 'text-sm text-muted-foreground', className)} {...props}>
      <Spinner className="size-8 text-primary-text" />
      {label}
    </div>
  )
}

type FailedPanelProps = Omit<ComponentProps<'div'>, 'title'> & {
  title: ReactNode
  message?: ReactNode
  retryLabel?: ReactNode
  onRetry?: () => void
  icon?: Icon
}

export function FailedPanel({
  title,
  message,
  retryLabel,
  onRetry,
  icon = TriangleAlert,
  className,
  ...props
}: FailedPanelProps) {
  return (
    <div role="alert" className={cn(panelStyle, className)} {...props}>
      <PanelIcon icon={icon} className="bg-destructive/12 text-destructive-text" />
      <PanelText title={title} text={message} />
      {onRetry && (
        <Button variant="outline" onClick={onRetry}>
          {retryLabel}
        </Button>
      )}
    </div>
  )
}

function PanelIcon({ icon, className }: { icon: Icon; className: string }) {
  return (
    <span className={cn('flex size-14 items-center justify-center rounded-full [&_svg]:size-7', className)}>
      <IconSlot icon={icon} />
    </span>
  )
}

function PanelText({ title, text }: { title: ReactNode; text?: ReactNode }) {
  return (
    <div className="flex max-w-sm flex-col gap-1">
      <p className="text-base font-semibold">
        <bdi>{title}</bdi>
      </p>
      {text && (
        <p className="text-sm text-muted-foreground wrap-anywhere">
          <bdi>{text}</bdi>
        </p>
      )}
    </div>
  )
}
