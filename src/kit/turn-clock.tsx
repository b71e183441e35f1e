import { Timer } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/cn'

/** Somebody else's time, one's own, little of it, its last seconds. */
type ClockState = 'waiting' | 'running' | 'low' | 'last'

const looks: Record<ClockState, { text: string; bar: string }> = {
  waiting: { text: 'text-muted-foreground', bar: 'bg-muted-foreground' },
  running: { text: 'border-primary/50 text-primary-text', bar: 'bg-success' },
  low: { text: 'border-warning/50 text-warning', bar: 'bg-warning' },
  last: { text: 'border-destructive text-destructive-text', bar: 'bg-destructive' },
}

type TurnClockProps = ComponentProps<'span'> & { state: ClockState; pulses?: boolean }

/** The time left to a turn, readable on a page as on a table. */
export function TurnClock({ state, pulses = false, className, children, ...props }: TurnClockProps) {
  return (
    <span
      role="timer"
      dir="ltr"
      className={cn(
        'tabular inline-flex h-8 shrink-0 items-center justify-center gap-1.5 rounded-full border bg-card px-2.5 text-sm font-semibold transition-colors duration-200',
        looks[state].text,
        pulses && 'animate-beat',
        className,
      )}
      {...props}
    >
      <Timer className="size-4 shrink-0" aria-hidden />
      {children}
    </span>
  )
}

type TurnBarProps = ComponentProps<'div'> & { state: ClockState; pulses?: boolean; /** From 1 down to 0. */ share: number }

/** The same time as a line along a table's edge. */
export function TurnBar({ state, pulses = false, share, className, ...props }: TurnBarProps) {
  return (
    <div className={cn('h-1 overflow-hidden bg-black/30', className)} {...props}>
      <div
        className={cn('h-full origin-left transition-transform duration-200', looks[state].bar, pulses && 'animate-pulse')}
        style={{ transform: `scaleX(${share})` }}
      />
    </div>
  )
}
