/*
 * Shows one player's profile, either the signed-in player's own or another's named in the address.
 * The page component settles whose profile it is, picks the matching query and then renders one of
 * three states: skeleton, profile, or an error card that tells a missing player from a failed
 * read. Once the statistics are there, they go down as one object to the card, the figures and two
 * of the tabs, so those parts don't fetch them again. The match history gets the player's id
 * instead and reads its own data.
 */
import { useQuery } from '@tanstack/react-query'
import { UserX } from 'lucide-react'
import { useState } from 'react'
import { useParams } from 'wouter'
import { ownStatsQuery, playerStatsQuery } from '@/competition/player-reads'
import type { PlayerStats } from '@/competition/player-records'
import { AchievementsPanel } from '@/competition/profile/achievements-panel'
import { GameBreakdown } from '@/competition/profile/game-breakdown'
import { PlayerActions } from '@/competition/profile/player-actions'
import { ProfileCard } from '@/competition/profile/profile-card'
import { ProfileFigures } from '@/competition/profile/profile-figures'
import { RecentMatches } from '@/competition/profile/recent-matches'
import { isNotFound } from '@/core/api/request-failure'
import { useAuth } from '@/core/session/auth-provider'
import { BackButton } from '@/core/parts/back-button'
import { EmptyState } from '@/core/parts/empty-state'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { useI18n } from '@/core/translation/i18n-provider'
import { Card, CardContent } from '@/kit/card'
import { Page, PageHeader } from '@/kit/page'
import { Skeleton } from '@/kit/skeleton'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

/** The signed-in player's own profile, and anybody's under their id. */
export default function PlayerProfilePage() {
  // The parts below the header exclude one another, and data wins over an error: if a later
  // refetch fails, the profile already read stays on screen. The title waits for either outcome
  // and says "my profile" only when the own data has arrived, so an error falls under the general
  // title.
  const { t } = useI18n()
  const { user } = useAuth()
  const { userId } = useParams<{ userId?: string }>()
  // Without an id in the address the page falls back to the signed-in player. The id is turned
  // into text because address parameters are text and the strict comparison below would otherwise
  // fail for a numeric id.
  const playerId = userId ?? String(user?.id)
  // Also true when players open their own profile through its id, so both addresses lead to the
  // same query and the same view.
  const isOwn = playerId === String(user?.id)
  const { data, error, refetch } = useQuery(isOwn ? ownStatsQuery : playerStatsQuery(playerId))
  const isShown = data !== undefined

  return (
    <Page>
      <PageHeader
        back={<BackButton />}
        title={isShown || error ? t(isShown && isOwn ? 'profile.myProfile' : 'profile.title') : <Skeleton className="h-7 w-40" />}
        className="flex-nowrap"
      />
      {isShown && <Profile playerId={playerId} isOwn={isOwn} stats={data} />}
      {!isShown && error === null && <ProfileSkeleton />}
      {!isShown && error !== null && (
        <Card>
          {isNotFound(error) ? (
            <EmptyState icon={UserX} title={t('profile.notFound')} />
          ) : (
            <QueryErrorState error={error} onRetry={() => void refetch()} />
          )}
        </Card>
      )}
    </Page>
  )
}

/**
 * Other players get the action buttons as children of the card; the own profile passes none. The
 * chosen tab lives here and not in the page, so it returns to the statistics whenever this
 * component gives way to the skeleton or an error.
 */
function Profile({ playerId, isOwn, stats }: { playerId: string; isOwn: boolean; stats: PlayerStats }) {
  const { t } = useI18n()
  const [tab, setTab] = useState('stats')
  return (
    <>
      <ProfileCard stats={stats} isOwn={isOwn}>
        {!isOwn && <PlayerActions playerId={playerId} name={stats.nickname || stats.username} />}
      </ProfileCard>
      <ProfileFigures stats={stats} />
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList>
          <TabsTrigger value="stats" data-testid="tab-stats">
            {t('profile.gameStats')}
          </TabsTrigger>
          <TabsTrigger value="achievements" data-testid="tab-achievements">
            {t('profile.achievements')}
          </TabsTrigger>
          <TabsTrigger value="history" data-testid="tab-history">
            {t('profile.matchHistory')}
          </TabsTrigger>
        </TabsList>
        <TabsContent value="stats">
          <GameBreakdown games={stats.gameStats} />
        </TabsContent>
        <TabsContent value="achievements">
          <AchievementsPanel stats={stats} />
        </TabsContent>
        <TabsContent value="history">
          <RecentMatches playerId={playerId} isOwn={isOwn} />
        </TabsContent>
      </Tabs>
    </>
  )
}

/**
 * Imitates the head of the profile card. The round placeholder is size-20, which is 80 pixels at
 * the default root size, the same as the card's avatar.
 */
function ProfileSkeleton() {
  return (
    <Card>
      <CardContent className="flex items-center gap-4">
        <Skeleton className="size-20 shrink-0 rounded-full" />
        <div className="flex flex-1 flex-col gap-3">
          <Skeleton className="h-6 w-40 max-w-full" />
          <Skeleton className="h-4 w-56 max-w-full" />
        </div>
      </CardContent>
    </Card>
  )
}
