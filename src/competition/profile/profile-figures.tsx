import { useBalanceText } from '@/core/money/use-balance-text'
import { FigureTile } from '@/competition/figure-tile'
import type { PlayerStats } from '@/competition/player-records'
import { localeOf } from '@/core/translation/format-date'
import { useI18n } from '@/core/translation/i18n-provider'
import { cn } from '@/kit/cn'

export function ProfileFigures({ stats }: { stats: PlayerStats }) {
  const { t, language } = useI18n()
  const money = useBalanceText(localeOf(language))
  const count = (figure: number | undefined) => figure?.toLocaleString(localeOf(language)) ?? '–'
  const figures = [
    [t('profile.games'), count(stats.gamesPlayed)],
    [t('profile.wins'), count(stats.gamesWon)],
    [t('profile.winRate'), stats.winRate === undefined ? '–' : `${stats.winRate}%`],
    [t('profile.streak'), stats.currentWinStreak ?? '–'],
    [t('wallet.totalWon'), stats.totalEarnings === undefined ? '–' : money(stats.totalEarnings)],
  ] as const
  return (
    <dl className="grid grid-cols-6 gap-2 sm:gap-3 lg:grid-cols-5">
      {figures.map(([label, figure], index) => (
        <FigureTile key={label} label={label} className={cn('lg:col-span-1', index < 3 ? 'col-span-2' : 'col-span-3')}>
          {figure}
        </FigureTile>
      ))}
    </dl>
  )
}
