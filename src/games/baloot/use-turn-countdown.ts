import { useEffect, useEffectEvent, useState } from 'react'
import { serverNow } from '@/core/api/server-now'
import { type BalootTable, tricksPlayed } from '@/games/baloot/baloot-table'
import { cardGameSounds } from '@/games/match/game-sounds'

export const LAST_SECONDS = 10

/** The seconds left to whoever is to act; null while nobody's time runs. Without a start it counts from now. */
export function useTurnCountdown(table: BalootTable, limit: number, startedAt: number | undefined): number | null {
  const [secondsLeft, setSecondsLeft] = useState(limit)
  const { phase, chooser, timedPlayer, isMyTurn, playerId } = table
  const onTime = phase === 'choosing' ? chooser : phase === 'playing' ? timedPlayer : undefined
  const isRunning = onTime !== undefined
  // Whoever takes a trick has the next turn too.
  const turn = [phase, chooser, timedPlayer, isMyTurn, tricksPlayed(table)].join()

  const warn = useEffectEvent(() => {
    if (isMyTurn || playerId === chooser) cardGameSounds.yourTurn()
  })
  useEffect(() => {
    if (!isRunning) return undefined
    const now = startedAt === undefined ? Date.now : serverNow
    const start = startedAt ?? now()
    let hasWarned = false
    const tick = () => {
      const left = Math.max(0, limit - Math.max(0, Math.floor((now() - start) / 1000)))
      setSecondsLeft(left)
      if (hasWarned || left < 1 || left > LAST_SECONDS) return
      hasWarned = true
      warn()
    }
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [isRunning, turn, limit, startedAt])
  return isRunning ? secondsLeft : null
}
