import { useEffect, useState } from 'react'
import type { GameView } from '@/games/match/match-records'
import type { PlayScene } from '@/matches/table/play-scene'

/** The last position that a player saw before they left or lost the connection. */
interface Departure {
  matchId: string
  view: GameView
  /** A move of the player's own was on its way, and may have arrived. */
  hasSent: boolean
}

/** Kept while the player looks at other pages; a reload forgets it. */
let last: Departure | null = null

/** The moves that the server played for a player who was away. `movesOf` finds them between two views of the match. */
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
