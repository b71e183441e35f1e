import type { PieceColor } from '@/games/chess/board-squares'
import { pieceByLetter } from '@/games/chess/fen-placement'
import { materialBalance, strongestFirst } from '@/games/chess/material'
import { PieceImage } from '@/games/chess/piece-image'
import { PIECE_SYMBOLS } from '@/games/chess/piece-names'
import { cn } from '@/kit/cn'

interface CapturedMaterialProps {
  /** Letters of the pieces that this side has taken. */
  captured: readonly string[]
  /** This side. */
  color: PieceColor
  compact?: boolean
  opponentCaptured?: readonly string[]
}

export function CapturedMaterial({ captured, color, compact = false, opponentCaptured = [] }: CapturedMaterialProps) {
  if (captured.length === 0) return null
  const balance = materialBalance(captured, opponentCaptured)
  return (
    <span dir="ltr" className="flex max-w-full items-center gap-1 text-muted-foreground">
      <TakenPieces letters={strongestFirst(captured)} color={color === 'w' ? 'b' : 'w'} compact={compact} />
      {balance > 0 && <span className={cn('tabular font-medium', compact ? 'text-xs' : 'text-sm')}>+{balance}</span>}
    </span>
  )
}

interface TakenPiecesProps {
  letters: readonly string[]
  /** That of the pieces. */
  color: PieceColor
  compact?: boolean
}

/** Small pieces side by side; their symbols name them to screen readers in every language. */
export function TakenPieces({ letters, color, compact = false }: TakenPiecesProps) {
  return (
    <span className="flex min-w-0 overflow-hidden rounded-sm bg-stone-400 pe-1">
      {letters.map((letter, index) => {
        const piece = pieceByLetter(letter)
        return (
          // Where there are many, they overlap.
          <span key={index} className={cn('relative -me-1 min-w-0', compact ? 'h-4 basis-4' : 'h-5 basis-5')}>
            {piece && <PieceImage piece={{ type: piece.type, color }} className="aspect-square h-full max-w-none" />}
            <span className="sr-only">{piece ? PIECE_SYMBOLS[color][piece.type] : letter}</span>
          </span>
        )
      })}
    </span>
  )
}
