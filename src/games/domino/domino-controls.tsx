/*
 * Offers drawing and passing as buttons, each shown when the domino rules allow that move. The
 * component keeps no state: the caller says which move is pending and is told of presses through
 * the callbacks.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { isDrawAllowed, isPassAllowed, type PlayableTile } from '@/games/domino/domino-rules'
import type { MoveKind } from '@/games/domino/use-pending-move'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { Button } from '@/kit/button'

interface DominoControlsProps {
  state: DominoBoardState
  /**
   * Needed for the pass button, whose rule looks at the playable tiles as well as the board.
   */
  playable: readonly PlayableTile[]
  /**
   * Affects just the button of the same kind, which then shows dots in place of its label.
   */
  pending: MoveKind | null
  onDraw: () => void
  onPass: () => void
}

/** What can be done when no tile fits. */
export function DominoControls({ state, playable, pending, onDraw, onPass }: DominoControlsProps) {
  const { t } = useI18n()
  const { boneyard, drawsThisTurn = 0, maxDraws } = state
  // No counter without a limit, or with a limit of 0. One draw out of three adds " [1/3]" after
  // the boneyard count.
  const drawn = maxDraws ? ` [${drawsThisTurn}/${maxDraws}]` : ''
  return (
    <>
      {isDrawAllowed(state) && (
        <Button
          ref={leavesFocusToBoard}
          className="tabular"
          // Not `disabled`, which drops the focus: several draws may follow each other.
          aria-disabled={pending === 'draw'}
          onClick={onDraw}
          aria-label={`${t('domino.draw')} - ${boneyard} ${t('domino.tilesRemaining')}`}
          data-testid="button-draw"
        >
          {pending === 'draw' ? '...' : `${t('domino.draw')} (${boneyard})${drawn}`}
        </Button>
      )}
      {isPassAllowed(state, playable) && (
        <Button ref={leavesFocusToBoard} aria-disabled={pending === 'pass'} onClick={onPass} data-testid="button-pass">
          {pending === 'pass' ? '...' : t('domino.pass')}
        </Button>
      )}
    </>
  )
}
