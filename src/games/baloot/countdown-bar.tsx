import { useI18n } from '@/core/translation/i18n-provider'
import { LAST_SECONDS } from '@/games/baloot/use-turn-countdown'
import { formatClockShort } from '@/games/match/clock-text'
import { cn } from '@/kit/cn'

export function CountdownBar({ seconds, limit }: { seconds: number; limit: number }) {
  const { t } = useI18n()
  const share = seconds / limit
  const isLate = seconds <= LAST_SECONDS
  return (
    <div
      role="timer"
      aria-label={`${t('baloot.timeRemaining')}: ${formatClockShort(seconds)}`}
      className="absolute inset-x-0 top-0 z-10"
    >
      <div className="h-1 overflow-hidden bg-black/30">
        <div
          className={cn(
            'h-full origin-left transition-transform duration-200',
            share > 0.5 ? 'bg-success' : share > 0.2 ? 'bg-warning' : 'bg-destructive',
            isLate && 'animate-pulse',
          )}
          style={{ transform: `scaleX(${share})` }}
        />
      </div>
      <span
        className={cn('tabular block text-center text-xs leading-4', isLate ? 'font-semibold text-destructive-text' : 'text-muted-foreground')}
      >
        {seconds}s
      </span>
    </div>
  )
}
