/*
 * Shows the tile counts of the other players and marks the one whose turn it is. The counts come
 * per player from the state; without them a single stack stands for the total. On a phone each
 * entry shrinks to a number and a name, and the heading remains for screen readers.
 */
import { useI18n } from '@/core/translation/i18n-provider'
import type { DominoBoardState } from '@/games/domino/domino-board-state'
import { partnerAt } from '@/games/domino/domino-rules'
import { seatLabel } from '@/games/domino/seat-label'
import { TileBackStack } from '@/games/domino/tile-back-stack'
import { cn } from '@/kit/cn'

interface OpponentTilesProps {
  state: DominoBoardState
  compact: boolean
  currentTurn: unknown
}

/** How many tiles the others hold, and which of them is to act. */
export function OpponentTiles({ state, compact, currentTurn }: OpponentTilesProps) {
  const { t } = useI18n()
  // A player with no tiles left still has an entry, with the count 0; the single stack appears
  // when there are no entries at all.
  const hands = Object.entries(state.opponentTileCounts)
  // Undefined unless four sit at the table and the viewer's own seat is known. It also decides the
  // wording of the heading.
  const partner = partnerAt(state)
  return (
    <section className="flex flex-wrap items-center gap-2">
      <h2 className={cn('text-xs text-muted-foreground', compact && 'sr-only')}>
        {t(partner ? 'domino.othersTiles' : 'domino.opponentTiles')}
      </h2>
      {hands.length === 0 && <TileBackStack count={state.opponentTileCount} />}
      <ul className="flex flex-wrap gap-1.5 sm:gap-2">
        {hands.map(([playerId, count]) => {
          const name = seatLabel(playerId, state, t)
          const label = playerId === partner ? t('domino.partnerNamed', { name }) : name
          // `currentTurn` arrives unchecked, so this strict comparison marks nobody if it is
          // anything but one of these ids.
          const isOnTurn = playerId === currentTurn
          return (
            <li
              key={playerId}
              aria-current={isOnTurn || undefined}
              className={cn(
                'tabular flex items-center gap-1.5 rounded-md border border-white/12 bg-black/20 text-xs',
                'transition-colors duration-200',
                compact ? 'h-7 px-2' : 'h-16 px-3',
                isOnTurn && 'border-primary bg-primary/15',
              )}
            >
              {compact ? (
                <>
                  <b className="font-semibold">{count}</b>
                  {label}
                </>
              ) : (
                <>
                  <TileBackStack count={count} />
                  <span>{`${label} (${count})`}</span>
                </>
              )}
            </li>
          )
        })}
      </ul>
    </section>
  )
}
