import { Clock } from 'lucide-react'
import { formatClockShort } from '@/games/match/clock-text'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

/** When the time left becomes pressing. */
export const LAST_SECONDS = 15

export function CountdownBadge({ seconds }: { seconds: number }) {
  const isLate = seconds <= LAST_SECONDS
  return (
    <Badge role="timer" variant={isLate ? 'destructive' : 'warning'} className={cn('tabular bg-black/40', isLate && styles.pulse)}>
      <Clock aria-hidden />
      {formatClockShort(seconds)}
    </Badge>
  )
}
