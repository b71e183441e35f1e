import { useLayoutEffect, useState } from 'react'
import { countedDown } from '@/games/chess/chess-clock'

const TICK_MILLISECONDS = 100

/** The clock value to show between the server's updates, in seconds. */
export function useLocalCountdown(serverTime: number, isRunning: boolean): number {
  const [shown, setShown] = useState(serverTime)
  const [lastServerTime, setLastServerTime] = useState(serverTime)
  if (serverTime !== lastServerTime) {
    setLastServerTime(serverTime)
    setShown(serverTime)
  }

  // A layout effect: the old timer has to end before its next tick overwrites the server's new time.
  useLayoutEffect(() => {
    if (!isRunning) return
    const startedAt = performance.now()
    const timer = setInterval(() => setShown(countedDown(shown, performance.now() - startedAt)), TICK_MILLISECONDS)
    return () => clearInterval(timer)
  }, [serverTime, isRunning])

  return shown
}
