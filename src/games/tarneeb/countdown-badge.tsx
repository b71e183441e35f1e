import { formatClockShort } from '@/games/match/clock-text'
import { TurnClock } from '@/kit/turn-clock'

/** When the time left becomes pressing. */
export const LAST_SECONDS = 15

export function CountdownBadge({ seconds, className }: { seconds: number; className?: string }) {
  const isLate = seconds <= LAST_SECONDS
  return (
    <TurnClock state={isLate ? 'last' : seconds <= 30 ? 'low' : 'running'} pulses={isLate} className={className}>
      {formatClockShort(seconds)}
    </TurnClock>
  )
}
