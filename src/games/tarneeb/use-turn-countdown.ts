import { useEffect, useRef } from 'react'
import { cardKey } from '@/games/cards/cards'
import { useSecondsLeft } from '@/games/match/use-seconds-left'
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
  const { phase, turnPlayer, isMyTurn, highestBid, trick } = table
  const handledTurn = useRef('')
  const turn = turnKey(table)
  const isRunning = phase !== 'finished' && turnPlayer !== ''
  const position = [turn, isMyTurn, highestBid?.playerId, ...trick.map(({ card }) => cardKey(card))].join()

  const handleTimeOut = () => {
    if (!isMyTurn || handledTurn.current === turn) return
    handledTurn.current = turn
    onTimeOut()
  }
  useEffect(
    () => () => {
      // A lost connection hides the table. The move may have been lost with it, and has to be made again.
      handledTurn.current = ''
    },
    [],
  )
  return useSecondsLeft({ turn: isRunning ? position : null, isPlayedAtEnd: isMyTurn, limit, startedAt, onAlarm: handleTimeOut })
}
