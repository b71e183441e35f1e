import { useEffect, useState } from 'react'
import { serverNow } from '@/core/api/server-now'

interface TurnTime {
  /** Seconds. */
  limit: number
  /** When the turn began, by the server's clock. */
  startedAt: number | undefined
  isRunning: boolean
}

/** The seconds left of a turn; the whole limit while its time doesn't run. */
export function useSecondsLeft({ limit, startedAt, isRunning }: TurnTime): number {
  const [now, setNow] = useState(serverNow)
  const runs = isRunning && startedAt !== undefined && Number.isFinite(startedAt)
  useEffect(() => {
    if (!runs) return undefined
    const tick = () => setNow(serverNow())
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [runs, startedAt])
  const passed = runs ? Math.max(0, Math.floor((now - startedAt) / 1000)) : 0
  return Math.max(0, limit - passed)
}
