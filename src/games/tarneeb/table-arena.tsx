import { SEAT_POSITIONS, type SeatPosition } from '@/games/cards/seats'
import type { TableMemory } from '@/games/tarneeb/table-memory'
import { TarneebSeat } from '@/games/tarneeb/tarneeb-seat'
import { isAuction } from '@/games/tarneeb/tarneeb-rules'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import styles from '@/games/tarneeb/tarneeb.module.css'
import { TrickArea } from '@/games/tarneeb/trick-area'
import { useTakenTrick } from '@/games/tarneeb/use-table-moments'
import { cn } from '@/kit/cn'

interface TableArenaProps {
  table: TarneebTable
  memory: TableMemory
  nameOf: (playerId: string) => string
}

const PLACES: Readonly<Record<Exclude<SeatPosition, 'bottom'>, string>> = {
  top: 'inset-x-20 top-0 flex justify-center',
  left: 'top-1/2 left-1 w-22 @xl:w-32 -translate-y-1/2 sm:left-6',
  right: 'top-1/2 right-1 w-22 @xl:w-32 -translate-y-1/2 sm:right-6',
}

/** A narrow table has no room for them beside an auction's panel: there they stand above it. */
const PLACES_AT_AUCTION: typeof PLACES = {
  top: '@max-3xl:inset-x-[33%]',
  left: '@max-3xl:top-0 @max-3xl:w-[31%] @max-3xl:translate-y-0',
  right: '@max-3xl:top-0 @max-3xl:w-[31%] @max-3xl:translate-y-0',
}

/** The three other players around the trick. */
export function TableArena({ table, memory, nameOf }: TableArenaProps) {
  const { playerOrder, seat, phase, lastTrickWinner } = table
  const { isLeaving, isWinnerNamed } = useTakenTrick(table)
  return (
    <div className="relative mt-3 min-h-0 flex-1">
      {SEAT_POSITIONS.map((position, place) => {
        const id = playerOrder[(seat + place) % 4]
        if (position === 'bottom' || id === undefined || playerOrder.length < 4) return null
        return (
          <div key={position} className={cn('absolute', PLACES[position], isAuction(table) && PLACES_AT_AUCTION[position])}>
            <TarneebSeat table={table} playerId={id} position={position} name={nameOf(id)} />
          </div>
        )
      })}
      {phase === 'playing' && (
        <div className={cn(styles.trick, 'absolute inset-x-0 top-12 -bottom-8 mx-auto max-w-md')}>
          <TrickArea
            table={table}
            leaving={isLeaving && memory.fullTrick.length > 0 ? memory.fullTrick : null}
            winnerName={isWinnerNamed && lastTrickWinner ? nameOf(lastTrickWinner) : null}
          />
        </div>
      )}
    </div>
  )
}
