/*
 * Draws one side's clock, with its name and time in the colours of its pieces. It keeps no state
 * and knows no limits: the caller works out the flags, and here they add up, from a ring on the
 * running clock to a warning ring when it is also low and a pulsing tint when it is also critical.
 */
import { Clock } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PieceColor } from '@/games/chess/board-squares'
import { formatChessClock } from '@/games/chess/chess-clock'
import { cn } from '@/kit/cn'

interface ChessClockFaceProps {
  /** Seconds. */
  time: number
  isActive: boolean
  /**
   * Colours the digits even while this clock waits; the ring needs isActive as well.
   */
  isLow: boolean
  /**
   * Also lets formatChessClock show tenths, so 9.46 seconds read 0:09.5 instead of 0:09.
   */
  isCritical: boolean
  color: PieceColor
}

/** The faces keep the colours of their pieces in both themes. */
const faces = { w: 'light bg-card text-foreground', b: 'dark bg-background text-foreground' } as const

export function ChessClockFace({ time, isActive, isLow, isCritical, color }: ChessClockFaceProps) {
  const { t } = useI18n()
  return (
    <div
      data-testid={`timer-${color}`}
      className={cn(
        'rounded-md ring-offset-2 ring-offset-card',
        isActive && 'ring-2 ring-primary',
        isActive && isLow && 'ring-destructive',
      )}
    >
      <div className={cn('relative flex h-14 items-center justify-between gap-3 rounded-md border px-4', faces[color])}>
        {isActive && isCritical && (
          <span aria-hidden className="absolute inset-0 animate-pulse rounded-[inherit] bg-destructive/20" />
        )}
        <span className="relative flex min-w-0 items-center gap-2 text-sm font-medium">
          <Clock aria-hidden className="size-4 shrink-0" />
          <span className="truncate">{t(color === 'w' ? 'chess.white' : 'chess.black')}</span>
        </span>
        <span
          role="timer"
          dir="ltr"
          className={cn('relative font-mono text-lg font-semibold', isLow && 'text-warning', isCritical && 'text-destructive-text')}
        >
          {formatChessClock(time, isCritical)}
        </span>
      </div>
    </div>
  )
}
