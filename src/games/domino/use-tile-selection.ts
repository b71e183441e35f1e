import { useEffect, useState } from 'react'
import type { PlayableTile } from '@/games/domino/domino-rules'

/** The hand tile that the viewer holds up; it lasts as long as the situation and while it can be played. */
export function useTileSelection(playable: readonly PlayableTile[], situation: string) {
  const [selection, setSelection] = useState<{ handIndex: number; situation: string } | null>(null)
  useEffect(() => {
    const dropOnEscape = (event: KeyboardEvent) => {
      if (event.key === 'Escape') setSelection(null)
    }
    window.addEventListener('keydown', dropOnEscape)
    return () => window.removeEventListener('keydown', dropOnEscape)
  }, [])

  const handIndex = selection?.situation === situation ? selection.handIndex : undefined
  return {
    selected: playable.find((tile) => tile.handIndex === handIndex),
    select: (index: number) => setSelection({ handIndex: index, situation }),
    drop: () => setSelection(null),
  }
}
