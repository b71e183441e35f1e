import { useEffect, useState } from 'react'

/** Longer than it takes to stop a press that is on its way. */
const REACTION_TIME = 500

/** True for a moment after something changed by itself: a press then was meant for what stood there before. */
export function useJustChanged(seen: string): boolean {
  const [settled, settle] = useState(seen)
  useEffect(() => {
    if (seen === settled) return
    const timer = setTimeout(() => settle(seen), REACTION_TIME)
    return () => clearTimeout(timer)
  }, [seen, settled])
  return seen !== settled
}
