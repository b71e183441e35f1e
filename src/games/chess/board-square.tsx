import type { CSSProperties, ReactNode } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { ChessPiece } from '@/games/chess/board-squares'
import { PieceImage } from '@/games/chess/piece-image'
import { PIECE_NAMES } from '@/games/chess/piece-names'
import { cn } from '@/kit/cn'

/** What shows on a square. */
export interface SquareLook {
  piece: ChessPiece | undefined
  isSelected: boolean
  isLastMove: boolean
  isChecked: boolean
  isTarget: boolean
  isDragged?: boolean
  canLift?: boolean
  /** How far away the piece starts its way here, as a CSS translation. */
  slideFrom?: string
  /** Lies under the piece. */
  children?: ReactNode
}

interface BoardSquareProps extends SquareLook {
  name: string
  testId: string
  isLight: boolean
  isTabStop: boolean
  rank: string | false
  file: string | false
}

function layers(isSelected: boolean, isLastMove: boolean, isChecked: boolean): string | undefined {
  const over = (color: string) => `linear-gradient(${color}, ${color})`
  const shown = [
    isChecked && 'var(--check-glow)',
    isSelected && over('var(--selected)'),
    isLastMove && over('var(--last-move)'),
  ].filter((layer) => layer !== false)
  return shown.length > 0 ? shown.join(', ') : undefined
}

export function BoardSquare(square: BoardSquareProps) {
  const { name, piece, isLight, isTarget, isDragged, canLift, rank, file, slideFrom } = square
  const { t } = useI18n()
  const parts = [name, piece && t(PIECE_NAMES[piece.color][piece.type]), isTarget && t('game.canMoveHere')]
  const slide: CSSProperties & Record<'--slide-from', string | undefined> = { '--slide-from': slideFrom }
  return (
    <button
      type="button"
      value={name}
      data-testid={square.testId}
      aria-label={parts.filter(Boolean).join(', ')}
      aria-pressed={square.isSelected}
      tabIndex={square.isTabStop ? 0 : -1}
      className={cn(
        // A layer of its own, so that only squares that changed are painted anew.
        'relative isolate cursor-default outline-offset-[-3px] focus-visible:outline-3 focus-visible:outline-white focus-visible:shadow-[inset_0_0_0_5px_#000a]',
        isLight ? 'bg-(--light) text-(--label-light)' : 'bg-(--dark) text-(--label-dark)',
        slideFrom && 'z-10',
        canLift && (isDragged ? 'cursor-grabbing' : 'cursor-grab'),
      )}
      style={{ backgroundImage: layers(square.isSelected, square.isLastMove, square.isChecked) }}
    >
      {square.children}
      {rank && <span className="absolute top-0.5 left-0.5 text-[min(0.625rem,2.6vw)] leading-none font-bold">{rank}</span>}
      {file && <span className="absolute right-0.5 bottom-0.5 text-[min(0.625rem,2.6vw)] leading-none font-bold">{file}</span>}
      {isTarget && !piece && <span className="absolute inset-[37%] rounded-full bg-(--target)" />}
      {isTarget && piece && <span className="absolute inset-[4%] rounded-full border-5 border-(--capture)" />}
      {piece && !isDragged && (
        <span
          key={`${piece.color}${piece.type}`}
          className={cn('absolute inset-[3%]', slideFrom && 'chess-slide')}
          style={slide}
        >
          <PieceImage piece={piece} className="[filter:var(--piece-filter)]" />
        </span>
      )}
    </button>
  )
}
