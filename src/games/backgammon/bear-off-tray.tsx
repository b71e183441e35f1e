/*
 * Shows one side's borne-off checkers as a button that doubles as the landing place for bearing
 * off. It is pressable only while it is a target, and then both its border and its spoken name say
 * so. The pip count beside it is derived from the whole position, not from the number borne off.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import { pipCount, type Position, type Side } from '@/games/backgammon/sides'
import { cn } from '@/kit/cn'

interface BearOffTrayProps {
  side: Side
  position: Position
  /** Whether the selected checker may leave the board. */
  isTarget: boolean
  /**
   * Runs only while isTarget holds, because the button is disabled otherwise.
   */
  onPress: () => void
}

/** What a side has borne off, and how far the others still have to go. */
export function BearOffTray({ side, position, isTarget, onPress }: BearOffTrayProps) {
  const { t } = useI18n()
  const count = position.borneOff[side]
  // Carries the side and the count, since the aria-label replaces the visible content of the
  // button for screen readers.
  const name = t('backgammon.bearOffArea', { color: t(`backgammon.${side}`), count })
  return (
    <div className="flex min-w-0 items-center gap-2">
      <button
        type="button"
        disabled={!isTarget}
        onClick={onPress}
        aria-label={isTarget ? `${name}, ${t('game.canMoveHere')}` : name}
        className={cn(
          'flex h-11 shrink-0 items-center gap-1.5 rounded-md border bg-card px-2 text-sm',
          'transition-colors duration-200',
          isTarget && 'border-success bg-success/15 ring-2 ring-success',
        )}
        data-testid={`backgammon-bearoff-${side}`}
      >
        <span className={cn(styles.disc, 'size-5')} data-side={side} />
        <span className="tabular font-semibold">{count}</span>
        <span className="max-w-16 truncate text-xs text-muted-foreground">{t('backgammon.off')}</span>
      </button>
      <span className="tabular truncate text-xs text-muted-foreground">
        {t('backgammon.pip')}: {pipCount(position, side)}
      </span>
    </div>
  )
}
