import { Clock } from 'lucide-react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PieceColor } from '@/games/chess/board-squares'
import { formatChessClock } from '@/games/chess/chess-clock'
import { cn } from '@/kit/cn'

interface ChessClockFaceProps {
  /** Seconds. */
  time: number
  isActive: boolean
  isLow: boolean
  isCritical: boolean
  color: PieceColor
}

/** The faces keep the colours of their pieces in both themes. */
const faces = {
  w: { face: 'border-neutral-300 bg-white text-neutral-900', low: 'text-amber-700', critical: 'text-red-700' },
  b: { face: 'border-neutral-700 bg-neutral-900 text-neutral-50', low: 'text-amber-400', critical: 'text-red-400' },
} as const

export function ChessClockFace({ time, isActive, isLow, isCritical, color }: ChessClockFaceProps) {
  const { t } = useI18n()
  const { face, low, critical } = faces[color]
  return (
    <div
      data-testid={`timer-${color}`}
      className={cn(
        'relative flex h-14 items-center justify-between gap-3 rounded-md border px-4 ring-offset-2 ring-offset-card',
        face,
        isActive && 'ring-2 ring-primary',
        isActive && isLow && 'ring-destructive',
      )}
    >
      {isActive && isCritical && (
        <span aria-hidden className="absolute inset-0 animate-pulse rounded-[inherit] bg-red-500/20" />
      )}
      <span className="relative flex min-w-0 items-center gap-2 text-sm font-medium">
        <Clock aria-hidden className="size-4 shrink-0" />
        <span className="truncate">{t(color === 'w' ? 'chess.white' : 'chess.black')}</span>
      </span>
      <span
        role="timer"
        dir="ltr"
        className={cn('tabular relative font-mono text-lg font-semibold', isLow && low, isCritical && critical)}
      >
        {formatChessClock(time, isCritical)}
      </span>
    </div>
  )
}
