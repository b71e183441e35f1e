/*
 * Keeps the last position together with the slide found for it, and updates both while rendering
 * when another position object arrives. The first position has no slide.
 */
import { useState } from 'react'
import { type Slide, slideOf } from '@/games/chess/board-moves'
import type { BoardPosition, PieceColor, SquarePair } from '@/games/chess/board-squares'

/** The way of the opponent's last piece, found anew whenever the pieces stand differently. */
export function useSlide(
  position: BoardPosition,
  lastMove: SquarePair | null | undefined,
  viewer: PieceColor,
): Slide | null {
  const [shown, setShown] = useState<{ position: BoardPosition; slide: Slide | null }>({ position, slide: null })
  if (shown.position !== position) {
    // A new object with the same pieces keeps its slide; comparing it with itself would find no
    // movement.
    const isSame = JSON.stringify(shown.position) === JSON.stringify(position)
    setShown({ position, slide: isSame ? shown.slide : slideOf(shown.position, position, lastMove, viewer) })
  }
  return shown.slide
}
