import { type LobbyFilter, stakePresets } from '@/competition/lobby/lobby-lists'
import { useI18n } from '@/core/translation/i18n-provider'
import type { GameTypeCatalog } from '@/games/match/game-type-catalog'
import { Chip, FilterBar } from '@/kit/filter-bar'
import { SearchField } from '@/kit/search-field'

const stakeLabels = {
  all: 'lobby.stakeAll',
  low: 'lobby.stakeLow',
  medium: 'lobby.stakeMedium',
  high: 'lobby.stakeHigh',
} as const

interface LobbyFilterBarProps {
  catalog: GameTypeCatalog
  waitingFor: (game: string) => number
  filter: LobbyFilter
  onChange: (part: Partial<LobbyFilter>) => void
}

export function LobbyFilterBar({ catalog, waitingFor, filter, onChange }: LobbyFilterBarProps) {
  const { t, localized } = useI18n()
  return (
    <div className="flex flex-col gap-1">
      <FilterBar aria-label={t('lobby.gameType')}>
        <Label>{t('lobby.gameType')}</Label>
        <Chip selected={filter.game === null} onClick={() => onChange({ game: null })} data-testid="button-filter-all">
          {t('lobby.allGames')}
        </Chip>
        {Object.entries(catalog).map(([key, { icon: Icon, name, nameAr }]) => {
          const isSelected = filter.game === key
          const waiting = waitingFor(key)
          return (
            <Chip
              key={key}
              selected={isSelected}
              onClick={() => onChange({ game: isSelected ? null : key })}
              data-testid={`button-filter-${key}`}
            >
              <Icon aria-hidden />
              <span className="max-sm:sr-only">{localized(name, nameAr)}</span>
              {waiting > 0 && <span className="tabular text-xs text-muted-foreground">{waiting}</span>}
            </Chip>
          )
        })}
      </FilterBar>
      <div className="flex flex-wrap items-center gap-x-4 gap-y-2">
        <FilterBar aria-label={t('lobby.stakes')} className="sm:w-auto">
          <Label>{t('lobby.stakes')}</Label>
          {stakePresets.map((preset) => (
            <Chip
              key={preset}
              selected={filter.preset === preset}
              onClick={() => onChange({ preset })}
              data-testid={`button-stake-${preset}`}
            >
              {t(stakeLabels[preset])}
            </Chip>
          ))}
        </FilterBar>
        <SearchField
          value={filter.search}
          onValueChange={(search) => onChange({ search })}
          placeholder={t('lobby.searchPlaceholder')}
          className="min-w-0 flex-1 basis-60"
          data-testid="input-search"
          clearTestId="button-clear-search"
        />
      </div>
    </div>
  )
}

const Label = ({ children }: { children: string }) => (
  <span className="shrink-0 text-sm text-muted-foreground" aria-hidden>
    {children}:
  </span>
)
