/*
 * Lays a dimmed layer over its container and offers the four pieces that a pawn can become, in the
 * given colour. It stores no choice: a press passes the type to `onChoose`, and the caller has to
 * take the picker away. There is no button to cancel.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import type { PieceColor, PromotionPiece } from '@/games/chess/board-squares'
import { PieceImage } from '@/games/chess/piece-image'
import { PIECE_NAMES } from '@/games/chess/piece-names'
import { leavesFocusToBoard } from '@/games/match/focus-board'

/**
 * The order on screen. The queen gets the focus by its type, not by its place in this list.
 */
const choices: readonly PromotionPiece[] = ['q', 'r', 'b', 'n']

interface PromotionPickerProps {
  color: PieceColor
  /**
   * Replaces both the visible text and the group's label.
   */
  prompt?: string
  /**
   * Without it the ids are "promote-q", "promote-r" and so on; a caller needs its own when those
   * would clash.
   */
  testIdOf?: (piece: PromotionPiece) => string
  onChoose: (piece: PromotionPiece) => void
}

export function PromotionPicker(props: PromotionPickerProps) {
  const { color, testIdOf = (type) => `promote-${type}`, onChoose } = props
  const { t } = useI18n()
  // Resolved here rather than in the destructuring above, because the default text needs `t`.
  const prompt = props.prompt ?? t('chess.choosePromotion')
  return (
    <div className="absolute inset-0 z-20 flex items-center justify-center bg-black/60">
      <div
        ref={leavesFocusToBoard}
        role="group"
        aria-label={prompt}
        className="flex animate-enter flex-col items-center gap-3 rounded-lg border-2 border-(--frame) bg-popover p-4 text-popover-foreground shadow-xl"
      >
        <p className="text-sm font-semibold">{prompt}</p>
        <div className="flex gap-2">
          {choices.map((type) => (
            <button
              key={type}
              type="button"
              // The pawn has just been moved: the next key is meant for this choice.
              autoFocus={type === 'q'}
              data-testid={testIdOf(type)}
              aria-label={t(PIECE_NAMES[color][type])}
              onClick={() => onChoose(type)}
              className="size-14 rounded-md border-2 border-(--frame) bg-(--light) p-1 transition-transform hover:scale-105 active:scale-95 sm:size-16"
            >
              <PieceImage piece={{ type, color }} />
            </button>
          ))}
        </div>
      </div>
    </div>
  )
}
