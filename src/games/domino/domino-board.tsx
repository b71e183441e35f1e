/*
 * Draws the chain of played tiles, scaled to fit its lane, and previews of where an offered tile
 * can go. The measured lane width sets the tiles per row, `layoutChain` places the tiles around an
 * anchor, and `boardScale` fits the result to the lane. Chain tiles and previews both pass through
 * `placed`, so they share one coordinate system. Pressing a preview reports its end through
 * `onPlace`; the chain itself changes only when a new `state` comes in.
 */
import * as m from 'motion/react-m'
import { type CSSProperties, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import {
  anchorOf,
  boardHeight,
  boardScale,
  type ChainLayout,
  type LaidTile,
  layoutChain,
  placeInLane,
  tilesPerRow,
} from '@/games/domino/domino-layout'
import { type ChainEnd, type DominoTile, dominoTileKey, orientTileForEnd } from '@/games/domino/domino-tile'
import { DominoTileFace } from '@/games/domino/domino-tile-face'
import styles from '@/games/domino/domino.module.css'
import { holdsFocus, leavesFocusToBoard } from '@/games/match/focus-board'
import { useElementSize } from '@/games/domino/use-element-size'
import { cn } from '@/kit/cn'

/** The tile that the viewer is about to play, and where it fits. */
interface OfferedTile {
  tile: DominoTile
  ends: readonly ChainEnd[]
}

interface DominoBoardProps {
  state: DominoBoardState
  compact: boolean
  isSpectator: boolean
  isLive: boolean
  isFinished: boolean
  /**
   * Null while no tile is offered. On an empty board an offer also replaces the placeholder text.
   */
  offered: OfferedTile | null
  onPlace: (end: ChainEnd) => void
}

export function DominoBoard({ state, compact, isSpectator, isLive, isFinished, offered, onPlace }: DominoBoardProps) {
  const { t } = useI18n()
  const { boardTiles, leftEnd, rightEnd, lastAction } = state
  const [lane, { width, height }] = useElementSize<HTMLDivElement>()
  const [knownAnchor, setKnownAnchor] = useState<string | null>(null)
  // The anchor of the last render goes back in, so the layout can keep its fixed point as the
  // chain grows.
  const anchor = anchorOf(boardTiles, knownAnchor)
  // Set while rendering, and only on a difference: an unconditional call would render forever. It
  // settles once `anchorOf` returns the anchor it was given.
  if (anchor !== knownAnchor) setKnownAnchor(anchor)

  const chain = layoutChain(boardTiles, anchor, { compact, perRow: tilesPerRow(width, compact) })
  const scale = boardScale(chain, { width, height }, compact)
  // Undefined when the last action had no tile; then no tile counts as the newest.
  const lastPlayed = lastAction?.tile && dominoTileKey(lastAction.tile)
  const emptyText = t(isSpectator ? 'domino.board' : 'domino.placeFirst')
  const ends = `${t('domino.leftEnd')}: ${leftEnd}, ${t('domino.rightEnd')}: ${rightEnd}`
  const label = `${t('domino.board')}: ${boardTiles.length} ${t('domino.tiles')}, ${ends}`
  // The direction is fixed so that the left end stays on the left in right-to-left languages; the
  // placeholder text picks its own. No tile is drawn while the width is 0, as the row length and
  // the scale depend on it.
  return (
    <div
      ref={lane}
      dir="ltr"
      role="region"
      aria-label={boardTiles.length === 0 ? emptyText : label}
      data-live={isLive || undefined}
      className={cn('relative overflow-hidden rounded-md', styles.lane, isFinished && 'brightness-80')}
      style={{ height: laneHeight(boardHeight(chain.bounds.height, compact, isSpectator), compact) }}
      data-testid="domino-board"
    >
      {boardTiles.length === 0 && !offered && (
        <p dir="auto" className="absolute inset-0 flex items-center justify-center text-sm text-muted-foreground">
          {emptyText}
        </p>
      )}
      {width > 0 &&
        chain.tiles.map((laid) => {
          // Keyed by the tile and not by its index: a tile added at the left end shifts every
          // index and would hand the elements to other tiles.
          const key = dominoTileKey(laid.tile)
          return (
            <div key={key} className={styles.place} style={placed(laid, chain, scale)}>
              <ChainTile laid={laid} compact={compact} isNewest={key === lastPlayed} />
            </div>
          )
        })}
      {offered?.ends.map((end, index) => {
        // Turned first, because the place in the chain is worked out for the tile as it would lie
        // at that end.
        const turned = orientTileForEnd(offered.tile, end, leftEnd, rightEnd)
        const laid = placeInLane(chain.placeAt(turned, end), chain, { scale, width, height, compact })
        return (
          <EndPreview
            key={end}
            laid={laid}
            compact={compact}
            label={t(end === 'left' ? 'domino.placeLeft' : 'domino.placeRight')}
            style={placed(laid, chain, scale)}
            takesFocus={index === 0 && offered.ends.length > 1}
            onPress={() => onPlace(end)}
          />
        )
      })}
    </div>
  )
}

/** As high as the chain asks for, and no higher than what the screen leaves between the hand and the other players. */
function laneHeight(wanted: number, compact: boolean): string {
  const [least, others] = compact ? [150, 218] : [180, 248]
  // With 400 wanted on a full-size table, a room of 500 gives 252, and a room of 400 gives the
  // least height of 180. A chain that wants less than the least gets just what it wants, since
  // `min` is applied last.
  return `min(${wanted}px, max(${least}px, var(--table-room) - ${others}px))`
}

function placed({ x, y }: LaidTile, { bounds }: ChainLayout, scale: number) {
  // The offset is added in chain units, before scaling: x 100 with an offset of 20 at scale 0.5
  // lands at 60.
  const [left, top] = [(x + bounds.offsetX) * scale, (y + bounds.offsetY) * scale]
  // The first translate takes off half the element's own size, so left and top stand for its
  // centre and not its corner.
  return { transform: `translate(-50%, -50%) translate(${left}px, ${top}px) scale(${scale})` }
}

const spring = { type: 'spring', stiffness: 260, damping: 24, mass: 0.72 } as const

function ChainTile({ laid, compact, isNewest }: { laid: LaidTile; compact: boolean; isNewest: boolean }) {
  // For older tiles `initial` is false, which makes motion start at the final values: only the
  // newest tile drops in, and the rest don't replay their entrance when the board mounts.
  return (
    <m.div
      initial={isNewest && { opacity: 0, y: -10, scale: 0.9, rotate: -4 }}
      animate={{ opacity: isNewest ? 1 : 0.95, y: 0, scale: 1, rotate: 0.2 }}
      transition={spring}
    >
      <DominoTileFace tile={laid.tile} size={compact ? 'xs' : 'sm'} rotation={laid.rotation} />
    </m.div>
  )
}

interface EndPreviewProps {
  laid: LaidTile
  compact: boolean
  label: string
  style: CSSProperties
  /** The choice is between two of them. */
  takesFocus: boolean
  onPress: () => void
}

/** Where the held tile would go. */
function EndPreview({ laid, compact, label, style, takesFocus, onPress }: EndPreviewProps) {
  // When there are two ends to choose from, the first preview takes the focus so that the keyboard
  // can go on from there. The `after` box reaches past the button on all sides and widens the area
  // to press. The tile face is hidden from screen readers because the label already says what a
  // press does.
  return (
    <button
      ref={takesFocus ? holdsFocus : leavesFocusToBoard}
      type="button"
      aria-label={label}
      onClick={onPress}
      className={cn(styles.place, styles.preview, 'z-10 after:absolute after:-inset-3')}
      style={style}
    >
      <span className="block opacity-50" aria-hidden>
        <DominoTileFace tile={laid.tile} size={compact ? 'xs' : 'sm'} rotation={laid.rotation} />
      </span>
    </button>
  )
}
