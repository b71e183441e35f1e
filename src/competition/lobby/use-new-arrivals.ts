import { useEffect, useRef, useState } from 'react'
import type { Challenge } from '@/challenges/challenge-records'
import { arrivals } from '@/competition/lobby/lobby-lists'

const MARKED_FOR = 3000
const none: readonly string[] = []

/** The ids of tables that have just opened, marked for a moment. */
export function useNewArrivals(available: readonly Challenge[] | undefined): readonly string[] {
  const [marked, mark] = useState(none)
  const known = useRef<readonly string[] | null>(null)

  useEffect(() => {
    if (available === undefined) return
    const ids = available.map(({ id }) => id)
    const fresh = arrivals(known.current, ids)
    known.current = ids
    if (fresh.length > 0) mark(fresh)
  }, [available])

  // Depends on the marks alone: a list that changes again must not start the time anew.
  useEffect(() => {
    if (marked.length === 0) return
    const timer = setTimeout(() => mark(none), MARKED_FOR)
    return () => clearTimeout(timer)
  }, [marked])
  return marked
}
