import type { PieceColor } from '@/games/chess/board-squares'
import { CapturedMaterial } from '@/games/chess/captured-material'
import { formatChessClock, isCriticalTime, isLowTime } from '@/games/chess/chess-clock'
import { useChessClocks } from '@/games/chess/chess-clocks'
import type { ChessView } from '@/games/chess/chess-view'
import { PieceImage } from '@/games/chess/piece-image'
import { formatClockShort } from '@/games/match/clock-text'
import { cn } from '@/kit/cn'

interface ChessPlayerRowProps {
  color: PieceColor
  name: string
  captured: ChessView['captured']
  isOnMove: boolean
}

export function ChessPlayerRow({ color, name, captured, isOnMove }: ChessPlayerRowProps) {
  return (
    <div className="flex items-center gap-3">
      <span className="relative size-9 shrink-0 rounded-full bg-stone-400 p-1">
        <PieceImage piece={{ type: 'k', color }} />
        <span className="sr-only">{color === 'w' ? '♔' : '♚'}</span>
      </span>
      <div className="flex h-9 min-w-0 flex-1 flex-col items-start justify-center">
        <p className="max-w-full truncate text-sm leading-5 font-medium">{name}</p>
        <CapturedMaterial
          compact
          color={color}
          captured={captured[color]}
          opponentCaptured={captured[color === 'w' ? 'b' : 'w']}
        />
      </div>
      <PlayerClock color={color} isOnMove={isOnMove} />
    </div>
  )
}

/** The only clock on a narrow screen, which then also counts the last seconds in tenths. */
function PlayerClock({ color, isOnMove }: { color: PieceColor; isOnMove: boolean }) {
  const time = useChessClocks()[color]
  return (
    <span
      dir="ltr"
      className={cn(
        'tabular rounded-md px-3 py-1.5 font-mono text-base font-semibold',
        isOnMove ? 'bg-primary text-primary-foreground' : 'bg-muted text-muted-foreground',
        isOnMove && isLowTime(time) && 'bg-destructive text-destructive-foreground',
      )}
    >
      <span className="max-lg:hidden">{formatClockShort(time)}</span>
      <span className="lg:hidden">{formatChessClock(time, isCriticalTime(time))}</span>
    </span>
  )
}
