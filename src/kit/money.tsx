import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/cn'
import { toneStyle, type Tone } from '@/kit/tone-style'

/** A sum, as the money functions wrote it: in one line, with digits of one width, kept in order in every language. */
export function Money({ tone, className, ...props }: ComponentProps<'bdi'> & { tone?: Tone }) {
  return <bdi className={cn('tabular whitespace-nowrap', tone && toneStyle[tone], className)} {...props} />
}

type AmountHeadlineProps = ComponentProps<'div'> & {
  label: ReactNode
  amount: ReactNode
  /** In the middle of a panel of its own, as money confirmations show what one gets or pays. */
  framed?: boolean
}

/** The one sum that a page or a dialog is about. */
export function AmountHeadline({ label, amount, framed = false, className, ...props }: AmountHeadlineProps) {
  return (
    <div
      className={cn('flex min-w-0 flex-col gap-1', framed && 'items-center rounded-lg bg-muted px-4 py-5 text-center', className)}
      {...props}
    >
      <span className="text-sm text-muted-foreground">{label}</span>
      {/* In large letters it grows less: a sum never breaks. */}
      <Money
        className={cn('max-w-full self-start text-[clamp(1rem,8vw,1.5rem)] leading-tight font-semibold', framed && 'self-center')}
      >
        {amount}
      </Money>
    </div>
  )
}
