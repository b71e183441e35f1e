/*
 * Shows the viewer's tiles in a row, with a heading, a count of playable tiles and a place for
 * other actions. Presses are reported by the tile's index in the hand; the selection itself
 * belongs to the caller. The component remembers just the last two hand sizes, to stagger the
 * entrance of new tiles.
 */
import * as m from 'motion/react-m'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { PlayableTile } from '@/games/domino/domino-rules'
import { type DominoTile, dominoTileKey } from '@/games/domino/domino-tile'
import { DominoTileFace } from '@/games/domino/domino-tile-face'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'

interface DominoHandProps {
  hand: readonly DominoTile[]
  /**
   * Refers to tiles by `handIndex`, so it must be worked out from this same hand in this same
   * order.
   */
  playable: readonly PlayableTile[]
  /** The viewer may act now. */
  isLive: boolean
  selectedIndex: number | undefined
  onPress: (handIndex: number) => void
  /** What can be done beside playing a tile. */
  children: ReactNode
}

export function DominoHand({ hand, playable, isLive, selectedIndex, onPress, children }: DominoHandProps) {
  const { t } = useI18n()
  const section = useRef<HTMLElement>(null)
  // The board above may have grown since the last turn.
  useEffect(() => {
    // Runs on mount and whenever `isLive` flips; 'nearest' leaves the page alone if the section is
    // already in view.
    section.current?.scrollIntoView({ block: 'nearest' })
  }, [isLive])
  const [size, setSize] = useState({ now: 0, before: 0 })
  // Setting state while rendering makes React render again at once, before the screen shows the
  // old sizes. The condition is what ends it: on the second pass the sizes agree. When a hand goes
  // from 7 to 9 tiles, `before` is 7, so the tile at index 7 enters at once and the one at index 8
  // after 0.06 s.
  if (size.now !== hand.length) setSize({ now: hand.length, before: size.now })
  return (
    <section
      ref={section}
      aria-label={t('domino.yourTiles')}
      tabIndex={-1}
      data-board
      className="flex scroll-mb-2 flex-col gap-2 outline-none"
    >
      <div className="flex min-h-11 flex-wrap items-center gap-x-2 gap-y-1">
        <h2 className="tabular text-sm font-medium">{`${t('domino.yourTiles')} (${hand.length})`}</h2>
        {isLive && (
          <Badge className="tabular">
            {playable.length}
            <span className={cn(playable.length === 0 && 'max-sm:sr-only')}>{t('domino.playable')}</span>
          </Badge>
        )}
        <div className="ms-auto flex gap-2">{children}</div>
      </div>
      {/* As high as a row of tiles also without any, or the button below would come up under the last one's press. */}
      <div dir="ltr" className="flex min-h-20 flex-wrap justify-center gap-x-1 gap-y-2.5 sm:gap-x-2">
        {hand.map((tile, index) => {
          // Outside the viewer's turn no tile counts as playable, so the whole hand is dimmed and
          // takes no presses.
          const isPlayable = isLive && playable.some(({ handIndex }) => handIndex === index)
          // Keyed by the tile rather than its index: when one is played, the others keep their
          // elements and do not enter again.
          return (
            <m.div
              key={dominoTileKey(tile)}
              initial={{ opacity: 0, x: -18, y: 8, rotate: -5, scale: 0.92 }}
              animate={{ opacity: 1, x: 0, y: 0, rotate: 0, scale: 1 }}
              transition={{ ...spring, delay: 0.06 * Math.max(0, index - size.before) }}
            >
              <HandTile tile={tile} isPlayable={isPlayable} isSelected={index === selectedIndex} onPress={() => onPress(index)} />
            </m.div>
          )
        })}
      </div>
    </section>
  )
}

/**
 * Shared by the entrance and the lift. Declared below its first use, which works because it is
 * read at render time.
 */
const spring = { type: 'spring', stiffness: 300, damping: 24, mass: 0.65 } as const

interface HandTileProps {
  tile: DominoTile
  isPlayable: boolean
  isSelected: boolean
  onPress: () => void
}

/**
 * The outer element handles the entrance, so `initial={false}` makes this one start in its resting
 * place. A selected tile ignores hovering, which would otherwise lower it from 8 to 4 pixels.
 */
function HandTile({ tile, isPlayable, isSelected, onPress }: HandTileProps) {
  return (
    <m.div
      initial={false}
      animate={isSelected ? { y: -8, scale: 1.08 } : { y: 0, scale: 1 }}
      whileHover={isPlayable && !isSelected ? { y: -4, scale: 1.045 } : undefined}
      transition={spring}
      className={cn('transition-[filter] duration-200', isSelected && 'relative z-10', !isPlayable && 'brightness-70')}
    >
      <DominoTileFace
        tile={tile}
        size="hand"
        isSelected={isSelected}
        isPlayable={isPlayable}
        onClick={isPlayable ? onPress : undefined}
      />
    </m.div>
  )
}
