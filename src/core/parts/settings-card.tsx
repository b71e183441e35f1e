import { type ReactNode, useId } from 'react'
import { Card, CardContent, CardDescription, CardHeader, CardTitle } from '@/kit/card'
import { cn } from '@/kit/cn'
import { type Icon, IconSlot } from '@/kit/icon-slot'
import { Skeleton } from '@/kit/skeleton'
import { Switch } from '@/kit/switch'

interface SettingsCardProps {
  icon: Icon
  title: ReactNode
  description: ReactNode
  children: ReactNode
}

/** One matter of the account with everything that can be changed about it. */
export function SettingsCard({ icon, title, description, children }: SettingsCardProps) {
  return (
    <Card>
      <CardHeader>
        <CardTitle className="flex items-center gap-2 [&_svg]:size-5 [&_svg]:shrink-0 [&_svg]:text-muted-foreground">
          <IconSlot icon={icon} />
          <span>{title}</span>
        </CardTitle>
        <CardDescription>{description}</CardDescription>
      </CardHeader>
      <CardContent className="flex flex-col gap-4">{children}</CardContent>
    </Card>
  )
}

type SettingsGroupProps = Partial<SettingsCardProps> & { title: ReactNode; framed?: boolean }

/** A matter within a card, below a line or in a frame. */
export function SettingsGroup({ icon, title, description, framed = false, children }: SettingsGroupProps) {
  return (
    <section className={cn('flex flex-col gap-3', framed ? 'rounded-md border p-3 sm:p-4' : 'border-t pt-4')}>
      <div className="flex flex-col gap-0.5">
        <h3 className="flex items-center gap-2 text-sm font-semibold [&_svg]:size-4 [&_svg]:shrink-0 [&_svg]:text-muted-foreground">
          {icon && <IconSlot icon={icon} />}
          <span>{title}</span>
        </h3>
        {description && <p className="text-sm text-muted-foreground">{description}</p>}
      </div>
      {children}
    </section>
  )
}

interface SwitchRowProps {
  label: ReactNode
  description?: ReactNode
  checked: boolean
  onChange: (checked: boolean) => void
  disabled?: boolean
  testId?: string
}

export function SwitchRow({ label, description, checked, onChange, disabled, testId }: SwitchRowProps) {
  const id = useId()
  return (
    <div className="flex items-center justify-between gap-4 py-1">
      <div className="flex min-w-0 flex-col gap-0.5">
        <label htmlFor={id} className="text-sm font-medium">
          {label}
        </label>
        {description && (
          <p id={`${id}-text`} className="text-xs text-muted-foreground">
            {description}
          </p>
        )}
      </div>
      <Switch
        id={id}
        aria-describedby={description ? `${id}-text` : undefined}
        checked={checked}
        onCheckedChange={onChange}
        disabled={disabled}
        data-testid={testId}
      />
    </div>
  )
}

/** Stands in a card while what it shows is read. */
export function CardSkeleton({ rows, className }: { rows: number; className?: string }) {
  return (
    <div className="flex flex-col gap-3" aria-hidden>
      {Array.from({ length: rows }, (_, row) => (
        <Skeleton key={row} className={cn('h-12 w-full', className)} />
      ))}
    </div>
  )
}
