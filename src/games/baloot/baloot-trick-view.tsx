import { type CSSProperties, useState } from 'react'
import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { cardName } from '@/games/baloot/baloot-texts'
import styles from '@/games/baloot/baloot.module.css'
import { CardFace } from '@/games/cards/card-face'
import { cardKey, type TrickCard } from '@/games/cards/cards'
import { SEAT_POSITIONS, type SeatPosition, seatPosition } from '@/games/cards/seats'
import { SuitMark } from '@/games/cards/suit-mark'

const WAYS: Readonly<Record<SeatPosition, readonly [x: number, y: number]>> = {
  bottom: [0, 1],
  left: [-1, 0],
  top: [0, -1],
  right: [1, 0],
}

function positionOf({ playerOrder, seat }: BalootTable, playerId: string, place: number): SeatPosition {
  return playerOrder.includes(playerId) ? seatPosition(playerId, playerOrder, seat) : (SEAT_POSITIONS[place] ?? 'bottom')
}

interface BalootTrickViewProps {
  table: BalootTable
  /** The last trick is on its way to whoever took it. */
  isSweeping: boolean
}

export function BalootTrickView({ table, isSweeping }: BalootTrickViewProps) {
  const { trick, lastTrick, lastTrickWinner = '' } = table
  const [toX, toY] = WAYS[positionOf(table, lastTrickWinner, 0)]
  const target: CSSProperties = { ['--to-x' as string]: toX, ['--to-y' as string]: toY }
  return (
    <div className={`${styles.trick} absolute inset-0`}>
      {trick.length === 0 && (
        <SuitMark suit="spades" className="absolute top-[calc(50%+0.25rem)] left-1/2 size-12 -translate-1/2 opacity-10" />
      )}
      {isSweeping && (
        <div aria-hidden style={target}>
          <Cards table={table} trick={lastTrick} motion={styles.sweep} />
        </div>
      )}
      <Cards key={cardKey(trick[0]?.card ?? { suit: 'spades', rank: '' })} table={table} trick={trick} motion={styles.fly} />
    </div>
  )
}

interface CardsProps {
  table: BalootTable
  trick: readonly TrickCard[]
  motion: string | undefined
}

function Cards({ table, trick, motion }: CardsProps) {
  const { t } = useI18n()
  const [countAtFirst] = useState(trick.length)
  return trick.map(({ playerId, card }, place) => {
    const [x, y] = WAYS[positionOf(table, playerId, place)]
    const way: CSSProperties = { ['--x' as string]: x, ['--y' as string]: y }
    const delay = motion === styles.fly && place < countAtFirst ? place * 80 : 0
    return (
      <div key={cardKey(card)} className={styles.trickCard} style={way}>
        <div className={motion} style={{ animationDelay: `${delay}ms` }}>
          <CardFace card={card} label={cardName(card, t)} className="w-full" />
        </div>
      </div>
    )
  })
}
