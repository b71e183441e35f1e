import { useI18n } from '@/core/translation/i18n-provider'
import type { Side } from '@/games/backgammon/sides'
import { cn } from '@/kit/cn'

const DISCS = { white: '⚪', black: '⚫' }

/** Whose turn it is; `player` is null for a spectator. */
export function TurnLine({ currentTurn, player }: { currentTurn: Side; player: Side | null }) {
  const { t } = useI18n()
  if (player === null) {
    return (
      <p className="text-sm font-medium">
        {DISCS[currentTurn]} {t(`backgammon.${currentTurn}`)}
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
