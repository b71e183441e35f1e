import { useI18n } from '@/core/translation/i18n-provider'
import type { BalootChoice, BalootTable } from '@/games/baloot/baloot-table'
import type { TakenTrick } from '@/games/baloot/table-memory'
import { partnerOf } from '@/games/cards/seats'
import { SuitMark } from '@/games/cards/suit-mark'
import { isOnMyTeam } from '@/games/cards/trick-table'
import { cn } from '@/kit/cn'

interface ChoiceBannerProps {
  choice: BalootChoice
  name: string
}

export function ChoiceBanner({ choice: { gameType, trumpSuit }, name }: ChoiceBannerProps) {
  const { t, dir } = useI18n()
  return (
    <p
      dir={dir}
      className="pointer-events-none absolute bottom-1 left-1/2 z-20 flex w-max max-w-full -translate-x-1/2 animate-enter items-center gap-2 rounded-full border bg-popover px-4 py-1.5 text-sm font-semibold shadow-xl shadow-black/40"
    >
      <bdi className="max-w-32 truncate">{name}</bdi>
      {gameType === 'sun' ? (
        `☀️ ${t('baloot.sun')}`
      ) : (
        <span className="flex items-center gap-1.5">
          <SuitMark suit={trumpSuit ?? 'spades'} />
          {t('baloot.hokm')}
        </span>
      )}
    </p>
  )
}

export function KabootBanner() {
  const { t } = useI18n()
  return (
    <p
      dir="auto"
      className="pointer-events-none absolute -top-9 left-1/2 z-40 w-max -translate-x-1/2 animate-enter rounded-full border border-warning/40 bg-popover px-5 text-xl leading-9 font-semibold text-warning shadow-lg shadow-black/40"
    >
      🔥 {t('baloot.kaboot')} 🔥
    </p>
  )
}

interface TrickBadgeProps {
  table: BalootTable
  taken: TakenTrick
  nameOf: (playerId: string) => string
}

export function TrickBadge({ table, taken: { winner, points }, nameOf }: TrickBadgeProps) {
  const { t, dir } = useI18n()
  const isOurs = isOnMyTeam(table, winner)
  return (
    <p
      dir={dir}
      className={cn(
        'tabular pointer-events-none absolute bottom-1 left-1/2 z-10 w-max max-w-full -translate-x-1/2 animate-enter truncate rounded-full px-3 py-1 text-xs font-semibold',
        isOurs ? 'bg-success text-success-foreground' : 'bg-destructive text-destructive-foreground',
      )}
    >
      ✓ {t('baloot.trickWon')}
      {points > 0 && <bdi dir="ltr"> +{points}</bdi>} — <bdi>{nameOf(winner)}</bdi>
      {winner === partnerOf(table.playerOrder, table.seat) && ` (${t('baloot.partner')})`}
    </p>
  )
}
