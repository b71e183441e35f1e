/*
 * Draws one player's row at the board: a king in the side's colour, the name, the captured
 * material and the clock. The clock reads the ChessClocks context by itself, so a tick redraws it
 * without the rest of the row. Outside that provider it would show the context's default of zero.
 */
import type { PieceColor } from '@/games/chess/board-squares'
import { CapturedMaterial } from '@/games/chess/captured-material'
import { formatChessClock, isCriticalTime, isLowTime } from '@/games/chess/chess-clock'
import { useChessClocks } from '@/games/chess/chess-clocks'
import type { ChessView } from '@/games/chess/chess-view'
import { PieceImage } from '@/games/chess/piece-image'
import { PIECE_SYMBOLS } from '@/games/chess/piece-names'
import { formatClockShort } from '@/games/match/clock-text'
import { TurnClock } from '@/kit/turn-clock'

interface ChessPlayerRowProps {
  color: PieceColor
  name: string
  /**
   * Holds both sides' pieces, because CapturedMaterial is given the opponent's as well.
   */
  captured: ChessView['captured']
  isOnMove: boolean
}

export function ChessPlayerRow({ color, name, captured, isOnMove }: ChessPlayerRowProps) {
  return (
    <div className="flex items-center gap-3">
      <span className="relative size-9 shrink-0 rounded-full bg-stone-400 p-1">
        <PieceImage piece={{ type: 'k', color }} />
        <span className="sr-only">{PIECE_SYMBOLS[color].k}</span>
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
  // Both readings are rendered and the screen width shows one of them: at 9.46 seconds the wide
  // one reads 0:09 and the narrow one 0:09.5. Waiting comes before low time, so a clock with 5
  // seconds left is marked as last only while its side is on move.
  const time = useChessClocks()[color]
  return (
    <TurnClock state={!isOnMove ? 'waiting' : isLowTime(time) ? 'last' : 'running'} className="h-9 px-3 text-base">
      <span className="max-lg:hidden">{formatClockShort(time)}</span>
      <span className="lg:hidden">{formatChessClock(time, isCriticalTime(time))}</span>
    </TurnClock>
  )
}
