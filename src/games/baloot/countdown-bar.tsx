import { useI18n } from '@/core/translation/i18n-provider'
import { LAST_SECONDS } from '@/games/baloot/use-turn-countdown'
import { formatClockShort } from '@/games/match/clock-text'
import { cn } from '@/kit/cn'
import { TurnBar } from '@/kit/turn-clock'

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
      <TurnBar share={share} state={share > 0.5 ? 'running' : share > 0.2 ? 'low' : 'last'} pulses={isLate} />
      <span
        className={cn('tabular block text-center text-xs leading-4', isLate ? 'font-semibold text-destructive-text' : 'text-muted-foreground')}
      >
        {seconds}s
      </span>
    </div>
  )
}
