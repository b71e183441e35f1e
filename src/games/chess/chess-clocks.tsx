import { createContext, type ReactNode, use } from 'react'
import type { PieceColor } from '@/games/chess/board-squares'
import type { ChessView } from '@/games/chess/chess-view'
import { useLocalCountdown } from '@/games/chess/use-local-countdown'

/** Seconds left to each side. */
type ClockTimes = Readonly<Record<PieceColor, number>>

const ChessClocksContext = createContext<ClockTimes>({ w: 0, b: 0 })

interface ChessClocksProps {
  view: ChessView | null
  /** The side whose clock runs. */
  running: PieceColor | null
  children: ReactNode
}

/** Counts both clocks for everything inside; only what reads them is drawn with each tick. */
export function ChessClocks({ view, running, children }: ChessClocksProps) {
  const w = useLocalCountdown(view?.whiteTime ?? 0, running === 'w')
  const b = useLocalCountdown(view?.blackTime ?? 0, running === 'b')
  return <ChessClocksContext value={{ w, b }}>{children}</ChessClocksContext>
}

export function useChessClocks(): ClockTimes {
  return use(ChessClocksContext)
}
