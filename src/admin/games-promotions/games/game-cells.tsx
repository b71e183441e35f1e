import { Coins, DollarSign, Gift } from 'lucide-react'
import {
  type DisplayLocation,
  displayLocations,
  gameCategories,
  type GameStatus,
  gameStatuses,
  isGameStatus,
} from '@/admin/games-promotions/games/game-looks'
import { GamePicture } from '@/admin/games-promotions/games/game-picture'
import type { GameFields, UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { useStatusChange } from '@/admin/games-promotions/games/use-game-changes'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { Select } from '@/kit/select'

export const offeredStatuses = ['active', 'listed', 'inactive'] as const

export function StatusName({ status }: { status: GameStatus }) {
  const { localized } = useI18n()
  const { text, textAr, dot } = gameStatuses[status]
  return (
    <span className="flex items-center gap-2">
      <span className={cn('size-2 shrink-0 rounded-full', dot)} aria-hidden />
      {localized(text, textAr)}
    </span>
  )
}

export function GameName({ row, isBusy }: { row: UnifiedGameRow; isBusy: boolean }) {
  const { localized } = useI18n()
  return (
    <span className="flex min-w-0 items-center gap-3">
      <GamePicture row={row} isBusy={isBusy} />
      <span className="flex min-w-0 flex-col">
        <bdi className="truncate font-medium">{localized(row.fields.nameEn, row.fields.nameAr)}</bdi>
        <span className="flex flex-wrap items-center gap-x-1.5 text-xs text-muted-foreground">
          <bdi className="truncate">{row.fields.key}</bdi>
          {row.kind === 'multiplayer' && <Badge variant="outline">MP</Badge>}
        </span>
      </span>
    </span>
  )
}

/** Shows what is stored; a game in maintenance has the colour alone, and says it to screen readers. */
export function StatusChoice({ row }: { row: UnifiedGameRow }) {
  const { localized } = useI18n()
  const change = useStatusChange(row)
  const { status } = row.fields
  const look = isGameStatus(status) ? gameStatuses[status] : undefined
  return (
    <Select
      aria-label={`${localized('Status', 'الحالة')}: ${look ? localized(look.text, look.textAr) : status}`}
      className={look?.tint}
      value={status}
      disabled={change.isBusy}
      onValueChange={change.run}
      options={offeredStatuses.map((key) => ({ value: key, label: <StatusName status={key} /> }))}
      triggerTestId={`select-status-${row.id}`}
    />
  )
}

export const EntryPrices = ({ fields }: { fields: GameFields }) => (
  <span className="tabular inline-flex items-center gap-1 whitespace-nowrap">
    <DollarSign className="size-3.5 text-muted-foreground" aria-hidden />
    <bdi dir="ltr">
      {fields.minStake} - {fields.maxStake}
    </bdi>
  </span>
)

export const CoinPrice = ({ fields }: { fields: GameFields }) => (
  <span className="tabular inline-flex items-center gap-1">
    <Coins className="size-3.5 text-coin" aria-hidden />
    {fields.priceJebo}
  </span>
)

export function CategoryName({ fields: { category } }: { fields: GameFields }) {
  const { localized } = useI18n()
  const look = Object.hasOwn(gameCategories, category) ? gameCategories[category] : undefined
  return look && <Badge variant="outline">{localized(look.text, look.textAr)}</Badge>
}

export function FreePlays({ fields: { freePlayLimit, freePlayPeriod } }: { fields: GameFields }) {
  const { localized } = useI18n()
  if (!(Number(freePlayLimit) > 0)) return '-'
  const units: Record<string, string> = { daily: localized('day', 'يوم'), weekly: localized('week', 'أسبوع') }
  return (
    <Badge variant="success">
      <Gift aria-hidden /> {`${freePlayLimit}/${units[freePlayPeriod] ?? localized('month', 'شهر')}`}
    </Badge>
  )
}

export function GamePlaces({ fields }: { fields: GameFields }) {
  const { localized } = useI18n()
  const known = fields.displayLocations.filter((key): key is DisplayLocation => Object.hasOwn(displayLocations, key))
  return (
    <span className="flex flex-wrap gap-1">
      {known.map((key) => {
        const { text, textAr, icon } = displayLocations[key]
        return (
          <Badge key={key} variant="outline" title={localized(text, textAr)}>
            <IconSlot icon={icon} />
            <span className="max-2xl:in-[table]:sr-only">{localized(text, textAr)}</span>
          </Badge>
        )
      })}
    </span>
  )
}
