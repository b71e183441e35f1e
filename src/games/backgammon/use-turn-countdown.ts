import { useState } from 'react'
import { useSecondsLeft } from '@/games/match/use-seconds-left'

/** A new view of the same turn doesn't restart the count, unless it was at 0: what was played then hasn't arrived. */
export function useTurnCountdown(limit: number, turn: readonly unknown[], isMyTurn: boolean, onTimeout: () => void): number {
  const key = JSON.stringify([limit, ...turn])
  const [seen, setSeen] = useState({ key, turn, round: 0 })
  const secondsLeft = useSecondsLeft({
    turn: limit > 0 ? `${seen.round} ${key}` : null,
    isPlayedAtEnd: isMyTurn,
    limit,
    startedAt: undefined,
    onAlarm: onTimeout,
  })
  const isNewView = key !== seen.key || turn.some((entry, index) => entry !== seen.turn[index])
  if (isNewView) setSeen({ key, turn, round: key === seen.key && secondsLeft === 0 ? seen.round + 1 : seen.round })
  return secondsLeft
}
