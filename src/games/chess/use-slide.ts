import { useState } from 'react'
import { type Slide, slideOf } from '@/games/chess/board-moves'
import type { BoardPosition, PieceColor, SquarePair } from '@/games/chess/board-squares'

interface Shown {
  pieces: string
  position: BoardPosition
  slide: Slide | null
}

/** The way of the opponent's last piece, found anew whenever the pieces stand differently. */
export function useSlide(
  position: BoardPosition,
  lastMove: SquarePair | null | undefined,
  viewer: PieceColor,
): Slide | null {
  const pieces = JSON.stringify(position)
  const [shown, setShown] = useState<Shown>({ pieces, position, slide: null })
  if (shown.pieces !== pieces) {
    setShown({ pieces, position, slide: slideOf(shown.position, position, lastMove, viewer) })
  }
  return shown.slide
}
