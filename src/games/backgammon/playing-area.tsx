import { useI18n } from '@/core/translation/i18n-provider'
import styles from '@/games/backgammon/backgammon.module.css'
import { BoardPoint } from '@/games/backgammon/board-point'
import { CheckerLayer } from '@/games/backgammon/checker-layer'
import { ENTRY, type Position, type Side } from '@/games/backgammon/sides'
import { rowOf } from '@/games/backgammon/table-places'

interface PlayingAreaProps {
  position: Position
  viewer: Side
  /** Null for a spectator. */
  player: Side | null
  selected: number | null
  targets: readonly number[]
  movable: readonly number[]
  canUseBar: boolean
  onPress: (point: number) => void
}

export function PlayingArea(props: PlayingAreaProps) {
  const { position, viewer, player, selected, targets, movable, canUseBar, onPress } = props
  const { t } = useI18n()
  const entry = ENTRY[viewer]

  const half = (row: 'top' | 'bottom', columns: [number, number]) => (
    <div className={styles.half}>
      {rowOf(viewer, row)
        .slice(...columns)
        .map((point) => (
          <BoardPoint
            key={point}
            point={point}
            count={position.board[point] ?? 0}
            viewer={viewer}
            row={row}
            isSelected={point === selected}
            isTarget={targets.includes(point)}
            isMovable={movable.includes(point)}
            onPress={() => onPress(point)}
          />
        ))}
    </div>
  )
  return (
    <div role="group" aria-label={t('backgammon.title')} tabIndex={-1} data-board className={styles.frame}>
      <div className={styles.field}>
        {half('top', [0, 6])}
        <button
          type="button"
          disabled={!canUseBar}
          aria-label={t('backgammon.bar', { white: position.bar.white, black: position.bar.black })}
          aria-pressed={selected === entry}
          onClick={() => onPress(entry)}
          className={styles.bar}
          data-testid="backgammon-bar"
        />
        {half('top', [6, 12])}
        {half('bottom', [0, 6])}
        {half('bottom', [6, 12])}
        <CheckerLayer
          position={position}
          viewer={viewer}
          player={player ?? viewer}
          selected={selected}
          targets={targets}
          movable={movable}
        />
      </div>
    </div>
  )
}
