/*
 * Lays out five headline figures of a player as tiles, formatted for the current language, with a
 * dash for a figure that is undefined.
 */
import { useBalanceText } from '@/core/money/use-balance-text'
import { FigureTile } from '@/competition/figure-tile'
import type { PlayerStats } from '@/competition/player-records'
import { localeOf } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'

export function ProfileFigures({ stats }: { stats: PlayerStats }) {
  const { t, language } = useI18n()
  const money = useBalanceText(localeOf(language))
  // `??` replaces only a missing figure, so a real 0 is written as 0 and not as a dash.
  const count = (figure: number | undefined) => figure?.toLocaleString(localeOf(language)) ?? '–'
  // The labels serve as React keys too and have to differ from one another. `as const` keeps each
  // pair a tuple, so label and figure keep their own types.
  const figures = [
    [t('profile.games'), count(stats.gamesPlayed)],
    [t('profile.wins'), count(stats.gamesWon)],
    [t('profile.winRate'), stats.winRate === undefined ? '–' : `${stats.winRate}%`],
    [t('profile.streak'), stats.currentWinStreak ?? '–'],
    [t('wallet.totalWon'), stats.totalEarnings === undefined ? '–' : money(stats.totalEarnings)],
  ] as const
  return (
    <dl className="flex flex-wrap gap-2 *:flex-1 *:basis-22 sm:gap-3">
      {figures.map(([label, figure]) => (
        <FigureTile key={label} label={label}>
          {figure}
        </FigureTile>
      ))}
    </dl>
  )
}
