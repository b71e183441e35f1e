import { formatClockShort } from '@/games/match/clock-text'
import { TurnClock } from '@/kit/turn-clock'

/** When the time left becomes pressing. */
export const LAST_SECONDS = 15

export function CountdownBadge({ seconds }: { seconds: number }) {
  const isLate = seconds <= LAST_SECONDS
  return (
    <TurnClock state={isLate ? 'last' : 'low'} pulses={isLate}>
      {formatClockShort(seconds)}
    </TurnClock>
  )
}
