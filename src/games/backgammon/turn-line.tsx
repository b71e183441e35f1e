import { useI18n } from '@/core/translation/i18n-provider'
import type { Side } from '@/games/backgammon/sides'
import { cn } from '@/kit/cn'

const DISCS = { white: '⚪', black: '⚫' }

interface TurnLineProps {
  currentTurn: Side
  /** Null for a spectator. */
  player: Side | null
  /** The dice leave the player without a move. */
  isStuck: boolean
}

/** Whose turn it is. */
export function TurnLine({ currentTurn, player, isStuck }: TurnLineProps) {
  const { t } = useI18n()
  if (player === null) {
    return (
      <p className="text-sm font-medium">
        {DISCS[currentTurn]} {t(`backgammon.${currentTurn}`)}
      </p>
    )
  }
  if (isStuck) {
    return (
      <p role="status" dir="auto" className="text-sm font-semibold text-warning">
        {t('backgammon.noMove')}
      </p>
    )
  }
  const isMyTurn = currentTurn === player
  return (
    <p className={cn('text-sm', isMyTurn ? 'font-semibold text-primary-text' : 'text-muted-foreground')}>
      {t(isMyTurn ? 'backgammon.yourTurn' : 'backgammon.opponentTurn')}
    </p>
  )
}
