import type { PieceColor } from '@/games/chess/board-squares'
import { materialBalance, strongestFirst } from '@/games/chess/material'
import { cn } from '@/kit/cn'

export interface CapturedMaterialProps {
  /** Letters of the pieces that this side has taken. */
  captured: readonly string[]
  /** This side. */
  color: PieceColor
  compact?: boolean
  opponentCaptured?: readonly string[]
}

/** By the side that took the piece: it holds pieces of the other colour. */
const capturedGlyphs: Readonly<Record<PieceColor, Readonly<Record<string, string>>>> = {
  w: { p: '♟', n: '♞', b: '♝', r: '♜', q: '♛' },
  b: { p: '♙', n: '♘', b: '♗', r: '♖', q: '♕' },
}

export function CapturedMaterial({ captured, color, compact = false, opponentCaptured = [] }: CapturedMaterialProps) {
  if (captured.length === 0) return null
  const balance = materialBalance(captured, opponentCaptured)
  return (
    <span
      dir="ltr"
      className={cn('inline-flex flex-wrap items-center text-muted-foreground', compact ? 'text-base' : 'text-lg')}
    >
      {strongestFirst(captured).map((letter, index) => (
        <span key={index} className="leading-none [font-variant-emoji:text]">
          {capturedGlyphs[color][letter] ?? letter}
        </span>
      ))}
      {balance > 0 && (
        <span className={cn('tabular ms-1.5 font-medium', compact ? 'text-xs' : 'text-sm')}>+{balance}</span>
      )}
    </span>
  )
}
