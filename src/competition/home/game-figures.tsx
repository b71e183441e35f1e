import { useQuery } from '@tanstack/react-query'
import { Flame, Gamepad2, Target, Trophy } from 'lucide-react'
import { FigureGrid } from '@/competition/home/figure-grid'
import { winRate } from '@/competition/win-rate'
import { ownStatsQuery } from '@/competition/player-reads'
import { numberOf } from '@/core/records/read-values'
import type { User } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Progress } from '@/kit/progress'

/** From the player's statistics; until they are there, and where they say nothing, from the signed-in user. */
export function GameFigures({ user, className }: { user: User | null; className?: string }) {
  const { t } = useI18n()
  const { data: stats } = useQuery({ ...ownStatsQuery, enabled: user !== null })
  const figure = (field: 'gamesPlayed' | 'gamesWon' | 'currentWinStreak' | 'longestWinStreak') =>
    stats?.[field] ?? numberOf(user?.[field])
  const [played, won, longest] = [figure('gamesPlayed'), figure('gamesWon'), figure('longestWinStreak')]
  const rate = winRate(won, played)
  return (
    <FigureGrid
      title={t('profile.gameStats')}
      className={className}
      figures={[
        { label: t('dashboard.gamesPlayed'), icon: Gamepad2, value: played },
        { label: t('dashboard.wins'), icon: Trophy, value: won },
        {
          label: t('dashboard.winRate'),
          icon: Target,
          value: <bdi>{rate}%</bdi>,
          hint: <Progress value={rate} label={t('dashboard.winRate')} className="mt-1 max-w-32" />,
        },
        {
          label: t('dashboard.winStreak'),
          icon: Flame,
          value: (
            <span className="flex flex-wrap items-baseline gap-x-2">
              {figure('currentWinStreak')}
              {longest > 0 && (
                <span className="text-xs font-normal text-muted-foreground">
                  {t('dashboard.best')}: {longest}
                </span>
              )}
            </span>
          ),
        },
      ]}
    />
  )
}
