/*
 * Draws a chess piece as an inline SVG, with its paths chosen by type and its inks by colour. It
 * is hidden from screen readers, so whoever shows it has to supply the name.
 */
import type { ChessPiece, PieceColor } from '@/games/chess/board-squares'
import { PIECE_SHAPES } from '@/games/chess/piece-shapes'

const inks: Readonly<Record<PieceColor, { body: string; edge: string; lines: string }>> = {
  w: { body: '#ffffff', edge: '#2a2724', lines: '#2a2724' },
  b: { body: '#2b2b30', edge: '#d8d8de', lines: '#d8d8de' },
}

export function PieceImage({ piece, className }: { piece: ChessPiece; className?: string }) {
  const { body, lines } = PIECE_SHAPES[piece.type]
  const ink = inks[piece.color]
  // The stroke is painted before the fill, which covers its inner half: of the 4 units, 2 remain
  // as an edge around the body.
  return (
    <svg viewBox="0 0 64 64" aria-hidden className={className}>
      <path d={body} fill={ink.body} stroke={ink.edge} strokeWidth={4} strokeLinejoin="round" paintOrder="stroke" />
      <path d={lines} fill="none" stroke={ink.lines} strokeWidth={2} strokeLinecap="round" />
    </svg>
  )
}
