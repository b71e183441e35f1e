import { useGameLook } from '@/games/match/use-game-look'
import type { GameStats } from '@/competition/player-records'
import { useI18n } from '@/core/translation/i18n-provider'
import { GameTile } from '@/games/art/game-tile'
import { Card, CardContent, CardHeader, CardTitle } from '@/kit/card'
import { Progress } from '@/kit/progress'

export function GameBreakdown({ games }: { games: readonly GameStats[] }) {
  const { t } = useI18n()
  const gameLook = useGameLook()
  return (
    <Card>
      <CardHeader>
        <CardTitle>{t('profile.gameBreakdown')}</CardTitle>
      </CardHeader>
      <CardContent className="flex flex-col gap-5">
        {games.map(({ game, played, won, winRate }) => {
          const { name, icon, color } = gameLook(game)
          return (
            <div key={game} className="flex flex-wrap items-center gap-3">
              <GameTile game={game} icon={icon} color={color} />
              <div className="flex min-w-0 flex-1 basis-40 flex-col gap-1.5">
                <div className="flex flex-wrap items-baseline justify-between gap-x-4 text-sm font-medium">
                  <bdi>{name}</bdi>
                  <bdi className="tabular">{winRate}%</bdi>
                </div>
                <div className="flex flex-wrap gap-x-3 text-xs text-muted-foreground">
                  <span>
                    <bdi>{played}</bdi> {t('profile.played')}
                  </span>
                  <span>
                    <bdi>{won}</bdi> {t('profile.won')}
                  </span>
                </div>
                <Progress value={winRate} label={`${name}, ${t('profile.winRate')}`} />
              </div>
            </div>
          )
        })}
        {games.every(({ played }) => played === 0) && (
          <p className="py-2 text-center text-sm text-muted-foreground">{t('profile.noGamesYet')}</p>
        )}
      </CardContent>
    </Card>
  )
}
