import type { PieceColor } from '@/games/chess/board-squares'
import { CapturedMaterial } from '@/games/chess/captured-material'
import { formatClockShort } from '@/games/chess/chess-clock'
import type { ChessView } from '@/games/chess/chess-view'
import { cn } from '@/kit/cn'

interface ChessPlayerRowProps {
  color: PieceColor
  name: string
  captured: ChessView['captured']
  /** Seconds left. */
  time: number
  isOnMove: boolean
}

export function ChessPlayerRow({ color, name, captured, time, isOnMove }: ChessPlayerRowProps) {
  return (
    <div className="flex items-center gap-3">
      <span
        aria-hidden
        className={cn(
          'flex size-9 shrink-0 items-center justify-center rounded-full border text-lg [font-variant-emoji:text]',
          color === 'w' ? 'border-neutral-300 bg-white text-neutral-900' : 'border-neutral-700 bg-neutral-900 text-neutral-50',
        )}
      >
        {color === 'w' ? '♔' : '♚'}
      </span>
      <div className="flex h-10 min-w-0 flex-1 flex-col justify-center">
        <p className="truncate text-sm font-medium">{name}</p>
        <CapturedMaterial
          compact
          color={color}
          captured={captured[color]}
          opponentCaptured={captured[color === 'w' ? 'b' : 'w']}
        />
      </div>
      <span
        dir="ltr"
        className={cn(
          'tabular rounded-md px-3 py-1.5 font-mono text-base font-semibold transition-colors',
          isOnMove ? 'bg-primary text-primary-foreground' : 'bg-muted text-muted-foreground',
        )}
      >
        {formatClockShort(time)}
      </span>
    </div>
  )
}
