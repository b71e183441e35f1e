import { useI18n } from '@/core/translation/i18n-provider'
import { LAST_SECONDS } from '@/games/tarneeb/countdown-badge'
import { TurnBar } from '@/kit/turn-clock'

export function TimeBar({ seconds, limit }: { seconds: number; limit: number }) {
  const { localized } = useI18n()
  const isLate = seconds <= LAST_SECONDS
  const state = isLate ? 'last' : seconds <= Math.ceil(limit / 2) ? 'low' : 'running'
  return (
    <TurnBar
      share={seconds / limit}
      state={state}
      pulses={isLate}
      // Not a progress bar: some screen readers announce each of its steps.
      role="timer"
      aria-label={localized(`Time remaining: ${seconds} seconds`, `الوقت المتبقي: ${seconds} ثانية`)}
      className="absolute inset-x-0 top-0 z-30"
    />
  )
}
