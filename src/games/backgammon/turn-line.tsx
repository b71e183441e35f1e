import { useI18n } from '@/core/translation/i18n-provider'
import { notation } from '@/games/backgammon/played-between'
import type { Side } from '@/games/backgammon/sides'
import { playedForYou } from '@/games/match/played-for-you'
import { cn } from '@/kit/cn'

const DISCS = { white: '⚪', black: '⚫' }

interface TurnLineProps {
  currentTurn: Side
  /** Null for a spectator. */
  player: Side | null
  /** The dice leave the player without a move. */
  isStuck: boolean
  /** The time is about to run out. */
  willAutoMove: boolean
  /** What was played for the player when it did. */
  autoMove: { from: number; to: number } | null
  /** What was played while the player was away, in notation. */
  playedMeanwhile: readonly string[]
}

/** Whose turn it is. */
export function TurnLine({ currentTurn, player, isStuck, willAutoMove, autoMove, playedMeanwhile }: TurnLineProps) {
  const { t } = useI18n()
  if (player === null) {
    return (
      <p className="text-sm font-medium">
        {DISCS[currentTurn]} {t(`backgammon.${currentTurn}`)}
      </p>
    )
  }
  const isMyTurn = currentTurn === player
  const warning = isStuck
    ? t('backgammon.noMove')
    : willAutoMove
      ? t('chess.boardWillMove')
      : playedForYou(autoMove ? [notation(player, autoMove)] : playedMeanwhile, autoMove === null, t)
  return (
    <>
      {/* It stays while it is empty: screen readers only announce what changes in it. */}
      <p
        role="status"
        // The table's status tells of the seconds that are left.
        aria-live={willAutoMove && !isStuck ? 'off' : undefined}
        dir="auto"
        className="min-w-32 flex-1 basis-0 text-end text-xs leading-tight font-semibold text-warning empty:absolute sm:text-sm"
      >
        {warning}
      </p>
      {!warning && (
        <p className={cn('text-sm', isMyTurn ? 'font-semibold text-primary-text' : 'text-muted-foreground')}>
          {t(isMyTurn ? 'backgammon.yourTurn' : 'backgammon.opponentTurn')}
        </p>
      )}
    </>
  )
}
