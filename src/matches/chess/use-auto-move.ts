import { useEffect, useEffectEvent, useRef } from 'react'
import type { CandidateMove } from '@/matches/chess/server-moves'

/** Moves for the player when a turn's time has run out; `candidates` is null until then. A new list of moves is tried again. */
export function useAutoMove(
  turn: string,
  candidates: readonly CandidateMove[] | null,
  move: (candidates: readonly CandidateMove[]) => void,
) {
  const key = candidates && candidates.map(({ from, to, promotion = '' }) => from + to + promotion).join('|')
  const lastKey = useRef<string | null>(null)
  const act = useEffectEvent(() => candidates && move(candidates))

  useEffect(() => {
    lastKey.current = null
  }, [turn])
  useEffect(() => {
    if (key === null || key === lastKey.current) return
    lastKey.current = key
    act()
  }, [key, turn])
}
