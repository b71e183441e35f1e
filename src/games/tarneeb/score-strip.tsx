import { useI18n } from '@/core/translation/i18n-provider'
import { bySide, otherTeam, teamNames } from '@/games/cards/seats'
import type { TarneebTable } from '@/games/tarneeb/tarneeb-table'
import { cn } from '@/kit/cn'

const ALL_TRICKS = 13

interface ScoreStripProps {
  table: TarneebTable
  nameOf: (playerId: string) => string
  className?: string
}

export function ScoreStrip({ table, nameOf, className }: ScoreStripProps) {
  const { localized } = useI18n()
  const { tricksWon, totalScores, myTeam, phase, trumpSuit, playerOrder, isSeated } = table
  // Whoever only watches is in neither team.
  const own = isSeated ? localized('You', 'أنتم') : teamNames(playerOrder, myTeam, nameOf)
  const other = isSeated ? localized('Opp', 'الخصم') : teamNames(playerOrder, otherTeam(myTeam), nameOf)
  const totals = bySide(totalScores, myTeam)
  const tricks = bySide(tricksWon, myTeam)
  const showsTricks = phase === 'playing' && trumpSuit !== null && tricks.own + tricks.other > 0
  return (
    <div className={cn('relative flex items-center justify-center gap-2 px-2', className)}>
      <Score color="text-(--own-team)" name={own} total={totals.own} tricks={tricks.own} />
      <span className="text-xs text-muted-foreground">{localized('vs', 'ضد')}</span>
      <Score color="text-(--other-team)" name={other} total={totals.other} tricks={tricks.other} />
      {showsTricks && (
        <div
          title={`${tricks.own} vs ${tricks.other}`}
          className="absolute inset-x-4 top-full mt-1 flex h-1 overflow-hidden rounded-full bg-black/30"
        >
          <TrickBar color="bg-(--own-team)" tricks={tricks.own} />
          <TrickBar color="bg-(--other-team)" tricks={tricks.other} />
        </div>
      )}
    </div>
  )
}

function TrickBar({ color, tricks }: { color: string; tricks: number }) {
  return <div className={cn('transition-[width] duration-200', color)} style={{ width: `${(tricks / ALL_TRICKS) * 100}%` }} />
}

function Score({ color, name, total, tricks }: { color: string; name: string | undefined; total: number; tricks: number }) {
  const { localized, dir } = useI18n()
  return (
    <span dir={dir} className={cn('tabular flex h-8 min-w-0 items-center gap-1.5 rounded-full border border-current/40 bg-black/25 px-3', color)}>
      <bdi className="max-w-40 truncate text-xs sideways:max-w-16">{name}</bdi>
      <b className="text-base leading-none font-semibold">{total}</b>
      <span className="text-xs whitespace-nowrap">({localized(`${tricks}t`, `${tricks} أكلة`)})</span>
    </span>
  )
}
