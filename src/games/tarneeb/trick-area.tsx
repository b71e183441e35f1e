import type { CSSProperties } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import { CardFace } from '@/games/cards/card-face'
import { cardKey, type TrickCard } from '@/games/cards/cards'
import { SEAT_POSITIONS, type SeatPosition, seatPosition } from '@/games/cards/seats'
import { isOnMyTeam } from '@/games/cards/trick-table'
import { provisionalWinner } from '@/games/tarneeb/tarneeb-rules'
import { cardName } from '@/games/tarneeb/tarneeb-suits'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { cn } from '@/kit/cn'

interface TrickAreaProps {
  table: TarneebTable
  /** The trick that is being taken away; null when there is none. */
  leaving: readonly TrickCard[] | null
  /** Named after a trick, until the next one begins. */
  winnerName: string | null
}

/** The cards overlap so that each one's upper left corner shows, whatever the order of play. */
const PLACES: Readonly<Record<SeatPosition, { left: string; top: string; x: number; y: number; zIndex: number }>> = {
  bottom: { left: '50%', top: '58%', x: 0, y: 1, zIndex: 3 },
  left: { left: '38%', top: '50%', x: -1, y: 0, zIndex: 1 },
  top: { left: '50%', top: '38%', x: 0, y: -1, zIndex: 2 },
  right: { left: '62%', top: '50%', x: 1, y: 0, zIndex: 4 },
}

function placeOf({ playerOrder, seat }: TarneebTable, { playerId }: TrickCard, index: number): SeatPosition {
  return playerOrder.length >= 4 ? seatPosition(playerId, playerOrder, seat) : (SEAT_POSITIONS[index] ?? 'bottom')
}

export function TrickArea({ table, leaving, winnerName }: TrickAreaProps) {
  const { localized } = useI18n()
  const { lastTrickWinner, playerOrder, seat, trick } = table
  if (leaving) {
    const isKnown = lastTrickWinner !== undefined && playerOrder.length >= 4
    const to = PLACES[isKnown ? seatPosition(lastTrickWinner, playerOrder, seat) : 'top']
    return <Cards table={table} trick={leaving} motion={styles.leave} to={to} step={40} />
  }
  if (trick.length > 0) return <Cards table={table} trick={trick} motion={styles.play} step={60} isLive />
  if (winnerName === null) return null
  const isOurs = isOnMyTeam(table, lastTrickWinner ?? '')
  return (
    <p
      // A name in another script would otherwise turn the sentence round.
      dir={localized('ltr', 'rtl')}
      className={cn(
        'absolute top-1/2 left-1/2 w-max max-w-full -translate-1/2 animate-enter rounded-full px-4 py-2 text-sm font-semibold',
        isOurs ? 'bg-success text-success-foreground' : 'bg-destructive text-destructive-foreground',
      )}
    >
      <bdi>{winnerName}</bdi> {localized('won the trick! ✓', 'أخذ الأكلة! ✓')}
    </p>
  )
}

interface CardsProps {
  table: TarneebTable
  trick: readonly TrickCard[]
  motion: string | undefined
  /** Milliseconds between one card's start and the next one's. */
  step: number
  to?: { x: number; y: number }
  /** Marks the lead and the card that takes the trick so far. */
  isLive?: boolean
}

function Cards({ table, trick, motion, step, to, isLive = false }: CardsProps) {
  const winner = trick.length > 1 ? provisionalWinner(trick, table.trumpSuit) : undefined
  return trick.map((entry, index) => {
    const { x, y, ...place } = PLACES[placeOf(table, entry, index)]
    const ways: CSSProperties = { ['--from-x' as string]: x, ['--from-y' as string]: y, ['--to-x' as string]: to?.x, ['--to-y' as string]: to?.y }
    return (
      <div key={cardKey(entry.card)} className={styles.trickCard} style={place}>
        <div className={motion} style={{ ...ways, animationDelay: `${index * step}ms` }}>
          <PlayedCard table={table} entry={entry} isLead={isLive && index === 0} isWinning={isLive && entry === winner} />
        </div>
      </div>
    )
  })
}

interface PlayedCardProps {
  table: TarneebTable
  entry: TrickCard
  isLead: boolean
  isWinning: boolean
}

function PlayedCard({ table, entry, isLead, isWinning }: PlayedCardProps) {
  const { t } = useI18n()
  const { card, playerId } = entry
  const isOurs = playerId === table.playerId || playerId === table.partner
  return (
    <div
      className={cn(
        'relative rounded-md border-2',
        isLead ? 'border-warning' : isOurs ? 'border-(--own-team)' : 'border-(--other-team)',
        isWinning && 'ring-3 ring-success',
      )}
    >
      <CardFace card={card} label={cardName(card, t)} className="w-full" />
      {(isLead || isWinning) && (
        <span aria-hidden className="absolute -top-3 -right-2 text-sm">
          {isLead ? '⭐' : '👑'}
        </span>
      )}
    </div>
  )
}
