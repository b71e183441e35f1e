import { type RefObject, useRef, useState } from 'react'
import { playableCards } from '@/games/baloot/baloot-rules'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardKey, type PlayingCard } from '@/games/cards/cards'
import { focusBoard } from '@/games/match/focus-board'

export interface CardChoice {
  /** The element whose buttons are the cards of the hand, in their order. */
  hand: RefObject<HTMLDivElement | null>
  /** Whether the viewer is to play. */
  isOpen: boolean
  playable: readonly PlayingCard[]
  selected: PlayingCard | undefined
  select: (card: PlayingCard) => void
  play: (card: PlayingCard) => void
  /** Plays the selected card, or else the focused one. */
  playChosen: () => void
  moveFocus: (step: 1 | -1) => void
  clear: () => void
}

const NOTHING = { key: '', turn: '' }

/** How the viewer picks a card, by pointer or by keyboard: the arrow keys move the page's own focus. */
export function useCardChoice(table: BalootTable, onPlay: (card: PlayingCard) => void): CardChoice {
  const hand = useRef<HTMLDivElement>(null)
  const [selection, setSelection] = useState(NOTHING)
  const isOpen = table.isMyTurn && table.phase === 'playing'
  const playable = playableCards(table)
  // A selection is over with its turn.
  const turn = isOpen ? `${table.round}-${table.hand.length}` : ''
  const selected = selection.turn === turn ? playable.find((card) => cardKey(card) === selection.key) : undefined

  const buttons = () => [...(hand.current?.querySelectorAll('button') ?? [])]
  const focusedPlace = () => buttons().findIndex((button) => button === document.activeElement)
  const clear = () => {
    setSelection(NOTHING)
    if (focusedPlace() >= 0) focusBoard()
  }
  const play = (card: PlayingCard) => {
    clear()
    focusBoard()
    onPlay(card)
  }
  return {
    hand,
    isOpen,
    playable,
    selected,
    select: (card) => setSelection({ key: cardKey(card), turn }),
    play,
    playChosen: () => {
      const focused = table.hand[focusedPlace()]
      const card = selected ?? playable.find((known) => known === focused)
      if (card) play(card)
    },
    moveFocus: (step) => {
      const cards = buttons()
      const place = focusedPlace()
      const next = place < 0 && step < 0 ? cards.length - 1 : (place + step + cards.length) % cards.length
      cards[next]?.focus()
    },
    clear,
  }
}
