import type { PieceColor, PieceType } from '@/games/chess/board-squares'
import { materialBalance, strongestFirst } from '@/games/chess/material'
import { PieceImage } from '@/games/chess/piece-image'
import { cn } from '@/kit/cn'

export interface CapturedMaterialProps {
  /** Letters of the pieces that this side has taken. */
  captured: readonly string[]
  /** This side. */
  color: PieceColor
  compact?: boolean
  opponentCaptured?: readonly string[]
}

/** The symbols name the pieces to screen readers in every language. */
const takenPieces: Readonly<Record<string, { type: PieceType } & Record<PieceColor, string>>> = {
  p: { type: 'p', w: '♙', b: '♟' },
  n: { type: 'n', w: '♘', b: '♞' },
  b: { type: 'b', w: '♗', b: '♝' },
  r: { type: 'r', w: '♖', b: '♜' },
  q: { type: 'q', w: '♕', b: '♛' },
}

export function CapturedMaterial({ captured, color, compact = false, opponentCaptured = [] }: CapturedMaterialProps) {
  if (captured.length === 0) return null
  const balance = materialBalance(captured, opponentCaptured)
  const pieceColor = color === 'w' ? 'b' : 'w'
  return (
    <span dir="ltr" className="inline-flex items-center text-muted-foreground">
      {strongestFirst(captured).map((letter, index) => {
        const piece = takenPieces[letter]
        if (piece === undefined) return letter
        return (
          <span key={index} className={cn('relative', compact ? '-me-1.5 size-4' : '-me-1 size-5')}>
            <PieceImage piece={{ type: piece.type, color: pieceColor }} />
            <span className="sr-only">{piece[pieceColor]}</span>
          </span>
        )
      })}
      {balance > 0 && (
        <span className={cn('tabular ms-2.5 font-medium', compact ? 'text-xs' : 'text-sm')}>+{balance}</span>
      )}
    </span>
  )
}
