import { useQuery } from '@tanstack/react-query'
import { Gamepad2 } from 'lucide-react'
import { useEffect, useEffectEvent, useState } from 'react'
import { useLocation } from 'wouter'
import { externalGamesQuery } from '@/competition/games/external-games'
import { type FreeRewardsStatus, usedShare } from '@/competition/rewards/free-rewards'
import { RewardTab, UsedUp } from '@/competition/rewards/free/reward-tab'
import { apiPath } from '@/core/api/api-path'
import { EmptyState } from '@/core/parts/empty-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Button } from '@/kit/button'
import { IconTile } from '@/kit/icon-tile'
import { ListRow } from '@/kit/page'

export function GamesTab({ status }: { status: FreeRewardsStatus }) {
  const { t, localized } = useI18n()
  const [, navigate] = useLocation()
  const { freeGames, freePlayLimit, todayGamesPlayed } = status
  const { data: hosted = [], isPending } = useQuery({ ...externalGamesQuery, enabled: freeGames.length > 0 })
  // "Play" can be pressed before the list of hosted games, which knows the game's address, is there.
  const [chosen, setChosen] = useState<string | null>(null)
  const play = useEffectEvent(() => {
    const slug = hosted.find((game) => game.id === chosen)?.slug
    navigate(slug ? apiPath`/play/${slug}` : '/games')
  })
  useEffect(() => {
    if (chosen !== null && !isPending) play()
  }, [chosen, isPending])
  return (
    <RewardTab
      title={localized('Free Games', 'ألعاب مجانية')}
      description={localized('Play free games and gain experience', 'العب ألعاب مجانية واكسب خبرة')}
    >
      {freePlayLimit > 0 && (
        <UsedUp
          label={localized('Games Today', 'الألعاب اليوم')}
          figure={
            <bdi>
              {todayGamesPlayed}/{freePlayLimit}
            </bdi>
          }
          share={usedShare(todayGamesPlayed, freePlayLimit)}
        />
      )}
      {freeGames.length === 0 && (
        <EmptyState
          icon={Gamepad2}
          title={localized('No free games available yet', 'لا توجد ألعاب مجانية حالياً')}
          description={localized('Stay tuned for free games', 'ترقبوا الألعاب المجانية قريباً')}
        />
      )}
      {freeGames.length > 0 && (
        <div className="-mx-4 divide-y border-t sm:-mx-5">
          {freeGames.map(({ id, name }) => (
            <ListRow
              key={id}
              media={
                <IconTile>
                  <Gamepad2 className="size-5 text-muted-foreground" />
                </IconTile>
              }
              title={<bdi>{name}</bdi>}
              description={localized('Free to play', 'مجاني')}
              end={
                <Button
                  variant="outline"
                  size="sm"
                  loading={chosen === id}
                  onClick={() => setChosen(id)}
                  data-testid={`button-play-free-${id}`}
                >
                  {t('multiplayer.play')}
                </Button>
              }
              className="sm:px-5"
            />
          ))}
        </div>
      )}
    </RewardTab>
  )
}
