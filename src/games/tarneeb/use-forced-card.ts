import { useEffect, useEffectEvent } from 'react'
import { cardKey, type PlayingCard } from '@/games/cards/cards'

/** Long enough to see the table before it goes on by itself. */
const DELAY = 2000

/** Plays the only card that can be played. A redraw of the same turn doesn't start the wait anew. */
export function useForcedCard(card: PlayingCard | undefined, turn: string, onPlay: (card: PlayingCard) => void): void {
  const play = useEffectEvent(() => card && onPlay(card))
  const key = card && `${turn} ${cardKey(card)}`
  useEffect(() => {
    if (key === undefined) return undefined
    const timer = setTimeout(() => play(), DELAY)
    return () => clearTimeout(timer)
  }, [key])
}
