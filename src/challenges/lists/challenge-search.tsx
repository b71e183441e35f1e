import { useQuery } from '@tanstack/react-query'
import { SlidersHorizontal, X } from 'lucide-react'
import { useState } from 'react'
import { challengeGamesQuery, gameIcon } from '@/challenges/challenge-games'
import type { ChallengeFilter } from '@/challenges/lists/challenge-filter'
import { laterDialog } from '@/core/loading/later-dialog'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { SearchField } from '@/kit/search-field'

const GameFilterDialog = laterDialog(async () => ({
  default: (await import('@/challenges/lists/game-filter-dialog')).GameFilterDialog,
}))

interface ChallengeSearchProps {
  filter: ChallengeFilter
  onChange: (filter: ChallengeFilter) => void
}

/** The search and the filter by game, which all lists of the page follow. */
export function ChallengeSearch({ filter, onChange }: ChallengeSearchProps) {
  const { t } = useI18n()
  const { data: games = [] } = useQuery(challengeGamesQuery)
  const [isPicking, setPicking] = useState(false)
  const filterBy = (ids: readonly string[]) => onChange({ ...filter, games: ids })
  const isFiltered = filter.games.length > 0
  return (
    <div className="flex flex-col gap-2">
      <div className="flex items-center gap-2">
        <SearchField
          value={filter.search}
          onValueChange={(search) => onChange({ ...filter, search })}
          placeholder={t('challenges.searchPlaceholder')}
          className="min-w-0 flex-1 sm:max-w-96"
          data-testid="input-search-challenges"
          clearTestId="button-clear-search"
        />
        <Button
          variant="outline"
          onClick={() => setPicking(true)}
          aria-label={t('challenges.filterByGame')}
          className={isFiltered ? 'border-primary bg-primary/15 px-3 text-primary-text' : 'px-3'}
          data-testid="button-open-filter"
        >
          <SlidersHorizontal aria-hidden />
          {isFiltered && <span className="tabular">{filter.games.length}</span>}
        </Button>
      </div>
      {isFiltered && (
        <FilterBar aria-label={t('challenges.filterByGame')}>
          {games
            .filter(({ id }) => filter.games.includes(id))
            .map(({ id, name, type }) => {
              const Icon = gameIcon(type)
              return (
                <Chip
                  key={id}
                  selected
                  aria-label={`${t('common.remove')}: ${name}`}
                  onClick={() => filterBy(filter.games.filter((other) => other !== id))}
                >
                  <Icon aria-hidden /> {name} <X aria-hidden />
                </Chip>
              )
            })}
          <Button variant="ghost" size="sm" onClick={() => filterBy([])} data-testid="button-clear-all-filters">
            {t('challenges.clearFilter')}
          </Button>
        </FilterBar>
      )}
      <GameFilterDialog open={isPicking} applied={filter.games} onApply={filterBy} onOpenChange={setPicking} />
    </div>
  )
}
