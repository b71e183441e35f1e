import { useState } from 'react'
import { useSecondsLeft } from '@/games/match/use-seconds-left'

/**
 * Counts the seconds of a turn down. A new view of the same turn lets them go on; after their end it starts them again,
 * since nobody answered what was played then.
 */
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
