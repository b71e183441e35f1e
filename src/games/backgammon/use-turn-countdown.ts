import { useEffect, useEffectEvent, useState } from 'react'

/** Counts the seconds of a turn down. It starts again when `turn` changes, compared entry by entry. */
export function useTurnCountdown(limit: number, turn: readonly unknown[], onTimeout: () => void): number {
  const [countdown, setCountdown] = useState({ limit, turn, secondsLeft: limit })
  const isSameTurn = limit === countdown.limit && turn.every((entry, index) => entry === countdown.turn[index])
  if (!isSameTurn) setCountdown({ limit, turn, secondsLeft: limit })
  const timeout = useEffectEvent(onTimeout)

  useEffect(() => {
    if (limit <= 0) return undefined
    let secondsLeft = limit
    const timer = setInterval(() => {
      secondsLeft -= 1
      setCountdown((before) => ({ ...before, secondsLeft }))
      if (secondsLeft > 0) return
      clearInterval(timer)
      timeout()
    }, 1000)
    return () => clearInterval(timer)
  }, [limit, countdown.turn])
  return countdown.secondsLeft
}
