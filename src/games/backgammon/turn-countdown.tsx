import { cn } from '@/kit/cn'

const LAST_SECONDS = 10

export function TurnCountdown({ seconds, isMyTurn }: { seconds: number; isMyTurn: boolean }) {
  return (
    <span
      role="timer"
      className={cn(
        'tabular inline-flex h-8 min-w-12 items-center justify-center justify-self-end rounded-full px-2',
        'text-sm font-semibold transition-colors duration-200 [grid-area:time]',
        seconds <= LAST_SECONDS
          ? 'bg-destructive/12 text-destructive-text'
          : isMyTurn
            ? 'bg-primary/12 text-primary-text'
            : 'bg-muted text-muted-foreground',
      )}
    >
      {seconds}s
    </span>
  )
}
