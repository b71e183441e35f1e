import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { serverNow } from '@/core/api/server-now'

/** A player who comes back in the last second of their turn has at least this many before the table plays for them. */
const LEFT_AFTER_BREAK = 3
/** Milliseconds without a tick, after which the page has stood still. */
const AWAY_AFTER = 3000

interface TurnTime {
  /** Changes whenever the time starts anew; null while nobody's time runs. */
  turn: string | null
  /** At the end of this turn the table plays for the viewer. */
  isPlayedAtEnd?: boolean
  /** Seconds. */
  limit: number
  /** When the turn began, by the server's clock; without a valid one it begins when it is first seen. */
  startedAt: number | undefined
  /** Called once in a turn, when no more than `alarmAt` seconds are left. */
  onAlarm?: (secondsLeft: number) => void
  alarmAt?: number
}

/** The seconds left of a turn; the whole limit while no time runs. */
export function useSecondsLeft({ turn, isPlayedAtEnd = false, limit, startedAt, onAlarm, alarmAt = 0 }: TurnTime): number {
  const count = turn && `${turn} ${isPlayedAtEnd}`
  const [passed, setPassed] = useState({ count, seconds: 0 })
  const seen = useRef<{ turn: string; at: number }>(null)
  const alarm = useEffectEvent((secondsLeft: number) => onAlarm?.(secondsLeft))

  useEffect(() => {
    if (turn === null) return undefined
    const isStartKnown = startedAt !== undefined && Number.isFinite(startedAt)
    const now = isStartKnown ? serverNow : Date.now
    if (seen.current?.turn !== turn) seen.current = { turn, at: now() }
    const begun = isStartKnown ? startedAt : seen.current.at
    const afterBreak = () => (isPlayedAtEnd ? Math.max(begun, now() - (limit - LEFT_AFTER_BREAK) * 1000) : begun)
    let start = afterBreak()
    let tickedAt = Date.now()
    let hasAlarmed = false
    const tick = () => {
      // A locked phone stops the page, and its first tick comes before the player sees the table. Behind another tab ticks are
      // that slow as well: once is enough.
      if (start === begun && Date.now() - tickedAt > AWAY_AFTER) start = afterBreak()
      tickedAt = Date.now()
      const seconds = Math.max(0, Math.floor((now() - start) / 1000))
      setPassed({ count, seconds })
      if (hasAlarmed || limit - seconds > alarmAt) return
      hasAlarmed = true
      alarm(Math.max(0, limit - seconds))
    }
    tick()
    const timer = setInterval(tick, 1000)
    return () => {
      clearInterval(timer)
      // A table that comes back into sight must not act on the old count.
      setPassed({ count: null, seconds: 0 })
    }
  }, [turn, count, isPlayedAtEnd, limit, startedAt, alarmAt])
  return passed.count === count ? Math.max(0, limit - passed.seconds) : limit
}
