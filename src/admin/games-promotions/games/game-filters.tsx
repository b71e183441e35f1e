/*
 * Narrows the games table by place, category, status and typed text, and draws the controls for
 * doing so. The filter is one plain object owned by the caller: GameFilters shows it and hands
 * back a complete replacement through onChange, keeping no state of its own. The passes function
 * turns the same object into a row test, so both sides must agree that null and 'all' mean no
 * restriction.
 */
import { offeredStatuses, StatusName } from '@/admin/games-promotions/games/game-cells'
import {
  type DisplayLocation,
  displayLocations,
  gameCategories,
  gameIcon,
  locationKeys,
} from '@/admin/games-promotions/games/game-looks'
import type { UnifiedGameRow } from '@/admin/games-promotions/games/game-rows'
import { useI18n } from '@/core/translation/i18n-provider'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { IconSlot } from '@/kit/icon-slot'
import { SearchField } from '@/kit/search-field'
import { Select } from '@/kit/select'

interface GameFilter {
  /** Null for games shown anywhere or nowhere. */
  location: DisplayLocation | null
  /**
   * A category key, or the reserved word 'all', which no real category may use as its key.
   */
  category: string
  status: string
  /**
   * Kept as typed and never trimmed, so a trailing space has to match as well.
   */
  search: string
}

/**
 * Null and 'all' switch off their tests in passes, so a control left at its start does not narrow
 * the list.
 */
export const everyGame: GameFilter = { location: null, category: 'all', status: 'all', search: '' }

/**
 * Takes the filter first and the row second, so that passes(filter) can be given straight to an
 * array's filter method. The four conditions must all hold, while the text may match either name
 * or the key. With category 'cards' and search 'CH', a cards game named Chess passes and a board
 * game of that name does not.
 */
export const passes =
  ({ location, category, status, search }: GameFilter) =>
  ({ fields }: UnifiedGameRow): boolean => {
    // Lower case serves the English name and the key; Arabic letters have no case, so nameAr is
    // compared with the text as typed.
    const typed = search.toLowerCase()
    return (
      (category === 'all' || fields.category === category) &&
      (status === 'all' || fields.status === status) &&
      (location === null || fields.displayLocations.includes(location)) &&
      (fields.nameEn.toLowerCase().includes(typed) || fields.nameAr.includes(search) || fields.key.toLowerCase().includes(typed))
    )
  }

interface GameFiltersProps {
  filter: GameFilter
  onChange: (filter: GameFilter) => void
  /** All of them: what the counts are about. */
  rows: readonly UnifiedGameRow[]
  /**
   * How many rows the filter leaves; the result count is drawn only when this differs from
   * rows.length.
   */
  found: number
}

export function GameFilters({ filter, onChange, rows, found }: GameFiltersProps) {
  const { localized } = useI18n()
  // Merges one changed field into the filter of this render, so the other choices survive.
  const change = (part: Partial<GameFilter>) => onChange({ ...filter, ...part })
  const words = (look: { text: string; textAr: string }) => localized(look.text, look.textAr)
  // Ignores the other filters. A game shown in two places counts under both, so the chip numbers
  // can add up to more than the total.
  const countIn = (key: DisplayLocation) => rows.filter(({ fields }) => fields.displayLocations.includes(key)).length
  return (
    <>
      <FilterBar>
        <Chip selected={filter.location === null} onClick={() => change({ location: null })} data-testid="tab-location-all">
          {localized('All Games', 'جميع الألعاب')} <span className="tabular">{rows.length}</span>
        </Chip>
        {locationKeys.map((key) => (
          <Chip
            key={key}
            selected={filter.location === key}
            onClick={() => change({ location: key })}
            data-testid={`tab-location-${key}`}
          >
            <IconSlot icon={displayLocations[key].icon} /> {words(displayLocations[key])}{' '}
            <span className="tabular">{countIn(key)}</span>
          </Chip>
        ))}
      </FilterBar>
      <div className="@container">
        <div className="grid items-center gap-2 @max-2xl:grid-cols-2 @max-2xl:[&>:first-child]:col-span-2 [&>:first-child]:w-full @2xl:grid-cols-[minmax(0,20rem)_13rem_11rem_auto]">
          <SearchField
            value={filter.search}
            onValueChange={(search) => change({ search })}
            placeholder={localized('Search...', 'بحث...')}
            data-testid="input-search"
          />
          <Select
            aria-label={localized('Category', 'الفئة')}
            value={filter.category}
            onValueChange={(category) => change({ category })}
            triggerTestId="select-category-filter"
            options={[
              { value: 'all', label: `${localized('All Games', 'جميع الألعاب')} (${rows.length})` },
              ...Object.entries(gameCategories).map(([value, look]) => ({
                value,
                label: (
                  <span className="flex items-center gap-2">
                    <IconSlot icon={gameIcon(look.icon)} />
                    {words(look)} ({rows.filter(({ fields }) => fields.category === value).length})
                  </span>
                ),
              })),
            ]}
          />
          <Select
            aria-label={localized('Status', 'الحالة')}
            value={filter.status}
            onValueChange={(status) => change({ status })}
            triggerTestId="select-status-filter"
            options={[
              { value: 'all', label: localized('All Statuses', 'جميع الحالات') },
              ...offeredStatuses.map((key) => ({ value: key, label: <StatusName status={key} /> })),
            ]}
          />
          {found !== rows.length && (
            <span className="text-sm text-muted-foreground" aria-live="polite">
              {found}
              {localized(' results', ' نتيجة')}
            </span>
          )}
        </div>
      </div>
    </>
  )
}
