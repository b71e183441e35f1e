import { useI18n } from '@/core/translation/i18n-provider'
import { isBot, seatName } from '@/games/baloot/baloot-names'
import type { BalootTable } from '@/games/baloot/baloot-table'
import { CardBack } from '@/games/cards/card-back'
import { SEAT_POSITIONS, type SeatPosition } from '@/games/cards/seats'
import { isOnMyTeam } from '@/games/cards/trick-table'
import { cn } from '@/kit/cn'

interface BalootSeatProps {
  table: BalootTable
  position: SeatPosition
  playerNames: Readonly<Record<string, string>>
}

const FULL_HAND = 8

export function BalootSeat({ table, position, playerNames }: BalootSeatProps) {
  const { t, localized } = useI18n()
  const playerId = table.playerOrder[(table.seat + SEAT_POSITIONS.indexOf(position)) % 4] ?? ''
  const name = seatName(playerId, playerNames, localized('Bot', 'بوت'))
  const count = table.otherHandCounts[playerId] ?? FULL_HAND
  const isToPlay = playerId !== '' && table.turnPlayer === playerId
  const isRow = position === 'top' || position === 'bottom'
  const isChoosing = table.phase === 'choosing' && position !== 'bottom'
  return (
    <div
      role="group"
      aria-label={`${name} - ${count} ${t('baloot.cards')}`}
      data-testid={`baloot-opponent-${position}`}
      className={cn(
        'flex items-center',
        isRow ? 'gap-2' : 'w-19 flex-col gap-1 lg:w-32',
        isChoosing && '@max-3xl:w-full @max-3xl:flex-row @max-3xl:justify-center @max-3xl:gap-1.5',
      )}
    >
      <span
        aria-hidden
        className={cn(
          'flex size-9 shrink-0 items-center justify-center rounded-full text-sm font-semibold text-white',
          isOnMyTeam(table, playerId) ? 'bg-[#1f5f9e]' : 'bg-[#a8323a]',
          isToPlay && 'animate-pulse ring-3 ring-warning',
        )}
      >
        {(name[0] ?? 'P').toUpperCase()}
      </span>
      <div className={cn('flex max-w-full min-w-0 flex-col text-xs', !isRow && 'items-center')}>
        <span className={cn('flex max-w-full items-center gap-1 font-medium', isToPlay && 'text-warning')}>
          <bdi className="max-w-24 truncate lg:max-w-32">{name}</bdi>
          {table.dealerId === playerId && (
            <abbr title={t('baloot.dealer')} className="rounded-md bg-white/15 px-1 leading-4 no-underline">
              D
            </abbr>
          )}
          {isBot(playerId) && <span aria-hidden>🤖</span>}
        </span>
        {position === 'top' && <span className="text-muted-foreground">{t('baloot.partner')}</span>}
      </div>
      <CardBacks
        count={Math.min(count, FULL_HAND)}
        isRow={isRow}
        className={isChoosing ? '@max-3xl:hidden' : undefined}
      />
    </div>
  )
}

function CardBacks({ count, isRow, className }: { count: number; isRow: boolean; className?: string }) {
  return (
    <div className={cn('flex', isRow ? 'flex-row' : 'flex-col', className)}>
      {Array.from({ length: count }, (_, place) => (
        <CardBack key={place} className={cn('w-6', place > 0 && (isRow ? '-ml-4' : '-mt-7'))} />
      ))}
    </div>
  )
}
