import { useEffect } from 'react'

let running = 0

/** Whether the player sits at a table whose match isn't over: nothing may take them away from it. */
export const isMatchRunning = () => running > 0

/** For every screen on which matches are played. */
export function useRunningMatch(isRunning: boolean): void {
  useEffect(() => {
    if (!isRunning) return undefined
    running += 1
    return () => {
      running -= 1
    }
  }, [isRunning])
}
