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
  return (
    <span dir="ltr" className="flex max-w-full items-center gap-1 text-muted-foreground">
      <span className="flex min-w-0 overflow-hidden rounded-sm bg-stone-400 pe-1">
        {strongestFirst(captured).map((letter, index) => (
          <span key={index} className={cn('relative -me-1 shrink-0', compact ? 'size-4' : 'size-5')}>
            <TakenPiece letter={letter} color={color === 'w' ? 'b' : 'w'} />
          </span>
        ))}
      </span>
      {balance > 0 && <span className={cn('tabular font-medium', compact ? 'text-xs' : 'text-sm')}>+{balance}</span>}
    </span>
  )
}

function TakenPiece({ letter, color }: { letter: string; color: PieceColor }) {
  const piece = takenPieces[letter]
  if (piece === undefined) return letter
  return (
    <>
      <PieceImage piece={{ type: piece.type, color }} />
      <span className="sr-only">{piece[color]}</span>
    </>
  )
}
