/*
 * Draws the two overlays of a piece drag: the outline of the target square and the piece itself.
 * React sets only the piece's starting position; after that the owner of the refs can move both
 * elements directly, without a new render. Neither takes pointer events, so the squares below
 * still get them.
 */
import type { RefObject } from 'react'
import type { ChessPiece } from '@/games/chess/board-squares'
import { PieceImage } from '@/games/chess/piece-image'
import { centredAt } from '@/games/chess/use-piece-drag'

interface DragLayerProps {
  piece: ChessPiece
  /** Where the piece was taken up. */
  start: { x: number; y: number }
  pieceRef: RefObject<HTMLDivElement | null>
  outlineRef: RefObject<HTMLDivElement | null>
}

/** The piece in the hand, and the outline of the target under it. */
export function DragLayer({ piece, start, pieceRef, outlineRef }: DragLayerProps) {
  // The outline measures an eighth of its container each way, so a translate of 100% shifts it by
  // exactly one square. It stays invisible until an inline visibility overrides the class.
  return (
    <>
      <div ref={outlineRef} className="pointer-events-none invisible absolute top-0 left-0 size-1/8 p-[1%]">
        <div className="size-full rounded-md border-2 border-(--selected)" />
      </div>
      <div
        ref={pieceRef}
        className="pointer-events-none absolute top-0 left-0 z-50 w-[17%] will-change-transform"
        style={{ transform: centredAt(start.x, start.y) }}
      >
        <PieceImage piece={piece} className="[filter:var(--piece-filter)]" />
      </div>
    </>
  )
}
