import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

const badgeVariants = cva(
  'inline-flex h-6 shrink-0 items-center gap-1 rounded-full px-2.5 text-xs font-medium whitespace-nowrap [&_svg]:size-3.5 [&_svg]:shrink-0',
  {
    variants: {
      variant: {
        default: 'bg-primary/12 text-primary-text',
        secondary: 'bg-muted text-foreground',
        outline: 'border border-input text-foreground',
        success: 'bg-success/12 text-success',
        info: 'bg-info/12 text-info',
        warning: 'bg-warning/12 text-warning',
        destructive: 'bg-destructive/12 text-destructive-text',
        coin: 'bg-coin/12 text-coin',
      },
    },
    defaultVariants: { variant: 'default' },
  },
)

export function Badge({ variant, className, ...props }: ComponentProps<'span'> & VariantProps<typeof badgeVariants>) {
  return <span className={cn(badgeVariants({ variant }), className)} {...props} />
}

type CountBadgeProps = ComponentProps<'span'> & { count: number; most?: number }

/** A count above `most` shows as that number and a plus: "99+". */
export function CountBadge({ count, most = 99, className, ...props }: CountBadgeProps) {
  if (!(count > 0)) return null
  return (
    <span
      className={cn(
        'tabular inline-flex h-5 min-w-5 shrink-0 items-center justify-center rounded-full bg-destructive px-1.5 text-xs font-semibold text-destructive-foreground',
        className,
      )}
      {...props}
    >
      {/* Not the badge itself: it stands at the end of what it counts in either direction. */}
      <span dir="ltr">{count > most ? `${most}+` : count}</span>
    </span>
  )
}
