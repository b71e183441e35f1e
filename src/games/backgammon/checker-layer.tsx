/*
 * Draws the checkers and the landing marks as absolutely computed places over the points. The
 * position becomes checkers with lasting ids, and each one's side, point and level give its
 * transform, so a move changes the style of an element that stays. The layer is hidden from screen
 * readers; the points and the tray carry the words.
 */
import type { CSSProperties } from 'react'
import styles from '@/games/backgammon/backgammon.module.css'
import type { Checker } from '@/games/backgammon/checkers'
import { checkersAt, EXIT, type Position, type Side } from '@/games/backgammon/sides'
import { MOST_DRAWN, type Place, placeOf } from '@/games/backgammon/table-places'
import { useCheckers } from '@/games/backgammon/use-checkers'

interface CheckerLayerProps {
  position: Position
  viewer: Side
  /** The side whose selection and legal moves are shown. */
  player: Side
  selected: number | null
  targets: readonly number[]
  /** The points whose top checker can go somewhere. */
  movable: readonly number[]
}

/**
 * Percentages in translate refer to the element's own size: x = 2 shifts it by two of its widths.
 */
const styleOf = ({ x, y }: Place): CSSProperties => ({ transform: `translate(${x * 100}%, ${y * 100}%)` })

/** All checkers over the points: a move is one of them changing its place. */
export function CheckerLayer({ position, viewer, player, selected, targets, movable }: CheckerLayerProps) {
  // Ids are counted separately for each side, which is why the keys below join side and id.
  const checkers = useCheckers(position)
  const markOf = ({ side, point, level }: Checker) => {
    // Levels start at 0, so the top of three checkers has level 2.
    const isTop = level === checkersAt(position, side, point) - 1
    if (side !== player || !isTop) return undefined
    if (point === selected) return 'selected'
    // Once something is selected, the movable marks vanish and only the selection and its landing
    // places remain.
    return selected === null && movable.includes(point) ? 'movable' : undefined
  }
  return (
    <div className={styles.checkers} aria-hidden>
      {checkers.map((checker) => (
        <span
          key={`${checker.side}${checker.id}`}
          className={styles.place}
          style={{ ...styleOf(placeOf(viewer, checker.side, checker.point, checker.level)), zIndex: checker.level }}
          data-off={checker.point === EXIT[checker.side]}
        >
          <span className={styles.checker} data-side={checker.side} data-mark={markOf(checker)}>
            {fullCount(checker, position)}
          </span>
        </span>
      ))}
      {targets
        .filter((point) => point !== EXIT[player])
        .map((point) => (
          <span
            key={point}
            className={styles.place}
            style={{ ...styleOf(placeOf(viewer, player, point, checkersAt(position, player, point))), zIndex: 20 }}
          >
            <span className={styles.landing} />
          </span>
        ))}
    </div>
  )
}

/** Told by the top checker of a stack that is higher than drawn. */
function fullCount({ side, point, level }: Checker, position: Position): number | null {
  // Borne-off checkers count as 0 here, so they never carry a number.
  const count = point === EXIT[side] ? 0 : checkersAt(position, side, point)
  return count > MOST_DRAWN && level === count - 1 ? count : null
}
