import { useEffect, useEffectEvent, useState } from 'react'
import { serverNow } from '@/core/api/server-now'

interface TurnTime {
  /** Changes whenever the time starts anew; null while nobody's time runs. */
  turn: string | null
  /** Seconds. */
  limit: number
  /** When the turn began, by the server's clock; without a valid one the time runs from now on. */
  startedAt: number | undefined
  /** Called once in a turn, when no more than `alarmAt` seconds are left. */
  onAlarm?: (secondsLeft: number) => void
  alarmAt?: number
}

/** The seconds left of a turn; the whole limit while no time runs. */
export function useSecondsLeft({ turn, limit, startedAt, onAlarm, alarmAt = 0 }: TurnTime): number {
  const [passed, setPassed] = useState({ turn, seconds: 0 })
  const alarm = useEffectEvent((secondsLeft: number) => onAlarm?.(secondsLeft))

  useEffect(() => {
    if (turn === null) return undefined
    const isStartKnown = startedAt !== undefined && Number.isFinite(startedAt)
    const now = isStartKnown ? serverNow : Date.now
    const start = isStartKnown ? startedAt : now()
    let hasAlarmed = false
    const tick = () => {
      const seconds = Math.max(0, Math.floor((now() - start) / 1000))
      setPassed({ turn, seconds })
      if (hasAlarmed || limit - seconds > alarmAt) return
      hasAlarmed = true
      alarm(Math.max(0, limit - seconds))
    }
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [turn, limit, startedAt, alarmAt])
  return passed.turn === turn ? Math.max(0, limit - passed.seconds) : limit
}
