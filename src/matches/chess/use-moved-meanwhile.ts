import { useState } from 'react'
import { readMoveHistory } from '@/games/chess/chess-view'
import type { PlayScene } from '@/matches/table/play-scene'

interface Absence {
  /** The last position before it. */
  clockedAt: number
  moveCount: number
  /** A move was on its way: it may have arrived. */
  hasSent: boolean
}

/** What was played for somebody whose connection was lost, in notation. */
export function useMovedMeanwhile({ room, myColor }: PlayScene) {
  const { connection, view, clockedAt } = room
  const [absence, setAbsence] = useState<Absence | null>(null)
  const [moves, setMoves] = useState<readonly string[]>([])
  const history = readMoveHistory(view?.moveHistory)
  const isAway = connection !== 'connected'
  if (isAway && absence === null && view !== null) {
    setAbsence({ clockedAt, moveCount: history.length, hasSent: room.unanswered.length > 0 })
  }
  if (!isAway && absence !== null && clockedAt > absence.clockedAt) {
    const own = history.slice(absence.moveCount).filter(({ player }) => player === (myColor === 'black' ? 'b' : 'w'))
    setMoves(own.slice(absence.hasSent ? 1 : 0).map(({ notation }) => notation))
    setAbsence(null)
  }
  return { moves, forget: () => setMoves([]) }
}
