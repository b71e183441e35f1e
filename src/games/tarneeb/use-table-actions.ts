import { type RefObject, useState } from 'react'
import { isSameCard, type PlayingCard, type Suit } from '@/games/cards/cards'
import { useTableKeys } from '@/games/cards/use-table-keys'
import { vibrate } from '@/core/native/vibrate'
import { cardGameSounds } from '@/games/match/game-sounds'
import { keyAction } from '@/games/tarneeb/tarneeb-keys'
import { forcedCard, playableCards, type TarneebMove, timeOutMove } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { useForcedCard } from '@/games/tarneeb/use-forced-card'
import { turnKey, useTurnCountdown } from '@/games/tarneeb/use-turn-countdown'

export interface TableCallbacks {
  onPlayCard: (card: PlayingCard) => void
  onBid: (bid: number) => void
  onPass: () => void
  onSetTrump?: (suit: Suit) => void
}

interface TurnTime {
  limit: number
  startedAt: number | undefined
}

function perform(move: TarneebMove, { onPlayCard, onBid, onPass, onSetTrump }: TableCallbacks): void {
  if (move.type === 'playCard') {
    cardGameSounds.playCard()
    onPlayCard(move.card)
  } else if (move.type === 'setTrump') {
    cardGameSounds.trumpSelected()
    onSetTrump?.(move.suit)
  } else if (move.bid === null) {
    cardGameSounds.bidPass()
    onPass()
  } else {
    cardGameSounds.bid()
    onBid(move.bid)
  }
}

/** All that makes a move: presses, keys, the only card left to play, and the end of the viewer's time. */
export function useTableActions(
  board: RefObject<HTMLElement | null>,
  table: TarneebTable,
  callbacks: TableCallbacks,
  time: TurnTime,
) {
  const [selection, setSelection] = useState<{ card: PlayingCard; turn: string } | null>(null)
  const turn = turnKey(table)
  // A selection is over with its turn.
  const selected =
    selection?.turn === turn ? playableCards(table).find((card) => isSameCard(card, selection.card)) : undefined
  const select = (card: PlayingCard | null) => setSelection(card && { card, turn })

  const act = (move: TarneebMove) => {
    perform(move, callbacks)
    setSelection(null)
  }
  const play = (card: PlayingCard) => {
    vibrate(15)
    act({ type: 'playCard', card })
  }
  const pressCard = (card: PlayingCard) => {
    if (selected && isSameCard(card, selected)) return play(card)
    vibrate(5)
    select(card)
  }
  const actInTime = () => {
    const move = timeOutMove(table)
    if (move && (move.type !== 'setTrump' || callbacks.onSetTrump)) act(move)
  }

  useForcedCard(forcedCard(table), turn, (card) => act({ type: 'playCard', card }))
  useTableKeys(board, (key) => {
    const action = keyAction(key, table, selected)
    if (action?.type === 'select') select(action.card)
    else if (action) act(action)
    return action !== null
  })
  const secondsLeft = useTurnCountdown(table, { ...time, onTimeOut: actInTime })
  return { act, play, pressCard, selected, secondsLeft }
}
