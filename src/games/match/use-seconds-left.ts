import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { serverNow } from '@/core/api/server-now'

/** Seconds that whoever comes back to a turn has at least: the position may be another one. */
const LEFT_AFTER_BREAK = 3

interface TurnTime {
  /** Changes whenever the time starts anew; null while nobody's time runs. */
  turn: string | null
  /** Seconds. */
  limit: number
  /** When the turn began, by the server's clock; without a valid one it begins when it is first seen. */
  startedAt: number | undefined
  /** Called once in a turn, when no more than `alarmAt` seconds are left. */
  onAlarm?: (secondsLeft: number) => void
  alarmAt?: number
}

/** The seconds left of a turn; the whole limit while no time runs. */
export function useSecondsLeft({ turn, limit, startedAt, onAlarm, alarmAt = 0 }: TurnTime): number {
  const [passed, setPassed] = useState({ turn, seconds: 0 })
  const seen = useRef<{ turn: string; at: number }>(null)
  const alarm = useEffectEvent((secondsLeft: number) => onAlarm?.(secondsLeft))

  useEffect(() => {
    if (turn === null) return undefined
    const isStartKnown = startedAt !== undefined && Number.isFinite(startedAt)
    const now = isStartKnown ? serverNow : Date.now
    const begin = () => {
      const at = seen.current?.turn === turn ? Math.max(seen.current.at, now() - (limit - LEFT_AFTER_BREAK) * 1000) : now()
      seen.current = { turn, at }
      return at
    }
    const start = isStartKnown ? startedAt : begin()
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
    return () => {
      clearInterval(timer)
      // Nothing may act on a time from before a break.
      setPassed({ turn: null, seconds: 0 })
    }
  }, [turn, limit, startedAt, alarmAt])
  return passed.turn === turn ? Math.max(0, limit - passed.seconds) : limit
}
