import { useEffect, useState } from 'react'
import type { GameView } from '@/games/match/match-records'
import type { PlayScene } from '@/matches/table/play-scene'

/** How a match stood when its player was last there. */
interface Departure {
  matchId: string
  view: GameView
  /** A move was on its way: it may have arrived. */
  hasSent: boolean
}

/** It outlives the page, but not the window. */
let last: Departure | null = null

/** What was played for somebody who had lost the connection or left the page. `movesOf` finds it in two views of the match. */
export function usePlayedMeanwhile(
  { room: { challengeId: matchId, view, isInStep, unanswered }, isSpectator }: PlayScene,
  movesOf: (before: GameView, after: GameView) => readonly string[],
) {
  const hasSent = unanswered.length > 0
  const [departure, setDeparture] = useState(() => (last?.matchId === matchId ? last : null))
  const [moves, setMoves] = useState<readonly string[]>([])
  if (!isInStep && departure === null && view !== null) setDeparture({ matchId, view, hasSent })
  if (isInStep && departure !== null && view !== null) {
    const played = movesOf(departure.view, view)
    setMoves(played.length > Number(departure.hasSent) ? played : [])
    setDeparture(null)
  }
  useEffect(() => {
    if (isInStep && view !== null) last = { matchId, view, hasSent }
  }, [matchId, view, isInStep, hasSent])
  return { moves: isSpectator ? [] : moves, forget: () => setMoves([]) }
}
