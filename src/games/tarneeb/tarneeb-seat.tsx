/*
 * Draws a player other than the viewer: name, marks, tricks and a stack of card backs. All of it
 * is derived from the table on each render, with no state kept here. The layout follows the
 * position, a row of backs at the top and a column at the sides, and the auction gives up room in
 * narrow containers by hiding the backs. `CardBacks` also serves the hand of a viewer without a
 * seat.
 */
import type { CSSProperties } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardBack } from '@/games/cards/card-back'
import { type SeatPosition, teamKey, teamOfSeat } from '@/games/cards/seats'
import { isAuction } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { cn } from '@/kit/cn'

interface TarneebSeatProps {
  table: TarneebTable
  playerId: string
  /**
   * The bottom place is left out of the type, so a caller cannot ask for it here.
   */
  position: Exclude<SeatPosition, 'bottom'>
  name: string
}

/** A card back's width, and by how much the next one shows beside or below it. */
const BACK = { width: 27, stepAcross: 9, height: 38, stepDown: 8 }

export function TarneebSeat({ table, playerId, position, name }: TarneebSeatProps) {
  const { t, localized } = useI18n()
  // The team follows from the place in `playerOrder`, so that order must be the seating order.
  const team = teamOfSeat(table.playerOrder.indexOf(playerId))
  const isOurs = team === table.myTeam
  const isToPlay = table.turnPlayer === playerId
  // The phase is already 'playing' while trump is being named, so the phase alone would show a
  // count of tricks too early.
  const showsTricks = table.phase === 'playing' && table.trumpSuit !== null
  // The turn outranks the team: a partner who is to play is shown in the warning colour, not in
  // the success one.
  const color = isToPlay ? 'text-warning' : isOurs ? 'text-success' : 'text-destructive-text'
  // Tricks are counted by team, so both partners' seats show the same number.
  const count = table.tricksWon[teamKey(team)]
  const tricks = localized(`${count} ${count === 1 ? 'trick' : 'tricks'}`, `الأكلات: ${count}`)
  // At the top the tricks stand beside the name, at the sides below the cards. Backs are capped at
  // 13, so a larger count cannot stretch the seat.
  return (
    <div
      className={cn('flex min-w-0 flex-col items-center gap-1 transition-transform duration-200', isToPlay && 'scale-105')}
      data-testid={`seat-${position}`}
    >
      <div
        className={cn(
          'flex max-w-full items-center gap-1',
          position !== 'top' ? 'flex-col' : isAuction(table) && '@max-3xl:flex-col',
        )}
      >
        <span
          className={cn(
            'flex h-6 max-w-full items-center gap-1 rounded-full bg-black/35 px-2 text-xs font-medium',
            isToPlay && 'ring-1 ring-warning',
            color,
          )}
        >
          <span className="truncate">{name}</span>
          {isToPlay && <span aria-hidden>←</span>}
        </span>
        <span className="flex gap-1 empty:hidden">
          {table.dealerId === playerId && <Mark label={t('baloot.dealer')}>{localized('D', 'م')}</Mark>}
          {table.botPlayers.includes(playerId) && <Mark label={t('domino.bot')}>{localized('BOT', 'بوت')}</Mark>}
          {isOurs && table.partner === playerId && <Mark label={t('tarneeb.partner')}>{localized('P', 'ش')}</Mark>}
        </span>
        {showsTricks && position === 'top' && <span className="tabular text-xs text-muted-foreground">{tricks}</span>}
      </div>
      <div className={cn(isAuction(table) && ['@max-3xl:hidden', position === 'top' && 'sideways:hidden'])}>
        <CardBacks count={Math.min(table.otherHandCounts[playerId] ?? 0, 13)} isRow={position === 'top'} />
      </div>
      {showsTricks && position !== 'top' && <span className="tabular text-xs text-muted-foreground">{tricks}</span>}
    </div>
  )
}

/**
 * The short letter is what is seen; the title holds the full word.
 */
function Mark({ label, children }: { label: string; children: string }) {
  return (
    <abbr title={label} className="shrink-0 rounded-md bg-white/15 px-1 text-xs leading-4 text-foreground no-underline">
      {children}
    </abbr>
  )
}

/**
 * `step` changes only a row; a column keeps its own step.
 */
export function CardBacks({ count, isRow, step = BACK.stepAcross }: { count: number; isRow: boolean; step?: number }) {
  // The number of steps between backs, one less than the backs, and not below 0 for an empty
  // stack.
  const length = Math.max(0, count - 1)
  // The box is sized by hand to match the offsets below. Thirteen backs take 27 + 9 × 12 = 135 px
  // across, or 38 + 8 × 12 = 134 px down.
  const size: CSSProperties = isRow
    ? { width: BACK.width + step * length, height: BACK.height }
    : { width: BACK.width, height: BACK.height + BACK.stepDown * length }
  // An empty stack gets no size and takes up no room. The backs are dealt 30 ms apart, the
  // thirteenth after 360 ms.
  return (
    <div className="relative" style={count > 0 ? size : undefined}>
      {Array.from({ length: count }, (_, place) => (
        <span
          key={place}
          className={cn(styles.back, styles.deal)}
          style={{ [isRow ? 'left' : 'top']: place * (isRow ? step : BACK.stepDown), animationDelay: `${place * 30}ms` }}
        >
          <CardBack className="w-[27px]" />
        </span>
      ))}
    </div>
  )
}
