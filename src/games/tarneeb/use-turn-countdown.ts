import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { serverNow } from '@/core/api/server-now'
import { cardKey } from '@/games/cards/cards'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'

/** Tells one turn from every other; a player may have two in a row. */
export function turnKey({ turnPlayer, phase, trumpSuit, dealtHand, bids, round, redealCount }: TarneebTable): string {
  return [turnPlayer, phase, trumpSuit, dealtHand.length, bids.length, round, redealCount].join()
}

interface Countdown {
  /** Seconds. */
  limit: number
  /** When the turn began, by the server's clock; without it the time runs from the last change on the table. */
  startedAt: number | undefined
  /** Called once in a turn of the viewer. */
  onTimeOut: () => void
}

/** The seconds left to whoever is to act. */
export function useTurnCountdown(table: TarneebTable, { limit, startedAt, onTimeOut }: Countdown): number {
  const [secondsLeft, setSecondsLeft] = useState(limit)
  const handledTurn = useRef('')
  const isRunning = table.phase !== 'finished' && table.turnPlayer !== ''
  const turn = turnKey(table)
  const position = [turn, table.isMyTurn, table.highestBid?.playerId, ...table.trick.map(({ card }) => cardKey(card))].join()

  const handleTimeOut = useEffectEvent(() => {
    if (!table.isMyTurn || handledTurn.current === turn) return
    handledTurn.current = turn
    onTimeOut()
  })
  useEffect(() => {
    if (!isRunning) return undefined
    const now = startedAt === undefined ? Date.now : serverNow
    const start = startedAt ?? now()
    const tick = () => {
      const elapsed = Math.max(0, Math.floor((now() - start) / 1000))
      setSecondsLeft(Math.max(0, limit - elapsed))
      if (elapsed >= limit) handleTimeOut()
    }
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [isRunning, position, limit, startedAt])
  return isRunning ? secondsLeft : limit
}
