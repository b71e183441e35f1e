import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps, SyntheticEvent } from 'react'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'

export const buttonVariants = cva(
  [
    'relative inline-flex shrink-0 items-center justify-center gap-2 rounded-md text-sm font-medium text-balance select-none',
    // Some languages need two lines for a label, and in large letters a sum needs one of its own.
    'max-w-full max-[20rem]:has-[>bdi]:flex-wrap',
    'not-disabled:not-aria-busy:rests transition-[background-color,color,border-color,filter,scale] duration-150 active:scale-[0.97] aria-busy:active:scale-none active:duration-0',
    'disabled:pointer-events-none disabled:opacity-50 not-aria-busy:aria-disabled:pointer-events-none aria-disabled:opacity-50',
    '[&_svg]:shrink-0 [&_svg:not([class*=size-])]:size-5',
    // A spinner takes the icon's place.
    'aria-busy:[&>svg:not(:first-child)]:hidden',
  ],
  {
    variants: {
      variant: {
        default: 'forced-colors:border bg-primary text-primary-foreground hover:brightness-92 active:brightness-85',
        secondary: 'forced-colors:border bg-muted text-foreground hover:bg-accent active:bg-accent',
        outline: 'border border-input bg-transparent text-foreground hover:bg-muted active:bg-accent',
        ghost: 'text-foreground hover:bg-muted active:bg-accent',
        destructive: '[--rest:1s] [--resting:pale] forced-colors:border bg-destructive text-destructive-foreground hover:brightness-92 active:brightness-85',
        link: 'text-primary-text underline-offset-4 hover:underline active:scale-100 active:opacity-70',
      },
      size: {
        default: 'min-h-11 px-4 py-1.5',
        sm: 'h-9 max-[20rem]:has-[>bdi]:h-auto max-[20rem]:has-[>bdi]:py-1 px-3 whitespace-nowrap after:absolute after:inset-x-0 after:-inset-y-1',
        lg: 'min-h-12 px-6 py-1.5 text-base',
        icon: 'size-11',
        'icon-sm': 'size-9 after:absolute after:-inset-1',
      },
    },
    defaultVariants: { variant: 'default', size: 'default' },
  },
)

type ButtonProps = ComponentProps<'button'> & VariantProps<typeof buttonVariants> & { loading?: boolean }

export function refusePress(event: SyntheticEvent) {
  event.preventDefault()
  event.stopPropagation()
}

/** While it loads it keeps the keyboard's focus, and a press does nothing. */
export function Button({
  variant,
  size,
  loading = false,
  disabled,
  type = 'button',
  onClick,
  className,
  children,
  ...props
}: ButtonProps) {
  return (
    <button
      type={type}
      disabled={disabled && !loading}
      aria-disabled={loading || undefined}
      aria-busy={loading || undefined}
      onClick={loading ? refusePress : onClick}
      className={cn(buttonVariants({ variant, size }), className)}
      {...props}
    >
      {loading && <Spinner />}
      {children}
    </button>
  )
}
