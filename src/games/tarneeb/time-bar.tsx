import { useI18n } from '@/core/translation/i18n-provider'
import { LAST_SECONDS } from '@/games/tarneeb/countdown-badge'
import { cn } from '@/kit/cn'

export function TimeBar({ seconds, limit }: { seconds: number; limit: number }) {
  const { localized } = useI18n()
  const isLate = seconds <= LAST_SECONDS
  const color = isLate ? 'animate-pulse bg-destructive' : seconds <= Math.ceil(limit / 2) ? 'bg-warning' : 'bg-success'
  return (
    <div
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={limit}
      aria-valuenow={seconds}
      aria-label={localized(`Time remaining: ${seconds} seconds`, `الوقت المتبقي: ${seconds} ثانية`)}
      className="absolute inset-x-0 top-0 z-30 h-1 overflow-hidden bg-black/30"
    >
      <div
        className={cn('h-full origin-left transition-transform duration-200', color)}
        style={{ transform: `scaleX(${seconds / limit})` }}
      />
    </div>
  )
}
