import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Gamepad2, Gift, Megaphone, RefreshCw, Users } from 'lucide-react'
import { useState } from 'react'
import { ActivityLeaderboard } from '@/admin/games-promotions/free-play/activity-leaderboard'
import { AdCampaigns } from '@/admin/games-promotions/free-play/ad-campaigns'
import {
  activityQuery,
  atLeastOne,
  coins,
  FREE_PLAY,
  freePlayStatsQuery,
  leaderboardQuery,
  moment,
} from '@/admin/games-promotions/free-play/free-play-reads'
import { ReferrerAnalytics, TopReferrers } from '@/admin/games-promotions/free-play/referrer-analytics'
import { DailyControls, ReferralControls, useRewardSettings } from '@/admin/games-promotions/free-play/reward-controls'
import { EnglishPage } from '@/admin/shared/page-language'
import { NumberFormRow } from '@/core/parts/number-form-row'
import { QueryErrorState } from '@/core/parts/query-error-state'
import { Badge } from '@/kit/badge'
import { Button } from '@/kit/button'
import { TitledCard } from '@/kit/card'
import { Page, PageHeader, StatTile, StatTiles } from '@/kit/page'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/tabs'

/** What players get for coming back, watching and inviting. */
export default function FreePlayManagementPage() {
  const cache = useQueryClient()
  const stats = useQuery(freePlayStatsQuery)
  const [tab, setTab] = useState('daily')
  const [windowText, setWindowText] = useState('30')
  const [limitText, setLimitText] = useState('20')
  // A second press on "Inspect" counts as well: it shows the referrer anew, without the rate that was typed.
  const [inspected, setInspected] = useState({ userId: '', times: 0 })
  const windowDays = atLeastOne(windowText, 30)
  const limit = atLeastOne(limitText, 20)
  const today = (reward: 'daily' | 'ads' | 'referrals') => ({
    value: stats.data?.[reward].count ?? '…',
    hint: stats.data ? coins(stats.data[reward].total) : '…',
  })
  const rewards = useRewardSettings()
  const boards = {
    daily: useQuery(leaderboardQuery('daily', windowDays, limit)),
    ads: useQuery(leaderboardQuery('ads', windowDays, limit)),
    referral: useQuery(leaderboardQuery('referral', windowDays, limit)),
    games: useQuery(leaderboardQuery('games', windowDays, limit)),
  }
  // Every read of this page has an address below the same path.
  const refresh = () => cache.invalidateQueries({ predicate: ({ queryKey }) => String(queryKey[0]).startsWith(`${FREE_PLAY}/`) })
  return (
    <EnglishPage>
      <Page width="wide">
        <PageHeader
          icon={Gift}
          title="Free Play Management"
          description="All rewards here use project currency only and are credited to users' project wallets"
          actions={
            <Button size="sm" variant="outline" onClick={() => void refresh()}>
              <RefreshCw aria-hidden /> Refresh
            </Button>
          }
        />
        {stats.data === undefined && stats.error && (
          <QueryErrorState compact error={stats.error} onRetry={() => void stats.refetch()} />
        )}
        {(stats.data || stats.isPending) && (
          <StatTiles>
            <StatTile label="Daily Bonus Today" {...today('daily')} />
            <StatTile label="Ad Watches Today" {...today('ads')} />
            <StatTile label="Referrals Today" {...today('referrals')} />
            <StatTile
              label="All-Time Distributed"
              value={stats.data ? coins(stats.data.distributed) : '…'}
              hint={`${stats.data?.referrers ?? '…'} active referrers`}
            />
          </StatTiles>
        )}
        <Tabs value={tab} onValueChange={setTab}>
          <div className="flex flex-wrap items-end justify-between gap-3">
            <TabsList className="max-sm:[&_svg]:hidden">
              <TabsTrigger value="daily" data-testid="tab-daily">
                <Gift className="size-4" aria-hidden /> Daily
              </TabsTrigger>
              <TabsTrigger value="ads" data-testid="tab-ads">
                <Megaphone className="size-4" aria-hidden /> Ads
              </TabsTrigger>
              <TabsTrigger value="referral" data-testid="tab-referral">
                <Users className="size-4" aria-hidden /> Referral
              </TabsTrigger>
              <TabsTrigger value="games" data-testid="tab-games">
                <Gamepad2 className="size-4" aria-hidden /> Games
              </TabsTrigger>
            </TabsList>
            <div className="grid w-48 grid-cols-2 gap-2">
              <NumberFormRow
                id="window-days"
                label="Days"
                placeholder="Days"
                isWhole
                value={windowText}
                onValueChange={setWindowText}
              />
              <NumberFormRow
                id="row-limit"
                label="Limit"
                placeholder="Limit"
                isWhole
                value={limitText}
                onValueChange={setLimitText}
              />
            </div>
          </div>
          <TabsContent value="daily" className="flex flex-col gap-4">
            <DailyControls controls={rewards} />
            <ActivityLeaderboard section="daily" board={boards.daily} />
          </TabsContent>
          <TabsContent value="ads" className="flex flex-col gap-4">
            <AdCampaigns windowDays={windowDays} />
            <ActivityLeaderboard section="ads" board={boards.ads} />
          </TabsContent>
          <TabsContent value="referral" className="flex flex-col gap-4">
            <ReferralControls controls={rewards} />
            <ActivityLeaderboard
              section="referral"
              board={boards.referral}
              action={({ userId }) => (
                <Button
                  size="sm"
                  variant={inspected.userId === userId ? 'default' : 'outline'}
                  aria-pressed={inspected.userId === userId}
                  onClick={() => setInspected({ userId, times: inspected.times + 1 })}
                  data-testid={`button-inspect-${userId}`}
                >
                  Inspect
                </Button>
              )}
            />
            {inspected.times === 0 ? <TopReferrers /> : <ReferrerAnalytics key={inspected.times} userId={inspected.userId} />}
          </TabsContent>
          <TabsContent value="games" className="flex flex-col gap-4">
            <ActivityLeaderboard section="games" board={boards.games} />
            <RecentActivity />
          </TabsContent>
        </Tabs>
      </Page>
    </EnglishPage>
  )
}

function RecentActivity() {
  const { data, error, refetch } = useQuery(activityQuery)
  return (
    <TitledCard title="Recent Free Rewards Activity">
      {data === undefined && error && <QueryErrorState compact error={error} onRetry={() => void refetch()} />}
      {data === undefined && !error && <p className="text-sm text-muted-foreground">Loading activity...</p>}
      {data?.length === 0 && <p className="text-sm text-muted-foreground">No recent activity</p>}
      {data && data.length > 0 && (
        <ul className="flex max-h-96 flex-col divide-y overflow-y-auto" tabIndex={0} aria-label="Recent Free Rewards Activity">
          {data.map(({ username, details, type, amount, date }, index) => (
            <li key={index} className="flex items-center justify-between gap-3 py-2 text-sm">
              <div className="min-w-0">
                <p className="truncate font-medium">
                  <bdi>{username}</bdi>
                </p>
                <p className="truncate text-xs text-muted-foreground">{details}</p>
              </div>
              <div className="flex shrink-0 flex-col items-end gap-0.5">
                <Badge variant="outline">{type}</Badge>
                <span className="tabular text-success">+{coins(amount)}</span>
                <span className="text-xs text-muted-foreground">{moment(date)}</span>
              </div>
            </li>
          ))}
        </ul>
      )}
    </TitledCard>
  )
}
