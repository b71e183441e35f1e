/*
 * Stacks the two clocks, the opponent's above the player's own, and sounds a warning when the
 * player's own time runs low. The times arrive already counted down, so each new value both
 * redraws the faces and gives the warning its next reading.
 */
import { useEffect, useRef } from 'react'
import type { PieceColor } from '@/games/chess/board-squares'
import { isCriticalTime, isLowTime, stepLowTimeWarning } from '@/games/chess/chess-clock'
import { ChessClockFace } from '@/games/chess/chess-clock-face'
import { chessSounds } from '@/games/chess/chess-sounds'
import { Card } from '@/kit/card'

export interface ChessClockPanelProps {
  /** Locally counted seconds. */
  whiteTime: number
  blackTime: number
  currentTurn: PieceColor
  isGameActive: boolean
  playerColor: PieceColor
}

export function ChessClockPanel(props: ChessClockPanelProps) {
  const { whiteTime, blackTime, currentTurn, isGameActive, playerColor } = props
  const times = { w: whiteTime, b: blackTime }
  useLowTimeWarning(times[playerColor], isGameActive)

  const clock = (color: PieceColor) => (
    <ChessClockFace
      time={times[color]}
      isActive={isGameActive && currentTurn === color}
      isLow={isLowTime(times[color])}
      isCritical={isCriticalTime(times[color])}
      color={color}
    />
  )
  return (
    <Card className="justify-between gap-4 p-3 sm:p-3 lg:gap-8">
      {clock(playerColor === 'w' ? 'b' : 'w')}
      {clock(playerColor)}
    </Card>
  )
}

/**
 * The ref carries isSpent from one reading to the next without causing a render of its own.
 * Readings of 31, 30 and 29 sound once, at 30, and a rise above 30 arms the warning again.
 */
function useLowTimeWarning(seconds: number, isGameActive: boolean) {
  const isSpent = useRef(false)
  useEffect(() => {
    const warning = stepLowTimeWarning(isSpent.current, seconds, isGameActive)
    isSpent.current = warning.isSpent
    if (warning.sounds) chessSounds.lowTime()
  }, [seconds, isGameActive])
}
