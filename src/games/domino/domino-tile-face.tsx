/*
 * Draws one domino as an SVG, inside a button if it can be pressed and as a labelled image if not.
 * The rotation isn't applied as a transform: it is split into an axis, which swaps width and
 * height, and a direction, which swaps the two halves. The label and the test id keep the tile's
 * values in the order given, whatever the rotation.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import { isSideways } from '@/games/domino/domino-layout'
import { type DominoTile, flipDominoTile, pipsText } from '@/games/domino/domino-tile'
import styles from '@/games/domino/domino.module.css'
import { leavesFocusToBoard } from '@/games/match/focus-board'
import { cn } from '@/kit/cn'

/** The short side in pixels; the long one is twice as long. */
const widths = { xs: 24, sm: 32, hand: 40 }

type Point = readonly [number, number]

/** Where the pips of each value lie, in percent of a half. */
const PIPS: readonly (readonly Point[])[] = [
  [],
  [[50, 50]],
  [[30, 30], [70, 70]],
  [[30, 30], [50, 50], [70, 70]],
  [[30, 30], [70, 30], [30, 70], [70, 70]],
  [[30, 30], [70, 30], [50, 50], [30, 70], [70, 70]],
  [[30, 24], [70, 24], [30, 50], [70, 50], [30, 76], [70, 76]],
]

interface DominoTileFaceProps {
  tile: DominoTile
  size: keyof typeof widths
  /** Degrees, in steps of 90. */
  rotation?: number
  isSelected?: boolean
  isPlayable?: boolean
  /** Makes it a button. */
  onClick?: () => void
}

export function DominoTileFace(props: DominoTileFaceProps) {
  const { tile, size, rotation = 0, isSelected = false, isPlayable = false, onClick } = props
  const { t } = useI18n()
  const sideways = isSideways(rotation)
  // A tile of size `hand` measures 40 by 80 upright and 80 by 40 sideways.
  const [width, height] = sideways ? [widths[size] * 2, widths[size]] : [widths[size], widths[size] * 2]
  const name = `${t('domino.tile')} ${pipsText(tile)}`
  const label = [name, isSelected && t('domino.selected'), isPlayable && t('domino.playable')]
  // `undefined` leaves `data-sideways` out, whereas React would write `false` as the text "false",
  // and a selector for the bare attribute would still match.
  const looks = {
    className: cn(styles.tile, onClick && 'after:absolute after:-inset-0.5 after:-bottom-2'),
    style: { width, height },
    'data-sideways': sideways || undefined,
    'data-testid': `domino-tile-${tile.left}-${tile.right}`,
    'aria-label': label.filter(Boolean).join(', '),
    children: <Pips tile={isTurnedRound(rotation) ? flipDominoTile(tile) : tile} sideways={sideways} />,
  }
  return onClick ? (
    <button ref={leavesFocusToBoard} type="button" aria-pressed={isSelected} onClick={onClick} {...looks} />
  ) : (
    <span role="img" {...looks} />
  )
}

/**
 * The added full turn brings negative angles into range: -90 becomes 270 and counts as turned
 * round, while 450 becomes 90 and doesn't.
 */
function isTurnedRound(rotation: number): boolean {
  return ((rotation % 360) + 360) % 360 >= 180
}

/**
 * Each half is a square of 100 units, so the second is shifted by 100 along the long side. The
 * divider, 4 thick from 98, is centred on that seam.
 */
function Pips({ tile, sideways }: { tile: DominoTile; sideways: boolean }) {
  const divider = sideways ? { x: 98, y: 12, width: 4, height: 76 } : { x: 12, y: 98, width: 76, height: 4 }
  return (
    <svg viewBox={sideways ? '0 0 200 100' : '0 0 100 200'} aria-hidden>
      <rect className={styles.divider} {...divider} />
      <Half value={tile.left} />
      <g transform={sideways ? 'translate(100 0)' : 'translate(0 100)'}>
        <Half value={tile.right} />
      </g>
    </svg>
  )
}

/**
 * A blank half gets a short bar in its middle instead of pips. A value without an entry in `PIPS`,
 * such as 7, draws nothing.
 */
function Half({ value }: { value: number }) {
  if (value === 0) return <rect className={styles.blank} x={36} y={47} width={28} height={6} rx={3} />
  return PIPS[value]?.map(([x, y]) => <circle key={`${x} ${y}`} cx={x} cy={y} r={10} />)
}
