import { useEffect, useState } from 'react'

/** Longer than it takes to stop a press that is on its way. */
const REACTION_TIME = 500
/** Longer than it takes to read another sum and to press on it. */
const READING_TIME = 1500

/** The newest of its values that has stood for that time. */
function useStanding(seen: string, time: number): string {
  const [standing, settle] = useState(seen)
  useEffect(() => {
    if (seen === standing) return
    const timer = setTimeout(() => settle(seen), time)
    return () => clearTimeout(timer)
  }, [seen, standing, time])
  return standing
}

/** True for a moment after something changed by itself: a press then was meant for what stood there before. */
export const useJustChanged = (seen: string): boolean => useStanding(seen, REACTION_TIME) !== seen

/**
 * For a list in which one press spends money: tells of each place whether its row has lately come into another one's.
 * What is added at the end takes nobody's.
 */
export function useJustMoved(ids: readonly string[]): (place: number) => boolean {
  const standing = useStanding(ids.join(' '), READING_TIME).split(' ')
  const first = ids.findIndex((id, place) => standing[place] && standing[place] !== id)
  return (place) => first >= 0 && place >= first
}
