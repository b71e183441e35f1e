/*
 * Draws one point as a button with its triangle and number; the checkers are drawn by another
 * layer. The spoken name therefore has to tell what stands here.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import type { Side } from '@/games/backgammon/sides'
import { pointLabel } from '@/games/backgammon/table-places'

interface BoardPointProps {
  point: number
  /** Signed: black checkers are negative. */
  count: number
  viewer: Side
  row: 'top' | 'bottom'
  isSelected: boolean
  isTarget: boolean
  isMovable: boolean
  onPress: () => void
}

export function BoardPoint({ point, count, viewer, row, isSelected, isTarget, isMovable, onPress }: BoardPointProps) {
  const { t } = useI18n()
  const label = pointLabel(viewer, point)
  // An empty point also comes out as 'black', but its name never uses the color. A count of -3 is
  // told as 3 black checkers.
  const color = count > 0 ? 'white' : 'black'
  // A point of no use is only marked aria-disabled and skipped by Tab: its press still reaches
  // onPress, so it can clear a selection.
  const isOfUse = isTarget || isMovable
  const name =
    count === 0
      ? t('backgammon.pointEmpty', { point: label })
      : t('backgammon.pointLabel', { point: label, count: Math.abs(count), color: t(`backgammon.${color}`) })
  return (
    <button
      type="button"
      onClick={onPress}
      aria-label={isTarget ? `${name}, ${t('game.canMoveHere')}` : name}
      aria-pressed={isSelected}
      aria-disabled={!isOfUse}
      tabIndex={isOfUse || isSelected ? undefined : -1}
      data-row={row}
      data-shade={point % 2 === 0 ? 'light' : 'dark'}
      data-target={isTarget}
      className={styles.point}
      data-testid={`backgammon-point-${point}`}
    >
      <span className={styles.triangle} />
      <span className={styles.label}>{label}</span>
    </button>
  )
}
